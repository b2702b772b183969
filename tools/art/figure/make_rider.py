#!/usr/bin/env python3
"""Writes assets/figure/rider.json: a horse and a man on it. The man has the human's upper bones and slots."""
import os

import make_human as H
from rig import Rig, Swing, arms, reach, turn

ASSETS = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../../assets/figure"))

BACK = -54
F1, F2, H1, H2 = 19, 27, 24, 29  # fore leg and hind leg, upper and lower
MAN = [
    b
    for b in H.BONES
    if b[0] not in ("root", "hip", "torso") and "thigh" not in b[0] and not b[0].startswith(("shin", "foot", "skirt"))
]
BONES = [
    ("root", None, 0, 0),
    ("horse", "root", 0, BACK),
    ("brush", "horse", -46, -10),
    ("fore1_b", "horse", 30, 9),
    ("fore2_b", "fore1_b", 0, F1),
    ("hind1_b", "horse", -29, 3),
    ("hind2_b", "hind1_b", 0, H1),
    ("fore1_f", "horse", 24, 9),
    ("fore2_f", "fore1_f", 0, F1),
    ("hind1_f", "horse", -34, 3),
    ("hind2_f", "hind1_f", 0, H1),
    ("neck", "horse", 33, -8),
    ("muzzle", "neck", 14, -34),
    ("torso", "horse", -5, -21),
    ("thigh_f", "horse", -7, -18),
    ("shin_f", "thigh_f", 0, 27),
    ("foot_f", "shin_f", 0, 27),
    ("skirt_f", "horse", -6, -19),
] + MAN
FAR = 0.72
man = [
    s
    for s in H.SLOTS
    if s[0]
    not in ("thigh_b", "shin_b", "foot_b", "skirt_b", "thigh_f", "shin_f", "foot_f", "skirt_f", "cloak", "cloak2")
]
i = next(k for k, s in enumerate(man) if s[0] == "torso")
SLOTS = (
    [
        ("hind1_b", "hind1_b", FAR),
        ("hind2_b", "hind2_b", FAR),
        ("fore1_b", "fore1_b", FAR),
        ("fore2_b", "fore2_b", FAR),
        ("brush", "brush"),
        ("fore2_f", "fore2_f"),
        ("hind2_f", "hind2_f"),
        ("horse", "horse"),
        ("hind1_f", "hind1_f"),
        ("fore1_f", "fore1_f"),
        ("neck", "neck"),
        ("muzzle", "muzzle"),
        ("saddle", "horse"),
        ("cloak2", "cloak2"),
        ("cloak", "cloak"),
    ]
    + man[:i]
    + [("shin_f", "shin_f"), ("foot_f", "foot_f"), ("thigh_f", "thigh_f"), ("skirt_f", "skirt_f")]
    + man[i:]
)

# hx hy hp: the horse's middle and pitch; neck, muz: pitch of neck and head;
# feet: a near fore, b far fore, c near hind, d far hind
STAND = dict(
    {
        k: H.STAND[k]
        for k in (
            "lean",
            "head",
            "au",
            "af",
            "w",
            "wx",
            "wy",
            "bu",
            "bf",
            "wb",
            "grip",
            "rx",
            "ry",
            "rr",
            "spin",
            "draw",
            "arrow",
        )
    },
    hx=0,
    hy=0,
    hp=0,
    neck=0,
    muz=0,
    seat=0,
    sx=0,
    ax=22,
    ay=0,
    aa=0,
    bx=33,
    by=0,
    ba=0,
    cx=-38,
    cy=0,
    ca=0,
    dx=-28,
    dy=0,
    da=0,
    th=56,
    sh=-12,
)
STANCES = {k: H.STANCES[k] for k in ("one", "pole")}


def solve(p, hold=None):
    f = {b: [x, y, 0] for b, _, x, y in BONES}
    f["root"] = [p["rx"], p["ry"], p["rr"], H.facing(p["spin"])]
    f["horse"] = [p["hx"], BACK + p["hy"], p["hp"]]
    f["neck"][2] = p["neck"]
    f["muzzle"][2] = p["muz"]
    f["torso"] = [-5 + p["sx"], -21 + p["seat"], p["lean"] - p["hp"]]
    f["head"][2] = p["head"] - p["lean"]
    arms(f, p, 0, 0, hold, H.UP, H.FO)
    f["thigh_f"][1] = -18 + p["seat"] * 0.8
    f["thigh_f"][2] = -p["th"] - p["hp"]
    f["shin_f"][2] = p["th"] - p["sh"]
    f["foot_f"][2] = p["sh"] + 4
    f["skirt_f"][2] = -p["th"] * 0.62 - p["hp"]
    over = 0
    for leg, k, a, b, hoof, bend in (
        ("fore%d_f", "a", F1, F2, 0, 1),
        ("fore%d_b", "b", F1, F2, 0, 1),
        ("hind%d_f", "c", H1, H2, 0, -1),
        ("hind%d_b", "d", H1, H2, 0, -1),
    ):
        _, _, x, y = next(q for q in BONES if q[0] == leg % 1)
        jx, jy = turn(x, y, p["hp"])
        jx += p["hx"]
        jy += BACK + p["hy"]
        u, l, o = reach(jx, jy, p[k + "x"], p[k + "y"], a, b, bend)
        over = max(over, o)
        f[leg % 1][2] = u - p["hp"]
        f[leg % 2][2] = l - u
    return f, over


SWINGS = [Swing("brush", 115, 34, g=0.8, k=14, c=4.5, low=-30, high=70, wind=0.9)] + [s for s in H.SWINGS]
TOL = dict(H.TOL, **{n % i: 0.35 for n in ("fore%d_f", "fore%d_b", "hind%d_f", "hind%d_b") for i in (1, 2)}, brush=1.6)
RIG = Rig(BONES, SLOTS, STAND, STANCES, solve, SWINGS, TOL)

if __name__ == "__main__":
    from rider_clips import make

    RIG.write(make, os.path.join(ASSETS, "rider.json"))
