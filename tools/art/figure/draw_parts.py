#!/usr/bin/env python3
"""Draws every part picture into assets/figure/parts and writes parts.json there (size and pivot of each)."""
import json
import os

import draw_arms
import draw_body
import draw_head
import draw_things
from pen import Part

ASSETS = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../../assets/figure"))
OUT = os.path.join(ASSETS, "parts")
ALL = []


def part(name, s=1):
    ALL.append(Part(name, s))
    return ALL[-1]


def head(name, hub="head"):
    ALL.append(Part(name, draw_head.S, *draw_head.HUB[hub]))
    return ALL[-1]


for f in (
    draw_body.torsos,
    draw_body.arms,
    draw_body.legs,
    draw_body.skirts,
    draw_body.cloaks,
    draw_arms.weapons,
    draw_things.things,
):
    f(part)
for f in (draw_head.faces, draw_head.headgear, draw_head.beards):
    f(head)
try:
    import draw_horse

    draw_horse.horse(part)
except ImportError:
    pass
os.makedirs(OUT, exist_ok=True)
for f in os.listdir(OUT):
    os.remove(os.path.join(OUT, f))
table = {p.name: p.save(OUT) for p in ALL}
assert len(table) == len(ALL), "two parts share a name"
with open(os.path.join(ASSETS, "parts.json"), "w") as f:
    f.write("{\n" + ",\n".join(f'"{k}": {json.dumps(v)}' for k, v in sorted(table.items())) + "\n}\n")
print(len(table), "parts")
