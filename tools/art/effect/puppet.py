"""Reference player of the effects: the figures' player, extended as README.md describes.

Loads rigs, parts and palettes; returns what is drawn at a moment, back to front.
"""

import csv
import json
import math
import os

ASSETS = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../../assets/effect"))


def load(name):
    return json.load(open(os.path.join(ASSETS, name), encoding="utf-8"))


def table(name):
    return list(csv.DictReader(open(os.path.join(ASSETS, name), encoding="utf-8")))


EASE = {
    "lin": lambda u: u,
    "in": lambda u: u * u,
    "out": lambda u: u * (2 - u),
    "io": lambda u: u * u * (3 - 2 * u),
    "step": lambda u: 0.0,
}


def value(keys, t, size):
    """keys: [time, value..., ease]; the ease applies from this key to the next."""
    if t < keys[0][0]:
        return keys[0][1 : 1 + size]
    for a, b in zip(keys, keys[1:]):
        if t < b[0]:
            u = EASE[a[1 + size] if len(a) > 1 + size else "lin"]((t - a[0]) / (b[0] - a[0]))
            return [p + (q - p) * u for p, q in zip(a[1 : 1 + size], b[1 : 1 + size])]
    return keys[-1][1 : 1 + size]


def mul(m, n):
    a, b, c, d, e, f = m
    g, h, i, j, k, l = n
    return (a * g + c * h, b * g + d * h, a * i + c * j, b * i + d * j, a * k + c * l + e, b * k + d * l + f)


def local(x, y, rot, sx=1, sy=1):
    r = math.radians(rot)
    c, s = math.cos(r), math.sin(r)
    return (c * sx, s * sx, -s * sy, c * sy, x, y)


def rgb(c):
    return [int(c[i : i + 2], 16) / 255 for i in (1, 3, 5)]


class Rig:
    def __init__(self, name):
        d = load(f"rigs/{name}.json")
        self.name = name
        self.bones, self.slots, self.clips, self.palette = d["bones"], d["slots"], d["clips"], d.get("palette", "fire")

    def clip(self, name):
        """A clip given as a string is an alias of the clip that it names."""
        c = self.clips[name]
        return self.clips[c] if isinstance(c, str) else c

    def pose(self, clip, t):
        """World matrix, alpha and tint of every bone."""
        tracks = self.clip(clip)["bones"] if clip else {}
        world = {}
        for b in self.bones:
            k = tracks.get(b["name"], {})
            r = value(k["rotate"], t, 1)[0] if "rotate" in k else 0
            x, y = value(k["move"], t, 2) if "move" in k else (0, 0)
            sx, sy = value(k["scale"], t, 2) if "scale" in k else b.get("scale", (1, 1))
            alpha = value(k["alpha"], t, 1)[0] if "alpha" in k else b.get("alpha", 1)
            tint = rgb(b.get("tint", "#ffffff"))
            m = local(b.get("x", 0) + x, b.get("y", 0) + y, b.get("rotation", 0) + r, sx, sy)
            if "parent" in b:
                up = world[b["parent"]]
                m = mul(up[0], m)
                alpha *= up[1]
                tint = [p * q for p, q in zip(tint, up[2])]
            world[b["name"]] = (m, alpha, tint)
        return world

    def pieces(self, clip, t):
        """(slot, matrix of the part's upper left corner, alpha, tint), back to front."""
        world = self.pose(clip, t)
        for s in self.slots:
            m, alpha, tint = world[s["bone"]]
            m = mul(m, local(s.get("x", 0), s.get("y", 0), s.get("rotation", 0), *s.get("scale", (1, 1))))
            if alpha < 0.004 or abs(m[0] * m[3] - m[1] * m[2]) < 1e-5:
                continue
            if "part" in s:
                px, py = PARTS[s["part"]]["pivot"]
                m = mul(m, (1, 0, 0, 1, -px, -py))
            yield s, m, alpha, tint


PARTS, PALETTES = load("parts.json"), load("palettes.json")
ROLES = PALETTES["roles"]


def swap(palette):
    """Colour to colour, for the parts of an effect: all replaced in one pass."""
    return {ROLES[r]: c for r, c in PALETTES["palettes"][palette].items()}


_rigs = {}


def rig(name):
    if name not in _rigs:
        _rigs[name] = Rig(name)
    return _rigs[name]
