"""Strips of number cells, 40 x 60 each, from "+" to "=" in character order; ";" is drawn as a percent sign."""

import re
import subprocess

from kit import Pic, fmt


def outlines(texts):
    """The letters' lines, each text centred in its cell: what rsvg-convert makes of them."""
    cells = "".join(
        '<text x="%d" y="47" font-family="LXGW WenKai" font-weight="bold" font-size="%d" text-anchor="middle">%s</text>'
        % (20 + 40 * i, 40 if t == "%" else 58, t.replace("<", "&lt;"))
        for i, t in enumerate(texts)
    )
    svg = '<svg xmlns="http://www.w3.org/2000/svg" width="%d" height="60">%s</svg>' % (40 * len(texts), cells)
    out = subprocess.run(
        ["rsvg-convert", "-f", "svg"], input=svg.encode(), capture_output=True, check=True
    ).stdout.decode()
    return re.findall(r' d="(M[^"]+)"', out)


for name, fill in (("white", ["#ffffff", "#f4e6c6"]), ("yellow", ["#fff0a0", "#f2a92c"])):
    p = Pic(760, 60)
    g = p.lin(fill, (0, 4, 0, 50))
    for d in outlines("+,-./0123456789:%<="):
        p.l(fmt(d), "#2a160c", 7)
        p.f(fmt(d), g)
    p.save("font/rank_num_%s.svg" % name)
