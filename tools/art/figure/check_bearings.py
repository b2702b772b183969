#!/usr/bin/env python3
"""Looks for bearings that do not fit the windows where heroes are shown large, for moments that do not fit the opening
of a big skill, and for faces that are hidden."""
import math

import puppet

STEP = 0.1  # seconds
ROOMS = (  # column, clip; and to the left, right and top from this bone, or from the feet
    ("bearing", "idle", None, -105, 105, 228),
    ("moment", "moment", "fxdummy_behit", -200, 380, 106),
)
FACE = (8, -30, 21, -4)  # left, top, right and bottom, from the joint of the head
SNAPPED = 4  # steps until a hero is in his moment
AT_FACE = "w_flute", "w_gourd", "w_feather", "w_moonfan"  # which may be there


def inverse(m, x, y):
    a, b, c, d, e, f = m
    det = a * d - b * c
    x, y = x - e, y - f
    return (d * x - c * y) / det, (a * y - b * x) / det


def crosses(box, a, b):
    """Whether the line from a to b passes the box."""
    left, top, right, bottom = box
    for i in range(41):
        x, y = (a[k] + (b[k] - a[k]) * i / 40 for k in (0, 1))
        if left < x < right and top < y < bottom:
            return True
    return False


def check(row, column, clip_name, origin, left, right, height):
    """What is wrong with a hero's bearing or moment."""
    skeleton = puppet.bearing(row, column)
    parts, _, stance = puppet.dress(row)
    scale = float(row["scale"])
    clip = skeleton.clips[clip_name]
    wide = [0, 0]
    high = low = 0
    hidden = []
    for step in range(0 if clip["loop"] else SNAPPED, math.ceil(clip["length"] / STEP)):
        world = skeleton.pose(clip_name, step * STEP, stance)
        x0, y0 = world[origin][4:] if origin else (0, 0)
        for slot in skeleton.slots:
            part, bone = parts.get(slot["name"], slot.get("part")), world[slot["bone"]]
            if not part or abs(bone[0] * bone[3] - bone[1] * bone[2]) < 1e-4:
                continue
            box = puppet.corners(slot, part, bone)
            middle = [((box[i][0] + box[j][0]) / 2, (box[i][1] + box[j][1]) / 2) for i, j in ((0, 1), (2, 3))]
            xs, ys = [(x - x0) * scale for x, _ in middle], [(y - y0) * scale for _, y in middle]
            wide = [min(wide[0], *xs), max(wide[1], *xs)]
            high = min(high, *ys)
            if part.startswith("w_") and column == "bearing":
                low = max(low, *ys)
            if (
                slot["name"] in (("weapon", "hand_f", "fore_f") if column == "moment" else ("weapon",))
                and part not in AT_FACE
                and parts.get("weapon") not in AT_FACE
                and crosses(FACE, *(inverse(world["head"], *p) for p in middle))
            ):
                hidden.append(step * STEP)
    notes = []
    if clip["loop"]:
        first, last = (skeleton.pose(clip_name, t, stance) for t in (0, clip["length"]))
        gap = max(abs(a - b) for bone in first for a, b in zip(first[bone], last[bone]))
        notes += [f"its loop does not close by {gap:.1f}"] if gap > 1.5 else []
    if wide[0] < left or wide[1] > right:
        notes.append(f"from {wide[0]:.0f} to {wide[1]:.0f}")
    if -high > height:
        notes.append(f"{-high:.0f} high")
    if low > 6:
        notes.append(f"its weapon sinks by {low:.0f}")
    if hidden:
        notes.append(f"something before the face from {hidden[0]:.1f} to {hidden[-1]:.1f}")
    return notes


for row in puppet.figures().values():
    for column, clip, *room in ROOMS:
        notes = check(row, column, clip, *room) if row[column] else []
        if notes:
            print(row["id"], column + ":", "; ".join(notes))
