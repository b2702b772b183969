#!/usr/bin/env python3
"""Contact sheets of the puppets, drawn by the reference player. Needs rsvg-convert; writes into build/sheets.

preview.py                          figures.png and clips.png
preview.py figure ID [CLIP TIME]    one figure, large, to figure.png
preview.py clip ID CLIP [STEPS]     one clip of one figure, to clip.png
preview.py bearings [ID...]         how heroes stand when shown large, also in black, to bearings_0.png and so on
preview.py gestures [ID...]         what they do there, to gestures_0.png and so on
preview.py moments [ID...]          the instants that open their big skills, to moments_0.png and so on
"""
import os
import re
import subprocess
import sys

import puppet

SHEETS = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../../build/sheets"))
os.makedirs(SHEETS, exist_ok=True)
LAMP = (
    '<defs><radialGradient id="lamp" cx=".5" cy=".45" r=".8"><stop offset="0" stop-color="#f4dca6"/>'
    '<stop offset=".6" stop-color="#e2ba7c"/>'
    '<stop offset="1" stop-color="#b98650"/></radialGradient></defs>'
)


def png(body, out, w, h):
    tmp = out + ".svg"
    open(tmp, "w").write(
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{w}" height="{h}" viewBox="0 0 {w} {h}">{LAMP}'
        f'<rect width="{w}" height="{h}" fill="url(#lamp)"/>{body}</svg>'
    )
    subprocess.run(["rsvg-convert", tmp, "-o", out], check=True)
    os.remove(tmp)


def text(x, y, t, size=15, fill="#3a1d0c", anchor="middle"):
    return (
        f'<text x="{x:.1f}" y="{y:.1f}" font-family="LXGW WenKai" font-size="{size}" text-anchor="{anchor}" '
        f'fill="{fill}">{t}</text>'
    )


def seal(x, y, t):
    return f'<rect x="{x-17}" y="{y-17}" width="34" height="34" rx="5" fill="#a3352a"/>' + text(
        x, y + 9, t, 25, "#ffe9c9"
    )


def put(x, y, s, row, clip="idle", t=0, large=False):
    return f'<g transform="translate({x:.1f},{y:.1f}) scale({s})">{puppet.draw(row, clip, t, large=large)}</g>'


def bearings(wanted, cols=10, rows=2, w=180, h=236):
    """Heroes in their bearings, each row again in black."""
    per = cols * rows
    for page in range(0, len(wanted), per):
        body = ""
        for i, row in enumerate(wanted[page : page + per]):
            x, y = (i % cols + 0.5) * w, (i // cols * 2 + 1) * h
            figure = put(x, y - 22, 0.95, row, large=True)
            black = re.sub(r'(fill|stroke)="#[0-9a-f]{6}"', r'\1="#1a0d06"', figure)
            body += figure + text(x, y - 2, row["name"], 15) + f'<g transform="translate(0,{h - 14})">{black}</g>'
        png(body, os.path.join(SHEETS, f"bearings_{page // per}.png"), cols * w, rows * 2 * h)


def gestures(wanted, n=13, rows=7, w=138, h=168):
    """What heroes do in their bearings, one a row, from the first move to the end of the loop."""
    for page in range(0, len(wanted), rows):
        body = ""
        for line, row in enumerate(wanted[page : page + rows]):
            end = puppet.bearing(row).clips["idle"]["length"] - 0.6
            for i in range(n):
                t = 0.8 + (end - 0.8) * i / (n - 1)
                x, y = (i + 0.5) * w, (line + 1) * h
                body += put(x, y - 14, 0.7, row, t=t, large=True) + text(x, y - 2, f"{t:.1f}", 11)
            body += text(4, line * h + 16, row["name"], 15, anchor="start")
        png(body, os.path.join(SHEETS, f"gestures_{page // rows}.png"), n * w, min(rows, len(wanted) - page) * h)


def moments(wanted, cols=6, rows=4, w=300, h=280):
    """As they snap into their moment, and as they hold it."""
    per = cols * rows
    for page in range(0, len(wanted), per):
        body = ""
        for i, row in enumerate(wanted[page : page + per]):
            x, y = (i % cols + 0.5) * w, (i // cols + 1) * h
            body += f'<circle cx="{x}" cy="{y - 120}" r="118" fill="#a3352a"/>'
            body += put(x, y - 34, 1.3, row, "moment", 1) + put(x - 118, y - 14, 0.4, row, "moment", 0.2)
            body += text(x, y - 8, row["name"], 17)
        png(body, os.path.join(SHEETS, f"moments_{page // per}.png"), cols * w, rows * h)


def figures(out, cols=12, w=124, h=196):
    """Everybody in idle, at the size of the battle."""
    F = puppet.figures()
    b = ""
    x = y = 0
    last = None
    wide = lambda r: 2 if float(r["scale"]) > 1.5 else 1
    seals = dict(wei="魏", shu="蜀", wu="吴", qun="群")
    order = sorted(F, key=lambda f: len(F[f]["hero"]) != 4)
    for i, f in enumerate(order):
        r = F[f]
        k = seals[r["kingdom"]] if len(r["hero"]) == 4 else "兵"
        if x + wide(r) > cols:
            x = 0
            y += 1
        low = 116 if i >= len(order) - 4 else 0  # room for the giant
        cx, cy = (x + wide(r) / 2) * w, (y + 1) * h + 18 + low
        x += wide(r)
        if k != last:
            b += seal(cx - 40, cy - 158, k)
            last = k
        b += put(cx - 4, cy - 24, 0.9, r, t=(i * 0.37) % 1.6) + text(cx, cy - 4, r["name"], 15)
    png(b, out, cols * w, (y + 1) * h + 26 + 116)


# the moments shown for these clips; other clips are sampled evenly
TELL = {
    "skill0": (0, 0.13, 0.4, 0.68, 1.06, 1.2, 1.45, 1.8),
    "skill1": (0, 0.4, 0.8, 1.1, 1.45, 1.7, 1.95, 2.4),
    "skill2": (0, 0.25, 0.5, 0.8, 1.0, 1.1, 1.4, 1.65),
    "die": (0, 0.08, 0.25, 0.42, 0.55, 0.7, 0.8, 1.0),
}


def steps(row, clip, n=8):
    if n == 8 and clip in TELL:
        return TELL[clip]
    c = puppet.skeleton(row["skeleton"]).clips[clip]
    return [c["length"] * i / (n if c["loop"] else n - 1) for i in range(n)]


def clips(out):
    """Every clip in eight steps, two clips side by side; riders below."""
    F = puppet.figures()
    b = ""
    y = 0

    def label(x, y, f, c):
        L = puppet.skeleton(F[f]["skeleton"]).clips[c]["length"]
        return (
            text(x, y - 104, c, 15, anchor="start")
            + text(x, y - 88, f"{L:g} s", 12, anchor="start")
            + text(x, y - 72, F[f]["name"], 12, anchor="start")
        )

    pairs = [
        ("Xiahoudun", c)
        for c in (
            "idle",
            "run",
            "show",
            "behit",
            "dodge",
            "block",
            "weak",
            "win",
            "skill3",
            "skill4",
            "skill0",
            "skill1",
            "skill2",
            "die",
        )
    ]
    pairs += [("Sunshangxiang", "skill0"), ("Zhugeliang", "skill0"), ("Zhenji", "skill1"), ("Guanyu", "skill0")]
    first = {}  # who has a move of human_moves.py
    for f, row in F.items():
        for word in row["moves"].split():
            first.setdefault(word.split("=")[1], f)
    pairs += [(f, c) for c, f in first.items() if not c.startswith("skill")]
    for i, (f, c) in enumerate(pairs):
        x0 = i % 2 * 750
        if i % 2 == 0:
            y += 142
        for k, t in enumerate(steps(F[f], c)):
            b += put(x0 + 92 + k * 85, y - 18, 0.55, F[f], c, t) + text(x0 + 92 + k * 85, y - 4, f"{t:.2f}", 10)
        b += label(x0 + 6, y, f, c)
    for f, c in (
        ("Xiliangtieqi", "idle"),
        ("Xiliangtieqi", "run"),
        ("Qibing", "skill0"),
        ("Gongsunzan", "behit"),
        ("Qibing", "die"),
    ):
        y += 150
        for k, t in enumerate(steps(F[f], c)):
            b += put(140 + k * 176, y - 18, 0.66, F[f], c, t) + text(140 + k * 176, y - 4, f"{t:.2f}", 10)
        b += label(6, y, f, c)
    png(b, out, 1500, y + 8)


if __name__ == "__main__":
    a = sys.argv[1:]
    F = puppet.figures()
    if a[1:] and a[1] not in F:
        sys.exit(f"figures.csv has no {a[1]}")
    if not a:
        figures(os.path.join(SHEETS, "figures.png"))
        clips(os.path.join(SHEETS, "clips.png"))
    elif a[0] == "figure":
        png(
            put(300, 560, 2.4, F[a[1]], *(a[2:3] or ["idle"]), float((a[3:4] or [0])[0])),
            os.path.join(SHEETS, "figure.png"),
            640,
            600,
        )
    elif a[0] in ("bearings", "gestures", "moments"):
        wanted = [F[name] for name in a[1:]] or [row for row in F.values() if row["bearing"]]
        {"bearings": bearings, "gestures": gestures, "moments": moments}[a[0]](wanted)
    elif a[0] == "clip":
        T = steps(F[a[1]], a[2], int((a[3:4] or [8])[0]))
        w = 1500 / len(T)
        s = min(1, w / 150)
        png(
            "".join(
                put(w * (i + 0.45), 250, s, F[a[1]], a[2], t) + text(w * (i + 0.45), 272, f"{t:.2f}", 12)
                for i, t in enumerate(T)
            ),
            os.path.join(SHEETS, "clip.png"),
            1500,
            285,
        )
