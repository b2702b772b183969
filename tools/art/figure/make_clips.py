#!/usr/bin/env python3
"""Writes assets/config/combat/clips.json: how long each figure's clips play, where "fxdummy_behit" and "root" rest, how
far its body stands out ("front"), and how far its weapon reaches when each clip's blow falls ("reach").

Battles are computed without pictures, so they read this. Places are those of the game: y up, the figure facing left.
"""
import json
import os

import puppet

OUT = os.path.normpath(os.path.join(puppet.ASSETS, "../config/combat/clips.json"))
os.makedirs(os.path.dirname(OUT), exist_ok=True)

AFAR = ("bow", "fan", "staff", "zither")  # stances that do not strike with what they hold
BODY = ("torso", "horse", "neck", "muzzle")


def front(sk, parts):
    world = sk.pose("idle", 0)
    return max(
        x
        for s in sk.slots
        if s["name"] in BODY and s["name"] in parts
        for x, _ in puppet.corners(s, parts[s["name"]], world[s["bone"]])
    )


def reach(sk, parts, stance, clip):
    """To the tip of the weapon, the middle of its picture's upper edge."""
    world = sk.pose(clip, sk.clips[sk.also.get(clip, clip)]["blows"][0], stance)
    tips = [
        puppet.corners(s, parts[s["name"]], world[s["bone"]])[:2]
        for s in sk.slots
        if s["name"] in ("weapon", "weapon_b") and s["name"] in parts
    ]
    return max((a[0] + b[0]) / 2 for a, b in tips)


lines = []
for name, row in puppet.figures().items():
    sk = puppet.skeleton(row["skeleton"])
    world = sk.pose(None, 0)
    scale = float(row["scale"])
    bones = {
        b: [round(-world[b][4] * scale, 1) + 0.0, round(-world[b][5] * scale, 1) + 0.0]
        for b in ("fxdummy_behit", "root")
    }
    clips = {c: v["length"] for c, v in sk.clips.items() if "for" not in v} | {
        c: float(s) for c, s in (w.split("=") for w in row["clips"].split())
    }
    parts, _, stance = puppet.dress(row)
    moves = dict(w.split("=") for w in row["moves"].split())
    entry = {"clips": clips, "bones": bones, "front": round(front(sk, parts) * scale)}
    for move in moves.values():
        if (stance or "one") not in sk.clips[sk.also.get(move, move)].get("for", [stance or "one"]):
            raise SystemExit(f'{name}: {move} is not drawn for "{stance}"')
    if row["mount"]:
        entry["rides"] = True
    if "weapon" in parts and stance not in AFAR:
        shown = {c: moves.get(c, c) for c in [*sk.clips, *sk.also] if c.startswith("skill")}
        entry["reach"] = {
            c: round(reach(sk, parts, stance, m) * scale)
            for c, m in shown.items()
            if sk.clips[sk.also.get(m, m)]["blows"]
        }
    lines.append(f'"{name}": ' + json.dumps(entry, separators=(",", ":")))
open(OUT, "w").write("{\n" + ",\n".join(lines) + "\n}\n")
