#!/usr/bin/env python3
"""Looks for feet that slide or sink and for loops that do not close, in the written skeletons."""
import puppet


def at(m, x, y):
    return m[0] * x + m[2] * y + m[4], m[1] * x + m[3] * y + m[5]


for name, feet in (
    ("human", {"foot_f": ((-5, 6), (11, 6)), "foot_b": ((-5, 6), (11, 6))}),
    ("rider", {k: ((1, 27 if "fore" in k else 29),) for k in ("fore2_f", "fore2_b", "hind2_f", "hind2_b")}),
):
    sk = puppet.skeleton(name)
    for c, d in sk.clips.items():
        for st in [None] + [s for s in sk.stances if c in sk.stances[s]]:
            n = round(d["length"] * 60)
            prev = {}
            worst = sink = 0
            when = deep = 0
            speeds = []
            for i in range(n + 1):
                w = sk.pose(c, i / 60, st)
                for f, pts in feet.items():
                    low = max((at(w[f], *p) for p in pts), key=lambda q: q[1])
                    if low[1] > sink:
                        sink, deep = low[1], i / 60
                    for k, p in enumerate(pts):
                        q = at(w[f], *p)
                        o = prev.get((f, k))
                        prev[f, k] = q
                        if o and q[1] > -0.9 and o[1] > -0.9:
                            v = abs(q[0] - o[0]) * 60
                            if c == "run":
                                speeds.append((o[0] - q[0]) * 60)
                            elif v > worst:
                                worst, when = v, i / 60
            a, b = sk.pose(c, 0, st), sk.pose(c, d["length"], st)
            gap = 0 if c == "die" else max(abs(x - y) for k in a for x, y in zip(a[k], b[k]))
            note = []
            if worst > 45:
                note.append(f"slides {worst:.0f}/s at {when:.2f}")
            if sink > 2:
                note.append(f"sinks {sink:.1f} at {deep:.2f}")
            if gap > 1.5:
                note.append(f"does not close by {gap:.1f}")
            if speeds:
                note.append(f"ground speed {min(speeds):.0f} to {max(speeds):.0f}, mean {sum(speeds)/len(speeds):.0f}")
            if note:
                print(name, c, st or "", "; ".join(note))
