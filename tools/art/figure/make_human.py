#!/usr/bin/env python3
"""Writes assets/figure/human.json: skeleton, slots, clips."""
import math
import os

from rig import Rig, Swing, arms, rad, reach, turn

ASSETS = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../../assets/figure"))

UP, FO, TH, SH = 21, 19, 27, 27  # upper arm, forearm, thigh, shin
HIP, ANK, LEG = -60, -6, 53.6
BONES = [
    ("root", None, 0, 0),
    ("hip", "root", 0, HIP),
    ("torso", "hip", 0, -2),
    ("fxdummy_behit", "torso", 6, -24),
    ("cloak", "torso", -7, -36),
    ("cloak2", "cloak", -3, 32),
    ("upper_b", "torso", 8, -33),
    ("fore_b", "upper_b", 0, UP),
    ("sleeve_b", "fore_b", 0, 13),
    ("hand_b", "fore_b", 0, FO),
    ("weapon_b", "hand_b", 0, 3),
    ("thigh_b", "hip", 4, 0),
    ("shin_b", "thigh_b", 0, TH),
    ("foot_b", "shin_b", 0, SH),
    ("skirt_b", "hip", 3, -1),
    ("thigh_f", "hip", -4, 0),
    ("shin_f", "thigh_f", 0, TH),
    ("foot_f", "shin_f", 0, SH),
    ("skirt_f", "hip", -1, -1),
    ("head", "torso", 3, -39),
    ("plume", "head", -1, -48),
    ("tail", "head", -14, -24),
    ("beard", "head", 13, -5),
    ("upper_f", "torso", -6, -33),
    ("fore_f", "upper_f", 0, UP),
    ("sleeve_f", "fore_f", 0, 13),
    ("hand_f", "fore_f", 0, FO),
    ("weapon", "hand_f", 0, 3),
    ("string_a", "weapon_b", -8, -46),
    ("string_b", "weapon_b", -8, 46),
    ("arrow", "weapon_b", -8, 0),
]
FAR = 0.8
SLOTS = [
    ("cloak2", "cloak2"),
    ("cloak", "cloak"),
    ("weapon_b", "weapon_b"),
    ("sleeve_b", "sleeve_b", FAR),
    ("hand_b", "hand_b", FAR),
    ("fore_b", "fore_b", FAR),
    ("upper_b", "upper_b", FAR),
    ("shield", "weapon_b"),
    ("thigh_b", "thigh_b", FAR),
    ("shin_b", "shin_b", FAR),
    ("foot_b", "foot_b", FAR),
    ("skirt_b", "skirt_b", FAR),
    ("thigh_f", "thigh_f"),
    ("shin_f", "shin_f"),
    ("foot_f", "foot_f"),
    ("skirt_f", "skirt_f"),
    ("torso", "torso"),
    ("tail", "tail"),
    ("head", "head"),
    ("plume", "plume"),
    ("headgear", "head"),
    ("beard", "beard"),
    ("whisker", "head"),
    ("lap", "weapon_b"),
    ("string_a", "string_a"),
    ("string_b", "string_b"),
    ("arrow", "arrow"),
    ("weapon", "weapon"),
    ("sleeve_f", "sleeve_f"),
    ("hand_f", "hand_f"),
    ("fore_f", "fore_f"),
    ("upper_f", "upper_f"),
]

# channels of a pose; angles of limbs: 0 down, positive forward and up; w: 0 head of the weapon up, 90 forward;
# spin: how far the figure has turned about itself, 180 with its back to the enemy
STAND = dict(
    x=0,
    y=2.5,
    hip=0,
    lean=2,
    head=0,
    au=26,
    af=64,
    w=24,
    wx=0,
    wy=0,
    bu=6,
    bf=34,
    wb=6,
    grip=1,
    nx=-15,
    ny=0,
    na=0,
    fx=16,
    fy=0,
    fa=0,
    rx=0,
    ry=0,
    rr=0,
    spin=0,
    draw=0,
    arrow=0,
)
# how the arms rest with other things in hand; hold: the far hand grips the shaft so far above the near one
STANCES = {
    "one": {},
    "pole": dict(hold=20, w=12),
    "guard": dict(bu=30, bf=80, w=36, wb=0),
    "bow": dict(au=-4, af=26, bu=26, bf=66, wb=14),
    "fan": dict(au=24, af=72, w=42, bu=6, bf=62),
    "staff": dict(au=30, af=70, w=10, bu=6, bf=40),
    "zither": dict(au=20, af=62, bu=-8, bf=62, wb=-10),
}


def facing(spin):
    """How wide it shows; never so narrow that it vanishes."""
    c = math.cos(rad(spin))
    return math.copysign(max(abs(c), 0.45), c)


def solve(p, hold=None):
    f = {"root": [p["rx"], p["ry"], p["rr"], facing(p["spin"])], "hip": [p["x"], HIP + p["y"], p["hip"]]}
    for b, _, x, y in BONES[2:]:
        f[b] = [x, y, 0]
    f["torso"][2] = p["lean"] - p["hip"]
    f["head"][2] = p["head"] - p["lean"]
    tx, ty = turn(0, -2, p["hip"])
    arms(f, p, tx + p["x"], ty + HIP + p["y"], hold, UP, FO)
    over = 0
    for s, ox, x, y, a in (("f", -4, p["nx"], p["ny"], p["na"]), ("b", 4, p["fx"], p["fy"], p["fa"])):
        jx, jy = turn(ox, 0, p["hip"])  # the ankle sits above the sole; the foot turns about the ankle
        jx += p["x"]
        jy += HIP + p["y"]
        ax, ay = x, y + ANK
        if (
            y > -1 and ax < jx and math.hypot(ax - jx, ay - jy) > LEG
        ):  # too far back: the heel comes off, the ball stays
            lo, hi = 0, 75
            for _ in range(12):
                m = (lo + hi) / 2
                dx, dy = turn(-9, ANK, m)
                if math.hypot(x + 9 + dx - jx, y + dy - jy) > LEG:
                    lo = m
                else:
                    hi = m
            dx, dy = turn(-9, ANK, hi)
            ax, ay, a = x + 9 + dx, y + dy, a + hi
        ay = min(ay, -max(turn(11, 6, a)[1], turn(-5, 6, a)[1]))  # neither toe nor heel sinks
        u, l, o = reach(jx, jy, ax, ay, TH, SH, 1)
        over = max(over, o)
        f["thigh_" + s][2] = u - p["hip"]
        f["shin_" + s][2] = l - u
        f["foot_" + s][2] = a - l
        f["_" + s] = (u, l)
    uf, ub = f["_f"][0], f["_b"][0]  # skirt panels lie on the thighs
    f["skirt_f"][2] = uf * 0.66 + ub * 0.12 - p["hip"] * 0.78
    f["skirt_b"][2] = ub * 0.66 + uf * 0.12 - p["hip"] * 0.78
    for b in ("skirt_f", "skirt_b"):  # and fold when the hips come down, so that no hem sinks
        a = rad(f[b][2] + p["hip"])
        f[b].append(
            max(0.68, min(1, -(HIP + p["y"]) / (57.5 * abs(math.cos(a)) + 22 * max(0, abs(math.sin(a)) - 0.1) + 1)))
        )
    return f, over


SWINGS = [
    Swing("cloak", 95, 34, g=1, k=10, c=5.5, low=-14, high=110, wind=1, floor=11),
    Swing("cloak2", 95, 30, g=1, k=26, c=5, low=-55, high=70, wind=1.2, floor=13),
    Swing("plume", 195, 30, g=0, k=110, c=9, low=-40, high=40, wind=0.4),
    Swing("tail", 100, 26, g=0.9, k=14, c=5, low=-20, high=95, wind=0.8),
    Swing("sleeve_f", 92, 20, g=1.1, c=6, wind=0.8),
    Swing("sleeve_b", 92, 20, g=1.1, c=6, wind=0.8),
    Swing("beard", 90, 24, g=0.9, k=20, c=5.5, low=-14, high=50, wind=0.6),
]

TOL = dict(
    thigh_f=0.35,
    thigh_b=0.35,
    shin_f=0.35,
    shin_b=0.35,
    foot_f=0.8,
    foot_b=0.8,
    torso=0.4,
    weapon=0.8,
    cloak=1.2,
    cloak2=1.6,
    plume=1.6,
    tail=1.6,
    beard=1.6,
    sleeve_f=2,
    sleeve_b=2,
)

RIG = Rig(BONES, SLOTS, STAND, STANCES, solve, SWINGS, TOL)
if __name__ == "__main__":
    from human_clips import make

    RIG.write(make, os.path.join(ASSETS, "human.json"))
