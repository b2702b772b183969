#!/usr/bin/env python3
"""Sheets of the effects, drawn by the reference player through the game's picture reader.

  preview.py                              effects.png and overview.png
  preview.py show NAME [CLIP] [STEPS] [PALETTE]     one clip, large, to show.png
  preview.py parts [PALETTE]              all parts, to parts.png

All go to build/sheets. Needs g++, SDL2 with image and ttf, rsvg-convert (for the figures that stand in the pictures).
"""
import importlib.util
import os
import subprocess
import sys
import tempfile

import puppet

HERE = os.path.dirname(os.path.abspath(__file__))
SHEETS = os.path.normpath(os.path.join(HERE, "../../../build/sheets"))
os.makedirs(SHEETS, exist_ok=True)
TMP = os.path.join(tempfile.gettempdir(), "effect-sheets")
os.makedirs(TMP, exist_ok=True)
DARK, LIT = ("3a2419", "1c0f0a"), ("f4dca6", "d9ae72")
CHEST, HEAD = 83, 186  # how high the anchors lie above the ground


def stage():
    src, exe = os.path.join(HERE, "stage.cpp"), os.path.join(TMP, "stage")
    if not os.path.exists(exe) or os.path.getmtime(exe) < os.path.getmtime(src):
        flags = subprocess.run(["sdl2-config", "--cflags", "--libs"], capture_output=True, text=True).stdout.split()
        subprocess.run(["g++", "-O2", src, "-o", exe, *flags, "-lSDL2_image", "-lSDL2_ttf"], check=True)
    return exe


def render(lines):
    subprocess.run([stage()], input="\n".join(lines) + "\n", text=True, check=True)


def text(x, y, s, size=13, color="ffe9b8", outline=1.2):
    return f"text {size} {color} {outline} 1 0 0 1 {x:.1f} {y:.1f} 1 {s}"


def man(who="Daodunbing", clip="idle", t=0.0, flip=True):
    """A figure as a picture of twice its size, its feet at 160, 260."""
    out = os.path.join(TMP, f"{who}_{clip}_{t}_{int(flip)}.png")
    if not os.path.exists(out):
        spec = importlib.util.spec_from_file_location("figures", os.path.join(HERE, "..", "figure", "puppet.py"))
        fig = importlib.util.module_from_spec(spec)
        spec.loader.exec_module(fig)
        s = fig.draw(fig.figures()[who], clip, t)
        svg = out[:-4] + ".svg"
        open(svg, "w").write(
            f'<svg xmlns="http://www.w3.org/2000/svg" width="640" height="560" viewBox="0 0 320 280">'
            f'<g transform="translate(160,260) scale({-1 if flip else 1},1)">{s}</g></svg>'
        )
        subprocess.run(["rsvg-convert", svg, "-o", out], check=True)
    return out


def swaps(palette):
    return ",".join(f"{a[1:]}={b[1:]}" for a, b in puppet.swap(palette).items())


def draw(rig, clip, t, x, y, k=1, palette=None, flip=False):
    """The lines that draw an effect at x, y."""
    r = puppet.rig(rig)
    pal = palette or r.palette
    out = []
    for s, m, alpha, tint in r.pieces(clip, t):
        m = puppet.mul((-k if flip else k, 0, 0, k, x, y), m)
        c = "".join("%02x" % round(v * 255) for v in tint)
        f = " ".join("%.5g" % v for v in m)
        if "text" in s:
            out.append(
                f'text {s["size"]} {s.get("color", "#ffe9b8")[1:]} {2 if s["size"] >= 30 else 1.5} {f} {alpha:.3f} '
                f'{s["text"]}'
            )
        else:
            out += [
                f'part {s["part"]}@{pal} {puppet.ASSETS}/parts/{s["part"]}.svg {swaps(pal)}',
                f'draw {s["part"]}@{pal} {f} {alpha:.3f} {c} {s.get("blend", "over")}',
            ]
    return out


_rows = {}


def row(name):
    if not _rows:
        _rows.update((r["name"], r) for r in puppet.table("effects.csv"))
    return _rows[name]


def anchor(name):
    return row(name)["anchor"]


def frame(rig, clip, t, x, y, w, h, ground, k, palette=None, who="Daodunbing"):
    """One moment in a box, with a figure for scale where the effect belongs to one."""
    a = anchor(rig)
    L = [f"cell {x} {y} {w} {h}", f"fill 0 0 {w} {h} {ground[0]} {ground[1]}"]
    fx = w / 2
    if a in ("control", "screen") or rig.startswith("missile"):
        return L + draw(rig, clip, t, fx + (34 * k if rig.startswith("missile") else 0), h / 2, k, palette)
    if a == "head":
        k *= 1.8
        fy = h * 0.42 + HEAD * k
    else:
        fy = h - 22 * k - 4
    if rig == "lightning_chain":
        fx = 4
    e = draw(rig, clip, t, fx, fy - k * {"ground": 0, "chest": CHEST, "head": HEAD}[a], k, palette)
    left = row(rig)["kind"] == "battle"
    name = f"{who}{int(left)}"  # blows are shown on an enemy, states on an ally
    fighter = [
        f"part {name} {man(who, flip=left)}",
        f'draw {name} {k / 2} 0 0 {k / 2} {fx + (200 * k if rig == "lightning_chain" else 0) - 160 * k} '
        f"{fy - 260 * k} 1 ffffff over",
    ]
    return L + (e + fighter if row(rig)["layer"] == "behind" else fighter + e)


def times(rig, clip, n):
    c = puppet.rig(rig).clip(clip)
    return [c["length"] * (i / n if c["loop"] else (i + 0.5) / (n + 0.3)) for i in range(n)]


def steps(rig, n=6):
    """The moments shown for an effect, spread evenly over its clips."""
    clips = [c for c, v in puppet.rig(rig).clips.items() if not isinstance(v, str) and c != "hide"][:n]
    share = [n // len(clips) + (i < n % len(clips)) for i in range(len(clips))]
    return [(c, t) for c, k in zip(clips, share) for t in times(rig, c, k)]


def reach(rig):
    """How far an effect on a control spreads, so that it fills its box."""
    far = 40
    for c, t in steps(rig, 12):
        for s, m, alpha, tint in puppet.rig(rig).pieces(c, t):
            if "part" in s and alpha > 0.3 and s["part"] not in ("glow", "haze", "halo", "core", "sunburst"):
                w, h = puppet.PARTS[s["part"]]["size"]
                far = max(
                    far,
                    *(
                        max(abs(m[0] * x + m[2] * y + m[4]), abs(m[1] * x + m[3] * y + m[5]))
                        for x in (0, w)
                        for y in (0, h)
                    ),
                )
    return min(far, 190)


def sheet(out, W=1200):
    """Every effect in six steps, on dark and on lit ground."""
    w = W // 12
    h = int(w * 0.96)
    L = []
    y = 0
    last = None
    ground = {0: ("2a1a13",) * 2, 1: ("ecd19b",) * 2}
    for name, r in ((r["name"], r) for r in puppet.table("effects.csv")):
        kind = {"battle": "skills", "state": "states", "interface": "windows"}[r["kind"]]
        if kind != last:
            L += [f"cell 0 {y} {W} 30", text(W / 2, y + 15 - y, kind, 20)]
            y += 30
            last = kind
        if not puppet.rig(name).slots:
            continue
        full = r["anchor"] == "screen"
        a, b = (W // 6, int(W / 6 * 720 / 1480)) if full else (w, h)
        k = a / 1480 if full else 0.47 if r["anchor"] != "control" else (w / 2 - 3) / reach(name)
        for g in (0, 1):
            for i, (c, t) in enumerate(steps(name)):
                L += frame(name, c, t, (i if full else g * 6 + i) * a, y + (g * b if full else 0), a, b, ground[g], k)
        L += [
            f"cell 0 {y} {w * 4} 14",
            f'text 11 ffe9b8 1.2 1 0 0 1 {4 + 3.1 * len(name + r["palette"]) + 4} 7 1 {name} · {r["palette"]}',
        ]
        y += (2 if full else 1) * b + 2
    render([f"sheet {W} {y} 120a06 63"] + L + [f"save {out}"])


# the moment shown for an effect; the default is at two fifths of its length
TELL = dict(
    buff=0.45,
    debuff=0.5,
    meteor=0.32,
    slash_column=0.25,
    thrust=0.28,
    boss_warning=0.55,
    battle_start=0.5,
    chest=("animation1", 0.7),
    card_blue=("animation4", 0.3),
    card_gold=("animation3", 0.45),
    card_purple=("animation2", 0.5),
    recruit=("animation1", 0.44),
    eyelids=("animation_2", 0.55),
    soul_gem=("animation3", 0.4),
    elite_fort=("animation3", 0.3),
    elite_stage=("animation3", 0.3),
    water_path=("lianhuazuo", 0.4),
    rank_frame=("vip15", 0.4),
    success=("shengxing_keep", 0.2),
    tap_ring=0.7,
    finger=0.45,
    glint=0.4,
    page_turn=0.45,
    go_stone=("loop_bai", 0.3),
    smelt=0.55,
    hit_critical=0.35,
    dragon_rush=0.48,
)


def overview(out, W=1500, n=14):
    """One moment of every effect."""
    w = W // n
    h = 118
    L = []
    y = 0
    col = n
    last = None
    rows = puppet.table("effects.csv")
    order = sorted(
        (r for r in rows if puppet.rig(r["name"]).slots),
        key=lambda r: (["battle", "state", "interface"].index(r["kind"]), r["anchor"] == "screen"),
    )
    for r in order:
        name = r["name"]
        kind = (r["kind"], r["anchor"] == "screen")
        wide = 2 if kind[1] else 1
        if kind != last:
            if last:
                y += h
            title = {
                ("battle", False): "skills",
                ("state", False): "states",
                ("interface", False): "windows",
                ("interface", True): "the whole screen",
            }[kind]
            L += [f"cell 0 {y} {W} 26", text(W / 2, 13, title, 18)]
            y += 26
            col = 0
            last = kind
        if col + wide > n:
            y += h
            col = 0
        clips = puppet.rig(name).clips
        c, u = (
            TELL[name]
            if isinstance(TELL.get(name), tuple)
            else ("loop" if "loop" in clips else next(iter(clips)), TELL.get(name, 0.4))
        )
        a = W // n * wide
        k = a / 1480 if kind[1] else 0.56 if r["anchor"] != "control" else (w / 2 - 4) / reach(name)
        L += frame(
            name,
            c,
            u * puppet.rig(name).clip(c)["length"],
            col * w,
            y,
            a,
            h,
            (DARK, LIT)[(col + y // h) % 2] if r["kind"] != "interface" else DARK,
            k,
        ) + [text(a / 2, h - 8, name, 11)]
        col += wide
    render([f"sheet {w * n} {y + h} 120a06"] + L + [f"save {out}"])


def show(rig, clip=None, n=8, palette=None, out="show.png", zoom=None):
    r = puppet.rig(rig)
    clips = [clip] if clip else list(r.clips)
    a = anchor(rig)
    w = 1500 // n
    h = int(w * (720 / 1480 if a == "screen" else 1.3))
    k = zoom or (w / 1480 if a == "screen" else 1 if n <= 8 else w / 190)
    L = [f"sheet {w * n} {len(clips) * (2 * h + 16)} 1c0f0a"]
    y = 0
    for c in clips:
        for g in (DARK, LIT):
            for i, t in enumerate(times(rig, c, n)):
                L += frame(rig, c, t, i * w, y, w, h, g, k, palette) + (
                    [text(w / 2, 10, f"{c} {t:.2f}", 12)] if g is DARK else []
                )
            y += h
        y += 16
    render(L + [f"save {out}"])


def parts(out="parts.png", palette="fire", names=None, cell=150):
    names = names or sorted(puppet.PARTS)
    cols = 1500 // cell
    L = [f"sheet {cols * cell} {-(-len(names) // cols) * cell} 2a1a14"]
    for i, p in enumerate(names):
        w, h = puppet.PARTS[p]["size"]
        k = min(1, (cell - 24) / max(w, h))
        L += [
            f"cell {i % cols * cell} {i // cols * cell} {cell} {cell}",
            f'fill 0 0 {cell} {cell} {" ".join(LIT)}',
            f'fill 0 0 {cell / 2} {cell} {" ".join(DARK)}',
            f"part {p} {puppet.ASSETS}/parts/{p}.svg {swaps(palette)}",
            f"draw {p} {k} 0 0 {k} {(cell - w * k) / 2} {(cell - 14 - h * k) / 2} 1 ffffff over",
            text(cell / 2, cell - 8, p, 12),
        ]
    render(L + [f"save {out}"])


if __name__ == "__main__":
    a = sys.argv[1:]
    if not a:
        sheet(os.path.join(SHEETS, "effects.png"))
        overview(os.path.join(SHEETS, "overview.png"))
    elif a[0] == "show":
        show(
            a[1],
            (a[2:3] or [None])[0],
            int((a[3:4] or [8])[0]),
            (a[4:5] or [None])[0],
            os.environ.get("OUT", os.path.join(SHEETS, "show.png")),
        )
    elif a[0] == "parts":
        parts(os.environ.get("OUT", os.path.join(SHEETS, "parts.png")), (a[1:2] or ["fire"])[0], a[2:] or None)
