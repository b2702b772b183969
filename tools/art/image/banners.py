"""The banners of event pages: a lit sky with hills, scenery and icons before it, and a gold frame.
A feature's script says:

    Banner('dusk').scenery('scene/tent', 760, 156, .6).icon('roast', 960, 96, .9).save('activity/meals.svg')
"""

import math
import os
import random
import re

from icons import starp
from kit import DEEP, GOLD, INK, ROOT, Pic, mix, notch

SKIES = {  # light, middle, edge, hills
    "dawn": ("#fff3d6", "#eeb393", "#8d5566", "#8a5f66"),
    "day": ("#fff0c6", "#e6bd7c", "#96602f", "#86633f"),
    "dusk": ("#ffe3a0", "#ee8f4a", "#6e2c3a", "#5c2c34"),
    "night": ("#d8ecff", "#4f719f", "#16223f", "#1c2c4c"),
    "fire": ("#ffd98a", "#d4502a", "#4c120e", "#42120e"),
    "jade": ("#f2ffd6", "#7fba8c", "#1c4a40", "#20483a"),
    "violet": ("#ffe6f4", "#a06cc0", "#2e1a4e", "#34204e"),
}


class Banner(Pic):
    """`light` is where the sun stands, as parts of the size. The left part is shaded for the title unless `shade` is
    0."""

    def __init__(self, sky, w=1106, h=150, light=(0.76, 0.55), shade=0.55, ground=0):
        super().__init__(w, h)
        self.shade, self.pieces = shade, 0
        core, middle, edge, self.hills = SKIES[sky]
        x, y = w * light[0], h * light[1]
        self.rect(0, 0, w, h, 0, self.rad(x, y, max(w, h) * 0.7, [(core, 1, 0), (middle, 1, 0.36), (edge, 1, 1)]))
        dice = random.Random(sky + str(w))
        rise = min(h * 0.5, 170)
        for height, part in (rise, 0.3), (rise * 0.55, 0.62):
            self.ridge(dice, h - ground, height, mix(middle, self.hills, part))
        if ground:
            self.rect(0, h - ground, w, ground, 0, [mix(middle, self.hills, 0.75), mix(self.hills, DEEP, 0.55)])

    def ridge(self, dice, foot, height, colour):
        d, x = "M-60 %s" % foot, -60
        while x < self.w:
            span, top = dice.uniform(1.3, 2.4) * height, foot - dice.uniform(0.5, 1) * height
            d += "C%.1f %.1f %.1f %.1f %.1f %.1f" % (
                x + span * 0.25,
                foot - height * 0.2,
                x + span * 0.3,
                top,
                x + span * 0.5,
                top,
            )
            d += "S%.1f %.1f %.1f %.1f" % (x + span * 0.75, foot - height * 0.2, x + span, foot - height * 0.16)
            x += span
        self.f(d + "V%sZ" % foot, colour)

    def embed(self, path, transform, tint=None):
        """Another picture; `transform` gets its width and height."""
        with open(os.path.join(ROOT, path + ".svg")) as file:
            w, h, body = re.search(
                r'<svg[^>]*width="([\d.]+)" height="([\d.]+)"[^>]*>(.*)</svg>', file.read(), re.S
            ).groups()
        self.pieces += 1
        body = re.sub(r'(id="|url\(#)g', r"\1p%dg" % self.pieces, body)
        if tint:
            body = re.sub(
                r"#([0-9a-fA-F]{6})\b",
                lambda colour: "#"
                + "".join(
                    "%02x" % (int(colour[1][i : i + 2], 16) * int(tint[i + 1 : i + 3], 16) // 255) for i in (0, 2, 4)
                ),
                body,
            )
        self.g(transform(float(w), float(h))).body.append(body)
        return self.e()

    def scenery(self, path, x, foot, scale, tint=None, flip=False):
        """A piece of a backdrop or a building that stands at x."""
        return self.embed(
            path,
            lambda w, h: "translate(%s %s) scale(%s %s) translate(%s %s)"
            % (x, foot, -scale if flip else scale, scale, -w / 2, -h),
            tint,
        )

    def icon(self, name, x, y, scale, turn=0):
        """One of icons/, or any other picture by its path, with its middle at x, y."""
        return self.embed(
            name if "/" in name else "icons/" + name,
            lambda w, h: "translate(%s %s) rotate(%s) scale(%s) translate(%s %s)" % (x, y, turn, scale, -w / 2, -h / 2),
        )

    def rays(self, x, y, r, count=14):
        for i in range(count):
            a, b = (2 * math.pi * (i + part) / count for part in (0, 0.42))
            self.f(
                "M%s %sL%.1f %.1fL%.1f %.1fZ"
                % (x, y, x + r * math.cos(a), y + r * math.sin(a), x + r * math.cos(b), y + r * math.sin(b)),
                self.rad(x, y, r, [("#fff6d8", 0.55), ("#fff6d8", 0)]),
            )
        return self

    def sparkles(self, *places):
        for x, y, r in places:
            self.f(starp(x, y, r, r / 4, 4), "#ffffff", 0.95)
        return self

    def save(self, path):
        if self.shade:
            self.rect(0, 0, self.w * self.shade, self.h, 0, self.lin([(DEEP, 0.72), (DEEP, 0.5), (DEEP, 0)], "h"))
        self.rect(1.5, 1.5, self.w - 3, self.h - 3, 0, None, INK, 3).rect(
            4, 4, self.w - 8, self.h - 8, 0, None, GOLD[1], 2.5
        )
        self.l(notch(10, 10, self.w - 20, self.h - 20, 9), GOLD[0], 1.2, 0.6)
        super().save(path)
