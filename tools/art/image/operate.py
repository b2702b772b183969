"""The banners and posters of the live events, the holidays' sky, and the tile that a collected word is written on."""

from banners import Banner
from kit import GOLD, INK, RED, Pic

W, H = 1106, 556
TINTS = {
    "scene/tree": "#f0a8b0",
    "scene/banner": "#d9563d",
    "city/roofs": "#a8483a",
}  # tint of the pieces that are drawn pale


def save(picture, name):
    picture.save("operate/operate_bg_%s.svg" % name)


def strip(sky, left, right):
    """The things of a banner stand around x = 720, between its text and its counters."""
    banner = Banner(sky, light=(0.65, 0.6))
    for path, x, scale in (left, 600, 0.36), (right, 950, 0.4):
        banner.scenery(path, x, 160, scale, TINTS.get(path))
    return banner.rays(720, 84, 210)


def heap(banner, small, large):
    banner.icon(small, 652, 108, 0.5, -14).icon(small, 790, 106, 0.54, 12).icon(large, 720, 80, 0.98)
    return banner.sparkles((660, 44, 11), (786, 38, 8), (812, 70, 6))


BANNERS = {  # sky, scenery at both sides, the small things and the large one
    "rechargedaily": ("dawn", "scene/tree", "city/academy", "diamond", "sign_in"),
    "dailysingle": ("jade", "scene/bamboo", "city/shop", "diamond", "bag"),
    "dailysum": ("dusk", "scene/pine", "city/guild_hall", "diamond", "chest_red_open"),
    "single": ("violet", "scene/lion", "city/soul_hall", "diamond", "purple_diamond"),
    "rechargesum": ("fire", "scene/banner", "city/palace", "gold", "chest_gold_open"),
    "consumdaily": ("day", "scene/reeds", "scene/tower_ship", "buns", "wine"),
    "consum": ("night", "scene/rocks", "city/smithy", "gem_red", "diamond"),
    "timeshop": ("dusk", "city/lamp_post", "city/shop", "gifts", "shop"),
    "login": ("dawn", "scene/pine", "city/border_gate", "peach", "gifts"),
    "herodraw": ("day", "scene/tree", "city/tavern", "wine_gourd", "recruit"),
    "scratch": ("jade", "scene/reeds", "scene/boat", "invitation", "dice"),
}
for name, (sky, left, right, small, large) in BANNERS.items():
    save(heap(strip(sky, left, right), small, large), name)

lanterns = strip("night", "scene/reeds", "scene/boat")
for x, y, scale in (620, 46, 0.34), (668, 100, 0.46), (800, 52, 0.42), (822, 116, 0.3), (732, 72, 0.86):
    lanterns.glow(x, y, 90 * scale, "#ffc46a", 0.7).icon("sky_lantern", x, y, scale, (x - 720) / 9)
save(lanterns, "exchange")

words = Banner("fire", light=(0.78, 0.6)).scenery("city/roofs", 800, 170, 0.5, TINTS["city/roofs"]).rays(880, 96, 260)
for x, scale in (600, 0.42), (660, 0.56):
    words.scenery("scene/lantern", x, 6 + 240 * scale, scale)
save(words, "jizi")


def poster(sky):
    """Text stands at the left, a figure at x = 860."""
    return Banner(sky, W, H, light=(0.72, 0.45), shade=0.62, ground=96)


save(
    poster("day")
    .rays(800, 260, 460)
    .scenery("scene/watchtower", 1040, 470, 0.9)
    .scenery("scene/tent", 700, 470, 0.8)
    .scenery("scene/banner", 960, 476, 0.9, TINTS["scene/banner"])
    .scenery("scene/drum", 660, 520, 0.6),
    "active",
)
save(
    poster("fire")
    .rays(760, 250, 480)
    .scenery("scene/gate", 960, 466, 0.72)
    .icon("chest_gold_open", 1030, 480, 0.9)
    .icon("chest_gold_open", 690, 480, 0.9)
    .sparkles((660, 410, 12), (1060, 400, 14), (720, 396, 8)),
    "double",
)
save(
    poster("dawn")
    .rays(800, 250, 460)
    .scenery("city/shop", 850, 476, 1.05)
    .scenery("city/lamp_post", 590, 490, 0.9)
    .icon("gifts", 680, 490, 0.7, -8)
    .icon("treasure", 1040, 490, 0.75)
    .icon("gold", 990, 516, 0.45),
    "discount",
)
save(
    poster("night")
    .scenery("scene/moon", 860, 380, 1.15)
    .scenery("city/tavern", 640, 470, 0.6, "#8fa4d0")
    .scenery("scene/pine", 1040, 480, 0.9, "#8fa4d0"),
    "timehero",
)
save(
    Banner("violet", W, H, light=(0.16, 0.5), shade=0, ground=70)
    .rays(170, 270, 400)
    .scenery("city/palace", 640, 490, 0.85, "#8868a8")
    .scenery("scene/cloud", 80, 200, 0.7),
    "viphero",
)


class Emblem(Pic):
    """A picture without sky and frame that takes icons as a banner does."""

    pieces, embed, icon = 0, Banner.embed, Banner.icon


# The mode of a double drop in a ring of gold.
for mode, icon in (20, "story"), (22, "boss"), (27, "trial"):
    emblem = Emblem(200, 200)
    emblem.glow(100, 100, 100, "#ffe3a0", 0.9).circ(100, 100, 76, RED, INK, 5).circ(100, 100, 68, None, GOLD[1], 4)
    emblem.icon(icon, 100, 98, 0.86).save("operate/double/double_%d.svg" % mode)

tile = Pic(128, 128)
tile.o("M64 3L125 64L64 125L3 64Z", RED, 4).l("M64 13L115 64L64 115L13 64Z", GOLD[0], 2.5).save("operate/word.svg")

sky = Banner("night", 984, 380, light=(0.5, 0.9), shade=0).scenery("city/roofs", 492, 392, 0.7, "#7f8cb8")
for x, y, scale in (
    (70, 250, 0.3),
    (150, 290, 0.2),
    (250, 270, 0.16),
    (760, 280, 0.18),
    (850, 262, 0.24),
    (930, 232, 0.32),
):
    sky.glow(x, y, 110 * scale, "#ffc46a", 0.7).icon("sky_lantern", x, y, scale)
sky.sparkles((110, 70, 7), (330, 40, 5), (660, 56, 6), (890, 84, 7)).save("holiday/sky.svg")
