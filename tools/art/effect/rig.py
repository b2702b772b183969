"""Writes rigs. An effect is a list of pictures, each on a bone of its own, and what they do in each clip."""

import json
import os
import random

from puppet import ASSETS, EASE

FX = {}
SIZE = {"rotate": 1, "move": 2, "scale": 2, "alpha": 1}


def num(v, d=3):
    v = round(v, d)
    return int(v) if v == int(v) else v


def two(v):
    return tuple(v) if isinstance(v, (tuple, list)) else (v, v)


def span(keys, size, period, a, b):
    """The part a-b of a track that repeats with this period; eased segments that are cut become short linear ones."""
    out = []

    def key(t, v, e=None):
        k = [round(t - a, 4), *v]
        k += [e] if e and e != "lin" else []
        if out and out[-1][: 1 + size] == k[: 1 + size]:
            out.pop()
        out.append(k)

    t0 = keys[0][0]
    keys = keys + [[t0 + period, *keys[-1][1 : 1 + size]]] if keys[-1][0] < t0 + period else keys
    k0 = int((a - t0) // period) - 1
    while t0 + k0 * period < b:
        for p, q in zip(keys, keys[1:]):
            s, e = p[0] + k0 * period, q[0] + k0 * period
            if e <= a or s >= b or e <= s:
                continue
            ease = p[1 + size] if len(p) > 1 + size else "lin"
            va, vb = p[1 : 1 + size], q[1 : 1 + size]
            if s >= a and e <= b:
                key(s, va, ease)
                key(e, va if ease == "step" else vb)
                continue
            lo, hi = max(s, a), min(e, b)
            m = 1 if ease in ("lin", "step") or va == vb else 4
            for i in range(m + 1):
                t = lo + (hi - lo) * i / m
                u = EASE[ease]((t - s) / (e - s))
                key(t, [x + (y - x) * u for x, y in zip(va, vb)], "step" if ease == "step" and i < m else None)
        k0 += 1
    return out


class Node:
    """A bone, usually with a picture on it."""

    def __init__(self, fx, name):
        self.fx, self.name = fx, name

    def key(self, clip="animation", **tracks):
        """Tracks as they stand in the file; a single pair of numbers may be one number."""
        c = self.fx.clips[clip]["bones"].setdefault(self.name, {})
        for k, keys in tracks.items():
            o = []
            for q in keys:
                v = list(q[1:])
                e = [v.pop()] if v and isinstance(v[-1], str) else []
                if SIZE[k] == 2 and len(v) == 1:
                    v = list(two(v[0]))
                o.append([q[0], *v, *e])
            c[k] = o
        return self

    def life(self, t0, t1, clip="animation", scale=None, move=None, rotate=None, fade=(0.15, 0.4), alpha=1, ease="out"):
        """Visible from t0 to t1. scale, move, rotate: from, to (or more values, evenly spread).
        fade: fractions of that time."""
        c = self.fx.clips[clip]
        L, d = c["length"], t1 - t0
        tr = {}
        fi, fo = fade
        k = [[t0, 0, "lin"], [t0 + d * fi, alpha], [t1 - d * fo, alpha, "in" if not c["loop"] else "lin"], [t1, 0]]
        if fi == 0:
            k = [[t0, alpha], *k[2:]]
        if fo == 0:
            k = k[:-2] + [[t1, alpha, "step"], [t1, 0]]
        tr["alpha"] = [q for i, q in enumerate(k) if i == 0 or q[:2] != k[i - 1][:2]]
        for name, v in (("scale", scale), ("move", move), ("rotate", rotate)):
            if v is None:
                continue
            v = [two(q) if SIZE[name] == 2 else (q,) for q in v]
            m = max(1, len(v) - 1)
            tr[name] = [[t0 + d * i / m, *q, ease] for i, q in enumerate(v)]
        if c["loop"]:
            tr = {a: span(b, SIZE[a], L, 0, L) for a, b in tr.items()}
        elif t0 > 0:
            tr["alpha"] = [[0, 0, "step"]] + tr["alpha"]
        return self.key(clip, **tr)


class Fx:
    def __init__(self, name, kind, about, anchor="ground", palette="fire", length=None, loop=False, behind=False):
        self.name, self.kind, self.about, self.anchor, self.palette, self.behind = (
            name,
            kind,
            about,
            anchor,
            palette,
            behind,
        )
        self.bones, self.slots, self.clips, self.count = [{"name": "root"}], [], {}, {}
        FX[name] = self
        self.rand = random.Random(name)
        if length:
            self.clip("animation", length, loop)

    def clip(self, name, length, loop=False):
        self.clips[name] = {"length": length, "loop": loop, "bones": {}}
        return self

    def alias(self, name, of):
        self.clips[name] = of
        return self

    def strikes(self, *seconds, clip="animation"):
        """When it strikes, or from when to when: the game lets its damage fall then."""
        self.clips[clip]["blows"] = list(seconds)
        return self

    def bone(self, name, on="root", x=0, y=0, rot=0, scale=None, alpha=None, tint=None):
        b = {"name": name, "parent": on.name if isinstance(on, Node) else on}
        if x:
            b["x"] = num(x, 1)
        if y:
            b["y"] = num(y, 1)
        if rot:
            b["rotation"] = num(rot, 1)
        if scale not in (None, 1):
            b["scale"] = [num(v) for v in two(scale)]
        if alpha is not None:
            b["alpha"] = num(alpha)
        if tint:
            b["tint"] = tint
        self.bones.append(b)
        return Node(self, name)

    def _name(self, base):
        self.count[base] = self.count.get(base, 0) + 1
        return (
            f"{base}{self.count[base]}" if self.count[base] > 1 or any(b["name"] == base for b in self.bones) else base
        )

    def add(
        self, part, x=0, y=0, rot=0, scale=None, on="root", glow=False, alpha=None, tint=None, name=None, flip=False
    ):
        """A picture on a bone of its own; call back to front."""
        b = self.bone(name or self._name(part), on, x, y, rot, scale, alpha, tint)
        self.lay(part, b, glow, flip=flip)
        return b

    def lay(self, part, on, glow=False, x=0, y=0, rot=0, scale=None, flip=False):
        """A picture on an existing bone."""
        q = {"bone": on.name if isinstance(on, Node) else on, "part": part}
        if x:
            q["x"] = num(x)
        if y:
            q["y"] = num(y)
        if rot:
            q["rotation"] = num(rot)
        k = two(scale or 1)
        k = (-k[0], k[1]) if flip else k
        if k != (1, 1):
            q["scale"] = [num(v) for v in k]
        if glow:
            q["blend"] = "add"
        self.slots.append(q)

    def text(self, string, on, size=38, x=0, y=0, color=None, rot=0):
        q = {"bone": on.name if isinstance(on, Node) else on, "text": string, "size": size}
        if x:
            q["x"] = x
        if y:
            q["y"] = y
        if rot:
            q["rotation"] = rot
        if color:
            q["color"] = color
        self.slots.append(q)

    def stages(self, loop="loop", enter=0.4, exit=0.4, names=("enter", "exit"), **how):
        """Derives the enter and exit clips from the loop, which keeps playing while the bones in `how` appear or
        vanish.
        how: bone = ({track: keys} entering, {track: keys} leaving)."""
        L = self.clips[loop]["length"]
        for name, length, a, which in ((names[0], enter, -enter, 0), (names[1], exit, 0, 1)):
            if not length:
                continue
            self.clip(name, length)
            bones = self.clips[name]["bones"]
            for b, tr in self.clips[loop]["bones"].items():
                bones[b] = {k: span(v, SIZE[k], L, a, a + length) for k, v in tr.items()}
            for b, pair in how.items():
                Node(self, b).key(name, **pair[which])
        order = [names[0], loop, names[1]]
        self.clips = {
            **{k: self.clips[k] for k in order if k in self.clips},
            **{k: v for k, v in self.clips.items() if k not in order},
        }
        return self

    def write(self):
        for n, c in self.clips.items():
            if isinstance(c, str):
                continue
            for b, tr in c["bones"].items():
                for k, keys in tr.items():
                    o = []
                    for q in keys:
                        q = [
                            v if isinstance(v, str) else num(v, 3 if i == 0 or k in ("scale", "alpha") else 1)
                            for i, v in enumerate(q)
                        ]
                        if q[-1] == "lin":
                            q.pop()
                        if not o or o[-1] != q:
                            o.append(q)
                    while len(o) > 1 and o[-1][1 : 1 + SIZE[k]] == o[-2][1 : 1 + SIZE[k]]:
                        o.pop()  # the last value is held anyway
                    if isinstance(o[-1][-1], str):
                        o[-1].pop()
                    tr[k] = o
        J = lambda v: json.dumps(v, ensure_ascii=False, separators=(",", ":"))
        t = (
            f'{{"palette":{J(self.palette)},\n"bones":[\n'
            + ",\n".join(J(b) for b in self.bones)
            + '],\n"slots":[\n'
            + ",\n".join(J(q) for q in self.slots)
            + '],\n"clips":{\n'
        )
        t += (
            ",\n".join(
                J(n)
                + ":"
                + (
                    J(c)
                    if isinstance(c, str)
                    else f'{{"length":{num(c["length"])},"loop":{J(bool(c["loop"]))},'
                    + (f'"blows":{J(c["blows"])},' if "blows" in c else "")
                    + '"bones":{\n'
                    + ",\n".join(J(b) + ":" + J(tr) for b, tr in c["bones"].items())
                    + "}}"
                )
                for n, c in self.clips.items()
            )
            + "}}\n"
        )
        json.loads(t)
        open(os.path.join(ASSETS, "rigs", self.name + ".json"), "w", encoding="utf-8").write(t)
