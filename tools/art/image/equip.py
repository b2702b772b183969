"""The gem ring of the equipment panel: its plate, a socket for each of the five elements, and the light of a link."""

import math

from kit import CUT, DEEP, GOLD, QUALITY, Pic, mix


def polygon(sides, radius, turn, middle=60):
    corners = [math.radians(turn + 360 * i / sides) for i in range(sides)]
    return (
        "M"
        + "L".join("%.1f %.1f" % (middle + radius * math.sin(a), middle - radius * math.cos(a)) for a in corners)
        + "Z"
    )


# Closed, then metal, wood, water, fire and earth: corners, their turn, and the colours of the setting.
SOCKETS = [
    (12, 15, ("#8d8577", "#3a332b")),
    (8, 22.5, QUALITY["gold"]),
    (6, 30, QUALITY["green"]),
    (24, 0, QUALITY["blue"]),
    (5, 0, QUALITY["red"]),
    (4, 45, ("#d9a86a", "#6b4520")),
]
for shape, (sides, turn, (light, dark)) in enumerate(SOCKETS):
    p = Pic(120, 120)
    radius = 64 if sides == 4 else 55
    p.o(polygon(sides, radius, turn), [light, dark], sw=4)
    p.f(polygon(sides, radius - 11, turn), [DEEP, mix(dark, DEEP, 0.45)])
    p.l(polygon(sides, radius - 11, turn), mix(light, CUT, 0.5), 2, 0.8)
    p.save("equip/socket_%d.svg" % shape)

p = Pic(380, 380)
p.circ(190, 190, 184, p.rad(190, 190, 184, ["#5a3a22", "#21140e"]), GOLD[2], 4)
p.circ(190, 190, 174, None, GOLD[1], 1.5, 0.6)
p.circ(190, 190, 82, None, GOLD[1], 1.5, 0.6)
p.l(polygon(5, 145, 0, 190), GOLD[2], 5)
for i in range(40):
    a = math.radians(9 * i)
    p.l(
        "M%.1f %.1fL%.1f %.1f" % tuple(190 + r * f(a) for r in (164, 172) for f in (math.sin, math.cos)),
        GOLD[1],
        2,
        0.5,
    )
p.save("equip/gem_ring.svg")

p = Pic(160, 28)
for width, colour, opacity in ((24, GOLD[1], 0.25), (14, GOLD[1], 0.6), (6, CUT, 1)):
    p.l("M14 14H146", colour, width, opacity)
p.save("equip/gem_link.svg")
