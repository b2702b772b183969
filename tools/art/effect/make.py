#!/usr/bin/env python3
"""Writes rigs/*.json and effects.csv from battle.py, states.py and interface.py."""
import csv
import math
import os

import battle
import interface
import puppet
import states
from pen import SOFT
from rig import ASSETS, FX

SCALE = dict(
    magic_circle=0.85,
    chest=0.5,
    energy_ball=0.9,
    elite_fort=0.8,
    boss_halo=1.1,
    demon_halo=1.1,
    demon_smoke=1.6,
    missile_fire_arrow=1.2,
    wheel_light=0.85,
    frame_light=0.9,
)


def rasters(f):
    """How large each slot draws its part, most of the time: that is the size to rasterise it at."""
    rig = puppet.Rig(f.name)
    seen = {}
    for name, clip in rig.clips.items():
        if isinstance(clip, str):
            continue
        for i in range(24):
            for s, m, alpha, tint in rig.pieces(name, clip["length"] * i / 24):
                if "part" in s and alpha > 0.3 and s["part"] not in SOFT:
                    seen.setdefault(id(s), []).append(
                        math.sqrt(abs(m[0] * m[3] - m[1] * m[2])) * (0.6 if s.get("blend") else 1)
                    )
    for s, mine in zip(rig.slots, f.slots):
        k = sorted(seen.get(id(s), [0]))
        k = k[int(len(k) * 0.75)]
        if k > 1.3:
            mine["raster"] = min(4, math.ceil(k * 2) / 2)


for name in os.listdir(os.path.join(ASSETS, "rigs")):
    os.remove(os.path.join(ASSETS, "rigs", name))
for f in FX.values():
    if "loop" in f.clips and "animation" not in f.clips:
        f.alias("animation", "loop")
    f.write()
    rasters(f)
    f.write()

with open(os.path.join(ASSETS, "effects.csv"), "w", encoding="utf-8", newline="") as o:
    w = csv.writer(o, lineterminator="\n")
    w.writerow("name kind anchor layer scale palette length clips about".split())
    for f in sorted(FX.values(), key=lambda f: (("battle", "state", "interface").index(f.kind), f.name)):
        lengths = " ".join("%g" % round(c["length"], 3) for c in f.clips.values() if not isinstance(c, str))
        w.writerow(
            (
                f.name,
                f.kind,
                f.anchor,
                "behind" if f.behind else "front",
                "%g" % SCALE.get(f.name, 1),
                f.palette,
                lengths,
                " ".join(f.clips),
                f.about,
            )
        )
