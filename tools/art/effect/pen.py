"""A small pen for the parts: shapes that the game's reader knows, in the three colours that a palette replaces."""

import json
import math
import os
import random
import re

ASSETS = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../../assets/effect"))
LIGHT, MAIN, DEEP = "#fff0b1", "#ff9633", "#bf3a1b"  # the roles: core, body, edge
INK, PAPER, GOLD, RED, STEEL, WOOD = "#24110a", "#f7e7c0", "#dcaa52", "#b23a2e", "#e9e2cf", "#7a4a2c"
ALL = {}
SOFT = {
    "glow",
    "core",
    "halo",
    "haze",
    "ray",
    "beam",
    "sunburst",
    "lid",
    "speed",
    "streak",
    "frame_button",
    "band",
    "dash",
    "blot1",
    "blot2",
}  # glows and wet ink, which need no sharp edge


def n(v):
    return ("%.2f" % v).rstrip("0").rstrip(".") if abs(v) > 0.004 else "0"


def P(points):
    return "M" + "L".join(f"{n(x)} {n(y)}" for x, y in points) + "Z"


def polar(r, a, cx=0, cy=0):
    a = math.radians(a)
    return (cx + r * math.cos(a), cy + r * math.sin(a))


def smooth(pts, closed=True, k=1 / 6):
    """A soft line through the points."""
    m = len(pts)
    d = f"M{n(pts[0][0])} {n(pts[0][1])}"
    for i in range(m if closed else m - 1):
        g = (lambda j: pts[j % m]) if closed else (lambda j: pts[min(max(j, 0), m - 1)])
        a, b, c, e = g(i - 1), g(i), g(i + 1), g(i + 2)
        d += "C" + " ".join(
            n(v)
            for v in (
                b[0] + (c[0] - a[0]) * k,
                b[1] + (c[1] - a[1]) * k,
                c[0] - (e[0] - b[0]) * k,
                c[1] - (e[1] - b[1]) * k,
                c[0],
                c[1],
            )
        )
    return d + ("Z" if closed else "")


def stroke(pts, widths, k=1 / 6):
    """A brush stroke: a line whose width changes. Pointed where the width is 0."""
    left, right = [], []
    m = len(pts)
    for i, (x, y) in enumerate(pts):
        a, b = pts[max(i - 1, 0)], pts[min(i + 1, m - 1)]
        l = math.hypot(b[0] - a[0], b[1] - a[1]) or 1
        nx, ny = -(b[1] - a[1]) / l, (b[0] - a[0]) / l
        w = widths[i] if isinstance(widths, (list, tuple)) else widths(i / (m - 1))
        left.append((x + nx * w / 2, y + ny * w / 2))
        right.append((x - nx * w / 2, y - ny * w / 2))
    f = smooth(left, False, k)
    b = smooth(right[::-1], False, k)
    return f + "L" + b[1:] + "Z"


def arc(r, a0, a1, m=24, cx=0, cy=0, ry=None):
    return [
        (
            cx + r * math.cos(math.radians(a0 + (a1 - a0) * i / (m - 1))),
            cy + (ry or r) * math.sin(math.radians(a0 + (a1 - a0) * i / (m - 1))),
        )
        for i in range(m)
    ]


def blob(seed, r, rough=0.2, m=14, sx=1, sy=1, cx=0, cy=0):
    q = random.Random(seed)
    return smooth(
        [
            (
                cx + sx * r * (1 + rough * (q.random() * 2 - 1)) * math.cos(2 * math.pi * i / m),
                cy + sy * r * (1 + rough * (q.random() * 2 - 1)) * math.sin(2 * math.pi * i / m),
            )
            for i in range(m)
        ]
    )


def star(points, R, r, seed=None, rough=0, turn=-90, sx=1, sy=1):
    q = random.Random(seed)
    o = []
    for i in range(points * 2):
        k = (R if i % 2 == 0 else r) * (1 + (rough * (q.random() * 2 - 1) if i % 2 == 0 else 0))
        a = turn + 180 * i / points + (rough * 14 * (q.random() * 2 - 1) if rough else 0)
        x, y = polar(k, a)
        o.append((x * sx, y * sy))
    return P(o)


def lens(l, w, at=0.5):
    """A thin leaf from 0 to l along x, thickest at a part of its length."""
    return (
        f"M0 0C{n(l * at * .5)} {n(-w / 2)} {n(l * at)} {n(-w / 2)} {n(l * at)} {n(-w / 2)}C{n(l * (at + 1) / 2)} "
        f"{n(-w / 2)} {n(l * .9)} 0 {n(l)} 0C{n(l * .9)} 0 {n(l * (at + 1) / 2)} {n(w / 2)} {n(l * at)} "
        f"{n(w / 2)}C{n(l * at)} {n(w / 2)} {n(l * at * .5)} {n(w / 2)} 0 0Z"
    )


class Part:
    """Drawn around its pivot, 0 0, inside the box x0 y0 x1 y1."""

    def __init__(self, name, x0, y0, x1, y1, margin=2):
        x0, y0, x1, y1 = x0 - margin, y0 - margin, x1 + margin, y1 + margin
        self.name, self.box, self.body, self.defs = name, (x0, y0, x1, y1), [], {}
        ALL[name] = self

    def _def(self, xml):
        return "url(#%s)" % self.defs.setdefault(xml, "g%d" % len(self.defs))

    @staticmethod
    def _stops(stops):
        out = ""
        for i, c in enumerate(stops):
            c, op, off = (c, None, None) if isinstance(c, str) else (*c, None)[:3]
            off = i / (len(stops) - 1) if off is None else off
            out += (
                f'<stop offset="{n(off)}" stop-color="{c}"'
                + (f' stop-opacity="{n(op)}"' if op is not None else "")
                + "/>"
            )
        return out

    def lin(self, x1, y1, x2, y2, *stops):
        return self._def(
            f'<linearGradient id="@" gradientUnits="userSpaceOnUse" x1="{n(x1)}" y1="{n(y1)}" x2="{n(x2)}" '
            f'y2="{n(y2)}">{self._stops(stops)}</linearGradient>'
        )

    def rad(self, cx, cy, r, *stops):
        return self._def(
            f'<radialGradient id="@" gradientUnits="userSpaceOnUse" cx="{n(cx)}" cy="{n(cy)}" r="{n(r)}">'
            f"{self._stops(stops)}</radialGradient>"
        )

    def down(self, *stops):
        return self.lin(0, self.box[1], 0, self.box[3], *stops)

    def across(self, *stops):
        return self.lin(self.box[0], 0, self.box[2], 0, *stops)

    def put(self, d, fill=None, line=None, w=2.2, op=None, cap=True):
        a = f' fill="{fill or "none"}"'
        if line:
            a += f' stroke="{line}" stroke-width="{n(w)}" stroke-linejoin="round"' + (
                ' stroke-linecap="round"' if cap else ""
            )
        if op is not None:
            a += f' opacity="{n(op)}"'
        self.body.append(f'<path d="{d}"{a}/>')
        return self

    def o(self, d, fill, w=2.2, line=INK):
        return self.put(d, fill, line, w)  # a thing: outlined

    def f(self, d, fill, op=None):
        return self.put(d, fill, None, 0, op)  # a surface

    def l(self, d, line=LIGHT, w=2, op=None):
        return self.put(d, None, line, w, op)  # a line

    def disc(self, x, y, r, fill=None, line=None, w=0, op=None):
        a = (
            f' fill="{fill or "none"}"'
            + (f' stroke="{line}" stroke-width="{n(w)}"' if line else "")
            + (f' opacity="{n(op)}"' if op is not None else "")
        )
        self.body.append(f'<circle cx="{n(x)}" cy="{n(y)}" r="{n(r)}"{a}/>')
        return self

    def oval(self, x, y, rx, ry, fill=None, line=None, w=0, op=None):
        a = (
            f' fill="{fill or "none"}"'
            + (f' stroke="{line}" stroke-width="{n(w)}"' if line else "")
            + (f' opacity="{n(op)}"' if op is not None else "")
        )
        self.body.append(f'<ellipse cx="{n(x)}" cy="{n(y)}" rx="{n(rx)}" ry="{n(ry)}"{a}/>')
        return self

    def turn(self, angle, x=0, y=0, k=1, ky=None):
        self.body.append(f'<g transform="translate({n(x)} {n(y)}) rotate({n(angle)}) scale({n(k)} {n(ky or k)})">')
        return self

    def end(self):
        self.body.append("</g>")
        return self

    def glow(self, x, y, r, c=MAIN, op=1.0, core=None):
        return self.disc(
            x,
            y,
            r,
            self.rad(
                x, y, r, (core or c, op, 0), (c, op * 0.78, 0.18), (c, op * 0.42, 0.42), (c, op * 0.14, 0.7), (c, 0, 1)
            ),
        )

    def write(self):
        x0, y0, x1, y1 = self.box
        w, h = math.ceil(x1 - x0), math.ceil(y1 - y0)
        defs = "".join(x.replace('id="@"', f'id="{i}"') for x, i in self.defs.items())
        assert self.body.count("</g>") == sum(b.startswith("<g") for b in self.body), self.name
        open(os.path.join(ASSETS, "parts", self.name + ".svg"), "w").write(
            f'<svg xmlns="http://www.w3.org/2000/svg" width="{w}" height="{h}" viewBox="0 0 {w} {h}">'
            f'{"<defs>" + defs + "</defs>" if defs else ""}'
            f'<g transform="translate({n(-x0)} {n(-y0)})">{"".join(self.body)}</g></svg>\n'
        )
        return {"size": [w, h], "pivot": [round(-x0, 2), round(-y0, 2)]}


class Borrowed:
    def __init__(self, name, path):
        self.name, self.text = name, open(os.path.join(ASSETS, "..", "image", path + ".svg")).read()
        ALL[name] = self

    def write(self):
        open(os.path.join(ASSETS, "parts", self.name + ".svg"), "w").write(self.text)
        w, h = (int(v) for v in re.search(r'width="(\d+)" height="(\d+)"', self.text).groups())
        return {"size": [w, h], "pivot": [w / 2, h / 2]}


def borrow(name, path):
    Borrowed(name, path)


def write_all():
    os.makedirs(os.path.join(ASSETS, "parts"), exist_ok=True)
    for f in os.listdir(os.path.join(ASSETS, "parts")):
        os.remove(os.path.join(ASSETS, "parts", f))
    rows = {k: p.write() | ({"soft": 1} if k in SOFT else {}) for k, p in sorted(ALL.items())}
    open(os.path.join(ASSETS, "parts.json"), "w").write(
        "{\n" + ",\n".join(f"{json.dumps(k)}: {json.dumps(v)}" for k, v in rows.items()) + "\n}\n"
    )
