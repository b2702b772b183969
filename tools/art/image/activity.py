"""The activities and novice events: a banner for each page, the dishes, the wheel,
the digit machine and the lanes of the passes."""

import math

from banners import Banner
from icons import G, P, R
from kit import DEEP, GOLD, INK, LACQ, QUALITY, Pic, mix, notch, rrect

PINK = "#f0a8b0"


def lanterns(banner, xs, foot, scale):
    for x in xs:
        banner.glow(x, foot - 110 * scale, 150 * scale, "#ffd98a", 0.6).scenery("scene/lantern", x, foot, scale)
    return banner


def banners():
    Banner("dawn", 806, 176, shade=2.2).scenery("scene/tree", 770, 196, 0.45, PINK).scenery(
        "scene/birds", 250, 60, 0.4
    ).save("activity/sign.svg")
    Banner("day", 290, 556, (0.5, 0.42), 0, 200).rays(145, 240, 260).scenery("scene/cloud", 220, 130, 0.45).save(
        "activity/sign_hero.svg"
    )
    lanterns(Banner("dusk").scenery("city/tavern", 960, 176, 0.42), (690, 820), 92, 0.38).icon(
        "roast", 756, 104, 0.66
    ).icon("wine", 850, 114, 0.46).icon("buns", 668, 116, 0.46).save("activity/meals.svg")
    Banner("violet").rays(880, 90, 260).scenery("scene/cloud", 700, 70, 0.5).icon("chest_gold_open", 880, 80, 1).icon(
        "gifts", 770, 104, 0.62, -10
    ).icon("diamond", 990, 104, 0.56, 14).sparkles((716, 60, 9), (960, 36, 11), (1050, 70, 7)).save(
        "activity/login.svg"
    )
    Banner("fire", 724).rays(570, 84, 220).icon("vip/vip_type4", 570, 78, 0.76).icon("gold", 460, 108, 0.46, -12).icon(
        "edict", 668, 100, 0.5, 10
    ).save("activity/rebate.svg")
    Banner("dawn", 874, 146, shade=2.2).scenery("scene/tree", 850, 176, 0.42, PINK).scenery(
        "scene/moon", 240, 80, 0.2
    ).save("activity/novice7.svg")
    Banner("jade", 874, 146, shade=2.2).scenery("scene/bamboo", 840, 190, 0.38).scenery(
        "scene/bamboo", 240, 170, 0.26
    ).save("activity/novice14.svg")
    lanterns(Banner("fire", 874, 344, (0.72, 0.5), 0.6, 60), (450, 800), 130, 0.55).icon(
        "gold", 500, 290, 0.6, -10
    ).icon("gifts", 770, 280, 0.7, 8).save("activity/novice_offer.svg")


def scenes():
    lucky = Banner("dusk", h=556, light=(0.8, 0.4), shade=0.7, ground=130).rays(900, 300, 420)
    lucky.scenery("scene/pine", 1070, 440, 0.7).scenery("city/palace", 890, 436, 0.68)
    lucky.icon("gold", 760, 430, 0.5, -12).icon("gold", 1050, 428, 0.55, 10).sparkles(
        (760, 120, 12), (1020, 80, 9)
    ).save("activity/lucky.svg")

    wishes = Banner("night", h=556, light=(0.62, 0.5), shade=0.42, ground=80).scenery(
        "scene/pine", 1060, 500, 0.66, "#8fa8d0"
    )
    for x, y, scale in (420, 70, 0.42), (1010, 170, 0.5), (960, 60, 0.3), (390, 300, 0.3), (1070, 130, 0.24):
        wishes.glow(x, y, 110 * scale, "#ffd98a", 0.6).icon("sky_lantern", x, y, scale, x % 7 - 3)
    wishes.scenery("scene/lion", 420, 540, 0.5).scenery("scene/lion", 970, 540, 0.5, flip=True).save(
        "activity/turntable/turntable_bg.svg"
    )

    Banner("dawn", h=556, light=(0.72, 0.45), ground=120).scenery("scene/tree", 600, 450, 0.7, PINK).scenery(
        "scene/tree", 1010, 460, 0.95, PINK, True
    ).scenery("scene/birds", 780, 120, 0.7).scenery("scene/altar", 806, 490, 0.42).save("activity/community.svg")


def meals():
    for number, (sky, dish, side) in enumerate(
        (("day", "buns", "peach"), ("dusk", "roast", "wine"), ("night", "wine_gourd", "buns")), 1
    ):
        table = Banner(sky, 334, 210, (0.5, 0.45), 0).rays(167, 100, 190)
        table.o("M4 164H330V210H4Z", [R[1], R[2]], 3).l("M6 176H328", G[1], 2.5)
        table.icon(side, 268, 140, 0.5).icon(dish, 156, 106, 1.15).save("activity/meal%d.svg" % number)


def card(w, h, colour, glow=0):
    p = Pic(w, h)
    p.o(rrect(2, 2, w - 4, h - 4, 9), [(colour, 1, 0), (mix(colour, DEEP, 0.6), 1, 0.55), (LACQ[1], 1, 1)], 3)
    p.l(notch(8, 8, w - 16, h - 16, 8), GOLD[1], 1.5, 0.8)
    return p.glow(w / 2, h / 2, w * 0.46, "#ffe48a", glow) if glow else p


def login_days():
    for day, quality in enumerate(("green", "blue", "purple", "blue", "purple", "gold", "red"), 1):
        card(152, 296, QUALITY[quality][1], 0.5).l("M30 68H122", GOLD[1], 2).save("activity/login_day%d.svg" % day)


def passes():
    tracks = (
        (1, "jade", "city/academy", "exp_book"),
        (20, "fire", "city/border_gate", "story"),
        (25, "night", "scene/watchtower", "tower"),
    )
    for key, sky, place, emblem in tracks:
        name = "activity/zhanling/zhanling_%s" + str(key) + "%s.svg"
        Banner(sky, light=(0.56, 0.6)).scenery(place, 620, 160, 0.36).scenery(
            "scene/banner", 718, 156, 0.36, "#d9563d"
        ).save(name % ("bg", ""))
        for lane, head, ground, icon in ("low", "day", "#5f4630", emblem), ("high", "fire", "#8b2a1c", "token"):
            Banner(head, 150, 196, (0.5, 0.4), 0, 62).rays(75, 78, 110).icon(icon, 75, 76, 0.74).save(name % (lane, 1))
            card(118, 196, ground, 0.3).save(name % (lane, 2))
    lanterns(Banner("dusk", 900, 130), (600, 850), 84, 0.34).rays(724, 76, 200).icon(
        "vip/vip_type5", 724, 68, 0.68
    ).save("activity/zhanling/zhanling_welfare.svg")


def machine():
    p = Pic(640, 190)
    p.o(rrect(4, 4, 632, 182, 24), R).l(notch(16, 16, 608, 158, 12), G[1], 3)
    for i in range(5):
        x = 46 + 112 * i
        p.o(rrect(x - 3, 36, 106, 118, 8), G, 3).rect(x + 1, 40, 98, 110, 5, [P[2], P[0], P[0], P[2]])
    for x in range(60, 600, 52):
        p.circ(x, 25, 4, G[0], INK, 1.5).circ(x, 165, 4, G[0], INK, 1.5)
    p.save("activity/lucky_machine.svg")


def wheel():
    def at(radius, degrees):
        return 270 + radius * math.sin(math.radians(degrees)), 270 - radius * math.cos(math.radians(degrees))

    p, lamps = Pic(540, 540), Pic(540, 540)
    p.circ(270, 270, 264, G, INK, 5).circ(270, 270, 256, R, INK, 2)
    for i in range(8):
        p.o(
            "M270 270L%.1f %.1fA236 236 0 0 1 %.1f %.1fZ" % (*at(236, 45 * i), *at(236, 45 * i + 45)),
            p.rad(270, 270, 236, [P[2], P[0]] if i % 2 else [R[2], R[0]]),
            3,
            G[2],
        )
    p.circ(270, 270, 236, None, G[1], 4)
    for i in range(24):
        p.circ(*at(247, 15 * i), 5.5, G[1], INK, 1.5)
        lamps.glow(*at(247, 15 * i), 16, "#fff6c8").circ(*at(247, 15 * i), 4.5, "#ffffff")
    p.save("activity/turntable/turntable_wheel.svg")
    lamps.save("activity/turntable/turntable_lamps.svg")
    Pic(260, 260).o("M130 4L160 72H100Z", G, 4).l("M130 22V62", R[1], 4).circ(130, 130, 76, G, INK, 4).save(
        "activity/turntable/turntable_pointer.svg"
    )
    Pic(140, 140).circ(70, 70, 66, R, INK, 4).circ(70, 70, 58, None, G[0], 2).save(
        "activity/turntable/turntable_start.svg"
    )


if __name__ == "__main__":
    for draw in banners, scenes, meals, login_days, passes, machine, wheel:
        draw()
