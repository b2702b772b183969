#!/usr/bin/env python3
"""battle.png: effects among fighters on a stage, by day, by night, and a big skill.
Stage from ../image, figures from ../figure."""
import os
import subprocess
import sys

sys.dont_write_bytecode = True
import preview
import puppet

ART = os.path.dirname(preview.HERE)
CELLS = [
    (x, 720 - y)
    for x, y in (
        (564, 330),
        (520, 250.5),
        (475, 171),
        (410, 330),
        (366, 250.5),
        (321, 171),
        (256, 330),
        (212, 250.5),
        (167, 171),
    )
]


def ground(scene, out):
    """The stage without fighters; the interface kit draws it."""
    code = (
        f'import sys; sys.dont_write_bytecode = True; sys.path.insert(0, {os.path.join(ART, "image")!r}); import kit, '
        f'stages; s = kit.Scene(1480, 720, "#3a1d14"); stages.preview(s, {scene}, 0, -100); s.png({out!r})'
    )
    subprocess.run([sys.executable, "-c", code], check=True)


def scene(stage, men, fx, y0):
    """men: name, side, cell, clip, time. fx: effect, clip, time, side and cell or a point, palette, flip."""
    bg = os.path.join(preview.TMP, f"stage{stage}.png")
    ground(stage, bg)
    L = [f"cell 0 {y0} 1480 600", f"part bg{stage} {bg}", f"draw bg{stage} 1 0 0 1 0 0 1 ffffff over"]
    spot = lambda side, cell: (1480 - CELLS[cell][0] if side else CELLS[cell][0], CELLS[cell][1])

    def show(layer):
        out = []
        for name, clip, t, where, pal, flip in fx:
            r = preview.row(name)
            if r["layer"] != layer:
                continue
            x, y = spot(*where) if where[0] in (0, 1) else where
            y -= (
                {"ground": 0, "chest": preview.CHEST, "head": preview.HEAD - 6}.get(r["anchor"], 0)
                if where[0] in (0, 1)
                else 0
            )
            out += preview.draw(name, clip, t, x, y, float(r["scale"]), pal, flip)
        return out

    L += show("behind")
    for who, side, cell, clip, t in sorted(men, key=lambda m: CELLS[m[2]][1]):
        x, y = spot(side, cell)
        L += [
            f"part {who}{side}{clip}{t} {preview.man(who, clip, t, bool(side))}",
            f"draw {who}{side}{clip}{t} .5 0 0 .5 {x - 160} {y - 260} 1 ffffff over",
        ]
    return L + show("front")


day = scene(
    1,
    [
        ("Guanyu", 0, 0, "skill0", 1.2),
        ("Zhaoyun", 0, 1, "idle", 0),
        ("Huangzhong", 0, 2, "skill1", 1.7),
        ("Zhugeliang", 0, 3, "skill0", 1.2),
        ("Shinv", 0, 7, "idle", 0.4),
        ("Liubei", 0, 5, "idle", 0.3),
        ("Lvbu", 1, 0, "behit", 0.1),
        ("Dongzhuo", 1, 1, "idle", 0.4),
        ("Diaochan", 1, 2, "idle", 0.2),
        ("Qiangbing", 1, 3, "behit", 0.1),
        ("Jiaxu", 1, 4, "idle", 0.6),
        ("Gongbing", 1, 5, "idle", 0.2),
    ],
    [
        ("slash", "animation", 0.17, (1, 0), "jade", False),
        ("dragon_guard", "animation", 1.5, (0, 1), None, False),
        ("missile_fire_arrow", "animation", 0.1, (760, 470), None, False),
        ("magic_circle", "loop", 0.4, (0, 3), None, False),
        ("lightning", "animation", 0.05, (1, 3), None, False),
        ("heal", "animation", 0.45, (0, 5), None, False),
        ("stun", "animation", 0.2, (1, 1), None, False),
        ("poison", "animation", 0.3, (1, 4), None, False),
        ("shield_butterfly", "animation", 0.2, (1, 2), None, False),
    ],
    0,
)
night = scene(
    11,
    [
        ("Zhouyu", 0, 0, "skill0", 1.2),
        ("Ganning", 0, 1, "idle", 0.5),
        ("Daqiao", 0, 2, "skill1", 1.7),
        ("Lusu", 0, 4, "idle", 0),
        ("Sunce", 0, 5, "idle", 0.3),
        ("Sunshangxiang", 0, 8, "idle", 0.2),
        ("Caocao", 1, 0, "behit", 0.1),
        ("Xuchu", 1, 1, "idle", 0.1),
        ("Simayi", 1, 2, "idle", 0.2),
        ("Zhangliao", 1, 3, "behit", 0.1),
        ("Zhenji", 1, 5, "idle", 0),
        ("Caoren", 1, 7, "idle", 0.3),
    ],
    [
        ("fire_burst", "animation", 0.2, (1, 0), None, False),
        ("fire_burst", "animation", 0.32, (1, 3), None, False),
        ("shield_bell", "animation", 0.3, (0, 1), None, False),
        ("petals", "animation", 0.5, (0, 2), None, False),
        ("music", "animation", 0.55, (670, 300), None, False),
        ("conqueror", "animation", 0.3, (0, 5), None, False),
        ("tiger", "animation", 0.5, (1, 1), None, False),
        ("dark_smoke", "animation", 0.5, (1, 2), None, False),
        ("river_goddess", "animation", 0.8, (1, 5), None, False),
        ("arrow_rain", "animation", 0.62, (1, 7), None, False),
    ],
    604,
)
Y = 1208
big = [f"cell 0 {Y} 1480 720", f"part bg13 {preview.TMP}/stage13.png", "draw bg13 1 0 0 1 0 0 1 8c7a72 over"]
ground(13, os.path.join(preview.TMP, "stage13.png"))
big += preview.draw("big_skill_back", "animation", 0.62, 740, 330)
card = os.path.join(puppet.ASSETS, "../image/frames/card_shu.svg")  # placeholder for the hero's picture
big += [
    f"part card {card}",
    "draw card 1.5 0 0 1.5 392 121 1 ffffff over",
    f'part hero {preview.man("Guanyu", "skill1", 1.1, False)}',
    "draw hero 1.15 0 0 1.15 160 -120 1 ffffff over",
]
big += (
    preview.draw("big_skill_mid", "animation", 0.62, 740, 330)
    + ["text 84 ffe9b8 3 1 -.07 .07 1 655 488 1 青龙偃月"]
    + preview.draw("big_skill_front", "animation", 0.62, 740, 330)
)
preview.render([f"sheet 1480 {Y + 720} 120a06"] + day + night + big + [f"save {preview.SHEETS}/battle.png"])
