"""The pond of the floor mode and the leaves that float on it."""

import math
import random

from kit import Pic


def pond():
    """Still water by night, with the moon's reflection. Its upper edge fades into the far shore."""
    p = Pic(1680, 580)
    p.rect(0, 0, 1680, 580, fill=p.lin([("#7f9fcc", 0), ("#6d8fc0", 1, 0.06), ("#34568a", 1, 0.4), ("#16294d", 1)]))
    r = random.Random(8)
    for i in range(16):
        y = 44 + i * 24
        p.ell(
            1120 + r.uniform(-26, 26),
            y,
            r.uniform(50, 120) * (1 - i / 24),
            3.5,
            "#fff0c8",
            op=round(0.5 - i * 0.028, 2),
        )
    for _ in range(70):
        x, y = r.uniform(0, 1640), r.uniform(50, 570)
        w = 20 + y * 0.09
        p.l("M%.0f %.0fq%.0f -5 %.0f 0t%.0f 0" % (x, y, w / 2, w, w), "#b8d0f0", 2, round(r.uniform(0.12, 0.3), 2))
    p.save("bgz/pond.svg")


def leaf():
    """A lotus leaf seen from the shore: a notch at the front, veins from the middle."""
    p = Pic(132, 76)
    x, y, rx, ry = 66, 36, 56, 26

    def rim(degrees, part=1):
        return x + rx * part * math.cos(math.radians(degrees)), y + ry * part * math.sin(math.radians(degrees))

    p.ell(x, y + 5, 64, 32, None, "#b8d0f0", 2, 0.35)
    p.o(
        "M%.1f %.1fL%.1f %.1fA%d %d 0 1 1 %.1f %.1fZ" % (*rim(58, 0.35), *rim(68), rx, ry, *rim(50)),
        ["#79b873", "#357548"],
        3,
        "#12301f",
    )
    p.l("".join("M%d %dL%.1f %.1f" % (x, y, *rim(a, 0.84)) for a in range(95, 400, 37)), "#c4e6a4", 1.6, 0.55)
    p.ell(x, y, 5, 3, "#d8efb4")
    p.save("bgz/leaf.svg")


if __name__ == "__main__":
    pond()
    leaf()
