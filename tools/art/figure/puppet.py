"""Reference player: what README.md describes, in plain Python.

Loads skeletons, parts, wardrobe and figures; gives the SVG of a figure at a moment.
"""

import csv
import json
import math
import os
import re

ASSETS = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../../assets/figure"))


def load(name):
    return json.load(open(os.path.join(ASSETS, name), encoding="utf-8"))


EASE = {
    "lin": lambda u: u,
    "in": lambda u: u * u,
    "out": lambda u: u * (2 - u),
    "io": lambda u: u * u * (3 - 2 * u),
    "step": lambda u: 0.0,
}


def value(keys, t, size):
    """keys: [time, value..., ease]; the ease applies from this key to the next."""
    if t <= keys[0][0]:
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


class Skeleton:
    def __init__(self, name):
        d = load(f"{name}.json")
        self.bones, self.slots = d["bones"], d["slots"]
        self.clips = {n: c for n, c in d["clips"].items() if isinstance(c, dict)}
        self.also = {n: c for n, c in d["clips"].items() if isinstance(c, str)}
        self.stances = d.get("stances", {})

    def tracks(self, clip, stance=None):
        clip = self.also.get(clip, clip)
        t = dict(self.clips[clip]["bones"])
        t.update(self.stances.get(stance, {}).get(clip, {}))
        return t

    def pose(self, clip, t, stance=None):
        """World matrix of every bone."""
        tracks = self.tracks(clip, stance) if clip else {}
        world = {}
        for b in self.bones:
            k = tracks.get(b["name"], {})
            r = value(k["rotate"], t, 1)[0] if "rotate" in k else 0
            x, y = value(k["move"], t, 2) if "move" in k else (0, 0)
            sx, sy = value(k["scale"], t, 2) if "scale" in k else b.get("scale", (1, 1))
            m = local(b.get("x", 0) + x, b.get("y", 0) + y, b.get("rotation", 0) + r, sx, sy)
            world[b["name"]] = mul(world[b["parent"]], m) if "parent" in b else m
        return world


PARTS, WARDROBE = load("parts.json"), load("wardrobe.json")
ROLES = WARDROBE["roles"]
_body = {}


def picture(part, palette, shade=1.0):
    """The part's shapes, roles replaced by the palette's colours, all colours times shade."""
    if part not in _body:
        s = open(os.path.join(ASSETS, "parts", part + ".svg")).read()
        _body[part] = s[s.index("<g") : s.rindex("</svg>")]
    s = re.sub("|".join(ROLES.values()), lambda m: palette[BACK[m[0]]], _body[part])
    if shade < 1:
        s = re.sub(
            "#[0-9a-f]{6}", lambda m: "#" + "".join(f"{int(int(m[0][i:i + 2], 16) * shade):02x}" for i in (1, 3, 5)), s
        )
    return s


BACK = {c: r for r, c in ROLES.items()}

KINDS = "costume", "face", "beard", "headgear", "weapon", "offhand", "mount"


def check(row, drawn):
    """Ends the script with a line that names a word of the row which does not exist."""

    def need(column, word, words):
        if word not in words:
            raise SystemExit(f'figures.csv, {row["id"]}: {column} has no "{word}", only {", ".join(words)}')

    pairs = lambda column: [word.partition("=") for word in row[column].split()]
    need("skeleton", row["skeleton"], ("human", "rider", "post"))
    need("kingdom", row["kingdom"], WARDROBE["kingdoms"])
    for kind in KINDS:
        if row[kind]:
            need(kind, row[kind], WARDROBE[kind])
    for role, _, _ in pairs("palette"):
        need("palette", role, ROLES)
    if drawn:
        sk = skeleton(row["skeleton"])
        for _, _, clip in pairs("moves"):
            need("moves", clip, [*sk.clips, *sk.also])


def figures(drawn=True):
    """By id. Before the skeletons are drawn, the rows may name moves that they do not have yet."""
    rows = {r["id"]: r for r in csv.DictReader(open(os.path.join(ASSETS, "figures.csv"), encoding="utf-8"))}
    for row in rows.values():
        check(row, drawn)
    return rows


def dress(row):
    """slot -> part, and the palette."""
    parts, stance = {}, None
    for kind in KINDS:
        if row.get(kind):
            w = WARDROBE[kind][row[kind]]
            parts.update({k: v for k, v in w.items() if k != "stance"})
            stance = w.get("stance", stance)
    palette = dict(ROLES)
    palette.update(WARDROBE["kingdoms"][row["kingdom"]])
    palette.update(p.split("=") for p in row["palette"].split())
    return parts, palette, row.get("stance") or stance


def owned(clip, skeleton, stance):
    """The same function, which now leaves out the moves that no figure of this stance has."""
    moves = {
        w.split("=")[1]
        for r in figures(drawn=False).values()
        if r["skeleton"] == skeleton and (dress(r)[2] or "one") == stance
        for w in r["moves"].split()
    }

    def only(name, *pose, **k):
        if name in moves:
            clip(name, *pose, **k)

    return only


_skel = {}


def skeleton(name):
    if name not in _skel:
        _skel[name] = Skeleton(name)
    return _skel[name]


def corners(slot, part, bone):
    """Where the picture of a part is, as (left, top), (right, top), (right, bottom), (left, bottom)."""
    (w, h), (px, py) = PARTS[part]["size"], PARTS[part]["pivot"]
    m = mul(bone, local(slot.get("x", 0), slot.get("y", 0), slot.get("rotation", 0)))
    return [
        (m[0] * x + m[2] * y + m[4], m[1] * x + m[3] * y + m[5])
        for x, y in ((-px, -py), (w - px, -py), (w - px, h - py), (-px, h - py))
    ]


def bearing(row, column="bearing"):
    """The skeleton of a hero who is shown large, calm or in his moment."""
    return skeleton(column + "s/" + row["id"].lower())


def draw(row, clip="idle", t=0.0, shadow=True, bones=False, large=False):
    sk = skeleton(row["skeleton"])
    if clip == "moment":
        sk = bearing(row, clip)
    elif large and row["bearing"]:
        sk = bearing(row)
    parts, palette, stance = dress(row)
    world = sk.pose(clip, t, stance)
    out = []
    s = float(row["scale"] or 1)
    if shadow:
        out.append(
            '<ellipse cx="0" cy="1" rx="%d" ry="7" fill="#25120b" opacity=".3"/>'
            % (62 if row["skeleton"] == "rider" else 36)
        )
    for slot in sk.slots:
        part = parts.get(slot["name"], slot.get("part"))
        if not part:
            continue
        m = mul(world[slot["bone"]], local(slot.get("x", 0), slot.get("y", 0), slot.get("rotation", 0)))
        if abs(m[0] * m[3] - m[1] * m[2]) < 1e-4:
            continue
        px, py = PARTS[part]["pivot"]
        m = mul(m, (1, 0, 0, 1, -px, -py))
        out.append(
            '<g transform="matrix(%.4f,%.4f,%.4f,%.4f,%.2f,%.2f)">%s</g>'
            % (*m, picture(part, palette, slot.get("shade", 1)))
        )
    if bones:
        for b in sk.bones:
            m = world[b["name"]]
            out.append('<circle cx="%.1f" cy="%.1f" r="1.5" fill="#00f"/>' % (m[4], m[5]))
    return f'<g transform="scale({s})">' + "".join(out) + "</g>"
