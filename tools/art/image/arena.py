"""The arena's podiums and the emblems of the ranked race's seven tiers, with its marks and gauge."""

import math

from kit import CUT, DEEP, GOLD, INK, LACQ, RED, Pic, mix


def podium(name, body, top):
    """A war drum lying flat, on which a figure stands."""
    p = Pic(200, 124, sw=4)
    p.ell(100, 104, 96, 18, DEEP, op=0.45)
    p.o("M16 26Q2 62 16 96A84 20 0 0 0 184 96Q198 62 184 26Z", p.lin([body[1], body[0], body[0], body[1]], "h"))
    for y, r in ((36, 87), (88, 87)):
        p.l("M%d %dA%d 20 0 0 0 %d %d" % (100 - r, y, r, 100 + r, y), GOLD[1], 3)
    for i in range(9):
        a = math.pi * (i + 0.5) / 9
        for y in (31, 92):
            p.circ(100 - 85 * math.cos(a), y + 20 * math.sin(a), 2.6, GOLD[0], INK, 1)
    p.ell(100, 26, 84, 20, top, INK, 4)
    p.ell(100, 26, 66, 14, None, GOLD[2], 2, 0.7)
    p.save("arena/%s.svg" % name)


def badge(tier, light, dark):
    """A shield over crossed spears. Each tier adds a feather to its wings; the highest wear a gem and a crown."""
    p = Pic(200, 180, sw=4)
    metal = [mix(light, "#ffffff", 0.45), light, dark]
    for side in ("translate(100 0)", "translate(100 0) scale(-1 1)"):
        p.g(side)
        p.l("M-52 164L52 36", INK, 9).l("M-52 164L52 36", "#9a6436", 4)
        p.o("M46 43L49 26L68 16L63 37Z", metal)
        for i in reversed(range(min(tier - 1, 5))):
            y, reach = 54 + i * 17, 96 - i * 7
            p.o(
                "M30 %dQ%d %d %d %dQ%d %d 30 %dZ"
                % (y + 12, reach - 26, y + 12, reach, y - 8, reach - 4, y + 30, y + 36),
                metal,
            )
        p.e()
    p.o("M100 34Q124 50 148 46Q156 132 100 172Q44 132 52 46Q76 50 100 34Z", metal)
    p.o("M100 50Q118 61 136 60Q138 124 100 155Q62 124 64 60Q82 61 100 50Z", [dark, mix(dark, DEEP, 0.6)], 2.5)
    star = [
        (100 + r * math.sin(i * math.pi / 4), 98 - r * math.cos(i * math.pi / 4))
        for i, r in enumerate((36, 13, 29, 13, 42, 13, 29, 13))
    ]
    p.o("M" + "L".join("%.1f %.1f" % q for q in star) + "Z", metal, 2.5)
    if tier >= 5:
        p.circ(100, 98, 9, RED, INK, 2.5).circ(97, 95, 2.5, CUT)
    if tier >= 7:
        p.o("M74 44L68 14L86 27L100 5L114 27L132 14L126 44Q100 34 74 44Z", GOLD)
    p.save("grade/badge_%d.svg" % tier)


def mark(name, face, rim):
    """The ground of one fight's mark in a streak or a series; the game writes its letter."""
    Pic(76, 76).circ(38, 38, 35, rim, INK, 3).circ(38, 38, 28, face, INK, 2).save("grade/%s.svg" % name)


def gauge():
    """A dial, and the ring that sweeps round it as the points grow."""
    Pic(240, 240).circ(120, 120, 117, GOLD, INK, 4).circ(120, 120, 111, DEEP).circ(120, 120, 94, LACQ, GOLD[2], 2).save(
        "grade/gauge.svg"
    )
    Pic(240, 240).circ(120, 120, 103, None, "#e0522f", 13).circ(120, 120, 103, None, "#ffd65e", 6).save(
        "grade/grade_progress2.svg"
    )


if __name__ == "__main__":
    podium("arena_stage", ("#5a4030", "#2a1a12"), ["#d8c39a", "#b39a6c"])
    podium("arena_stage_self", (RED[0], RED[2]), [GOLD[0], GOLD[1]])
    mark("mark_win", RED, GOLD)
    mark("mark_fail", ["#5d6673", "#2c313a"], ["#b8bec6", "#5d6673"])
    mark("grade_fightbg", [DEEP, LACQ[0]], ["#8a6c48", "#4a3622"])
    gauge()
    TIERS = [
        ("#8f949c", "#3c4048"),
        ("#c98a52", "#5f4a2a"),
        ("#d9e0e8", "#66748a"),
        ("#ffd65e", "#8c5f19"),
        ("#9fe6dc", "#2f7a78"),
        ("#8fc2ff", "#4a3f9c"),
        ("#ffc85a", "#a8261c"),
    ]
    for tier, colours in enumerate(TIERS, 2):
        badge(tier, *colours)
