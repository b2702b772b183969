"""What the drawing scripts share: palette, a small SVG writer limited to what the game's reader knows,
and the composer that previews pieces (nine-slice, tint, text) the way the game assembles them."""

import csv
import os
import re
import subprocess
import tempfile

REPO = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../.."))
ROOT = REPO + "/assets/image"
SHEETS = REPO + "/build/sheets"  # contact sheets, which are not committed
os.makedirs(SHEETS, exist_ok=True)
INK = "#24110a"
DEEP = "#140a06"
GOLD = ["#fbe8ae", "#dcaa52", "#8d5a23"]
RED = ["#d9563d", "#a83226", "#701d15"]
LACQ = ["#3b271c", "#21140e"]
PAPER = ["#f7e7c0", "#e6c78d"]
CUT = "#fff0c8"
QUALITY = {
    "white": ("#efe8d8", "#8d8577"),
    "green": ("#7fd877", "#2f6b3a"),
    "blue": ("#66b6ff", "#28508c"),
    "purple": ("#cd8fff", "#5d3390"),
    "gold": ("#ffd65e", "#8c5f19"),
    "red": ("#ff6656", "#8b2218"),
    "orange": ("#ff9c3a", "#93450f"),
    "platinum": ("#d8f1ff", "#4f7f96"),
}
KINGDOM = {
    "wei": ("#5c86c6", "#1a2f55"),
    "shu": ("#55a566", "#153a22"),
    "wu": ("#cb5b44", "#4c1712"),
    "qun": ("#b0986a", "#3a2f1b"),
}


def n(v):
    return ("%.1f" % v).rstrip("0").rstrip(".") if isinstance(v, float) else str(v)


def fmt(d):
    return re.sub(r"-?\d+\.\d+", lambda m: n(round(float(m.group()), 1)), d)


def mix(a, b, t):
    a, b = [[int(c[i : i + 2], 16) for i in (1, 3, 5)] for c in (a, b)]
    return "#%02x%02x%02x" % tuple(round(x + (y - x) * t) for x, y in zip(a, b))


class Pic:
    """One SVG file. Fills are a colour, or a list of colours (vertical gradient over the shape)."""

    def __init__(self, w, h, ink=INK, sw=5):
        self.w, self.h, self.ink, self.sw, self.body, self.defs, self.stack = w, h, ink, sw, [], {}, 0

    def _def(self, xml):
        if xml not in self.defs:
            self.defs[xml] = "g%d" % len(self.defs)
        return "url(#%s)" % self.defs[xml]

    def _stops(self, stops):
        k = len(stops) - 1
        out = ""
        for i, c in enumerate(stops):
            off = i / k
            op = None
            if isinstance(c, tuple):
                c, op = c[0], c[1]
                if len(stops[i]) > 2:
                    off = stops[i][2]
            out += '<stop offset="%s" stop-color="%s"%s/>' % (
                n(round(off, 3)) if off in (0, 1) else ("%.3f" % off).rstrip("0"),
                c,
                "" if op is None else ' stop-opacity="%s"' % op,
            )
        return out

    def lin(self, stops, box=None):
        """Gradient over the shape's own box (top to bottom), or between two points (x1,y1,x2,y2)."""
        if box is None:
            return self._def(
                '<linearGradient id="@" x1="0%%" y1="0%%" x2="0%%" y2="100%%">%s</linearGradient>' % self._stops(stops)
            )
        if box == "h":
            return self._def(
                '<linearGradient id="@" x1="0%%" y1="0%%" x2="100%%" y2="0%%">%s</linearGradient>' % self._stops(stops)
            )
        return self._def(
            '<linearGradient id="@" gradientUnits="userSpaceOnUse" x1="%s" y1="%s" x2="%s" y2="%s">%s</linearGradient>'
            % (*map(n, box), self._stops(stops))
        )

    def rad(self, cx, cy, r, stops):
        return self._def(
            '<radialGradient id="@" gradientUnits="userSpaceOnUse" cx="%s" cy="%s" r="%s">%s</radialGradient>'
            % (n(cx), n(cy), n(r), self._stops(stops))
        )

    def _style(self, fill, stroke, sw, op, cap=False):
        if isinstance(fill, (list, tuple)):
            fill = self.lin(fill)
        if isinstance(stroke, (list, tuple)):
            stroke = self.lin(stroke)
        a = ' fill="%s"' % (fill or "none")
        if stroke:
            a += ' stroke="%s" stroke-width="%s" stroke-linejoin="round"' % (stroke, n(sw))
            if cap:
                a += ' stroke-linecap="round"'
        if op is not None and op != 1:
            a += ' opacity="%s"' % n(round(op, 2)) if abs(op * 10 - round(op * 10)) < 1e-6 else ' opacity="%.2f"' % op
        return a

    # shapes: o = outlined in ink, f = filled without outline, l = line
    def o(self, d, fill, sw=None, ink=None):
        self.body.append('<path d="%s"%s/>' % (fmt(d), self._style(fill, ink or self.ink, sw or self.sw, None)))
        return self

    def f(self, d, fill, op=None):
        self.body.append('<path d="%s"%s/>' % (fmt(d), self._style(fill, None, 0, op)))
        return self

    def l(self, d, col=CUT, sw=3, op=None):
        self.body.append('<path d="%s"%s/>' % (fmt(d), self._style(None, col, sw, op, True)))
        return self

    def rect(self, x, y, w, h, r=0, fill=None, stroke=None, sw=0, op=None):
        self.body.append(
            '<rect x="%s" y="%s" width="%s" height="%s"%s%s/>'
            % (n(x), n(y), n(w), n(h), ' rx="%s"' % n(r) if r else "", self._style(fill, stroke, sw, op))
        )
        return self

    def circ(self, x, y, r, fill=None, stroke=None, sw=0, op=None):
        self.body.append('<circle cx="%s" cy="%s" r="%s"%s/>' % (n(x), n(y), n(r), self._style(fill, stroke, sw, op)))
        return self

    def ell(self, x, y, rx, ry, fill=None, stroke=None, sw=0, op=None):
        self.body.append(
            '<ellipse cx="%s" cy="%s" rx="%s" ry="%s"%s/>'
            % (n(x), n(y), n(rx), n(ry), self._style(fill, stroke, sw, op))
        )
        return self

    def g(self, t):
        self.body.append('<g transform="%s">' % t)
        self.stack += 1
        return self

    def e(self, k=1):
        self.body.append("</g>" * k)
        self.stack -= k
        return self

    def glow(self, x, y, r, col, op=1.0, mid=0.45):
        """Soft round light."""
        k = mid / 0.45
        return self.circ(
            x,
            y,
            r,
            self.rad(
                x,
                y,
                r,
                [
                    (col, op),
                    (col, round(op * min(1, 0.84 * k), 3), 0.2),
                    (col, round(op * 0.46 * k, 3), 0.45),
                    (col, round(op * 0.15 * k, 3), 0.72),
                    (col, 0),
                ],
            ),
        )

    def save(self, path):
        assert self.stack == 0, path
        d = "".join(x.replace('id="@"', 'id="%s"' % i) for x, i in self.defs.items())
        t = '<svg xmlns="http://www.w3.org/2000/svg" width="%s" height="%s" viewBox="0 0 %s %s">%s%s</svg>\n' % (
            n(self.w),
            n(self.h),
            n(self.w),
            n(self.h),
            "<defs>%s</defs>" % d if d else "",
            "".join(self.body),
        )
        os.makedirs(os.path.dirname(os.path.join(ROOT, path)), exist_ok=True)
        open(os.path.join(ROOT, path), "w").write(t)


def notch(x, y, w, h, k):
    """Box with stepped corners, the interface's recurring motif."""
    return "M%s %sH%sV%sH%sV%sH%sV%sH%sV%sH%sV%sH%sZ" % tuple(
        map(n, (x + k, y, x + w - k, y + k, x + w, y + h - k, x + w - k, y + h, x + k, y + h - k, x, y + k, x + k))
    )


def begonia(x, y, w, h, r):
    """Box with hollow round corners."""
    a = "A%s %s 0 0 0 " % (n(r), n(r))
    return ("M%s %sH%s" + a + "%s %sV%s" + a + "%s %sH%s" + a + "%s %sV%s" + a + "%s %sZ") % tuple(
        map(n, (x + r, y, x + w - r, x + w, y + r, y + h - r, x + w - r, y + h, x + r, x, y + h - r, y + r, x + r, y))
    )


def rrect(x, y, w, h, r):
    a = "A%s %s 0 0 1 " % (n(r), n(r))
    return ("M%s %sH%s" + a + "%s %sV%s" + a + "%s %sH%s" + a + "%s %sV%s" + a + "%s %sZ") % tuple(
        map(n, (x + r, y, x + w - r, x + w, y + r, y + h - r, x + w - r, y + h, x + r, x, y + h - r, y + r, x + r, y))
    )


# ---------------------------------------------------------------- composing previews
class Scene:
    """A screen assembled from pieces, for contact sheets and mock screens only."""

    def __init__(self, w, h, bg=None):
        self.w, self.h, self.out, self.defs, self.ids, self.k = w, h, [], [], {}, 0
        if bg:
            self.out.append('<rect width="%s" height="%s" fill="%s"/>' % (w, h, bg))

    def piece(self, path, tint=None):
        key = (path, tint)
        if key not in self.ids:
            t = open(os.path.join(ROOT, path + ".svg")).read()
            m = re.search(r'<svg[^>]*width="([\d.]+)" height="([\d.]+)"[^>]*>(.*)</svg>', t, re.S)
            i = "p%d" % len(self.ids)
            b = re.sub(r'id="(g\d+)"', r'id="%s\1"' % i, m.group(3))
            b = b.replace("url(#g", "url(#%sg" % i)
            if tint:
                tr = [int(tint[k : k + 2], 16) / 255 for k in (1, 3, 5)]
                b = re.sub(
                    r"#([0-9a-fA-F]{6})\b",
                    lambda q: "#"
                    + "".join("%02x" % round(int(q.group(1)[k : k + 2], 16) * tr[k // 2]) for k in (0, 2, 4)),
                    b,
                )
            self.defs.append('<g id="%s">%s</g>' % (i, b))
            self.ids[key] = (i, float(m.group(1)), float(m.group(2)))
        return self.ids[key]

    def put(self, path, x, y, w=None, h=None, flip=False, tint=None, op=1, rot=0, foot=False, vflip=False):
        """Whole picture at x, y (top left; with foot=True x is the middle and y the foot line)."""
        i, pw, ph = self.piece(path, tint)
        if w is None and h is None:
            w, h = pw, ph
        elif w is None:
            w = pw * h / ph
        elif h is None:
            h = ph * w / pw
        if foot:
            x, y = x - w / 2, y - h
        t = ""
        if rot:
            t += "rotate(%s %s %s) " % (rot, x + w / 2, y + h / 2)
        t += "translate(%.3f %.3f) scale(%s %s)" % (
            x + (w if flip else 0),
            y + (h if vflip else 0),
            -1 if flip else 1,
            -1 if vflip else 1,
        )
        # cut at the picture's own border, as the game's raster is
        self.out.append(
            '<g transform="%s"%s><svg width="%.3f" height="%.3f" viewBox="0 0 %s %s" preserveAspectRatio="none">'
            '<use href="#%s"/></svg></g>' % (t, "" if op == 1 else ' opacity="%s"' % op, w, h, pw, ph, i)
        )
        return self

    def nine(self, path, x, y, w, h, tint=None, op=1, flip=False, vflip=False):
        i, pw, ph = self.piece(path, tint)
        l, t, r, b = SLICES(path)
        xs, ys = [(0, l), (l, pw - r), (pw - r, pw)], [(0, t), (t, ph - b), (ph - b, ph)]
        xd, yd = [(0, l), (l, w - r), (w - r, w)], [(0, t), (t, h - b), (h - b, h)]
        if l + r > w:
            k = w / (l + r)
            xd = [(0, l * k), (l * k, l * k), (l * k, w)]
        if t + b > h:
            k = h / (t + b)
            yd = [(0, t * k), (t * k, t * k), (t * k, h)]
        o = ""
        for (a, c), (da, dc) in zip(xs, xd):
            for (e, f), (de, df) in zip(ys, yd):
                if dc - da > 0 and df - de > 0 and c > a and f > e:
                    o += (
                        '<svg x="%s" y="%s" width="%s" height="%s" viewBox="%s %s %s %s" preserveAspectRatio="none">'
                        '<use href="#%s"/></svg>' % (da, de, dc - da, df - de, a, e, c - a, f - e, i)
                    )
        tr = "translate(%s %s)" % (x, y)
        if flip:
            tr = "translate(%s %s) scale(-1 1)" % (x + w, y)
        if vflip:
            tr = "translate(%s %s) scale(1 -1)" % (x, y + h)
        self.out.append('<g transform="%s"%s>%s</g>' % (tr, "" if op == 1 else ' opacity="%s"' % op, o))
        return self

    def text(
        self, x, y, size, t, fill="#f8ecd2", anchor="middle", stroke="#2a160c", sw=None, op=1, rot=0, w="bold", space=0
    ):
        """y is the middle of the line."""
        t = str(t).replace("&", "&amp;").replace("<", "&lt;")
        if sw is None:
            sw = 0 if stroke is None else (2.4 if size < 22 else 3 if size < 30 else 4)
        self.out.append(
            '<text x="%s" y="%s" font-family="LXGW WenKai" font-weight="%s" font-siz'
            'e="%s" text-anchor="%s" fill="%s" %s%s%s%s>%s</text>'
            % (
                x,
                round(y + size * 0.36, 1),
                w,
                size,
                anchor,
                fill,
                (
                    'stroke="%s" stroke-width="%s" paint-order="stroke" stroke-linejoin="round"' % (stroke, sw)
                    if stroke and sw
                    else ""
                ),
                ' opacity="%s"' % op if op != 1 else "",
                ' transform="rotate(%s %s %s)"' % (rot, x, y) if rot else "",
                ' letter-spacing="%s"' % space if space else "",
                t,
            )
        )
        return self

    def raw(self, x):
        self.out.append(x)
        return self

    def png(self, path, w=None, crop=None):
        vb = crop or (0, 0, self.w, self.h)
        t = (
            '<svg xmlns="http://www.w3.org/2000/svg" width="%s" height="%s" viewBox="%s %s %s %s"><defs>%s</defs>%s'
            "</svg>" % (vb[2], vb[3], *vb, "".join(self.defs), "".join(self.out))
        )
        f = os.path.join(tempfile.gettempdir(), "compose_%d.svg" % os.getpid())
        open(f, "w").write(t)
        subprocess.run(["rsvg-convert", f, "-o", path] + (["-w", str(w)] if w else []), check=True)


_sl = {}


def SLICES(path):
    f = os.path.join(ROOT, "frames/slices.csv")
    if not _sl:
        for r in csv.DictReader(open(f)):
            _sl["frames/" + r["file"]] = tuple(int(r[k]) for k in ("left", "top", "right", "bottom"))
    return _sl[path]
