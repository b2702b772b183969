"""The emblems of the ten noble titles, their cards, and the standards of the palace hall."""

import math

from kit import CUT, DEEP, GOLD, INK, LACQ, PAPER, RED, Pic, mix, notch

BRONZE, SILVER = ["#e8b888", "#b0703c", "#5c3418"], ["#ffffff", "#c4ccd4", "#6c7480"]
# The metal and the enamel of each title, from the commoner to the king. The game writes the title's letter on it.
TITLES = [
    (["#d8c098", "#9c7c50", "#54401f"], "#5c4830"),
    (BRONZE, "#3c7848"),
    (BRONZE, "#34609c"),
    (SILVER, "#3c7848"),
    (SILVER, "#34609c"),
    (SILVER, "#70449c"),
    (GOLD, "#34609c"),
    (GOLD, "#70449c"),
    (GOLD, "#a83226"),
    (GOLD, "#c03020"),
]


def emblem(p, x, y, grade, scale=1):
    """A medallion of 200 units that gains petals, then wings, then a crown."""
    metal, enamel = TITLES[grade - 1]
    p.g("translate(%d %d) scale(%s)" % (x, y, scale))
    for side in (-1, 1):
        p.g("scale(%d 1)" % side)
        p.o("M8 40L40 34L54 92L36 80L22 96Z", RED if grade > 3 else [mix(enamel, CUT, 0.3), enamel], 3.5)
        for feather in range(max(0, grade // 2 - 1)):
            p.g("rotate(%d)" % (34 - 21 * feather))
            p.o("M44 -12Q76 -20 97 -16Q88 10 44 14Z", metal, 3).l("M64 -2L86 -9", metal[2], 2)
            p.e()
        p.e()
    petals = 4 + 2 * min(grade, 6) if grade > 1 else 0
    for petal in range(petals):
        p.g("rotate(%.1f)" % (360 * petal / petals))
        p.o("M-14 -50Q-15 -66 0 -73Q15 -66 14 -50Z", metal, 3)
        p.e()
    if grade > 6:
        p.o("M-28 -54L-38 -86L-17 -74L0 -95L17 -74L38 -86L28 -54Z", metal, 3.5).circ(0, -72, 6, "#e05040", INK, 2)
    p.circ(0, 0, 57, metal, INK, 4).circ(0, 0, 45, [mix(enamel, CUT, 0.2), mix(enamel, DEEP, 0.45)], INK, 3)
    for stud in range(12):
        p.circ(51 * math.sin(stud * math.pi / 6), 51 * math.cos(stud * math.pi / 6), 2.2, metal[2])
    p.l("M-32 -20Q-22 -36 -4 -38", CUT, 3, 0.45)
    p.e()


def card(light):
    p = Pic(230, 240)
    p.o(notch(3, 3, 224, 234, 10), p.rad(115, 120, 160, [mix(light, CUT, 0.55), light, mix(light, DEEP, 0.7)]), 4)
    p.f("M12 228V190L44 156L70 186L104 166L140 196L180 150L218 192V228Z", mix(light, DEEP, 0.7), 0.6)
    p.l(notch(11, 11, 208, 218, 8), GOLD[1], 2)
    return p


def standard():
    p = Pic(170, 300)
    p.rect(80, 10, 10, 280, 3, LACQ, INK, 3).o("M50 297Q54 280 85 278Q116 280 120 297Z", GOLD, 3.5)
    p.o("M16 34H154V232L85 262L16 232Z", RED, 4).l("M26 46H144V225L85 250L26 225Z", GOLD[1], 2.5)
    p.circ(85, 112, 54, PAPER, GOLD[2], 3)
    p.rect(6, 26, 158, 12, 6, GOLD, INK, 3).o("M85 2L96 18L85 28L74 18Z", GOLD, 3)
    for x in (10, 160):
        p.l("M%d 38V84" % x, GOLD[1], 2.5).o("M%d 82l6 30h-12Z" % x, GOLD, 2.5)
    return p


if __name__ == "__main__":
    for grade, (_, enamel) in enumerate(TITLES, 1):
        alone, on_card = Pic(200, 200), card(enamel)
        emblem(alone, 100, 100, grade)
        emblem(on_card, 115, 120, grade, 1.14)
        alone.save("peerage/emblem%d.svg" % grade)
        on_card.save("peerage/card%d.svg" % grade)
    card("#4c3c34").save("peerage/card_locked.svg")
    standard().save("peerage/standard.svg")
