"""The guild: the buildings of its town, its emblems, the plates of its offices, and the gear of its reels."""

import math

import icons
import items
from city import PAPERLIT, REDW, body, eave, flag, lamp, plinth, shade
from kit import INK, Pic, begonia, rrect
from vip import place

STONE = ["#a89c8c", "#6f655a"]


def feast_hall():
    p = Pic(420, 320)
    shade(p, 16, 404, 304)
    plinth(p, 28, 392, 304, 282, (176, 244))
    p.o("M62 282V160H358V282Z", ["#5a2c16", "#c8783a"], 3.5).glow(210, 226, 120, "#ffd27e", 0.9)
    for x, dish in ((140, items.buns), (210, items.roast), (280, icons.wine)):
        place(p, dish, x, 222, 0.5)
    p.o("M92 246H328L322 282H98Z", REDW, 3).l("M98 256H322", "#f0c050", 3)
    for x in 62, 358:
        p.o("M%d 282V160h14V282Z" % (x - 7), REDW, 2.6)
    eave(p, 14, 406, 164, 56, 62, "red")
    body(p, 140, 280, 112, 76, 3)
    eave(p, 104, 316, 80, 46, 44, "red")
    for x in 36, 104, 316, 384:
        lamp(p, x, 174)
    p.save("legion/feast_hall.svg")


def pagoda():
    p = Pic(280, 400)
    shade(p, 16, 264, 386)
    p.glow(140, 48, 46, "#fff0b0", 0.9)
    plinth(p, 22, 258, 386, 358, (112, 168))
    body(p, 62, 218, 358, 282, 3, door=1)
    eave(p, 18, 262, 286, 40, 48, "teal")
    body(p, 82, 198, 250, 202, 3)
    eave(p, 42, 238, 206, 36, 44, "teal")
    body(p, 102, 178, 174, 132, 2)
    eave(p, 64, 216, 136, 48, 56, "teal")
    p.o("M136 88V52h8V88Z", icons.G, 2.4).circ(140, 48, 13, icons.G, INK, 3)
    for x, y in (34, 292), (246, 292), (56, 212), (224, 212):
        lamp(p, x, y, 0.8)
    p.save("legion/pagoda.svg")


def demon_gate():
    p = Pic(340, 340)
    shade(p, 10, 330, 326)
    p.o("M34 326L52 150H288L306 326Z", STONE, 4)
    for y in range(176, 320, 26):
        p.l("M%d %dH%d" % (54 - (y - 150) // 10, y, 286 + (y - 150) // 10), "#4f463c", 2, 0.4)
    p.o("M116 326V262Q170 196 224 262V326Z", ["#240a08", "#8b2118"], 4).glow(170, 296, 56, "#ff6a2a", 0.9)
    p.l("M138 244V280M160 232V280M180 232V280M202 244V280M120 266H220", INK, 4)
    body(p, 92, 248, 150, 100, 3, wall=["#8a7a70", "#5a4c44"])
    eave(p, 44, 296, 104, 54, 54, "plum")
    place(p, icons.boss, 170, 184, 0.66)
    for side in -1, 1:
        flag(p, 170 + side * 152, 326, 170, ["#6a3a6a", "#3a1c3c"], -side, 40)
        place(p, lambda p: icons.flame(p, ["#fff0a0", "#ff8a2a", "#c63c2b"], "#fff6c8"), 170 + side * 84, 266, 0.4)
        p.o("M%d 286h36l-12 16V326h-12V302Z" % (152 + side * 84), icons.L, 2.6)
    p.save("legion/demon_gate.svg")


def treasury():
    p = Pic(340, 260)
    shade(p, 14, 326, 246)
    plinth(p, 36, 304, 246, 226, (142, 198))
    body(p, 66, 274, 226, 134, 3, door=1)
    eave(p, 22, 318, 138, 62, 62, "blue")
    place(p, icons.gold, 170, 52, 0.66)
    place(p, lambda p: icons.chest(p, icons.R, icons.G, "#7a2419", True), 52, 212, 0.6)
    place(p, lambda p: icons.chest(p, icons.W, icons.G, "#6b4327", False), 290, 216, 0.52)
    p.save("legion/treasury.svg")


def gear(p, x, y, r):
    corners = [
        (i / 10 + part, reach) for i in range(10) for part, reach in ((0, 0.8), (0.014, 1), (0.046, 1), (0.06, 0.8))
    ]
    p.o(
        "M"
        + "L".join(
            "%.1f %.1f" % (x + r * reach * math.cos(a * math.tau), y + r * reach * math.sin(a * math.tau))
            for a, reach in corners
        )
        + "Z",
        icons.G,
        3.5,
    )
    p.circ(x, y, r * 0.6, icons.R, INK, 3).circ(x, y, r * 0.5, None, icons.G[0], 2)


def reel_house():
    p = Pic(400, 340)
    shade(p, 16, 384, 324)
    gear(p, 200, 84, 66)
    place(p, icons.diamond, 200, 80, 0.42)
    plinth(p, 34, 366, 324, 302, (170, 230))
    body(p, 66, 334, 302, 190, 3, win=False, wall=icons.L)
    for x, symbol in (111, icons.gold), (200, items.peach), (289, items.dice):
        p.o(rrect(x - 33, 208, 66, 82, 8), PAPERLIT, 3)
        place(p, symbol, x, 250, 0.46)
    eave(p, 20, 380, 194, 58, 66, "gold")
    for x in 42, 358:
        lamp(p, x, 202)
    p.save("legion/reel_house.svg")


def emblem(colour, device):
    p = Pic(128, 128)
    p.o("M64 5Q90 18 116 14V66Q116 104 64 124Q12 104 12 66V14Q38 18 64 5Z", icons.G, 4)
    p.o("M64 15Q87 25 107 24V66Q107 97 64 114Q21 97 21 66V24Q41 25 64 15Z", colour, 2.5)
    p.glow(64, 60, 44, "#fff0c8", 0.55)
    place(p, device, 64, 62, 0.58)
    return p


def office_plate(colour):
    p = Pic(104, 40)
    p.o(begonia(3, 3, 98, 34, 7), colour, 3).l(begonia(7, 7, 90, 26, 5), icons.G[0], 1.2, 0.7)
    return p


if __name__ == "__main__":
    for building in feast_hall, pagoda, demon_gate, treasury, reel_house:
        building()
    devices = (
        (icons.R, icons.helmet),
        (icons.B, items.war_banner),
        (icons.J, icons.horse),
        (icons.V, icons.boss),
        (icons.T, icons.scroll_open),
    )
    for number, (colour, device) in enumerate(devices, 1):
        emblem(colour[1:], device).save("legion/emblem_%d.svg" % number)
    for name, colour in ("leader", icons.R), ("adviser", icons.B), ("member", icons.W):
        office_plate(colour[1:]).save("legion/office_%s.svg" % name)
    picture = Pic(160, 160)
    gear(picture, 80, 80, 76)
    picture.save("legion/gear.svg")
