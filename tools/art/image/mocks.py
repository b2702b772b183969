"""Mock screens made only of the interface kit, as models for real windows. Figures come from ../figure."""

import sys

sys.dont_write_bytecode = True
import csv
import math
import random

import city
import stages
from kit import INK, QUALITY, REPO, ROOT, SHEETS, Scene

sys.path.insert(0, REPO + "/tools/art/figure")
import puppet

FIG = puppet.figures()

TITLE, BODY, LABEL, NUM, GOOD, BAD, DARK, SOFT = (
    "#ffe9b8",
    "#f8ecd2",
    "#cdb58a",
    "#ffd65e",
    "#a5e88a",
    "#ff8a70",
    "#4a2413",
    "#8a5c34",
)
Q = list(QUALITY)


def fig(s, who, x, y, k=1.0, flip=False, clip="idle", t=0.0):
    s.raw(
        '<g transform="translate(%s %s) scale(%s %s)">%s</g>'
        % (x, y, -k if flip else k, k, puppet.draw(FIG[who], clip, t))
    )


def button(s, x, y, w, h, kind, text, size=28, state=""):
    """h counts the whole picture, shadow included; the text sits on the face."""
    s.nine("frames/button_%s%s" % (kind, state), x, y, w, h)
    color = "#b9ad9b" if state == "_disabled" else INK if kind == "gold" else "#fff4d8"
    s.text(
        x + w / 2,
        y + (h - 8) / 2 + 1 + (4 if state == "_pressed" else 0),
        size,
        text,
        color,
        stroke=None if kind == "gold" and state != "_disabled" else "#2a160c",
    )


def money(s, x, y, icon, text, w=180, plus=True):
    s.nine("frames/strip", x, y, w, 42)
    s.put("icons/" + icon, x - 8, y - 6, 54)
    s.text(x + 46 + (w - 46 - (40 if plus else 8)) / 2, y + 21, 22, text, BODY)
    if plus:
        s.put("frames/plus", x + w - 40, y + 2, 38)


def window(s, title, cur):
    """Full-screen window: banner, currencies, close button, frame."""
    s.nine("frames/window", 24, 84, 1432, 628)
    s.nine("frames/title", -8, 4, 316, 80)
    s.text(136, 42, 38, title, TITLE, space=6)
    x = 1376
    for i, (icon, t) in reversed(list(enumerate(cur))):
        x -= 200
        money(s, x, 20, icon, t)
    s.put("frames/close", 1392, 4)


def slot(s, x, y, w, q, icon, count="", frag=False, level=""):
    s.put("frames/slot_" + q, x, y, w)
    m = w * 0.14
    s.put("icons/" + icon, x + m, y + m - 1, w - 2 * m)
    if frag:
        s.put("icons/fragment", x + 2, y + 2, w * 0.92)
    if count:
        s.text(x + w - w * 0.11, y + w * 0.82, max(18, round(w * 0.2)), count, "#ffffff", "end")
    if level:
        s.text(x + w * 0.12, y + w * 0.19, max(18, round(w * 0.18)), level, "#ffffff", "start")


def person(k, sur):
    """The figure whom a surname or a name means."""
    return next(
        f
        for key in (lambda f: f["name"].startswith(sur) and f["kingdom"] == k, lambda f: sur in f["name"])
        for f in FIG.values()
        if key(f)
    )


def upper_body(s, f, x, y, k):
    """Head and shoulders, with the neck at a point."""
    world = puppet.skeleton(f["skeleton"]).pose("idle", 0, puppet.dress(f)[2])["head"]
    k /= float(f["scale"] or 1)
    s.raw(
        '<g transform="translate(%.1f %.1f) scale(%.3f)">%s</g>'
        % (
            x - world[4] * k * float(f["scale"] or 1),
            y - world[5] * k * float(f["scale"] or 1),
            k,
            puppet.draw(f, "idle", 0, False),
        )
    )


def sign(s, x, y, w, t, tint=None):
    s.put("frames/seal", x, y, w, tint=tint)
    s.text(x + w / 2, y + w * 0.47, w * 0.64, t, "#ffe9c9", stroke=None)


def card(s, x, y, w, k, sur, name, q, stars=0, lv="", grey=False):
    """Hero card: his face, the kingdom's seal, the rim of his rarity, level, stars, name."""
    h, u = round(w * 1.4), w / 122
    s.raw('<svg x="%s" y="%s" width="%s" height="%s" viewBox="0 0 240 336">' % (x + 2 * u, y + 3 * u, 118 * u, 165 * u))
    s.put("frames/card_" + k, 0, 0, 240, 336)
    upper_body(s, person(k, name.split("+")[0] or sur), 112, 170, 2.5)
    s.put("frames/card_foot", 0, 0, 240, 336)
    s.raw("</svg>")
    s.nine("frames/rim_" + q, x, y, w, h) if w >= 110 else s.put("frames/rim_" + q, x, y, w, h)
    sign(s, x + 7 * u, y + 7 * u, 28 * u, {"wei": "魏", "shu": "蜀", "wu": "吴", "qun": "群"}[k])
    if lv:
        s.text(x + w - 11 * u, y + 20 * u, 20 * u, lv, "#ffffff", "end")
    for i in range(stars):
        s.put("frames/star", x + w / 2 + ((i - (stars - 1) / 2) * 16.6 - 9) * u, y + 113 * u, 18 * u)
    if name:
        s.text(x + w / 2, y + 146 * u, 21 * u, name, QUALITY[q][0])
    return h


def head(s, x, y, w, k, sur, q, lv=""):
    """Square portrait."""
    _, bw, bh = s.piece("frames/bust_" + k)
    s.raw('<svg x="%s" y="%s" width="%s" height="%s" viewBox="0 0 %s %s">' % (x + 3, y + 3, w - 6, w - 6, bw, bh))
    s.put("frames/bust_" + k, 0, 0, bw, bh)
    upper_body(s, person(k, sur), 62 * bw / 128, 93 * bw / 128, 1.55 * bw / 128)
    s.raw("</svg>")
    s.put("frames/rim_" + q, x, y, w)
    if lv:
        s.text(x + w * 0.9, y + w * 0.82, max(17, w * 0.19), lv, "#ffffff", "end")


def stars(s, x, y, d, n, of=5, gap=0.94):
    for i in range(of):
        s.put("frames/star" if i < n else "frames/star_empty", x + i * d * gap, y, d)


def dot(s, x, y, d=20):
    s.put("frames/red_dot", x - d / 2, y - d / 2, d)


def veil(s, op=0.6):
    s.raw('<rect width="1480" height="720" fill="#120905" opacity="%s"/>' % op)


# ---------------------------------------------------------------- 1
def login():
    s = Scene(1480, 720)
    stages.preview(s, 1001)
    # heroes before the gate
    for w, x, y, k, f in (
        ("Zhugeliang", 176, 640, 1.26, 0),
        ("Zhangfei", 306, 662, 1.38, 0),
        ("Guanyu", 446, 682, 1.5, 0),
        ("Lvbu", 640, 682, 1.48, 1),
        ("Caocao", 800, 660, 1.36, 1),
    ):
        fig(s, w, x, y, k, bool(f))
    # name of the game
    for i, c in enumerate("烽火影戏"):
        for col, st, sw in (("#ffd98a", "#5a140c", 20), ("#ffe2a0", "#2a0c07", 8)):
            s.text(472 + (i - 1.5) * 118, 84 + (0, 6, 6, 0)[i], 118, c, col, stroke=st, sw=sw)
    s.nine("frames/strip_fade", 262, 152, 420, 40)
    s.text(472, 172, 22, "一盏灯  一方纸  三国英雄", BODY)
    # choice of a server
    x, y, w, h = 966, 46, 480, 540
    s.nine("frames/popup", x, y, w, h)
    s.text(x + w / 2, y + 46, 34, "选择服务器", TITLE)
    for i, t in enumerate(("我的", "推荐", "全部")):
        on = i == 1
        s.nine("frames/filter_" + ("on" if on else "off"), x + 34 + i * 138, y + 94, 132, 54)
        s.text(x + 100 + i * 138, y + 120, 24, t, DARK if on else LABEL, stroke=None if on else "#2a160c")
    rows = (
        ("12服  桃园结义", "火爆", "#ff8a70", 1),
        ("11服  虎牢雄关", "火爆", "#ff8a70", 0),
        ("10服  赤壁东风", "畅通", "#a5e88a", 0),
        (" 9服  官渡烽烟", "维护", "#b9ad9b", 0),
    )
    for i, (t, st, c, on) in enumerate(rows):
        yy = y + 158 + i * 88
        s.nine("frames/card_on" if on else "frames/card", x + 30, yy, w - 60, 84)
        s.raw('<circle cx="%d" cy="%d" r="9" fill="%s" stroke="#140a06" stroke-width="3"/>' % (x + 62, yy + 41, c))
        s.text(x + 86, yy + 41, 27, t, BODY if c != "#b9ad9b" else "#b9ad9b", "start")
        s.text(x + w - 54, yy + 41, 22, st, c, "end")
        if on:
            s.nine("frames/tag", x + w - 176, yy + 22, 66, 40)
            s.text(x + w - 148, yy + 39, 20, "新")
    button(s, x + 70, 596, 340, 84, "red", "进 入 游 戏", 36)
    # small print and side functions
    for i, (ic, t) in enumerate((("mail", "公告"), ("friends", "账号"), ("settings", "设置"))):
        s.put("frames/round", 16, 16 + i * 108, 76)
        s.put("icons/" + ic, 32, 31 + i * 108, 44)
        s.text(54, 102 + i * 108, 20, t)
    s.put("frames/check_box", x + 44, 682, 32)
    s.put("frames/check", x + 46, 679, 32)
    s.text(x + 82, 699, 19, "已阅读并同意《用户协议》与《隐私政策》", BODY, "start")
    s.png(REPO + "/docs/mocks/1_login.png")


# ---------------------------------------------------------------- 2
def story():
    s = Scene(1480, 720)
    for i in range(3):
        for j in range(2):
            s.put("map/parchment", i * 800 - 330, j * 700 - 250)
    P = s.put
    # waters first, then hills and woods, roads, towns, fog
    for x in (-30, 250, 530):
        P("map/river_straight", x, 470)
    P("map/river_bend", 810, 470, vflip=True)
    P("map/river_straight", 810, 190, rot=90)
    P("map/river_straight", 810, -90, rot=90)
    for f, x, y, w in (
        ("mountain_2", 424, 84, 330),
        ("mountain_3", 250, 146, 170),
        ("mountain_1", 24, 330, 230),
        ("wood", 440, 420, 170),
        ("wood", 650, 486, 128),
        ("mountain_1", 1090, 96, 240),
        ("wood", 1010, 196, 130),
        ("wood", 150, 250, 150),
        ("mountain_3", 700, 130, 160),
    ):
        P("map/" + f, x, y, w)
    P("map/compass", 56, 104, 124, op=0.85)
    towns = [
        (330, 396, "passed", "陈留"),
        (596, 300, "passed", "荥阳"),
        (800, 372, "open", "汜水关"),
        (1096, 360, "locked", "虎牢关"),
    ]
    pt = [(x, y + 30) for x, y, _, _ in towns] + [(1330, 250)]

    def way(i, st, bend, level=None):
        (ax, ay), (bx, by) = pt[i], pt[i + 1]
        mx, my = (ax + bx) / 2 + bend[0], (ay + by) / 2 + bend[1]
        q = lambda t: (
            (1 - t) ** 2 * ax + 2 * t * (1 - t) * mx + t * t * bx,
            (1 - t) ** 2 * ay + 2 * t * (1 - t) * my + t * t * by,
        )
        n_ = round(math.hypot(bx - ax, by - ay) / 34)
        for k in range(n_):
            t = (k + 0.5) / n_
            x, y = q(t)
            if any(abs(x - X) < 66 and -64 < y - Y < 30 for X, Y in pt[:4]) or (
                level and math.hypot(x - q(0.5)[0], y - q(0.5)[1]) < 40
            ):
                continue
            (x0, y0), (x1, y1) = q(t - 0.02), q(t + 0.02)
            P("map/road_" + st, x - 16, y - 8, 32, rot=round(math.degrees(math.atan2(y1 - y0, x1 - x0))))
        if level:
            P("map/level_" + level, q(0.5)[0] - 32, q(0.5)[1] - 34, 64)

    way(0, "passed", (-10, -40), "passed")
    way(1, "passed", (0, 30), "passed")
    way(2, "locked", (0, 24))
    way(3, "locked", (30, 10))
    P("map/bridge", 878, 366, 148)
    r = random.Random(3)
    for x, y, st, t in towns:
        k = 160 if st == "open" else 134
        P("map/city_" + st, x - k / 2, y - k / 2, k)
    # fog over what nobody has seen
    for c, rows in ((-1, (0, 1)), (9, (0, 1)), (10, (0, 1, 2, 3)), (11, (0, 1, 2, 3, 4))):
        for q in rows:
            P(
                "map/fog_%d" % (1 + (c + q) % 2),
                c * 140 - 60 + (c == 9) * 30 + r.uniform(-8, 8),
                q * 140 - 60 + r.uniform(-8, 8),
                260,
                rot=r.choice((0, 90, 180, 270)),
            )
    # names, stars, the player's place
    for x, y, st, t in towns:
        s.nine("frames/name_plate", x - 62, y + 62, 124, 42, tint="#b0a89c" if st == "locked" else None)
        s.text(x, y + 82, 22, t, TITLE if st != "locked" else "#d8d0c4")
        if st == "passed":
            stars(s, x - 39, y + 102, 28, 3, 3)
    P("map/here", 760, 196, 80)
    s.text(800, 236, 38, "战", "#8b2118", stroke=None)
    # frame of the screen
    s.nine("frames/title", -8, 4, 400, 80)
    s.text(176, 42, 34, "第三章  讨董", TITLE)
    money(s, 776, 20, "rice", "96/120")
    money(s, 976, 20, "gold", "128.6万")
    money(s, 1176, 20, "diamond", "3,250")
    s.put("frames/close", 1392, 4)
    # chapter's stars and chests
    s.nine("frames/tooltip", 24, 532, 604, 176)
    s.put("icons/chest_gold", 46, 544, 48)
    s.text(112, 556, 20, "通过第三章可得", LABEL, "start")
    s.text(112, 581, 20, "诸葛亮", NUM, "start")
    s.text(380, 569, 20, "将魂殿", "#ff9c3a", "start")
    s.text(444, 569, 20, "完成第四章解锁", BODY, "start")
    s.nine("frames/divider", 44, 594, 564, 20)
    s.put("frames/star", 38, 622, 58)
    s.text(100, 653, 30, "18/24", NUM, "start")
    s.nine("frames/bar", 200, 648, 384, 26)
    s.nine("frames/bar_gold", 204, 652, 282, 18)
    for i, (c, n_) in enumerate((("chest_wood_open", 8), ("chest_red", 16), ("chest_gold", 24))):
        xx = 200 + 384 * (i + 1) / 3 - (12 if i == 2 else 0)
        s.put("icons/" + c, xx - 30, 606, 60)
        s.text(xx, 688, 20, str(n_), BODY)
        if i == 1:
            dot(s, xx + 26, 612)
    # other ways from here; the town where the player stands
    s.nine("frames/tooltip", 920, 600, 186, 104)
    round_entry(s, 932, 602, "helmet_3", "精英", "new")
    round_entry(s, 1020, 602, "../map/city_passed", "回城")
    s.nine("frames/window", 1118, 568, 334, 128)
    head(s, 1140, 588, 92, "qun", "华雄", "red")
    button(s, 1266, 598, 156, 72, "red", "出 征", 30)
    s.png(REPO + "/docs/mocks/2_story_map.png")


# ---------------------------------------------------------------- 3
def formation():
    s = Scene(1480, 720, "#74603f")
    stages.preview(s, 5, 0, -132)  # raised, for the bench covers the ground's lower part
    # nine places, three lines; the enemy mirrored
    own = {
        (0, 0): ("Guanyu", 0),
        (0, 1): ("Zhangfei", 0),
        (1, 1): ("Liubei", 0),
        (2, 0): ("Zhugeliang", 0),
        (2, 2): ("Sunshangxiang", 0),
        (0, 2): ("Zhaoyun", 0),
    }
    foe = {
        (0, 0): "Daodunbing",
        (0, 1): "Lvbu",
        (0, 2): "Daodunbing",
        (1, 1): "Dongzhuo",
        (2, 0): "Gongbing",
        (2, 2): "Gongbing",
    }
    Y = (342, 436, 530)
    X = lambda col, row, side: (lambda x: 1480 - x if side else x)(636 - col * 142 - row * 62)
    for side in (0, 1):
        for row in range(3):
            for col in range(3):
                x, k = X(col, row, side), 0.84 + row * 0.05
                s.put(
                    "frames/place" + ("_on" if (side, col, row) == (0, 1, 2) else ""),
                    x - 80 * k,
                    Y[row] - 34 * k,
                    160 * k,
                )
        for row in range(3):
            for col in (2, 1, 0):
                who = own.get((col, row)) if not side else foe.get((col, row))
                if not who:
                    continue
                x = X(col, row, side)
                who = who[0] if isinstance(who, tuple) else who
                fig(s, who, x, Y[row] + 4, (0.76 + row * 0.05) * (1.12 if who == "Lvbu" else 1), bool(side))
    # head of the screen: both strengths
    s.nine("frames/title", -8, 4, 300, 80)
    s.text(126, 42, 36, "布 阵", TITLE)
    s.nine("frames/tooltip", 400, 8, 680, 76)
    s.text(444, 34, 20, "我方战力", LABEL, "start")
    s.text(444, 61, 28, "86,420", GOOD, "start")
    s.text(1036, 34, 20, "敌方战力", LABEL, "end")
    s.text(1036, 61, 28, "82,400", BAD, "end")
    s.put("icons/campaign", 708, 12, 66)
    s.nine("frames/bar", 574, 36, 124, 20)
    s.nine("frames/bar_health", 577, 39, 112, 14)
    s.nine("frames/bar", 782, 36, 124, 20)
    s.nine("frames/bar_enemy", 785, 39, 104, 14)
    s.put("frames/close", 1392, 4)
    # foot: formation, the order of turns, fight
    s.nine("frames/window", 12, 560, 1456, 158)
    s.nine("frames/card", 40, 584, 210, 108)
    s.put("icons/formation", 50, 596, 84)
    s.text(190, 618, 26, "鱼鳞阵", TITLE)
    s.text(190, 650, 22, "Lv.12", NUM)
    dot(s, 238, 592)
    s.nine("frames/card", 276, 584, 936, 108)
    s.text(744, 604, 22, "出手顺序", LABEL)
    turns = [
        ("shu", "关羽"),
        ("qun", "吕布"),
        ("shu", "张飞"),
        ("qun", "董卓"),
        ("shu", "赵云"),
        ("shu", "刘备"),
        ("wu", "孙尚香"),
        ("shu", "诸葛亮"),
    ]
    for i, (k, name) in enumerate(turns):
        head(s, 482 + i * 66, 622, 62, k, name, "red" if k == "qun" else "green", str(i + 1))
    button(s, 1232, 590, 212, 96, "red", "出 战", 40)
    s.png(REPO + "/docs/mocks/3_formation.png")


# ---------------------------------------------------------------- 4
def victory():
    s = Scene(1480, 720)
    stages.preview(s, 7)
    veil(s, 0.62)
    s.put("frames/rays", 740 - 430, -190, 860)
    # heroes who fought
    for w, x, k, f, c in (
        ("Zhugeliang", 296, 1.25, 0, "idle"),
        ("Guanyu", 462, 1.34, 0, "win"),
        ("Liubei", 740, 1.5, 0, "idle"),
        ("Zhangfei", 1018, 1.34, 1, "win"),
        ("Sunshangxiang", 1190, 1.25, 1, "idle"),
    ):
        L = puppet.skeleton(FIG[w]["skeleton"]).clips[c]["length"]
        fig(s, w, x, 452, k, bool(f), c, L * 0.6)
    # lower panel
    s.nine("frames/window", 190, 440, 1100, 190)
    s.put("frames/ribbon", 740 - 300, 372, 600, 140)
    s.text(740, 427, 58, "大获全胜", TITLE, sw=7)
    for i, (d, y) in enumerate(((104, 34), (136, 8), (104, 34))):
        s.put("frames/star", 740 + (i - 1) * 122 - d / 2, y, d)
    s.text(246, 520, 22, "主公", LABEL, "start")
    s.text(440, 520, 24, "Lv.36", NUM, "end")
    s.nine("frames/bar", 246, 538, 194, 24)
    s.nine("frames/bar_exp", 250, 542, 126, 16)
    s.text(246, 580, 20, "经验", LABEL, "start")
    s.text(440, 580, 22, "+240", GOOD, "end")
    for i, (q, ic, c, f, nm) in enumerate(
        (
            ("gold", "gold", "1200", 0, "金币"),
            ("purple", "exp_book", "3", 0, "兵书"),
            ("red", "armour", "", 0, "犀甲"),
            ("orange", "hero_soul", "8", 1, "将魂"),
            ("blue", "ore", "12", 0, "玄铁"),
        )
    ):
        x = 474 + i * 116
        slot(s, x, 496, 102, q, ic, c, bool(f))
    s.text(1080, 520, 22, "用时", LABEL, "start")
    s.text(1234, 520, 24, "8 回合", BODY, "end")
    s.text(1080, 550, 22, "阵亡", LABEL, "start")
    s.text(1234, 550, 24, "无", GOOD, "end")
    s.text(1080, 580, 22, "伤害", LABEL, "start")
    s.text(1234, 580, 24, "24.8万", BODY, "end")
    button(s, 446, 638, 180, 74, "quiet", "数 据", 28)
    button(s, 650, 638, 180, 74, "gold", "重 播", 28)
    button(s, 854, 638, 180, 74, "red", "继 续", 30)
    s.png(REPO + "/docs/mocks/4_victory.png")


# ---------------------------------------------------------------- 5
def shop():
    s = Scene(1480, 720)
    stages.preview(s, 6001)
    window(s, "商 铺", (("arena_honour", "8,640"), ("gold", "128.6万"), ("diamond", "3,250")))
    for i, (t, ic) in enumerate(
        (
            ("杂货铺", "shop"),
            ("军功铺", "arena_honour"),
            ("军团铺", "guild_coin"),
            ("将魂铺", "hero_soul"),
            ("珍宝阁", "vip"),
        )
    ):
        on, y = i == 0, 116 + i * 82
        s.nine("frames/tab_side_" + ("on" if on else "off"), 58, y, 210, 80)
        s.put("icons/" + ic, 84 if on else 76, y + 16, 46)
        s.text(186, y + 40, 27, t, DARK if on else "#e6d3ad", stroke=None if on else "#2a160c")
        if i == 3:
            dot(s, 254, y + 12)
    # the keeper
    s.nine("frames/paper", 280, 118, 250, 404)
    fig(s, "Huatuo", 405, 496, 1.5)
    s.nine("frames/speech", 290, 130, 230, 112)
    s.text(405, 162, 20, "今日丹药半价，", DARK, stroke=None)
    s.text(405, 190, 20, "主公不可错过！", DARK, stroke=None)
    # refresh
    s.nine("frames/inset", 62, 534, 468, 140)
    s.text(86, 566, 22, "下次进货", LABEL, "start")
    s.text(506, 566, 24, "03:42:18", NUM, "end")
    s.text(86, 628, 22, "立即进货", LABEL, "start")
    s.put("icons/diamond", 186, 610, 36)
    s.text(228, 629, 26, "20", BODY, "start")
    s.text(286, 629, 20, "2/10 次", LABEL, "start")
    button(s, 368, 592, 144, 72, "gold", "进 货", 28)
    goods = (
        ("将魂·关羽", "orange", "hero_soul", "5", 1, "diamond", "240", "5折", 0),
        ("经验兵书", "purple", "exp_book", "10", 0, "gold", "2.4万", "", 0),
        ("赤焰宝石", "red", "gem_red", "1", 0, "diamond", "180", "", 0),
        ("招贤令", "gold", "token", "1", 0, "diamond", "100", "新", 0),
        ("玄铁矿", "blue", "ore", "20", 0, "gold", "1.2万", "", 1),
        ("精致饭团", "green", "rice", "60", 0, "diamond", "50", "", 0),
        ("战马残片", "purple", "horse", "8", 1, "gold", "3.6万", "8折", 0),
        ("陈年佳酿", "blue", "wine", "3", 0, "gold", "8,000", "", 0),
    )
    for i, (nm, q, ic, n_, fr, cur, price, tag, sold) in enumerate(goods):
        x, y, w = 544 + (i % 4) * 219, 116 + (i // 4) * 283, 211
        s.nine("frames/card", x, y, w, 276)
        s.text(x + w / 2, y + 30, 24, nm, QUALITY[q][0])
        slot(s, x + 48, y + 54, 115, q, ic, n_, bool(fr))
        if not sold:
            s.nine("frames/button_gold", x + 18, y + 190, w - 36, 72)
            s.put("icons/" + cur, x + 36, y + 202, 42)
            s.text(x + 120, y + 223, 27, price, INK, stroke=None)
        else:
            s.raw(
                '<rect x="%d" y="%d" width="%d" height="266" rx="9" fill="#120905" opacity=".55"/>'
                % (x + 5, y + 4, w - 10)
            )
            s.put("frames/stamp", x + 28, y + 88, 156, rot=-12)
            s.text(x + 106, y + 127, 32, "已售罄", "#ff6a50", stroke=None, rot=-12)
        if tag:
            s.nine("frames/tag", x + w - 54, y + 50, 62, 40, flip=True)
            s.text(x + w - 19, y + 67, 19, tag)
    s.png(REPO + "/docs/mocks/5_shop.png")


# ---------------------------------------------------------------- 6
def upgrade():
    s = Scene(1480, 720)
    stages.preview(s, 6001)
    window(s, "装 备", (("equip_soul", "2,180"), ("gold", "128.6万"), ("diamond", "3,250")))
    for i, ic in enumerate(("weapon", "helmet", "armour", "boots", "belt", "horse")):
        slot(s, 70, 116 + i * 94, 86, Q[(i * 3 + 5) % 8], ic)
    for i in range(4):
        card(
            s,
            1180 + (i % 2) * 126,
            120 + (i // 2) * 186,
            118,
            ("shu", "wei", "wu", "qun")[i],
            "关曹周吕"[i],
            "",
            ("red", "gold", "purple", "orange")[i],
        )
    veil(s, 0.66)
    x, y, w, h = 270, 56, 940, 620
    s.nine("frames/popup", x, y, w, h)
    s.text(x + w / 2, y + 46, 36, "装 备 强 化", TITLE)
    s.put("frames/close", x + w - 54, y - 16)
    # the thing itself, on lit paper
    s.nine("frames/paper", x + 36, y + 104, 300, 372)
    slot(s, x + 36 + 70, y + 150, 160, "red", "weapon")
    s.text(x + 186, y + 346, 30, "青龙偃月刀", "#a82a1c", stroke="#fff0cf", sw=4)
    stars(s, x + 106, y + 368, 34, 4)
    s.text(x + 186, y + 434, 22, "关羽 装备中", DARK, stroke=None)
    # now and next
    X = x + 360
    s.nine("frames/inset", X, y + 104, 544, 92)
    s.text(X + 120, y + 128, 20, "当前", LABEL)
    s.text(X + 120, y + 162, 38, "Lv.45", BODY)
    s.put("frames/arrow", X + 238, y + 124, 68)
    s.text(X + 424, y + 128, 20, "强化后", LABEL)
    s.text(X + 424, y + 162, 38, "Lv.46", GOOD)
    for i, (k, a, b, d) in enumerate(
        (("攻击", "2,860", "2,945", "+85"), ("暴击", "12.0%", "12.4%", "+0.4%"), ("破甲", "320", "332", "+12"))
    ):
        yy = y + 224 + i * 46
        if i % 2 == 0:
            s.raw('<rect x="%d" y="%d" width="544" height="44" rx="6" fill="#fff0c8" opacity=".06"/>' % (X, yy - 22))
        s.text(X + 24, yy, 24, k, LABEL, "start")
        s.text(X + 210, yy, 26, a, BODY, "end")
        s.put("frames/up", X + 262, yy - 14, 26)
        s.text(X + 404, yy, 26, b, GOOD, "end")
        s.text(X + 520, yy, 22, d, GOOD, "end")
    # costs
    s.text(X + 4, y + 362, 20, "消耗", LABEL, "start")
    s.nine("frames/divider", X + 54, y + 352, 490, 20)
    for i, (ic, q, a, b, ok) in enumerate(
        (
            ("ore", "blue", "36", "12", 1),
            ("equip_soul", "purple", "2180", "400", 1),
            ("gold", "gold", "128.6万", "5.2万", 1),
        )
    ):
        xx = X + 4 + i * 180
        slot(s, xx, y + 384, 82, q, ic)
        s.text(xx + 91, y + 410, 22, a, GOOD if ok else BAD, "start")
        s.text(xx + 91, y + 440, 21, "/ " + b, LABEL, "start")
    # actions
    button(s, x + 190, y + 502, 250, 84, "gold", "一键强化", 32)
    button(s, x + 500, y + 502, 250, 84, "red", "强 化", 34)
    dot(s, x + 740, y + 512)
    s.png(REPO + "/docs/mocks/6_upgrade.png")


# ---------------------------------------------------------------- 7
def tasks():
    """List with side tabs, a chest bar, rows with a claim button in all four states."""
    s = Scene(1480, 720)
    stages.preview(s, 6001)
    window(s, "任 务", (("rice", "96/120"), ("gold", "128.6万"), ("diamond", "3,250")))
    tabs = (("每日任务", "tasks"), ("每周任务", "sign_in"), ("成长目标", "rankings"), ("主公进阶", "prestige"))
    for i, (t, ic) in enumerate(tabs):
        on, y = i == 0, 116 + i * 84
        s.nine("frames/tab_side_" + ("on" if on else "off"), 58, y, 232, 80)
        s.put("icons/" + ic, 80, y + 16, 46)
        s.text(202, y + 40, 27, t, DARK if on else "#e6d3ad", stroke=None if on else "#2a160c")
        if i in (0, 2):
            dot(s, 276, y + 12)
    s.nine("frames/paper", 62, 460, 224, 214)
    fig(s, "Diaochan", 174, 652, 1.12)
    # activity and its chests
    s.nine("frames/inset", 306, 118, 1106, 112)
    s.text(334, 156, 22, "今日活跃", LABEL, "start")
    s.text(334, 192, 36, "80", NUM, "start")
    s.nine("frames/bar", 450, 172, 910, 28)
    s.nine("frames/bar_gold", 454, 176, 722, 20)
    for i, (c, n_) in enumerate(
        (
            ("chest_wood_open", 20),
            ("chest_wood_open", 40),
            ("chest_red_open", 60),
            ("chest_red", 80),
            ("chest_gold", 100),
        )
    ):
        x = 450 + 910 * (i + 1) / 5 - (14 if i == 4 else 0)
        if i == 3:
            s.put("frames/glow", x - 58, 108, 116)
        s.put("icons/" + c, x - 32, 128, 64)
        s.text(x, 214, 20, str(n_), BODY)
        if i == 3:
            dot(s, x + 28, 136)
    rows = (
        (
            "完成 3 次竞技场挑战",
            "arena_honour",
            3,
            3,
            1,
            (("gold", "gold", "5000"), ("blue", "exp_book", "2"), ("purple", "token", "1")),
        ),
        (
            "通关主线关卡 5 次",
            "story",
            2,
            5,
            0,
            (("gold", "diamond", "20"), ("purple", "equip_soul", "60"), ("blue", "gem_blue", "1")),
        ),
        ("招募武将 1 次", "recruit", 1, 1, 2, (("gold", "gold", "3000"), ("green", "rice", "20"))),
        ("参与军团捐献", "guild", 0, 1, 3, (("gold", "guild_coin", "80"), ("blue", "ore", "5"))),
    )
    for i, (t, ic, a, b, st, aw) in enumerate(rows):
        y = 240 + i * 110
        s.nine("frames/card", 306, y, 1106, 104)
        s.put("frames/round", 322, y + 13, 76)
        s.put("icons/" + ic, 337, y + 27, 46)
        s.text(416, y + 36, 26, t, BODY, "start")
        s.nine("frames/bar", 416, y + 58, 260, 24)
        if a:
            s.nine("frames/bar_health" if a >= b else "frames/bar_exp", 420, y + 62, round(252 * a / b), 16)
        s.text(690, y + 70, 22, "%d/%d" % (a, b), GOOD if a >= b else LABEL, "start")
        for j, (q, k, n_) in enumerate(aw):
            slot(s, 868 + j * 98, y + 8, 86, q, k, n_)
        if st == 0:
            button(s, 1212, y + 16, 176, 72, "gold", "前 往", 28)
        if st == 1:
            button(s, 1212, y + 16, 176, 72, "red", "领 取", 28)
            dot(s, 1378, y + 22)
        if st == 2:
            s.put("frames/stamp", 1222, y + 12, 156, rot=-12)
            s.text(1300, y + 51, 32, "已领取", "#ff6a50", stroke=None, rot=-12)
        if st == 3:
            s.put("frames/lock", 1234, y + 24, 44)
            s.text(1290, y + 52, 22, "12级开启", LABEL, "start")
    s.png(REPO + "/docs/mocks/7_tasks.png")


# ---------------------------------------------------------------- 8
def rankings():
    """Tabs above, champion on lit paper, rows with medals, the player's own row apart."""
    s = Scene(1480, 720)
    stages.preview(s, 6001)
    s.nine("frames/title", -8, 4, 316, 80)
    s.text(136, 42, 36, "排行榜", TITLE, space=2)
    s.put("frames/close", 1392, 4)
    s.nine("frames/window", 24, 84, 1432, 628)
    for i, t in enumerate(("战力", "等级", "竞技场", "军团", "主线")):
        on = i == 0
        s.nine("frames/tab_top_" + ("on" if on else "off"), 470 + i * 174, 27, 170, 68)
        s.text(555 + i * 174, 64, 27, t, DARK if on else "#e6d3ad", stroke=None if on else "#2a160c")
    s.nine("frames/paper", 62, 118, 374, 556)
    s.put("frames/rays", 62 + 7, 130, 360, op=0.55)
    fig(s, "Lvbu", 250, 526, 1.78)
    s.put("frames/ribbon", 78, 540, 342, 80)
    s.text(249, 572, 28, "天下无双", TITLE)
    s.text(249, 644, 24, "战力 1,286,400", "#a82a1c", stroke=None)
    rows = (
        ("无双温侯", "qun", "吕", "orange", "100", "群雄逐鹿", "1,286,400", 15),
        ("云长在此", "shu", "关", "red", "99", "桃园结义", "1,204,800", 14),
        ("江东小乔", "wu", "乔", "red", "99", "东吴水师", "1,198,200", 14),
        ("洛水惊鸿", "wei", "甄", "gold", "97", "桃园结义", "1,082,600", 12),
        ("卧龙岗上", "shu", "诸", "gold", "96", "蜀汉丞相", "1,064,900", 11),
    )
    player = ("玄德", "shu", "刘", "gold", "36", "桃园结义", "86,420", 3)
    for i, (nm, k, c, q, lv, g, v, vip) in enumerate(rows + (player,)):
        own = i == 5
        y = 118 + i * 92 + (6 if own else 0)
        s.nine("frames/card_on" if own else "frames/card", 452, y, 962, 88 if not own else 90)
        if i < 3:
            s.put("frames/medal_%d" % (i + 1), 466, y + 6, 74)
            s.text(503, y + 37, 28, str(i + 1), "#fff6dc")
        else:
            s.text(503, y + 44, 30, str(i + 1) if not own else "862", BODY if not own else NUM)
        head(s, 560, y + 5, 76, k, c, q)
        s.text(654, y + 30, 26, nm, BODY if not own else TITLE, "start")
        s.text(654, y + 60, 21, "Lv.%s" % lv, LABEL, "start")
        s.text(736, y + 60, 21, "VIP %d" % vip, NUM, "start")
        s.text(960, y + 44, 24, g, LABEL, "middle")
        s.text(1216, y + 44, 28, v, NUM, "end")
        if not own:
            button(s, 1264, y + 10, 132, 66, "quiet", "查看", 24)
        else:
            s.put("frames/up", 1276, y + 30, 28)
            s.text(1312, y + 44, 24, "12 名", GOOD, "start")
    s.png(REPO + "/docs/mocks/8_rankings.png")


# ---------------------------------------------------------------- 9
def heroes():
    """Grid with a detail pane."""
    s = Scene(1480, 720)
    stages.preview(s, 6001)
    window(s, "武 将", (("hero_soul", "1,240"), ("gold", "128.6万"), ("diamond", "3,250")))
    for i, t in enumerate(("全部", "魏", "蜀", "吴", "群")):
        on = i == 2
        s.nine("frames/tab_side_" + ("on" if on else "off"), 58, 116 + i * 82, 124, 78)
        s.text(122, 155 + i * 82, 28, t, DARK if on else "#e6d3ad", stroke=None if on else "#2a160c")
    s.text(120, 560, 20, "已拥有", LABEL)
    s.text(120, 588, 26, "24/86", NUM)
    button(s, 62, 606, 116, 66, "quiet", "图鉴", 24)
    H = (
        ("关", "关羽", "red", 5, "60"),
        ("诸", "诸葛亮", "orange", 5, "60"),
        ("赵", "赵云", "red", 5, "60"),
        ("张", "张飞", "red", 4, "58"),
        ("刘", "刘备", "gold", 4, "58"),
        ("马", "马超", "gold", 4, "55"),
        ("黄", "黄忠", "gold", 4, "55"),
        ("姜", "姜维", "purple", 3, "48"),
        ("庞", "庞统", "purple", 3, "45"),
        ("魏", "魏延", "purple", 3, "42"),
        ("徐", "徐庶", "blue", 2, "30"),
        ("法", "法正", "blue", 2, "30"),
    )
    for i, (c, nm, q, st, lv) in enumerate(H):
        x, y = 204 + (i % 6) * 130, 118 + (i // 6) * 180
        card(s, x, y, 122, "shu", c, nm, q, st, lv)
        if i == 0:
            s.nine("frames/select", x - 7, y - 7, 136, 185)
        if i in (4, 7):
            dot(s, x + 118, y + 4)
    s.text(206, 490, 22, "未拥有", LABEL, "start")
    s.nine("frames/divider", 282, 480, 696, 20)
    for i, (c, nm, hv) in enumerate(
        (
            ("关", "关平", "12/30"),
            ("关", "关银屏", "8/30"),
            ("刘", "刘禅", "26/30"),
            ("张", "张星彩", "3/20"),
            ("黄", "黄月英", "0/20"),
            ("水", "水镜", "0/20"),
        )
    ):
        x = 204 + i * 130
        s.raw('<svg x="%d" y="508" width="122" height="166" viewBox="0 0 122 166">' % x)
        card(s, 0, 0, 122, "shu", c, nm, "white")
        s.raw('<rect x="4" y="4" width="114" height="162" rx="8" fill="#120905" opacity=".62"/></svg>')
        s.text(x + 61, 632, 22, hv, LABEL)
    # the chosen one
    s.nine("frames/paper", 1000, 118, 414, 340)
    fig(s, "Guanyu", 1196, 444, 1.62)
    s.nine("frames/name_plate", 1012, 130, 132, 50)
    s.text(1078, 154, 28, "关羽", TITLE)
    for i in range(5):
        s.put("frames/star", 1370, 134 + i * 34, 32)
    s.put("frames/seal", 1016, 188, 44)
    s.text(1038, 209, 26, "蜀", "#ffe9c9", stroke=None)
    s.nine("frames/inset", 1000, 466, 414, 128)
    for i, (k, v) in enumerate((("武力", "1,286"), ("智力", "702"), ("生命", "18,420"), ("速度", "164"))):
        x, y = 1022 + (i % 2) * 200, 494 + (i // 2) * 34
        s.text(x, y, 22, k, LABEL, "start")
        s.text(x + 170, y, 24, v, BODY, "end")
    s.text(1022, 566, 22, "战力", LABEL, "start")
    s.text(1392, 566, 28, "86,420", NUM, "end")
    button(s, 1002, 602, 200, 76, "gold", "培 养", 30)
    button(s, 1212, 602, 200, 76, "red", "升 级", 30)
    dot(s, 1402, 610)
    s.png(REPO + "/docs/mocks/9_heroes.png")


# ---------------------------------------------------------------- 14
def hero():
    """One hero: what he wears, and the page on which he grows."""
    s = Scene(1480, 720)
    stages.preview(s, 8002)
    s.nine("frames/title", -8, 4, 316, 80)
    s.text(136, 42, 38, "武 将", TITLE, space=6)
    for i, (ic, t) in enumerate((("hero_soul", "1,240"), ("gold", "128.6万"), ("diamond", "3,250"))):
        money(s, 776 + i * 200, 20, ic, t)
    s.put("frames/close", 1392, 4)
    s.nine("frames/tooltip", 6, 90, 124, 620)
    for i, (c, q, lv) in enumerate(
        (
            ("关", "red", "60"),
            ("诸", "orange", "60"),
            ("赵", "red", "60"),
            ("张", "red", "58"),
            ("刘", "gold", "58"),
            ("马", "gold", "55"),
        )
    ):
        head(s, 24, 102 + i * 100, 88, "shu", c, q)
        s.text(106, 118 + i * 100, 18, lv, "#ffffff", "end")
        if i == 0:
            s.nine("frames/select", 17, 95, 102, 102)
        if i == 4:
            dot(s, 110, 104 + i * 100)
    # he stands on lit paper between his pieces
    s.nine("frames/paper", 238, 182, 306, 382)
    fig(s, "Guanyu", 391, 548, 1.75)
    s.nine("frames/tooltip", 142, 90, 498, 82)
    sign(s, 160, 112, 38, "蜀")
    s.text(391, 116, 30, "关羽+2", QUALITY["red"][0])
    stars(s, 317, 136, 30, 5)
    for i, (q, ic) in enumerate(
        (
            ("red", "weapon_3"),
            ("gold", "helmet_3"),
            ("gold", "armour_3"),
            ("purple", "belt"),
            ("gold", "boots_3"),
            ("purple", "ring_2"),
        )
    ):
        slot(s, 146 if i % 2 == 0 else 550, 186 + i // 2 * 96, 88, q, ic, level="46")
    s.put("frames/up", 204, 190, 22)
    s.nine("frames/tooltip", 142, 576, 498, 56)
    s.text(166, 604, 26, "Lv.60", BODY, "start")
    s.text(286, 604, 22, "战力", LABEL, "start")
    s.text(338, 604, 30, "86420", NUM, "start")
    s.text(494, 604, 22, "速度", LABEL, "start")
    s.text(546, 604, 24, "164", BODY, "start")
    button(s, 146, 640, 156, 66, "quiet", "一键卸下", 24)
    button(s, 312, 640, 156, 66, "quiet", "装备互换", 24)
    button(s, 478, 640, 160, 66, "gold", "一键穿戴", 26)
    # the page
    s.nine("frames/window", 652, 86, 820, 626)
    for i, t in enumerate(("升 级", "技 能", "进 阶", "升 星", "修 炼", "缘 分")):
        on = i == 0
        s.nine("frames/tab_side_" + ("on" if on else "off"), 684, 118 + i * 86, 136, 80)
        s.text(752, 158 + i * 86, 27, t, DARK if on else "#e6d3ad", stroke=None if on else "#2a160c")
    dot(s, 812, 126 + 3 * 86)
    s.text(1134, 140, 24, "义薄云天，一骑当千", TITLE)
    for i, (k, v, g) in enumerate((("武力", "1286", "12.4"), ("智力", "702", "6.8"), ("体力", "1042", "10.1"))):
        x = 834 + i * 203
        s.nine("frames/inset", x, 164, 194, 118)
        s.text(x + 97, 190, 22, k, LABEL)
        s.text(x + 97, 224, 32, v, NUM)
        s.text(x + 97, 258, 20, "成长 " + g, LABEL)
    s.nine("frames/inset", 834, 292, 600, 204)
    for i, (k, v) in enumerate(
        (
            ("攻击", "8420"),
            ("血量", "18420"),
            ("物理防御", "3206"),
            ("法术防御", "2874"),
            ("暴击", "12%"),
            ("抗暴", "8%"),
            ("命中", "96%"),
            ("闪避", "6%"),
        )
    ):
        x, y = 858 + i % 2 * 296, 320 + i // 2 * 50
        s.text(x, y, 22, k, LABEL, "start")
        s.text(x + 252, y, 24, v, BODY, "end")
    for x, kind, t, c in ((874, "gold", "升1级", "1200"), (1174, "red", "升10级", "12000")):
        if kind == "red":
            s.put("frames/glow", x - 40, 540, 300, 170, op=0.7)
        s.put("icons/hero_soul", x + 52, 510, 34)
        s.text(x + 92, 528, 24, c, GOOD, "start")
        button(s, x, 594, 220, 78, kind, t, 30)
    s.png(REPO + "/docs/mocks/14_hero.png")


# ---------------------------------------------------------------- 10
BUILDING = {
    "HeroSoul": "将魂殿",
    "CityLord": "王城",
    "Kuafu": "边关",
    "Smithy": "熔炼坊",
    "Tech": "兵法阁",
    "Rank": "群英碑",
    "Bar": "酒馆",
    "Shop": "商铺",
    "Arena": "演武场",
    "Legion": "军团",
}


def mark(s, x, y, what):
    """A control's one mark: a dot, "new", or both as one."""
    if what == "dot":
        dot(s, x, y, 14)
    elif what:
        s.put("frames/" + ("sign_due" if what == "new due" else "sign"), x - 14, y - 14, 28)
        s.text(x, y - 1, 17, "新", "#ffe9b8" if what == "new due" else DARK, stroke=None)


def round_entry(s, x, y, icon, text, what="", d=76):
    """Round button with its name below: 76 wide, 96 high."""
    s.put("frames/caption", x + 8, y + d - 2, 60)
    s.put("frames/round", x, y, d)
    s.put("icons/" + icon, x + d * 0.21, y + d * 0.19, d * 0.58)
    s.text(x + d / 2, y + d + 10, 20, text, BODY)
    mark(s, x + d - 12, y + 12, what)


NEWCOMER = dict(
    events=(
        ("mail", "邮件", "dot"),
        ("horn", "公告", ""),
        ("gifts", "礼包", ""),
        ("activities", "活动", ""),
        ("dice", "精彩", ""),
        ("treasure", "首充", ""),
    ),
    growth=(("heroes", "武将", "dot"), ("formation", "布阵", ""), ("bag", "背包", ""), ("friends", "好友", "")),
    fights=(("trial", "挑战", ""), ("arena_honour", "竞技", ""), ("tasks", "任务", ""), ("explore", "探索", "")),
    plates={"Bar": "dot"},
)
# Everything is open, and something is due nearly everywhere.
VETERAN = dict(
    events=(
        ("mail", "邮件", "dot"),
        ("horn", "公告", ""),
        ("gifts", "礼包", "new"),
        ("activities", "活动", "dot"),
        ("dice", "精彩", "dot"),
        ("treasure", "首充", ""),
        ("weapon_3", "神将", ""),
        ("purple_diamond", "月卡", "dot"),
        ("recruit", "限时", "dot"),
        ("boss", "来犯", ""),
    ),
    timed=(
        ("invitation", "半月", "dot"),
        ("edict", "七日", "dot"),
        ("chest_wood", "在线", "dot"),
        ("rankings", "冲榜", ""),
        ("throne", "霸业", "dot"),
    ),
    gifts=(("sign_in", "登录", "dot"), ("sprout", "成长", "")),
    reminders=(("treasure", "收获", ""), ("chest_gold", "宝箱", ""), ("tower", "名声", ""), ("boss", "魔神", "")),
    growth=(
        ("heroes", "武将", "dot"),
        ("formation", "布阵", "dot"),
        ("bag", "背包", "dot"),
        ("friends", "好友", "new due"),
    ),
    fights=(
        ("trial", "挑战", "new due"),
        ("arena_honour", "竞技", "new due"),
        ("tasks", "任务", "new due"),
        ("explore", "探索", "new due"),
    ),
    plates={"Bar": "十连", "Rank": "new", "CityLord": "new due", "Shop": "new"},
)


def main_city(
    name="10_city",
    scroll=1000,
    walkers=(("Zhugeliang", 254, 0, "卧龙岗上"), ("Guanyu", 592, 0, "云长在此"), ("Xiaoqiao", 1034, 1, "江东小乔")),
    locked="Rank",
    shown=NEWCOMER,
):
    """What the player sees after entering; the name plates stand in one row below all doors."""
    s = Scene(1480, 720)
    city.city_view(s, scroll)
    for r in csv.DictReader(open(ROOT + "/city/panorama.csv")):
        if not r["building"]:
            continue
        x = float(r["x"]) - scroll * ((3000 if r["layer"] == "300" else 3200) - 1480) / 1920
        if not -40 < x < 1520:
            continue
        lock, t = r["building"] == locked, BUILDING[r["building"]]
        w = 160 if lock else 132
        s.nine("frames/name_plate", x - w / 2, 490, w, 44, tint="#b0a89c" if lock else None)
        s.text(x + (14 if lock else 0), 511, 24, t, TITLE if not lock else "#d8d0c4")
        if lock:
            s.put("frames/lock", x - w / 2 + 4, 486, 40)
        what = shown["plates"].get(r["building"], "")
        if len(what) == 2:  # words in a bubble, which bears the dot
            s.nine("frames/speech", x - 60, 424, 120, 62)
            s.text(x, 447, 22, what, DARK, stroke=None)
            dot(s, x + 52, 430, 14)
        else:
            mark(s, x + w / 2 - 4, 494, what)
    for who, x, f, t in walkers:
        fig(s, who, x, 580, 0.66, bool(f), "run", 0.16)
        s.nine("frames/strip", x - 54, 440, 108, 27)
        s.text(x, 453, 20, t, BODY)
    s.put("frames/ledge", -100, 590, 1680, 130)
    # the player
    s.nine("frames/tooltip", 54, 12, 350, 92)
    head(s, 12, 8, 100, "shu", "刘", "gold", "36")
    s.text(126, 34, 26, "玄德", TITLE, "start")
    s.put("icons/vip", 280, 16, 36)
    s.text(388, 35, 22, "VIP 3", NUM, "end")
    s.nine("frames/bar", 124, 52, 266, 16)
    s.nine("frames/bar_exp", 127, 55, 166, 10)
    s.put("icons/campaign", 124, 71, 26)
    s.text(156, 84, 20, "战力", LABEL, "start")
    s.text(388, 84, 24, "86,420", NUM, "end")
    # what to do next
    s.nine("frames/tooltip", 12, 110, 392, 74)
    s.put("icons/story", 26, 123, 48)
    s.text(86, 135, 20, "主线", NUM, "start")
    s.text(132, 135, 20, "攻下汜水关", BODY, "start")
    s.put("icons/diamond", 86, 148, 24)
    s.text(114, 161, 20, "50", LABEL, "start")
    s.put("icons/exp_book", 158, 148, 24)
    s.text(186, 161, 20, "3", LABEL, "start")
    s.text(344, 147, 22, "0/1", LABEL, "end")
    s.put("frames/chevron", 362, 128, 24, 38)
    # money, and what happens these days
    for i, (ic, t) in enumerate((("rice", "96/120"), ("gold", "128.6万"), ("diamond", "3,250"))):
        money(s, 888 + i * 200, 20, ic, t)
    for row, x, y, step in (
        ("events", 1392, 74, -88),
        ("timed", 1392, 178, -88),
        ("gifts", 12, 192, 88),
        ("reminders", 480, 548, 94),
        ("growth", 12, 614, 88),
        ("fights", 878, 614, 88),
    ):
        for i, entry in enumerate(shown.get(row, ())):
            round_entry(s, x + i * step, y, *entry)
    s.put("frames/glow", 1180, 560, 344, 200, op=0.8)  # the only thing that glows
    s.nine("frames/button_red", 1236, 606, 232, 108)
    s.text(1352, 640, 42, "出 征", "#fff4d8")
    s.text(1340, 680, 20, "第三章", TITLE, "end")
    s.put("frames/star", 1350, 667, 25)
    s.text(1380, 680, 20, "18/24", TITLE, "start")
    # latest chat message
    s.nine("frames/strip", 474, 666, 384, 42)
    s.put("icons/chat", 486, 669, 36)
    s.text(530, 687, 20, "世界", NUM, "start")
    s.text(576, 687, 20, "云长在此：今晚同去讨董！", BODY, "start")
    s.png(REPO + "/docs/mocks/%s.png" % name)


def city_ends():
    """The same city scrolled to both ends: the other buildings."""
    main_city("10_city_west", 0, (("Sunshangxiang", 356, 0, "弓腰姬"), ("Caocao", 640, 1, "老瞒")))
    main_city("10_city_east", 1920, (("Zhouyu", 536, 1, "曲有误"), ("Diaochan", 1150, 0, "闭月")))


def city_open():
    """The city once everything is open."""
    main_city("10_city_open", locked="", shown=VETERAN)


# ---------------------------------------------------------------- 11
CELLS = [
    (x, 720 - y)
    for x, y in (
        (564, 330),
        (520, 250.5),
        (475, 171),
        (410, 330),
        (366, 250.5),
        (321, 171),
        (256, 330),
        (212, 250.5),
        (167, 171),
    )
]


def bar_at(s, x, y, w, h, fill, part):
    """A small bar: the pieces drawn at their own size, then scaled as a whole."""
    k = h / 30
    s.raw('<g transform="translate(%.2f %.2f) scale(%.4f)">' % (x, y, k))
    s.nine("frames/bar", 0, 0, w / k, 30)
    n_ = max(24, (w / k - 8) * part)
    if part:
        s.put("frames/bar_" + fill, 4, 5, n_, 20)
    s.raw("</g>")


def unit_bars(s, x, y, hp, en, foe, w=66):
    bar_at(s, x - w / 2, y, w, 10, "enemy" if foe else "health", hp)
    bar_at(s, x - w / 2 + 4, y + 9, w - 8, 7, "energy", en)


def arc(cx, cy, r, part):
    """Sector from the top clockwise: how a ring is swept."""
    a = 2 * math.pi * part
    return "M%s %sV%sA%s %s 0 %d 1 %.1f %.1fZ" % (
        cx,
        cy,
        cy - r,
        r,
        r,
        part > 0.5,
        cx + r * math.sin(a),
        cy - r * math.cos(a),
    )


def fire_arrow(s, x, y, rot):
    """Placeholder for the missile of ../effect."""
    s.raw(
        '<defs><linearGradient id="fa" x1="0%" x2="100%"><stop offset="0" stop-color="#c8321f"/>'
        '<stop offset=".55" stop-color="#ff9a3a"/><stop offset="1" stop-color="#ffe27a"/></linearGradient>'
        '<linearGradient id="fb" x1="0%" x2="100%"><stop offset="0" stop-color="#ffc86a" stop-opacity="0"/>'
        '<stop offset="1" stop-color="#fff0c0" stop-opacity=".9"/></linearGradient></defs>'
    )
    s.put("frames/glow", x - 130, y - 130, 260, op=0.9)
    s.raw(
        '<g transform="translate(%s %s) rotate(%s)" stroke-linejoin="round"><path d="'
        'M-40 -9L-290 -1V1L-40 9Z" fill="url(#fb)"/>'
        '<path d="M36 0C16 -21 -10 -25 -34 -20C-52 -17 -72 -29 -104 -25C-86 -19 -82 -14 -76 -9C-98 -12 -122 -9 -148 '
        '0C-122 9 -98 12 -76 9C-82 14 -86 19 -104 25C-72 29 -52 17 -34 20C-10 25 16 21 36 0Z" fill="url(#fa)" '
        'stroke="#24110a" stroke-width="4"/>'
        '<path d="M28 0C12 -11 -10 -13 -30 -9C-48 -6 -62 -5 -84 0C-62 5 -48 6 -30 9C-10 13 12 11 28 0Z" '
        'fill="#fff6c8"/>'
        '<path d="M-62 0H40" stroke="#24110a" stroke-width="8" stroke-linecap="round"/><path d="'
        'M-62 0H40" stroke="#c9935e" stroke-width="3.4"/>'
        '<path d="M34 -13L70 0L34 13L42 0Z" fill="#f6f3ec" stroke="#24110a" stroke-width="4"/></g>' % (x, y, rot)
    )


def battle(scene=13):
    """Nine against nine while an archer looses his great arrow: the stage dims, he and those he aims at are lit."""
    s = Scene(1480, 720, "#3a1d14")
    stages.preview(s, scene, 0, -100)
    # who, health, energy, clip, moment
    own = (
        ("Guanyu", 0.84, 1, "idle", 0.7),
        ("Daodunbing", 0.5, 0.3, "idle", 1.1),
        ("Huangzhong", 0.9, 0, "skill1", 1.75),
        ("Zhangfei", 0.62, 0.8, "idle", 0.2),
        ("Qiangbing", 0.35, 0.4, "idle", 0.9),
        ("Liubei", 0.74, 0.55, "idle", 0.3),
        ("Zhugeliang", 1, 1, "idle", 0.5),
        ("Gongbing", 0.8, 0.6, "idle", 0),
        ("Shinv", 0.95, 0.7, "idle", 0.8),
    )
    foe = (
        ("Huaxiong", 0.4, 0.5, "idle", 0.6),
        ("Daodunbing", 0.2, 0.3, "idle", 0.4),
        ("Lvbu", 0.46, 0.7, "behit", 0.12),
        ("Dongzhuo", 0.78, 0.9, "idle", 0.1),
        ("Diaochan", 0.9, 0.6, "idle", 0.9),
        ("Qiangbing", 0.7, 0.4, "idle", 0.3),
        ("Moushi", 0.66, 0.2, "idle", 1.2),
        ("Jiaxu", 0.88, 0.8, "idle", 0.7),
        ("Gongbing", 0.52, 0.5, "idle", 0.2),
    )
    lit = {(0, 2), (1, 2), (1, 5), (1, 8)}

    def men(which):
        for row in range(3):
            for col in (2, 1, 0):
                for side in (0, 1):
                    i = col * 3 + row
                    if ((side, i) in lit) != which:
                        continue
                    who, hp, en, clip, t = (foe if side else own)[i]
                    x, y = CELLS[i]
                    fig(s, who, 1480 - x if side else x, y, 1, bool(side), clip, t)

    veil(s, 0.4)
    s.put("frames/glow", 475 - 250, 440 - 250, 500, op=0.8)
    men(False)
    veil(s, 0.22)
    men(True)
    for side in (0, 1):
        for i, (who, hp, en, clip, _) in enumerate(foe if side else own):
            x, y = CELLS[i]
            unit_bars(
                s,
                1480 - x if side else x,
                y - 150 * float(FIG[who]["scale"]) - (66 if clip == "skill1" else 22),
                hp,
                en,
                side,
            )
    fire_arrow(s, 800, 436, 6)
    for x, y, ic in ((1042, 358, "burn"), (504, 203, "shield"), (350, 203, "rage")):
        s.put("icons/state_" + ic, x, y, 24)
    s.text(986, 284, 44, "-12,480", NUM)
    s.text(986, 248, 26, "暴击", "#ff8a70")
    s.text(300, 348, 32, "+2,160", GOOD)
    # the skill's name
    s.nine("frames/strip_fade", 500, 106, 480, 64)
    s.put("frames/seal", 610, 114, 48)
    s.text(634, 137, 30, "黄", "#ffe9c9", stroke=None)
    s.text(676, 138, 44, "百步穿杨", TITLE, "start")
    # both players
    s.nine("frames/tooltip", 54, 8, 1372, 84)
    for side, k, c, q, nm, lv, fv, hp in (
        (0, "shu", "刘", "gold", "玄德", "36", "86,420", 0.72),
        (1, "qun", "吕", "orange", "无双温侯", "38", "91,300", 0.58),
    ):
        X = lambda x: 1480 - x if side else x
        head(s, X(12) - 88 * side, 6, 88, k, c, q, lv)
        s.text(X(116), 29, 24, nm, TITLE, "end" if side else "start")
        s.text(X(600), 30, 22, fv, NUM, "start" if side else "end")
        s.nine("frames/bar", X(112) - 492 * side, 50, 492, 28)
        w = round(484 * hp)
        s.nine("frames/bar_" + ("enemy" if side else "health"), X(116) - w * side, 54, w, 20)
    s.nine("frames/name_plate", 622, 4, 236, 92)
    s.text(740, 36, 30, "第 4 回合", TITLE)
    s.text(740, 69, 22, "第 1/2 波", "#ffd9a8")
    # ledge: formation god, heroes, switches
    s.nine("frames/window", -80, 612, 1640, 180)
    s.put("frames/disc", 12, 576, 140)
    s.raw(
        '<defs><clipPath id="sweep"><path d="%s"/></clipPath></defs><g clip-path="url(#sweep)">' % arc(82, 645, 80, 0.7)
    )
    s.put("frames/disc_ring", 12, 576, 140)
    s.raw("</g>")
    s.put("icons/formation", 48, 610, 68)
    s.text(200, 656, 24, "鱼鳞阵", TITLE)
    s.text(200, 688, 22, "70%", NUM)
    for i, (k, c, q, lv, hp, en) in enumerate(
        (
            ("shu", "关", "red", "60", 0.84, 1),
            ("shu", "黄", "gold", "55", 0.9, 0),
            ("shu", "张", "red", "60", 0.62, 0.8),
            ("shu", "刘", "gold", "58", 0.74, 0.55),
            ("shu", "诸", "orange", "60", 1, 1),
        )
    ):
        x, y = 452 + i * 120, 590 - (10 if en == 1 else 0)
        if en == 1:
            s.put("frames/glow", x - 46, y - 46, 188)
        head(s, x, y, 96, k, c, q, lv)
        if en == 1:
            s.nine("frames/select", x - 7, y - 7, 110, 110)
        bar_at(s, x, 690, 96, 13, "health", hp)
        bar_at(s, x, 703, 96, 13, "energy", en)
    for i, (t, on) in enumerate((("×2", 0), ("自动", 1), ("跳过", 0))):
        s.put("frames/round" + ("_on" if on else ""), 1194 + i * 92, 624, 84)
        s.text(1236 + i * 92, 665, 30 if i == 0 else 24, t, DARK if on else BODY, stroke=None if on else "#2a160c")
    s.png(REPO + "/docs/mocks/11_battle.png" if scene == 13 else SHEETS + "/battle_%d.png" % scene)


# ---------------------------------------------------------------- 12
def prize(s, x, y, w, q, icon, name, n_="", frag=False):
    """A thing among the drawn cards: lacquer, the thing in its slot, its name."""
    h = round(w * 1.4)
    s.nine("frames/card", x, y, w, h)
    s.nine("frames/rim_" + q, x, y, w, h)
    slot(s, x + w * 0.19, y + h * 0.19, w * 0.62, q, icon, n_, frag)
    s.text(x + w / 2, y + h * 0.84, 22, name, QUALITY[q][0])


def recruit():
    """Ten revealed cards; light turns behind the two golden ones, whose heroes step out."""
    s = Scene(1480, 720)
    stages.preview(s, 6001)
    veil(s, 0.6)
    s.nine("frames/title", -8, 4, 316, 80)
    s.text(136, 42, 38, "招 募", TITLE, space=6)
    money(s, 976, 20, "token", "36")
    money(s, 1176, 20, "diamond", "3,250")
    s.put("frames/close", 1392, 4)
    W_, P_ = 158, 182
    X = lambda i: 740 - 2 * P_ - W_ / 2 + i % 5 * P_
    Y = lambda i: 112 + i // 5 * 240
    draws = (
        ("shu", "徐", "徐庶", "blue", 2),
        ("wei", "荀", "荀彧", "purple", 3),
        ("green", "gem_green", "翠玉", "2"),
        ("shu", "赵", "赵云", "gold", 4),
        ("wu", "丁", "丁奉", "blue", 2),
        ("blue", "exp_book", "经验兵书", "5"),
        ("qun", "貂", "貂蝉", "gold", 4),
        ("wu", "凌", "凌统", "purple", 3),
        ("qun", "陈", "陈宫", "blue", 2),
        ("purple", "hero_soul", "张辽将魂", "10"),
    )
    for i, d in enumerate(draws):
        if d[3] == "gold":
            s.put("frames/rays", X(i) + W_ / 2 - 200, Y(i) + 110 - 200, 400)
    for i, d in enumerate(draws):
        if len(d) == 5:
            card(s, X(i), Y(i), W_, d[0], d[1], d[2], d[3], d[4])
        else:
            prize(s, X(i), Y(i), W_, d[0], d[1], d[2], d[3], d[1] == "hero_soul")
        if d[3] == "gold":
            s.nine("frames/select", X(i) - 8, Y(i) - 8, W_ + 16, 221 + 16)
    for who, x, f in (("Diaochan", 140, 0), ("Zhaoyun", 1340, 1)):
        s.put("frames/glow", x - 190, 270, 380, op=0.4)
        fig(s, who, x, 574, 1.6, bool(f), "idle", 0.3)
    button(s, 446, 614, 280, 88, "gold", "")
    s.text(548, 655, 30, "再来十次", "#fff4d8")
    s.put("icons/token", 622, 633, 44)
    s.text(684, 655, 28, "10", "#fff4d8")
    button(s, 754, 614, 280, 88, "red", "确 定", 34)
    s.png(REPO + "/docs/mocks/12_recruit.png")


# ---------------------------------------------------------------- 13
def wide(t, size):
    """Rough width of a line: Chinese letters are square, others half as wide."""
    return sum(size if ord(c) > 255 else size * 0.54 for c in t)


def words(s, x, y, parts, own, size=24):
    """One line of a message: (text, colour) pairs, None for a face."""
    for t, c in parts:
        if c is None:
            s.put("icons/" + t, x + 3, y - 17, 34)
            x += 40
            continue
        s.text(x, y, size, t, c or (DARK if own else BODY), "start", stroke=None if own else "#2a160c")
        x += wide(t, size)


def chat():
    """Slides in from the left over the dimmed city. One's own words stand on lit paper."""
    s = Scene(1480, 720)
    city.city_view(s, 1000)
    veil(s, 0.55)
    s.nine("frames/title", -8, 4, 316, 80)
    s.text(136, 42, 38, "聊 天", TITLE, space=6)
    s.nine("frames/window", 24, 84, 980, 628)
    s.put("frames/close", 952, 66)
    for i, (t, r_) in enumerate((("世界", 0), ("本服", 0), ("军团", 1), ("私聊", 1), ("系统", 0))):
        on = i == 0
        s.nine("frames/tab_side_" + ("on" if on else "off"), 58, 116 + i * 84, 150, 80)
        s.text(134, 156 + i * 84, 28, t, DARK if on else "#e6d3ad", stroke=None if on else "#2a160c")
        if r_:
            dot(s, 194, 128 + i * 84)
    s.nine("frames/paper", 62, 542, 142, 132)
    fig(s, "Caiwenji", 130, 660, 0.7)
    L, R_ = 228, 966
    said = (
        ("wu", "乔", "red", "99", "江东小乔", "VIP 12", (("谁借我一阵东风？", 0),)),
        (
            "shu",
            "诸",
            "gold",
            "96",
            "卧龙岗上",
            "VIP 9",
            (("东风没有，招到了 ", 0), ("[赵云]", NUM), (" 送你看看。", 0)),
        ),
        (),
        ("qun", "吕", "orange", "100", "无双温侯", "VIP 15", (("我也去，你们不怕吧？", 0), ("face", None))),
        ("own",),
    )
    for i, d in enumerate(said):
        y, own = 116 + i * 95, len(d) < 2
        k, c, q, lv, nm, vip, parts = (
            (
                "shu",
                "刘",
                "gold",
                "36",
                "玄德",
                "VIP 3",
                ((("今晚八点同去讨董，还缺一位谋士。", 0),) if not d else (("温侯请坐对面。", 0), ("face", None))),
            )
            if own
            else d
        )
        head(s, R_ - 76 if own else L, y + 4, 76, k, c, q, lv)
        w = sum(40 if c_ is None else wide(t, 24) for t, c_ in parts) + 58
        if own:
            s.text(R_ - 90, y + 12, 20, nm, TITLE, "end")
            s.text(R_ - 90 - wide(nm, 20) - 12, y + 12, 20, vip, NUM, "end")
            s.nine("frames/bubble_own", R_ - 82 - w, y + 26, w, 60)
            words(s, R_ - 82 - w + 22, y + 56, parts, True)
        else:
            s.text(L + 92, y + 12, 20, nm, LABEL, "start")
            s.text(L + 92 + wide(nm, 20) + 12, y + 12, 20, vip, NUM, "start")
            s.nine("frames/bubble", L + 82, y + 26, w, 60)
            words(s, L + 82 + 36, y + 56, parts, False)
    # the input line
    s.nine("frames/inset", L, 602, 482, 72)
    s.text(L + 24, 638, 24, "在此输入聊天内容...", LABEL, "start")
    s.put("frames/round", 722, 601, 74)
    s.put("icons/face", 738, 615, 43)
    button(s, 806, 600, 160, 78, "red", "发 送", 28)
    s.png(REPO + "/docs/mocks/13_chat.png")


if __name__ == "__main__":
    k = sys.argv[1:] or [
        "login",
        "story",
        "formation",
        "victory",
        "shop",
        "upgrade",
        "tasks",
        "rankings",
        "heroes",
        "hero",
        "main_city",
        "city_ends",
        "city_open",
        "battle",
        "recruit",
        "chat",
    ]
    for f in k:
        globals()[f]()
