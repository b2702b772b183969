"""The campaigns' maps: the pictures of the tiles, the things that events show, and the washes and clouds that the game
tints for each campaign. A tile's cell lies in the middle of its picture; what stands there has its foot 40 below."""

import math
import random
import re

from kit import GOLD, PAPER, RED, ROOT, Pic, mix
from scene import brush, curve

BR = "#3f2616"
WOOD, STONE = ["#b07c48", "#6e4526"], ["#d8d0c0", "#8f8676"]
FOOT = 170


def shade(p, x, y, r, op=0.45):
    p.g("translate(%d %d) scale(1 .3)" % (x, y)).glow(0, 0, r, "#1c140a", op).e()


def lobes(r, x, y, rx, ry, k=9):
    """A round shape with a scalloped edge: a crown, a cloud."""
    pts = [
        (x + rx * math.cos(a) * r.uniform(0.9, 1.05), y + ry * math.sin(a) * r.uniform(0.9, 1.05))
        for a in (2 * math.pi * (i + r.uniform(-0.2, 0.2)) / k for i in range(k))
    ]
    bulge = 2.1 * (rx + ry) / k
    return "M%.1f %.1f" % pts[-1] + "".join("A%.1f %.1f 0 0 1 %.1f %.1f" % (bulge, bulge, *q) for q in pts) + "Z"


# ---------------------------------------------------------------- what tiles are made of


def peak(p, r, x, foot, h, w, top, base, snow=False):
    ridge = [
        (-1, 0),
        (-0.78, 0.16),
        (-0.62, 0.42),
        (-0.44, 0.52),
        (-0.3, 0.8),
        (-0.08, 0.98),
        (0.1, 0.94),
        (0.22, 0.7),
        (0.4, 0.62),
        (0.54, 0.34),
        (0.8, 0.2),
        (1, 0),
    ]
    pts = [(x + a * w * r.uniform(0.94, 1.06), foot - b * h) for a, b in ridge]
    p.f(
        curve(pts) + "Q%d %d %.1f %.1fZ" % (x, foot + 22, *pts[0]),
        [top, (mix(top, base, 0.6), 1, 0.5), (base, 1, 0.76), (base, 0)],
    )
    for f, op in ((0.05, 0.45), (0.24, 0.4), (0.42, 0.35), (-0.2, 0.22), (-0.44, 0.2)):
        k = abs(f)
        brush(
            p,
            [
                (x + f * w, foot - h * (0.84 - k * 0.9)),
                (x + f * w * 1.2, foot - h * (0.6 - k * 0.8)),
                (x + f * w * 1.15, foot - h * (0.34 - k * 0.5)),
            ],
            w * 0.1,
            mix(top, "#10202a", 0.6),
            op,
        )
    if snow:
        p.f(curve(pts[3:8]) + "l%.1f 12l-7 -14l-9 22l-8 -17Z" % (-w * 0.1), "#ffffff")
    p.l(curve(pts[1:-1]), BR, 3.2, 0.9)


def mountains(top, base, twin, snow=False):
    def draw(p, r):
        if twin:
            peak(p, r, 128, FOOT - 4, 112, 68, top, base, snow)
            peak(p, r, 74, FOOT + 6, 88, 66, top, base, snow)
        else:
            peak(p, r, 98, FOOT, 158, 92, top, base, snow)
            peak(p, r, 146, FOOT + 10, 62, 48, top, base, snow)

    return draw


def conifer(p, r, x, y, h, c):
    p.l("M%d %dv%d" % (x, y - h * 0.14, h * 0.16), BR, 5)
    for up, half in ((0.12, 0.3), (0.36, 0.23), (0.6, 0.16)):
        b = y - h * up
        p.o(
            "M%.1f %.1fQ%.1f %.1f %.1f %.1fQ%.1f %.1f %.1f %.1fQ%.1f %.1f %.1f %.1fZ"
            % (
                x - h * half,
                b,
                x - h * 0.06,
                b - h * 0.1,
                x,
                b - h * 0.4,
                x + h * 0.06,
                b - h * 0.1,
                x + h * half,
                b,
                x,
                b + h * 0.07,
                x - h * half,
                b,
            ),
            c,
            2.6,
            BR,
        )


def broadleaf(p, r, x, y, h, c):
    p.o("M%.1f %dq5 -%.1f 2 -%.1fh8q-3 %.1f 3 %.1fZ" % (x - 6, y, h * 0.2, h * 0.45, h * 0.25, h * 0.45), WOOD, 2.4, BR)
    p.o(lobes(r, x, y - h * 0.62, h * 0.37, h * 0.29), c, 2.6, BR)
    p.f(lobes(r, x - h * 0.08, y - h * 0.7, h * 0.19, h * 0.12, 7), mix(c[0], "#ffffff", 0.35), 0.7)
    for _ in range(4):
        p.l(
            "M%.1f %.1fq5 6 11 1" % (x + r.uniform(-0.25, 0.15) * h, y - h * r.uniform(0.44, 0.6)),
            mix(c[1], BR, 0.4),
            2,
            0.6,
        )


def willow(p, r, x, y, h, c):
    p.l("M%d %dq-8 -%d 2 -%d" % (x, y, h * 0.4, h * 0.7), BR, 8)
    p.o(lobes(r, x, y - h * 0.74, h * 0.33, h * 0.17), c, 2.4, BR)
    for i in range(-4, 5):
        p.l(
            "M%.1f %.1fq%.1f %.1f %.1f %.1f"
            % (x + i * h * 0.07, y - h * 0.72, i * 3, h * 0.15, i * 2.6, h * r.uniform(0.36, 0.54)),
            c[i % 2],
            4.5,
        )


def culm(p, r, x, y, h, c):
    lean = r.uniform(-9, 9)
    stem = "M%d %dl%.1f %d" % (x, y, lean, -h)
    p.l(stem, BR, 8).l(stem, c[0], 4.4)
    for k in (0.2, 0.4, 0.6):
        p.l("M%.1f %.1fh7" % (x + lean * k - 3.5, y - h * k), BR, 1.8)
    for k in (0.55, 0.7, 0.85, 1):
        for side in (-1, 1):
            p.g("translate(%.1f %.1f) scale(%d 1) rotate(%d)" % (x + lean * k, y - h * k, side, r.uniform(-35, 35)))
            p.o("M0 0Q14 -9 32 1Q14 6 0 0Z", r.choice(c), 1.4, BR).e()


def charred(p, r, x, y, h, c):
    p.l("M%d %dq-5 -%d 3 -%d" % (x, y, h * 0.5, h * 0.9), c[0], 8)
    for k, side in ((0.35, -1), (0.5, 1), (0.66, -1), (0.76, 1)):
        p.l("M%d %.1fq%d -4 %d -%d" % (x, y - h * k, side * 18, side * r.uniform(20, 30), r.uniform(16, 28)), c[0], 4.4)
    p.glow(x, y - 8, 16, c[1], 0.8)


FEW = ((62, 146, 92), (134, 150, 100), (94, 182, 104))
MANY = ((52, 138, 74), (104, 130, 86), (152, 144, 76), (72, 180, 84), (128, 184, 90))
THICKET = tuple((38 + 18 * i, 148 + 34 * (i % 2), 104 + 9 * (i * 5 % 4)) for i in (0, 2, 4, 6, 1, 3, 5, 7))


def grove(plant, spots, *colours):
    def draw(p, r):
        shade(p, 100, FOOT, 92, 0.35)
        for x, y, h in spots:
            plant(p, r, x + round(r.uniform(-5, 5)), y, h, list(r.choice(colours)))

    return draw


def boulder(p, x, y, w, h, c=STONE):
    p.o(
        "M%d %dl%d -%dl%d -%dl%d %dl%d %dq-%d 9 -%d 0Z"
        % (x - w, y, w * 0.25, h * 0.65, w * 0.65, h * 0.35, w * 0.7, h * 0.25, w * 0.4, h * 0.75, w, 2 * w),
        c,
        2.8,
        BR,
    )
    p.f(
        "M%d %dl%d %dl%d %dh-%dZ" % (x - w * 0.1, y - h, w * 0.7, h * 0.25, w * 0.4, h * 0.75, w * 0.75), "#2a2018", 0.2
    )


def rocks_(p, r):
    shade(p, 100, FOOT - 6, 80)
    for spot in ((112, 152, 44, 62), (62, 166, 30, 38), (146, 174, 22, 24)):
        boulder(p, *spot)


def menhirs(p, r):
    shade(p, 100, FOOT - 6, 80)
    for x, y, h in ((60, 150, 76), (138, 156, 88), (98, 178, 108)):
        boulder(p, x, y, 21, h)
        p.l("M%d %dh14m-14 9h5m4 0h5m-14 9h14" % (x - 9, y - h * 0.6), "#a8352a", 2.8, 0.9)


def tufts(p, r, c, k=4):
    for _ in range(k):
        p.l("M%d %dl-5 -9m8 9v-13m3 13l6 -9" % (r.uniform(52, 148), r.uniform(104, 168)), c, 2.2, 0.55)


def specks(p, r, k=6):
    for _ in range(k):
        p.l("M%d %dh%d" % (r.uniform(50, 140), r.uniform(96, 166), r.uniform(3, 15)), "#6b4a26", 2, 0.22)


def pebbles(p, r):
    specks(p, r, 3)
    for _ in range(3):
        p.ell(
            round(r.uniform(56, 144)), round(r.uniform(104, 164)), round(r.uniform(4, 8)), 4, "#cfc4ae", "#7a6548", 1.6
        )


def flowers(p, r):
    tufts(p, r, "#5d7f3c", 2)
    for _ in range(5):
        p.circ(
            round(r.uniform(56, 144)),
            round(r.uniform(104, 164)),
            3.4,
            r.choice(("#fff6e8", "#f08c9c", "#ffd65e")),
            "#8a6a42",
            1,
        )


def flagstones(p, r):
    for row in range(3):
        for column in range(3):
            if r.random() < 0.8:
                p.rect(36 + column * 41 + row % 2 * 12, 90 + row * 28, 36, 23, 5, "#ffffff", "#3a3040", 1.8, 0.17)


def eaves(p, x, y, w, h, c):
    p.o(
        "M%d %dq%d -2 %d -%dh%dq%d %d %d %dq-%d 12 -%d 0Z"
        % (x - w, y, w * 0.3, w * 0.42, h, w * 1.16, w * 0.12, h - 2, w * 0.42, h, w, 2 * w),
        c,
        2.8,
        BR,
    )
    for i in range(-2, 3):
        p.l("M%d %dl%d %d" % (x + i * w * 0.22, y - h + 5, i * w * 0.07, h - 5), BR, 1.4, 0.4)


def house(p, x, y, w, h, walls, tiles):
    p.o("M%d %dv-%dh%dv%dZ" % (x - w, y, h, 2 * w, h), walls, 2.8, BR)
    p.o("M%d %dv-%dh18v%dZ" % (x - 9, y, h * 0.66, h * 0.66), "#4a2413", 2, BR)
    for side in (-1, 1):
        p.rect(round(x + side * w * 0.62 - 6), round(y - h * 0.66), 12, 13, 1, "#ffd36a", BR, 1.6)
    eaves(p, x, y - h + 2, w * 1.36, 30, tiles)


def hut(p, r):
    shade(p, 100, FOOT, 84)
    broadleaf(p, r, 148, 146, 84, ["#8fbf68", "#4f8a48"])
    house(p, 88, FOOT, 42, 40, ["#f6e8c6", "#d4b680"], ["#e6c570", "#b08638"])


def hall_(p, r):
    shade(p, 100, FOOT, 96)
    tiles = ["#5f8ca0", "#2c4a62"]
    p.o("M30 180l8 -14h124l8 14Z", STONE, 2.6, BR)
    house(p, 100, 96, 32, 28, RED[:2], tiles)
    house(p, 100, 166, 54, 46, RED[:2], tiles)


def pavilion(p, r):
    shade(p, 100, FOOT, 66)
    p.glow(100, 138, 58, "#ffc860", 0.6).o("M58 176l6 -10h72l6 10Z", STONE, 2.6, BR)
    for x in (72, 122):
        p.o("M%d 166v-50h7v50Z" % x, RED[:2], 2, BR)
    p.ell(100, 136, 9, 11, ["#ffdf8a", "#e8553c"], BR, 2)
    p.o("M44 114Q84 106 100 70Q116 106 156 114Q100 132 44 114Z", ["#e8c05e", "#a06c26"], 2.8, BR).circ(
        100, 68, 5, GOLD, BR, 2
    )


def rampart(p, r):
    shade(p, 100, FOOT, 96)
    p.o("M24 172v-54h152v54Z", ["#b8483a", "#7c2a22"], 2.8, BR).o("M24 172v-14h152v14Z", STONE, 2.4, BR)
    p.o("M18 122l8 -20h148l8 20Z", ["#e8c05e", "#a06c26"], 2.8, BR)
    p.l("".join("M%d 104v16" % x for x in range(36, 170, 13)), BR, 1.4, 0.45)


def fire(p, x, y, s):
    p.glow(x, round(y - 24 * s), round(54 * s), "#ff9a3a", 0.7).g("translate(%d %d) scale(%s)" % (x, y, s))
    p.o(
        "M-20 0Q-32 -20 -18 -40Q-16 -28 -9 -26Q-12 -50 4 -68Q4 -46 16 -38Q20 -42 21 -48Q34 -20 20 0Z",
        ["#ffb43e", "#e2482a"],
        2.2,
        "#8b2118",
    )
    p.f("M-9 0Q-16 -16 0 -34Q16 -14 9 0Z", "#fff0a8").e()


def ruin(p, r):
    shade(p, 100, FOOT, 84)
    fire(p, 112, 142, 1.15)
    p.o("M44 172v-58l18 -10l8 18l16 -4l6 22l26 4l10 -20l26 -10v58Z", ["#8a7668", "#4a3a34"], 2.8, BR)
    p.l("M52 140h24m36 16h32m-84 2h20", BR, 1.8, 0.6).l("M70 176L138 104", "#2a1a14", 7)
    fire(p, 58, 180, 0.5)


def tent_(p, r):
    shade(p, 100, FOOT, 84)
    p.l("M100 92V48", BR, 3.4).o("M101 48l30 8l-30 10Z", "#f2c83e", 2.2, BR)
    p.o("M44 170l4 -36h104l4 36Q100 182 44 170Z", ["#f2e2bc", "#c9a870"], 2.8, BR).o(
        "M86 175l14 -38l14 38Z", "#4a2413", 2, BR
    )
    p.o("M36 136Q80 116 100 84Q120 116 164 136Q100 150 36 136Z", ["#f0cc58", "#c08a2a"], 2.8, BR)


def field(p, r):
    p.o("M26 150L62 100L176 110L148 166Z", ["#d8d070", "#a8b04c"], 2.4, "#6b6a2c")
    for i in range(1, 7):
        p.l("M%d %dl-30 46" % (61 + i * 16.4, 104 + i * 1.5), "#6f8a34", 3, 0.7)


def waves(p, r, k=2):
    for i in range(k):
        p.l("M%d %dq9 -8 18 0t18 0t18 0" % (r.uniform(46, 100), 108 + i * 34 + r.uniform(0, 12)), "#f2fbf4", 2.8, 0.7)


def lotus(p, r):
    for x, y, s in ((76, 120, 19), (118, 132, 23), (86, 150, 15)):
        p.ell(x, y, s, s // 2, ["#8cc47c", "#4c8c58"], "#2c5238", 2).l("M%d %dl%d 3" % (x, y, s - 3), "#2c5238", 1.4)
    p.o(
        "M112 126q-16 -4 -15 -18q8 2 10 7q0 -10 6 -15q6 6 5 15q3 -5 11 -7q0 15 -17 18Z",
        ["#ffe4ea", "#f0809c"],
        1.8,
        "#8b3a4a",
    )


def reeds_(p, r):
    waves(p, r, 1)
    for i in range(9):
        x, h, lean = 68 + i * 8, r.uniform(34, 64), (i - 4) * 4
        p.l("M%d 156q0 -%d %d -%d" % (x, h * 0.6, lean, h), r.choice(("#5d7f3c", "#86a04c")), 3)
        if i % 2:
            p.l("M%d %dl%d -10" % (x + lean, 156 - h, lean * 0.3), "#8a5c34", 5.5)


def hull(p, x, y):
    p.l("M%d %dq14 8 28 2t28 0t28 0t28 -2" % (x - 56, y + 20), "#f2fbf4", 3, 0.8)
    p.o(
        "M%d %dQ%d %d %d %dQ%d %d %d %dH%dQ%d %d %d %dZ"
        % (
            x - 62,
            y - 12,
            x,
            y + 8,
            x + 62,
            y - 12,
            x + 54,
            y + 16,
            x + 32,
            y + 18,
            x - 32,
            x - 54,
            y + 16,
            x - 62,
            y - 12,
        ),
        WOOD,
        3,
        BR,
    )


def sampan(p, r):
    p.o("M74 142v-14q26 -26 52 0v14Z", ["#e6c570", "#b08638"], 2.6, BR)
    hull(p, 100, 140)


def hexagon(p, r):
    p.o("M100 62L169 96V164L100 198L31 164V96Z", "#e9d6a8", 2, "#a88450")


GREEN, LIME, DARK = ("#8fbf68", "#4f8a48"), ("#b4d070", "#6f9e48"), ("#6fa27c", "#356654")
TILES = {  # the numbers are those of the frames e_N in the maps' tilesets
    1: hexagon,
    2: specks,
    3: lambda p, r: tufts(p, r, "#6f7f3c", 3),
    4: pebbles,
    5: flagstones,
    6: flowers,
    7: mountains("#3f8a84", "#a4be84", False),
    8: mountains("#4f968a", "#a4be84", True),
    9: mountains("#b4583a", "#dca868", False),
    10: mountains("#c47446", "#dca868", True),
    11: mountains("#6884a8", "#d4e0ea", False, True),
    12: mountains("#7c96b4", "#d4e0ea", True, True),
    13: grove(conifer, FEW, DARK),
    14: grove(conifer, MANY, DARK),
    15: grove(conifer, MANY, ("#ffffff", "#5f8c8c")),
    16: grove(broadleaf, FEW, GREEN, LIME),
    17: grove(broadleaf, MANY, GREEN, DARK),
    18: grove(broadleaf, FEW, ("#ffe0e4", "#f094a8")),
    19: grove(broadleaf, FEW, ("#f08a4a", "#c03c2a")),
    20: grove(broadleaf, MANY, ("#ffd65e", "#dc8c2c"), ("#f08a4a", "#c03c2a")),
    21: grove(culm, THICKET, LIME),
    22: grove(culm, THICKET, GREEN, DARK),
    23: rocks_,
    24: hut,
    25: field,
    26: tent_,
    27: waves,
    28: lotus,
    29: reeds_,
    30: hall_,
    31: rampart,
    32: pavilion,
    33: grove(charred, FEW, ("#22140f", "#ff7a2a")),
    34: ruin,
    35: menhirs,
    36: grove(willow, FEW[1:], LIME),
    37: sampan,
    38: mountains("#2e2428", "#6e4c3c", False),
    39: lambda p, r: waves(p, r, 1),
    40: lambda p, r: specks(p, r, 3),
}


# ---------------------------------------------------------------- the things of events, 140 x 140, foot at 120


def gate_(p):
    for x in (14, 108):
        p.o("M%d 124V48h18v76Z" % x, STONE, 3, BR)
    p.o("M32 122V54h76v68Z", RED[:2], 3, BR).l("M70 56v66", BR, 3)
    for x in (42, 56, 84, 98):
        for y in (70, 88, 106):
            p.circ(x, y, 3, GOLD[0], BR, 1.2)
    eaves(p, 70, 50, 66, 28, ["#5f8ca0", "#2c4a62"])


def lever(thrown):
    def draw(p):
        p.g("rotate(%d 70 100)" % (36 if thrown else -30)).o("M65 100V34h10v66Z", WOOD, 3, BR)
        p.circ(70, 30, 12, ["#a9dfa0", "#3f9a4a"] if thrown else RED[:2], BR, 3).e()
        p.o("M44 104a26 26 0 0 1 52 0Z", GOLD, 3, BR).circ(70, 95, 5, BR).o("M28 124l8 -22h68l8 22Z", STONE, 3, BR)

    return draw


def trap(p):
    p.ell(70, 106, 58, 22, ["#2a160c", "#5a3a20"], BR, 3)
    for x, y in ((52, 100), (88, 100), (70, 106), (32, 110), (108, 110), (54, 119), (86, 119)):
        p.o("M%d %dl7 -38l7 38Z" % (x - 7, y), ["#ffffff", "#8a94a0"], 2.4, BR)


def portal(p):
    p.ell(70, 110, 60, 20, STONE, BR, 3).glow(70, 68, 60, "#7cd8ff", 0.9)
    p.circ(70, 66, 44, None, BR, 17).circ(70, 66, 44, None, "#c9c2b4", 11).circ(
        70, 66, 36, p.rad(70, 66, 36, ["#f2ffff", "#3c8ad8"])
    )
    p.l("M70 66q8 -8 13 2t-12 17t-21 -18t22 -25t28 22", "#ffffff", 3.4, 0.9)


def jetty(p):
    p.o("M14 122l14 -34h84l14 34Z", WOOD, 3, BR).l("M46 90l-7 30M70 90v30M94 90l7 30", BR, 2, 0.6)
    p.l("M104 100V22H76", BR, 6).ell(78, 44, 12, 15, ["#ffdf8a", "#e8553c"], BR, 2.6).l("M30 100V70", BR, 8)


def ferry(p):
    p.l("M70 104V14", BR, 4).o("M72 18Q116 44 108 88H72Z", PAPER, 2.8, BR).l("M72 42h26M72 66h35", BR, 1.6, 0.6)
    hull(p, 70, 102)


def spring(p):
    p.ell(70, 104, 56, 22, STONE, BR, 3).ell(70, 101, 44, 14, ["#c8fff0", "#4cb8b0"], BR, 2.4).glow(
        70, 70, 52, "#a8ffd0", 0.8
    )
    for d in ("M70 100V42", "M68 98Q62 28 40 70", "M72 98Q78 28 100 70"):
        p.l(d, "#2c8a88", 9).l(d, "#e4fff8", 5)


def pouch(p):
    p.o("M54 56L42 28Q56 36 62 26Q70 36 78 26Q84 36 98 28L86 56Z", RED[:2], 3, BR)
    p.o("M54 56C18 76 22 122 70 122S122 76 86 56Z", ["#f0704e", "#a82a1c"], 3.4, BR)
    p.circ(70, 92, 16, GOLD, BR, 2.4).rect(65, 87, 10, 10, 0, "#a82a1c", BR, 1.8)
    p.l("M52 56h36l16 16", BR, 8).l("M52 56h36l16 16", GOLD[0], 4)


def cage(tiger):
    def draw(p):
        p.rect(22, 36, 96, 80, 0, "#2a160c", op=0.6)
        if tiger:
            p.ell(82, 98, 32, 18, "#f4f0e8", BR, 2.4).circ(42, 60, 8, "#f4f0e8", BR, 2.4).circ(
                74, 60, 8, "#f4f0e8", BR, 2.4
            )
            p.circ(58, 78, 23, "#ffffff", BR, 2.6).l(
                "M51 61h14M52 67h12M58 59v11M37 80h7M72 80h7M92 84v11M102 88v10M53 90q5 4 10 0", BR, 2.6
            )
            p.circ(49, 77, 3, "#3c8ad8").circ(67, 77, 3, "#3c8ad8")
        else:
            p.o("M46 116q0 -36 24 -36t24 36Z", ["#f2e2bc", "#b8a074"], 2.6, BR).circ(70, 66, 15, "#f6d8b0", BR, 2.6)
            p.o("M55 64a15 15 0 0 1 30 0q-15 -9 -30 0Z", BR, 2, BR).circ(70, 47, 6, BR).circ(64, 69, 1.8, BR).circ(
                76, 69, 1.8, BR
            )
        for x in (22, 44 - 8 * tiger, 96 - 12 * tiger, 118):
            p.l("M%d 34v84" % x, BR, 8).l("M%d 34v84" % x, WOOD[0], 4)
        p.o("M14 26h112v12H14Z", WOOD, 3, BR).o("M14 114h112v12H14Z", WOOD, 3, BR)

    return draw


THINGS = {
    "gate": gate_,
    "lever": lever(False),
    "lever_done": lever(True),
    "trap": trap,
    "portal": portal,
    "jetty": jetty,
    "ferry": ferry,
    "spring": spring,
    "pouch": pouch,
    "cage": cage(False),
    "tiger": cage(True),
}


# ---------------------------------------------------------------- drawn pale, for the game to tint


def washes():
    r = random.Random(5)
    p = Pic(176, 136)
    ring = [
        (88 + 84 * math.cos(a) * k, 68 + 64 * math.sin(a) * k)
        for a, k in ((i * math.pi / 6, r.uniform(0.93, 1)) for i in range(12))
    ]
    p.f(curve(ring, True), "#ffffff").save("campaign/blot.svg")

    p = Pic(700, 620)  # repeats without a seam
    p.rect(0, 0, 700, 620, 0, "#f0f0f0")
    for _ in range(18):
        x, y, s, c = (
            round(r.uniform(0, 700)),
            round(r.uniform(0, 620)),
            round(r.uniform(80, 190)),
            r.choice(("#ffffff", "#c8ccc8", "#fffbe0")),
        )
        for a in (x - 700, x, x + 700):
            for b in (y - 620, y, y + 620):
                if -s < a < 700 + s and -s < b < 620 + s:
                    p.glow(a, b, s, c, 0.55)
    for _ in range(46):
        p.l("M%d %dl-4 -7m7 7v-10m3 10l4 -7" % (r.uniform(10, 680), r.uniform(14, 614)), "#707868", 1.8, 0.3)
    p.save("campaign/paper.svg")

    for k in (1, 2, 3):
        p = Pic(270, 220)
        p.g("translate(135 110) scale(1 .81)").circ(
            0, 0, 134, p.rad(0, 0, 134, [("#ebebeb", 1), ("#ebebeb", 1, 0.6), ("#ebebeb", 0.45, 0.82), ("#ebebeb", 0)])
        ).e()
        for _ in range(4):
            p.glow(
                round(r.uniform(95, 175)),
                round(r.uniform(70, 120)),
                round(r.uniform(46, 66)),
                r.choice(("#ffffff", "#ffffff", "#dcdad6")),
                0.7,
            )
        if k == 1:
            p.g("translate(138 78) scale(1.15)")
            p.l(
                "M-26 14C-40 12 -38 -8 -22 -6C-20 -24 8 -28 14 -12C20 -2 4 8 2 -4M14 -10C28 -16 40 -2 30 8"
                "M-22 -6C-12 -6 -12 6 -20 4",
                "#8f887c",
                2.6,
                0.4,
            ).e()
        p.save("campaign/fog_%d.svg" % k)


if __name__ == "__main__":
    for number, paint in TILES.items():
        pic = Pic(200, 260)
        paint(pic, random.Random(number))
        pic.save("zhanyi/e_%d.svg" % number)
    for name, paint in THINGS.items():
        pic = Pic(140, 140)
        paint(pic)
        pic.save("campaign/event/%s.svg" % name)
    for name in ("chest_wood", "chest_red", "chest_gold"):  # the icons, smaller and standing on the ground
        with open(f"{ROOT}/icons/{name}.svg") as icon:
            pic = Pic(140, 140).g("translate(22 36) scale(.75)")
            pic.body.append(re.search(r"<svg[^>]*>(.*)</svg>", icon.read(), re.S)[1])
            pic.e().save("campaign/event/%s.svg" % name)
    pic = Pic(140, 60)
    hull(pic, 70, 26)
    pic.save("campaign/boat.svg")
    washes()
