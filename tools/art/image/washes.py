"""Faint landscapes for the foot of a panel whose list may be short. They are drawn pale; layouts tint and fade them."""

import random

from kit import Pic

W, H, PALE = 1400, 300, "#ffffff"


def ridge(p, r, base, high, step, op):
    """Peaks that melt into mist at their feet."""
    d, x = "M0 %dV%d" % (H, base), 0
    while x < W:
        w = min(r.uniform(0.7, 1.4) * step, W - x)
        top = base - high * r.uniform(0.35, 1) * min(1, w / step)
        d += "C%.1f %.1f %.1f %.1f %.1f %.1fS%.1f %.1f %.1f %.1f" % (
            x + w * 0.25,
            base - 6,
            x + w * 0.3,
            top,
            x + w * 0.48,
            top,
            x + w * 0.72,
            base - 4,
            x + w,
            base,
        )
        x += w
    p.f(d + "V%dZ" % H, p.lin([(PALE, op), (PALE, op * 0.5, 0.5), (PALE, 0)], (0, base - high, 0, min(H, base + 70))))


def land():
    p, r = Pic(W, H), random.Random(5)
    p.circ(1010, 62, 40, PALE, op=0.6)
    ridge(p, r, 170, 150, 190, 0.6)
    ridge(p, r, 226, 120, 260, 0.8)
    for x, y in ((900, 44), (930, 30), (872, 26)):
        p.l("M%d %dq7 -7 12 1q6 -8 13 -2" % (x, y), PALE, 2, 0.8)
    return p, r


def army(p, r, side):
    """Spears and banners that march to the middle."""
    p.g("translate(%d 0) scale(%d 1)" % (W / 2, side))
    for i in range(15):
        x, y = -660 + 38 * i + r.uniform(-6, 6), 286 + r.uniform(-5, 5)
        p.g("translate(%.1f %.1f)" % (x, y))
        p.f(
            "M-12 0L-6 -22L-10 -24L-8 -46Q-9 -62 0 -66L1 -73L3 -66Q10 -61 7 -50L10 -42L18 -38L17 -33L8 -35L11 -22L7 "
            "-21L13 0H6L1 -17L-5 0Z",
            PALE,
        )
        if i % 4 == 1:
            p.l("M17 -10V-150", PALE, 3).f(
                "M16 -148Q-8 -156 -44 -142L-32 -132L-42 -120L-30 -112L-38 -100Q-8 -112 16 -104Z", PALE
            )
        else:
            p.l("M13 -8L24 -104", PALE, 2.4).f("M20 -102L26 -122L28 -101Z", PALE)
        p.e()
    p.e()


p, r = land()
ridge(p, r, 272, 70, 340, 1)
p.save("frames/wash_land.svg")
p, r = land()
army(p, r, 1)
army(p, r, -1)
p.save("frames/wash_armies.svg")
