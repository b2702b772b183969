"""One contact sheet a folder, at most 1500 pixels wide."""

import csv
import glob
import os

import city
import stages
from kit import ROOT, SHEETS, Scene

BG, W = "#5a4030", 1480


def files(d):
    return sorted(os.path.basename(f)[:-4] for f in glob.glob("%s/%s/*.svg" % (ROOT, d)))


def flow(s, d, names, y, h, maxw=260, gap=14, label=13, x0=16):
    """Pieces side by side, each fitted into h by maxw, its name below."""
    x = x0
    for k in names:
        _, w, ph = s.piece(d + "/" + k)
        f = min(h / ph, maxw / w, 1.0)
        cell = max(w * f, len(k) * label * 0.53)
        if x + cell > W - 10:
            x, y = x0, y + h + 34
        s.put("%s/%s" % (d, k), x + (cell - w * f) / 2, y + h - ph * f, w * f)
        s.text(x + cell / 2, y + h + 13, label, k, "#e6d3ad", w="normal", stroke=None)
        x += cell + gap
    return y + h + 40


def head(s, y, t):
    s.text(16, y + 12, 20, t, "#ffe9b8", "start")
    return y + 32


def frames():
    s = Scene(W, 2400, BG)
    F = files("frames")
    g = lambda *p: [f for f in F if f.startswith(p)]
    y = 10
    for t, names, h in (
        (
            "windows, panels, titles",
            [
                "window",
                "popup",
                "card",
                "card_on",
                "inset",
                "paper",
                "tooltip",
                "strip",
                "strip_fade",
                "title",
                "name_plate",
                "ribbon",
                "ribbon_grey",
                "speech",
                "bubble",
                "bubble_own",
            ],
            112,
        ),
        (
            "buttons, tabs, controls",
            g("button")
            + ["round", "round_on", "round_pressed", "round_disabled", "close", "close_pressed"]
            + g("tab_")
            + g("filter")
            + ["plus", "minus", "check_box", "check"]
            + g("switch")
            + g("bar"),
            58,
        ),
        ("qualities: filled slots, open rims", g("slot") + g("rim") + ["select"], 92),
        (
            "marks",
            [
                "star",
                "star_empty",
                "red_dot",
                "lock",
                "tag",
                "stamp",
                "arrow",
                "chevron",
                "up",
                "medal_1",
                "medal_2",
                "medal_3",
                "seal",
                "sign",
                "sign_due",
                "sign_state",
                "sign_up",
                "place",
                "place_on",
                "disc",
                "disc_ring",
                "rays",
                "glow",
                "divider",
                "scroll_shade",
            ],
            72,
        ),
        ("hero cards", g("card_", "bust_"), 250),
        ("grounds and shades", ["caption", "ledge", "shadow", "nothing"] + g("wash"), 130),
    ):
        y = head(s, y, t)
        y = flow(s, "frames", names, y, h)
        F = [f for f in F if f not in names]
    assert not F, F
    s.h = y
    s.png(SHEETS + "/frames.png")


def icons():
    s = Scene(W, 2000, BG)
    I = files("icons")
    x, y = 12, 12
    for i, k in enumerate(sorted(I, key=lambda k: (k.startswith("state_"), 0))):
        if x + 108 > W:
            x, y = 12, y + 128
        s.put("icons/" + k, x + 6, y, 92)
        s.text(x + 52, y + 106, 13, k, "#e6d3ad", w="normal", stroke=None)
        x += 112
    s.h = y + 128
    s.png(SHEETS + "/icons.png")


def scene():
    s = Scene(W, 3000, BG)
    names = [
        f
        for f in files("scene")
        if not f.startswith(("paper_", "hills", "ground", "river", "arena", "snow", "embers", "petals", "mist"))
    ]
    y = head(s, 10, "the stages of scenes.csv, by scene id")
    ids = []
    for r in csv.DictReader(open(ROOT + "/scene/scenes.csv")):
        if (r["scene"], r["name"]) not in ids:
            ids.append((r["scene"], r["name"]))
    for i, (k, n_) in enumerate(ids):
        x, yy = 8 + (i % 6) * 245, y + (i // 6) * 140
        stages.preview(s, k, x, yy, 241 / 1480)
        s.text(x + 120, yy + 128, 13, k + "  " + n_, "#e6d3ad", w="normal", stroke=None)
    y += (len(ids) + 5) // 6 * 140 + 10
    y = head(s, y, "layers")
    y = flow(
        s,
        "scene",
        [
            "paper_dawn",
            "paper_day",
            "paper_dusk",
            "paper_night",
            "paper_fire",
            "hills_far",
            "hills_mid",
            "hills_near",
            "ground",
            "ground_stone",
            "ground_wood",
            "river",
            "arena",
            "mist",
            "snow",
            "embers",
            "petals",
        ],
        y,
        92,
        230,
    )
    y = head(s, y, "props")
    y = flow(s, "scene", names, y, 130, 260)
    s.h = y
    s.png(SHEETS + "/scene.png")


def town():
    s = Scene(W, 2000, "#c9a06a")
    y = 12
    for i, sx in enumerate((0, 1000, 1920)):
        s.raw('<svg x="%d" y="8" width="486" height="237" viewBox="0 0 1480 720">' % (6 + i * 491))
        city.city_view(s, sx)
        s.raw("</svg>")
    B = ["tavern", "arena", "smithy", "shop", "guild_hall", "stele", "border_gate", "soul_hall", "academy", "palace"]
    small = ["lamp_post", "street", "roofs"]
    assert sorted(B + small) == files("city"), files("city")
    for row, y in ((B[:5], 256), (B[5:], 560)):
        k = min(290 / max(s.piece("city/" + b)[2] for b in row), (W - 70) / sum(s.piece("city/" + b)[1] for b in row))
        x = (W - sum(s.piece("city/" + b)[1] for b in row) * k - 12 * 4) / 2
        for b in row:
            _, w, h = s.piece("city/" + b)
            s.put("city/" + b, x, y + 270 - h * k, w * k)
            s.text(x + w * k / 2, y + 284, 16, b, DARK_, w="normal", stroke=None)
            x += w * k + 12
    for b, x, w in (("lamp_post", 60, 46), ("street", 190, 620), ("roofs", 850, 580)):
        _, pw, ph = s.piece("city/" + b)
        s.put("city/" + b, x, 1000 - ph * w / pw, w)
        s.text(x + w / 2, 1014, 16, b, DARK_, w="normal", stroke=None)
    s.h = 1030
    s.png(SHEETS + "/city.png")


DARK_ = "#3a1d0c"


def maps():
    s = Scene(W, 1200, "#ecd5a6")
    M = [f for f in files("map") if f not in ("parchment", "edge")]
    for i in range(2):
        s.put("map/parchment", i * 800, 0)
        s.put("map/parchment", i * 800, 700)
    x, y = 14, 14
    for k in M:
        _, w, h = s.piece("map/" + k)
        f = min(1, 190 / h, 300 / w)
        c = max(w * f, len(k) * 8)
        if x + c > W:
            x, y = 14, y + 232
        s.put("map/" + k, x + (c - w * f) / 2, y + 190 - h * f, w * f)
        s.text(x + c / 2, y + 206, 15, k, DARK_, w="normal", stroke=None)
        x += c + 22
    s.h = y + 226
    s.png(SHEETS + "/map.png", crop=(0, 0, W, s.h))


if __name__ == "__main__":
    frames()
    icons()
    scene()
    town()
    maps()
