"""What money buys: heaps of diamonds from a handful to a chest, the two month cards, a gift box,
and the cards of gifts."""

from icons import ALL, B, G, L, R, V, W, diamond, gifts, gold, starp, vip
from kit import DEEP, GOLD, INK, LACQ, QUALITY, Pic, mix, notch, rrect


def place(p, draw, x, y, scale, turn=0):
    """An icon of 128 x 128 with its middle at x, y."""
    p.g("translate(%s %s) rotate(%s) scale(%s) translate(-64 -64)" % (x, y, turn, scale))
    draw(p)
    p.e()


def sparkle(p, *places):
    for x, y, r in places:
        p.f(starp(x, y, r, r / 4, 4), "#ffffff", 0.95)


def heap(p, rows, foot, scale):
    """Diamonds in rows, the shortest on top."""
    for row, count in reversed(list(enumerate(rows))):
        for i in range(count):
            place(
                p,
                diamond,
                100 + (i - (count - 1) / 2) * 84 * scale,
                foot - row * 52 * scale,
                scale,
                (i * 7 + row * 5) % 5 * 9 - 18,
            )


def purse(p):
    heap(p, [3, 2], 56, 0.36)
    p.o("M62 70C30 96 32 148 66 150H134C168 148 170 96 138 70Z", R).f(
        "M128 74C152 100 152 136 126 147H136C164 142 164 98 138 74Z", "#3c0a06", 0.3
    )
    p.o("M52 58Q100 74 148 58L138 80Q100 90 62 80Z", R, 4).l("M62 81Q100 92 138 81", G[1], 5)
    p.circ(100, 118, 18, G, INK, 3.5).rect(94, 112, 12, 12, 0, R[2])


def bowl(p):
    heap(p, [4, 3, 2], 82, 0.42)
    p.o("M70 138H130L138 152H62Z", G, 4).o("M20 90H180C176 124 146 140 100 140C54 140 24 124 20 90Z", G)
    p.l("M32 104H168", G[2], 3).l("M72 114H90V126H80M128 114H110V126H120", G[2], 3.5)


def coffer(p, body, rows):
    p.o("M34 84L44 18H156L166 84Z", [body[2], L[2]]).l("M46 76L53 27H147L154 76", G[1], 3.5)
    heap(p, rows, 82, 0.38)
    p.o("M26 88H174V146Q174 152 168 152H32Q26 152 26 146Z", body)
    for x in 40, 146:
        p.o("M%s 88h14V152h-14Z" % x, G, 3.5)
    p.o("M86 88H114V116L100 126L86 116Z", G, 4).circ(100, 105, 4.5, INK)


def hoard(p):
    coffer(p, R, [4, 3, 2, 1])
    for x, y, turn in (24, 136, -20), (176, 134, 24), (62, 142, 10), (142, 143, -12):
        place(p, diamond, x, y, 0.32, turn)


def month_card(p, colour, emblem, x=100, y=80, scale=1, turn=-6):
    p.g("translate(%s %s) rotate(%s) scale(%s)" % (x, y, turn, scale))
    p.o(rrect(-84, -56, 168, 112, 12), colour).l(notch(-74, -46, 148, 92, 9), G[0], 2.5)
    p.f("M-30 -54H6L-40 54H-76Z", "#ffffff", 0.16)
    for side in -1, 1:
        p.l("M%s -14h%sv14h%sM%s 14h%s" % (side * 46, side * 18, -side * 10, side * 46, side * 18), G[0], 3)
    place(p, emblem, 0, 0, 0.58)
    p.e()


def two_cards(p):
    month_card(p, B, diamond, 76, 60, 0.74, -14)
    month_card(p, V, vip, 124, 100, 0.74, 8)


def gift_box(p):
    place(p, gold, 38, 124, 0.5, -14)
    place(p, gifts, 100, 80, 1.15)
    place(p, diamond, 164, 128, 0.44, 16)


def gift_cell(colour, emblem):
    p = Pic(254, 484)
    p.o(
        rrect(2, 2, 250, 480, 10),
        [(mix(colour, DEEP, 0.25), 1, 0), (mix(colour, DEEP, 0.72), 1, 0.4), (LACQ[1], 1, 1)],
        3,
    )
    p.l(notch(9, 9, 236, 466, 10), GOLD[1], 1.6, 0.8).glow(127, 124, 104, "#ffe48a", 0.55)
    place(p, emblem, 127, 122, 0.95)
    sparkle(p, (52, 92, 9), (190, 150, 7))
    return p


PICTURES = {
    "vip/vip_type1": lambda p: place(p, diamond, 100, 84, 0.85),
    "vip/vip_type2": lambda p: heap(p, [2, 1], 108, 0.72),
    "vip/vip_type3": purse,
    "vip/vip_type4": bowl,
    "vip/vip_type5": lambda p: coffer(p, W, [4, 3]),
    "vip/vip_type6": hoard,
    "vip/vip_type7": lambda p: month_card(p, B, diamond),
    "vip/vip_type8": lambda p: month_card(p, V, vip),
    "vip/two_cards": two_cards,
    "gift/gift_box": gift_box,
}

if __name__ == "__main__":
    for path, draw in PICTURES.items():
        picture = Pic(200, 160)
        draw(picture)
        sparkle(picture, (22, 34, 10), (180, 22, 7))
        picture.save(path + ".svg")
    cells = ("green", "gifts"), ("blue", "chest_wood"), ("purple", "chest_red"), ("red", "chest_gold")
    for number, (quality, emblem) in enumerate(cells, 1):
        gift_cell(QUALITY[quality][1], ALL[emblem]).save("gift/gift_cell%d.svg" % number)
