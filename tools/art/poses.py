#!/usr/bin/env python3
"""Writes tests/platform/rig/poses.csv: where the reference players put bones, for the game's own player to match.

Only leaf bones are listed, since their positions depend on all their ancestors.
"""
import csv, importlib.util, os

HERE = os.path.dirname(os.path.abspath(__file__))


def player(kind):
    spec = importlib.util.spec_from_file_location(kind, os.path.join(HERE, kind, "puppet.py"))
    module = importlib.util.module_from_spec(spec)
    spec.loader.exec_module(module)
    return module


figure, effect = player("figure"), player("effect")

# stances, a horse, a lying man; eases, jumps, steps, aliases
MOMENTS = [
    ("human", "", "idle", 0.4),
    ("human", "bow", "skill0", 1.1),
    ("human", "pole", "skill1", 1.69),
    ("human", "", "die", 5),
    ("rider", "pole", "run", 0.25),
    ("post", "", "behit", 0),
    ("slash", "", "animation", 0.1),
    ("chest", "", "animation1", 0.7),
    ("tap_ring", "", "animation", 0.42),
    ("lightning", "", "animation", 0.05),
    ("burn", "", "animation", 0.27),
]

with open(os.path.join(HERE, "../../tests/platform/rig/poses.csv"), "w", newline="") as out:
    rows = csv.writer(out, lineterminator="\n")
    rows.writerow("file stance clip time bone a b c d x y alpha".split())
    for name, stance, clip, t in MOMENTS:
        of_figure = name in ("human", "rider", "post")
        if of_figure:
            rig = figure.skeleton(name)
            pose = {k: (m, 1) for k, m in rig.pose(clip, t, stance).items()}
        else:
            rig = effect.rig(name)
            pose = rig.pose(clip, t)
        above = {b.get("parent") for b in rig.bones}
        for bone, (m, alpha, *_) in pose.items():
            if bone not in above:
                rows.writerow(
                    [
                        f"figure/{name}.json" if of_figure else f"effect/rigs/{name}.json",
                        stance,
                        clip,
                        t,
                        bone,
                        *(round(v, 3) for v in m),
                        round(alpha, 3),
                    ]
                )
