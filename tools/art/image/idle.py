"""The idle expedition: each chapter's landscape with the strip of ground that scrolls before it, the enemy's camps,
and the heap of gains."""

import math
import random
import re

from kit import GOLD, INK, ROOT, Pic, mix, n
from scene import MOODS, H, W, brush, bush, curve, dab, mountain, small_pine
from stages import TINT

HORIZON, STRIP = 150, 350


def tinted(svg, tint):
    shares = [int(tint[k : k + 2], 16) / 255 for k in (1, 3, 5)]
    return re.sub(
        r"#([0-9a-fA-F]{6})\b",
        lambda m: "#" + "".join("%02x" % round(int(m[1][k : k + 2], 16) * shares[k // 2]) for k in (0, 2, 4)),
        svg,
    )


def stand(p, piece, x, foot, scale, tint="#ffffff", flip=False, turn=0):
    """Copies a piece that is drawn already into the picture, its foot at x, foot."""
    w, h, body = re.search(
        r'<svg[^>]*width="([\d.]+)" height="([\d.]+)"[^>]*>(.*)</svg>', open("%s/%s.svg" % (ROOT, piece)).read(), re.S
    ).groups()
    body = tinted(body, tint)
    for gradient, name in re.findall(r'(<\w+Gradient id="(g\d+)".*?</\w+Gradient>)', body):
        body = body.replace("url(#%s)" % name, p._def(gradient.replace('id="%s"' % name, 'id="@"')).replace("#", "#!"))
    p.g(
        "translate(%s %s) rotate(%d) scale(%.3f %.3f) translate(%s %s)"
        % (n(x), n(foot), turn, -scale if flip else scale, scale, n(-float(w) / 2), n(-float(h)))
    )
    p.body.append(re.sub("<defs>.*</defs>", "", body).replace("#!", "#"))
    p.e()


class Land:
    """`far` and `near` are what stands on the plain and along the road: (piece, scale[, tint])."""

    def __init__(self, mood, plain, road, dome, far, near, water=None, moon=False):
        self.__dict__.update(locals())
        self.far_hills, self.mid_hills, self.near_hills, _, self.prop, _ = TINT[mood]

    def scatter(self, p, r, things, x, foot, scale):
        piece, size, *tint = r.choice(things)
        stand(p, "scene/" + piece, x, foot, size * scale, tint[0] if tint else self.prop, r.random() < 0.5)


LANDS = [
    Land(
        "day",
        "#b9b070",
        "#c8a068",
        0.55,
        [("pine", 0.26), ("pine", 0.2), ("rocks", 0.24)],
        [("pine", 0.34), ("rocks", 0.4), ("rocks", 0.3)],
    ),
    Land(
        "dusk",
        "#d09a68",
        "#a8684c",
        0.1,
        [("tent", 0.26), ("rocks", 0.26), ("banner", 0.24, "#8c6a9c")],
        [("fence", 0.46), ("rocks", 0.4), ("reeds", 0.45, "#e8c890")],
    ),
    Land(
        "night",
        "#6480ac",
        "#485f90",
        0.9,
        [("bamboo", 0.2), ("rocks", 0.26), ("pine", 0.22)],
        [("bamboo", 0.28), ("rocks", 0.42), ("brazier", 0.34, "#ffffff")],
        moon=True,
    ),
    Land(
        "dawn",
        "#b4b890",
        "#b49c7c",
        0.8,
        [("watchtower", 0.22), ("reeds", 0.3), ("tree", 0.2, "#f0a8b0")],
        [("reeds", 0.52), ("reeds", 0.4), ("fence", 0.44)],
        water="#a4c8c4",
    ),
    Land(
        "fire",
        "#a85434",
        "#7c3c28",
        0.35,
        [("flames", 0.22, "#ffffff"), ("tent", 0.26), ("watchtower", 0.22)],
        [("flames", 0.28, "#ffffff"), ("fence", 0.46), ("rocks", 0.4)],
    ),
    Land(
        "night",
        "#8c9cb8",
        "#6c7898",
        0.3,
        [("rocks", 0.3), ("reeds", 0.3), ("banner", 0.24, "#a060b0")],
        [("rocks", 0.46), ("reeds", 0.5), ("brazier", 0.34, "#ffffff")],
        water="#4c6ca0",
        moon=True,
    ),
]


def ridge(p, r, tint, base, height, width, dome, count, opacity):
    hills = Pic(W, H)
    hills.defs = p.defs
    for i in range(count):
        mountain(
            hills,
            r,
            (i + r.uniform(0.1, 0.9)) * W / count,
            base,
            height * r.uniform(0.6, 1),
            width * r.uniform(0.8, 1.2),
            dome,
            opacity,
        )
    body = "".join(hills.body)
    for xml, name in list(p.defs.items()):
        if "url(#%s)" % name in body:
            body = body.replace("url(#%s)" % name, p._def(tinted(xml, tint)).replace("#", "#!"))
    p.body.append(tinted(body, tint).replace("#!", "#"))


def background(land, seed):
    p, r = Pic(W, H), random.Random(seed)
    gx, _, core, mid, edge, top, _ = MOODS[land.mood]
    p.rect(0, 0, W, HORIZON + 60, 0, p.rad(gx, HORIZON, 1000, [core, (mid, 1, 0.35), mix(edge, top[0], 0.4)]))
    if land.moon:
        stand(p, "scene/moon", 600, 150, 0.55)
    ridge(p, r, land.far_hills, HORIZON + 30, 170, 90, land.dome, 11, 0.75)
    ridge(p, r, land.mid_hills, HORIZON + 44, 130, 130, land.dome * 0.6, 7, 1)
    for i in range(3):  # the plain in three swells, each darker than the one behind
        y, phase = HORIZON + i * 78, r.uniform(0, 6)
        line = [
            (x, y + 11 * math.sin(x / 210 + phase) + 5 * math.sin(x / 83 + phase * 2)) for x in range(-40, W + 81, 80)
        ]
        colour = mix(mix(land.plain, core, 0.3), land.plain, i / 2)
        p.f(
            curve(line) + "V%dH-40Z" % (H - STRIP + 90),
            p.lin([colour, mix(colour, land.near_hills, 0.38)], (0, y, 0, y + 130)),
        )
        brush(p, line, 5, core, 0.35, 0.5)
    if land.water:
        bank = [(x, HORIZON + 20 + 6 * math.sin(x / 260 + seed)) for x in range(-40, W + 81, 80)]
        brush(p, bank, 46, mix(land.water, INK, 0.35), 1, 0.5)
        brush(p, bank, 40, land.water, 1, 0.5)
        for x, y in bank[3:-3]:
            dab(p, x, y + r.uniform(-8, 8), 54, 3, "#ffffff", 0.5)
        for x, y in bank[5:-4:6]:
            stand(p, "scene/boat", x, y + 8, 0.22, land.prop)
    for i in range(60):
        dab(
            p,
            r.uniform(-40, W),
            r.uniform(HORIZON + 70, H - STRIP + 30),
            r.uniform(40, 120),
            r.uniform(2.5, 5),
            land.near_hills,
            0.16,
            r.uniform(-4, 4),
        )
    for i in range(46):
        x, y = r.uniform(0, W), r.uniform(HORIZON + 70, H - STRIP + 20)
        if i % 2:
            bush(p, x, y, r.uniform(0.3, 0.5), land.near_hills, 0.4)
        else:
            small_pine(p, x, y, r.uniform(18, 30), land.near_hills, 0.45)
    for x in range(30, W, 120):
        land.scatter(p, r, land.far, x + r.uniform(-36, 36), HORIZON + (4 if land.water else r.uniform(12, 24)), 0.66)
    for x in (50, 150, W - 140, W - 40):
        for y in (250, 330):
            land.scatter(p, r, land.far, x + r.uniform(-30, 30), y + r.uniform(-16, 16), 1.1)
    return p


def front(land, seed):
    """Its right edge fits its left one."""
    p, r = Pic(W, STRIP), random.Random(seed)

    def edge(y, swing):
        return [
            (x, y + swing * math.sin(x * 6 * math.pi / W) + swing / 2 * math.sin(x * 14 * math.pi / W))
            for x in range(-60, W + 61, 60)
        ]

    hedge = mix(land.near_hills, INK, 0.15)
    for x in range(0, W, 42):
        size = r.uniform(0.8, 1.5)
        for wrap in (x, x + W) if x < 42 else (x,):
            bush(p, wrap, 72, size, hedge)
    p.f(curve(edge(66, 4)) + "V%dH-60Z" % STRIP, hedge)
    p.f(
        curve(edge(84, 4)) + "V%dH-60Z" % STRIP,
        p.lin([mix(land.road, "#ffffff", 0.16), (land.road, 1, 0.45), mix(land.road, INK, 0.5)], (0, 84, 0, STRIP)),
    )
    for x in range(110, W - 100, 185):
        land.scatter(p, r, land.near, x + r.uniform(-20, 20), 100 + r.uniform(0, 8), 0.68)
    for i in range(70):
        y = r.uniform(108, STRIP - 8)
        dab(
            p,
            r.uniform(0, W - 200),
            y,
            r.uniform(60, 190),
            2 + y / 70,
            INK if i % 3 else "#ffffff",
            0.1,
            r.uniform(-4, 4),
        )
    for i in range(34):
        x, y = r.uniform(20, W - 20), r.uniform(112, STRIP - 10)
        if i % 2:
            p.ell(x, y, r.uniform(4, 10), r.uniform(2.5, 4.5), mix(land.road, INK, 0.35))
        else:
            p.l("M%.0f %.0fl-6 -11M%.0f %.0fl1 -15M%.0f %.0fl7 -10" % (x - 3, y, x, y, x + 3, y), hedge, 2.6, 0.7)
    return p


def thumbnail(land):
    p, r = Pic(150, 90), random.Random(1)
    _, _, core, mid, *_ = MOODS[land.mood]
    p.rect(0, 0, 150, 90, 8, [mid, core])
    p.f("M0 70Q22 14 44 44Q70 4 98 46Q126 20 150 62V80H0Z", land.mid_hills).rect(0, 62, 150, 28, 8, land.plain)
    stand(p, "idle/detail/stage_big", 75, 90, 0.62)
    for x in (24, 126):
        land.scatter(p, r, land.far[:1], x, 82, 0.55)
    return p.rect(1.5, 1.5, 147, 87, 8, None, GOLD[1], 3)


def camps():
    cloth, dark = ["#a45cb8", "#58286c"], ["#7a6670", "#43343e"]
    p = Pic(80, 80)
    p.ell(40, 68, 34, 9, INK, op=0.35)
    p.l("M40 30V5", INK, 3.5).o("M41 5L64 12L41 20Z", ["#f27c60", "#b03425"], 2.6)
    p.o("M10 68L16 48Q34 40 40 24Q46 40 64 48L70 68Q40 74 10 68Z", cloth, 3.2)
    p.l("M17 49Q40 55 63 49", GOLD[1], 2.6).o("M31 71Q38 64 40 54Q42 64 49 71Z", "#ffcf6a", 2.4)
    p.save("idle/detail/stage_small.svg")
    p = Pic(120, 120)
    p.ell(60, 106, 56, 11, INK, op=0.35)
    for x, way in ((14, 1), (106, -1)):
        p.l("M%d 70V26" % x, INK, 3.5).o("M%d 26l%d 7l%d 9Z" % (x, 19 * way, -19 * way), ["#f27c60", "#b03425"], 2.6)
    p.o("M38 70V42H82V70Z", dark, 3.2).f("M45 51l12 4v6h-12ZM75 51l-12 4v6h12Z", "#ff6a48")
    p.o("M44 26Q32 20 34 5Q42 16 52 18H68Q78 16 86 5Q88 20 76 26Z", GOLD, 2.8)
    p.o("M24 44Q38 40 45 24H75Q82 40 96 44Q60 54 24 44Z", cloth, 3.2)
    p.o("M8 106V66h11v8h10v-8h14v8h11v-8h12v8h11v-8h14v8h10v-8h11V106Q60 112 8 106Z", dark, 3.4)
    p.l("M15 86H40M80 86H105M20 97H42M78 97H100", "#a08c94", 2.2, 0.7).o(
        "M47 109V92Q60 76 73 92V109Z", ["#ffcf6a", "#e0502c"], 3
    )
    p.save("idle/detail/stage_big.svg")


def heaps():
    """All four in one frame, so that a larger one takes the place of a smaller."""
    for step, (reach, height, chest) in enumerate(
        (
            (0, 0, "chest_wood_open"),
            (110, 34, "chest_red_open"),
            (300, 48, "chest_red_open"),
            (410, 62, "chest_gold_open"),
        ),
        1,
    ):
        p, r = Pic(900, 160), random.Random(step)

        def top(x):
            return 160 - height * (1 - abs(x / reach) ** 1.7) - 8

        if reach:
            p.o(
                curve(
                    [(450 - reach - 14, 164)]
                    + [(450 + reach * i / 5, top(reach * i / 5)) for i in range(-4, 5)]
                    + [(450 + reach + 14, 164)]
                )
                + "Z",
                GOLD,
                3.5,
            )
            spots = [
                (x, r.uniform(top(x) + 4, 160)) for x in (r.uniform(-reach, reach) * 0.95 for i in range(reach // 3))
            ]
            for i, (x, y) in enumerate(sorted(spots, key=lambda spot: spot[1])):
                if i % 5:
                    p.ell(450 + x, y, 10, 5.5, "#ffdf7c", GOLD[2], 2).rect(448 + x, y - 1.5, 4, 3, 0, GOLD[2])
                else:
                    stand(
                        p,
                        "icons/" + r.choice(("gold", "gold", "gold", "exp_book", "bamboo_roll")),
                        450 + x,
                        y + 12,
                        0.3,
                        turn=r.randint(-24, 24),
                    )
        stand(p, "icons/" + chest, 450, 162, 0.72 + 0.04 * step)
        p.save("idle/detail/award_%d.svg" % step)


if __name__ == "__main__":
    camps()
    heaps()
    for number, land in enumerate(LANDS, 1):
        background(land, number).save("idle/background/background%d.svg" % number)
        front(land, number).save("idle/background/background%d_front.svg" % number)
        thumbnail(land).save("idle/list/background%d.svg" % number)
