#!/usr/bin/env python3
"""Writes assets/figure/post.json: the scarecrow on its post. It never acts,
but has every clip at the human's length."""
import os

from rig import Clip, Rig, Swing

ASSETS = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../../assets/figure"))
BONES = [
    ("root", None, 0, 0),
    ("post", "root", 0, 2),
    ("torso", "post", 0, -66),
    ("fxdummy_behit", "torso", 4, -20),
    ("upper_b", "torso", -11, -29),
    ("upper_f", "torso", 11, -29),
    ("head", "torso", 1, -37),
    ("tail", "head", -14, -24),
]
SLOTS = [
    ("upper_b", "upper_b", 0.8),
    ("torso", "torso"),
    ("tail", "tail"),
    ("head", "head"),
    ("headgear", "head"),
    ("upper_f", "upper_f"),
]
STAND = dict(post=0, lean=0, head=4, a=-76, b=80, drop=0)


def solve(p, hold=None):
    f = {b: [x, y, 0] for b, _, x, y in BONES}
    f["post"][2] = p["post"]
    f["torso"][2] = p["lean"]
    f["head"][2] = p["head"]
    f["upper_f"][2] = p["a"]
    f["upper_b"][2] = p["b"]
    f["torso"][1] += p["drop"]
    return f, 0


RIG = Rig(BONES, SLOTS, STAND, {"one": {}}, solve, [Swing("tail", 100, 26, g=0.9, k=14, c=5, low=-20, high=95)], {})


def make(B, stance):
    out = []

    def clip(n, l, poses, **k):
        out.append(Clip(n, l, B, poses, lead={}, **k))

    def sway(n, l):
        clip(n, l, [(0, dict(post=-1, head=3, a=-76, b=80)), (l / 2, dict(post=1.4, head=6, a=-73, b=77))], loop=True)

    def rock(n, l, t, k):  # bends, then swings back to rest
        clip(
            n,
            l,
            [
                (0, None),
                (t, dict(post=-11 * k, lean=-7 * k, head=-10 * k, a=-96, b=60), "out"),
                (t + (l - t) * 0.32, dict(post=6 * k, lean=4 * k, head=14 * k, a=-62, b=94)),
                (t + (l - t) * 0.64, dict(post=-3 * k, lean=-2 * k, head=0, a=-82, b=74)),
                (l, None),
            ],
            settle=0.1,
        )

    sway("idle", 1.6)
    sway("weak", 1.6)
    sway("win", 1.2)
    sway("run", 0.6)
    rock("behit", 0.4, 0.07, 1.2)
    rock("dodge", 0.6, 0.14, 1.5)
    rock("block", 0.5, 0.08, 0.6)
    rock("show", 1.2, 0.2, 0.8)
    for n, l in (("skill0", 2.0), ("skill1", 2.6), ("skill2", 1.8), ("skill3", 1.0), ("skill4", 1.0)):
        rock(n, l, 0.2, 0.5)
    clip(
        "die",
        1.0,
        [
            (0, None),
            (0.08, dict(post=-10, lean=-8, head=-14, a=-100, b=56), "out"),
            (0.24, dict(post=7, head=16, a=-60, b=96)),
            (0.62, dict(post=-84, lean=-3, head=-8, a=-30, b=30), "in"),
            (0.72, dict(post=-78, lean=2, head=6, a=-44, b=44), "out"),
            (0.82, dict(post=-86, lean=0, head=-4, a=-24, b=26), "in"),
            (1.0, dict(post=-86, head=-3, a=-22, b=24)),
        ],
        settle=0,
    )
    return out


if __name__ == "__main__":
    RIG.write(make, os.path.join(ASSETS, "post.json"))
