"""The moves of single heroes, which figures.csv names for their skills and stages: blows with hand weapons.

A move is baked for the stances of those who have it. A blow ends with the weapon's tip in front, at the height of a
body; moves with several blows end all of them equally far in front.
"""

import math

import puppet
from human_bouts import bouts
from human_gestures import gestures
from human_spells import spells, tunes
from rig import recover


def make_moves(clip, B, stance):
    clip = puppet.owned(clip, "human", stance)
    flat = dict(ny=0, na=0, fy=0, fa=0)
    strikes(clip, B, flat)
    bouts(clip, B, flat)
    gestures(clip, B, flat, stance in ("fan", "staff"))
    spells(clip, B, flat)
    tunes(clip)


def strikes(clip, B, flat):
    """With any hand weapon."""
    # ---- stages of a skill
    clip(
        "thrust",
        1.4,
        [  # drawn back to the hip, then a long lunge
            (0, None),
            (0.20, dict(nx=-24, ny=-4, fx=18, fy=0)),
            (0.34, dict(x=-12, y=13, lean=-8, head=-4, au=-52, af=26, w=84, bu=30, bf=80, nx=-30, ny=0, fx=18), "io"),
            (0.64, dict(x=-15, y=15, lean=-12, head=-6, au=-62, af=18, w=86, bu=34, bf=84, fx=18), "lin"),
            (0.72, dict(fx=34, fy=-8)),
            (0.80, dict(x=20, y=18, lean=30, head=10, au=82, af=87, w=89, bu=-40, bf=-16, nx=-30, fx=48, fy=0), "in"),
            (0.88, dict(x=22, y=20, lean=33, head=10, au=80, af=85, w=90, bu=-50, bf=-28), "out"),
            (1.04, dict(x=18, y=17, lean=27, head=6, au=74, af=84, w=86, nx=-30, fx=48), "io"),
            (1.16, dict(fx=32, fy=-8)),
            (1.28, dict(fx=16, fy=0, nx=-22)),
            (1.34, dict(nx=-18, ny=-3)),
            (1.4, None),
        ],
        wind=lambda t: -700 if 0.68 < t < 0.84 else 0,
        blows=[0.8],
    )
    clip(
        "sweep",
        1.4,
        [  # from behind the back along the ground, and up into the enemy
            (0, None),
            (0.18, dict(nx=-22, ny=-4, fx=18, fy=0)),
            (
                0.36,
                dict(x=-10, y=12, lean=-16, head=-2, au=-60, af=-30, w=-104, bu=70, bf=110, nx=-28, ny=0, fx=18),
                "io",
            ),
            (0.58, dict(x=-12, y=15, lean=-20, head=0, au=-72, af=-46, w=-118, bu=76, bf=116, fx=18), "lin"),
            (0.70, dict(x=6, y=22, lean=16, head=10, au=6, af=20, w=-192, bu=10, bf=40, fx=34, fy=-8), "in"),
            (0.80, dict(x=18, y=18, lean=24, head=0, au=72, af=82, w=-276, bu=-44, bf=-20, nx=-28, fx=46, fy=0), "lin"),
            (0.94, dict(x=14, y=8, lean=2, head=-10, au=128, af=146, w=-330, bu=-54, bf=-30), "out"),
            (1.08, dict(x=10, y=8, lean=2, head=-6, nx=-28, fx=46), "io"),
            (1.18, dict(fx=32, fy=-8)),
            (1.30, dict(fx=16, fy=0, nx=-22)),
            (1.36, dict(nx=-18, ny=-3)),
            (1.4, None),
        ],
        wind=lambda t: -500 if 0.64 < t < 0.84 else 0,
        blows=[0.8],
    )
    clip(
        "leap",
        1.4,
        [  # up with the weapon over the head, and down on the enemy
            (0, None),
            (0.16, dict(x=-6, y=20, lean=24, head=6, au=-30, af=10, w=-60, bu=40, bf=90, nx=-22, fx=20, **flat), "io"),
            (
                0.44,
                dict(
                    x=0,
                    y=-56,
                    lean=-10,
                    head=4,
                    au=180,
                    af=196,
                    w=-60,
                    bu=120,
                    bf=140,
                    nx=-16,
                    ny=-64,
                    na=54,
                    fx=16,
                    fy=-74,
                    fa=20,
                ),
                "out",
            ),
            (
                0.62,
                dict(
                    x=3,
                    y=-62,
                    lean=-20,
                    head=6,
                    au=198,
                    af=214,
                    w=-92,
                    bu=130,
                    bf=150,
                    nx=-22,
                    ny=-72,
                    na=62,
                    fx=18,
                    fy=-78,
                    fa=10,
                ),
                "io",
            ),
            (0.80, dict(x=16, y=22, lean=36, head=12, au=62, af=70, w=96, bu=-40, bf=-20, nx=-30, fx=42, **flat), "in"),
            (0.88, dict(x=17, y=26, lean=41, head=18, au=54, af=60, w=104, bu=-56, bf=-34), "out"),
            (1.06, dict(x=15, y=22, lean=34, head=10, au=58, af=68, w=98, nx=-30, fx=42), "io"),
            (1.18, dict(fx=28, fy=-8)),
            (1.30, dict(fx=16, fy=0, nx=-22)),
            (1.36, dict(nx=-18, ny=-3)),
            (1.4, None),
        ],
        wind=lambda t: -500 if 0.64 < t < 0.82 else 0,
        blows=[0.8],
    )
    clip(
        "dash",
        0.8,
        [  # low behind the level weapon, as if he had come running
            (0, None),
            (0.14, dict(x=-2, y=12, lean=26, head=-4, au=-30, af=40, w=86, bu=30, bf=80, nx=-20, fx=18, **flat), "out"),
            (
                0.26,
                dict(
                    x=16, y=20, lean=38, head=-8, au=78, af=84, w=90, bu=-70, bf=-50, nx=-40, ny=-10, na=40, fx=46, fy=0
                ),
                "in",
            ),
            (0.34, dict(x=20, y=22, lean=40, head=-8, au=76, af=82, w=91, bu=-76, bf=-56), "out"),
            (0.54, dict(x=14, y=16, lean=28, head=0, nx=-28, ny=0, na=0, fx=42)),
            (0.62, dict(fx=30, fy=-8)),
            (0.72, dict(fx=16, fy=0, nx=-20)),
            (0.8, None),
        ],
        settle=0.2,
        wind=lambda t: -1100 if t < 0.4 else 0,
        blows=[0.26],
    )

    # ---- whole skills
    clip(
        "chop",
        2.2,
        [  # a knee raised, the weapon behind the head, held; then down to the ground
            (0, None),
            (0.16, dict(nx=-22, ny=-4)),
            (
                0.34,
                dict(x=-8, y=15, lean=20, head=10, au=-20, af=20, w=-60, bu=40, bf=90, nx=-26, ny=0, fx=18, fy=0),
                "io",
            ),
            (
                0.70,
                dict(
                    x=-10, y=0, lean=-14, head=-8, au=176, af=194, w=-66, bu=130, bf=160, nx=-22, fx=14, fy=-36, fa=-6
                ),
                "io",
            ),
            (
                1.04,
                dict(x=-13, y=1, lean=-22, head=-6, au=188, af=212, w=-106, bu=140, bf=170, fx=12, fy=-42, fa=10),
                "lin",
            ),
            (
                1.20,
                dict(x=20, y=26, lean=38, head=16, au=64, af=72, w=94, bu=-40, bf=-20, nx=-36, fx=48, fy=0, fa=0),
                "in",
            ),
            (1.28, dict(x=21, y=31, lean=44, head=20, au=55, af=61, w=102, bu=-60, bf=-40), "out"),
            (1.66, dict(x=19, y=27, lean=38, head=10, au=58, af=66, w=98, nx=-36, fx=48), "io"),
            *recover(1.86, 2.2),
        ],
        wind=lambda t: -500 if 1.04 < t < 1.22 else 0,
        blows=[1.2],
    )

    over = []  # a somersault turns about the waist, not about the feet
    for k in range(13):
        a, u = 30 * k, k / 12
        h = 64 * 4 * u * (1 - u) * 0.9 + 8 * (1 - u)
        over.append(
            (
                0.46 + 0.60 * u,
                dict(rx=-62 * math.sin(math.radians(a)), ry=62 * (math.cos(math.radians(a)) - 1) - h, rr=a),
                "lin",
            )
        )
    clip(
        "somersault",
        2.2,
        [
            (0, None),
            (0.24, dict(x=-4, y=24, lean=34, head=10, au=-40, af=0, w=-60, bu=-40, bf=0, nx=-20, fx=18, **flat), "io"),
            (0.45, dict(x=2, y=-2, lean=6, head=-6, au=150, af=170, w=0, bu=150, bf=170, rx=0, ry=0, rr=0), "in"),
            *over,
            (
                0.62,
                dict(
                    x=0,
                    y=10,
                    lean=34,
                    head=40,
                    au=60,
                    af=110,
                    w=10,
                    bu=60,
                    bf=110,
                    nx=-4,
                    ny=-34,
                    na=20,
                    fx=14,
                    fy=-38,
                    fa=10,
                ),
                "out",
            ),
            (
                0.90,
                dict(x=0, y=8, lean=26, head=30, au=110, af=150, w=-30, bu=90, bf=130, nx=-6, ny=-32, fx=16, fy=-34),
                "lin",
            ),
            (
                1.06,
                dict(
                    x=0,
                    y=0,
                    lean=-10,
                    head=0,
                    au=180,
                    af=204,
                    w=-80,
                    bu=130,
                    bf=150,
                    nx=-18,
                    ny=-12,
                    na=10,
                    fx=20,
                    fy=-16,
                    fa=-10,
                ),
                "lin",
            ),
            (
                1.20,
                dict(
                    x=17,
                    y=24,
                    lean=36,
                    head=14,
                    au=64,
                    af=72,
                    w=94,
                    bu=-40,
                    bf=-20,
                    nx=-32,
                    fx=42,
                    rx=0,
                    ry=0,
                    rr=360,
                    **flat
                ),
                "in",
            ),
            (1.28, dict(x=18, y=29, lean=42, head=18, au=55, af=61, w=102, bu=-60, bf=-40), "out"),
            (1.64, dict(x=16, y=25, lean=36, head=10, au=58, af=66, w=98, nx=-32, fx=42), "io"),
            (1.86, dict(fx=32, fy=-8)),
            (1.98, dict(fx=16, fy=0, nx=-22)),
            (2.04, dict(nx=-18, ny=-3)),
            (2.2, None),
        ],
        lead={},
        wind=lambda t: 0,
        blows=[1.2],
    )

    # ---- a leap in two stages: up out of sight, and down on the enemy, wherever he stands
    sky = dict(x=0, y=-2, nx=-18, ny=-16, na=24, fx=20, fy=-26, fa=-6, ry=-620)
    clip(
        "vault",
        1.4,
        [
            (0, None),
            (0.18, dict(nx=-22, ny=-4)),
            (0.36, dict(x=-6, y=18, lean=24, head=4, au=-40, af=0, w=-60, bu=50, bf=96, nx=-24, fx=18, **flat), "io"),
            (1.04, dict(x=-8, y=28, lean=38, head=-8, au=-56, af=-16, w=-70, bu=30, bf=80, nx=-24, fx=18), "io"),
            (1.12, dict(x=-2, y=2, lean=4, head=-14, au=120, af=150, w=-20, bu=120, bf=150, **flat, ry=0), "in"),
            (1.32, dict(sky, lean=0, head=-10, au=184, af=206, w=-60, bu=130, bf=160), "lin"),
        ],
        wind=lambda t: -700 if t > 1 else 0,
    )
    clip(
        "plunge",
        1.4,
        [
            (0, dict(sky, lean=20, head=14, au=188, af=212, w=-84, bu=130, bf=160)),
            (0.36, dict(x=6, y=0, lean=6, head=16, au=182, af=206, w=-80, bu=120, bf=150, ry=-60), "lin"),
            (0.44, dict(x=17, y=24, lean=36, head=14, au=64, af=72, w=94, bu=-40, bf=-20, nx=-32, fx=42, ry=0, **flat)),
            (0.52, dict(x=18, y=29, lean=42, head=18, au=55, af=61, w=102, bu=-60, bf=-40), "out"),
            (0.88, dict(x=16, y=25, lean=36, head=10, au=58, af=66, w=98, nx=-32, fx=42), "io"),
            *recover(1.06, 1.4),
        ],
        lead={},
        wind=lambda t: 600 if t < 0.4 else 0,
        blows=[0.44],
    )

    clip(
        "soar",
        2.2,
        [  # flies at the enemy behind the point of the weapon
            (0, None),
            (0.20, dict(nx=-24, ny=-4)),
            (
                0.36,
                dict(x=-10, y=20, lean=30, head=0, au=-50, af=20, w=84, bu=40, bf=90, nx=-30, ny=0, fx=16, fy=0),
                "io",
            ),
            (0.70, dict(x=-13, y=23, lean=34, head=-2, au=-56, af=14, w=86, fx=16, nx=-30, **flat), "lin"),
            (
                0.96,
                dict(
                    x=2,
                    y=-30,
                    lean=46,
                    head=10,
                    au=-30,
                    af=40,
                    w=86,
                    bu=-10,
                    bf=30,
                    nx=-46,
                    ny=-46,
                    na=70,
                    fx=22,
                    fy=-58,
                    fa=10,
                ),
                "out",
            ),
            (
                1.20,
                dict(
                    x=16,
                    y=-18,
                    lean=66,
                    head=18,
                    au=92,
                    af=90,
                    w=92,
                    bu=-70,
                    bf=-86,
                    nx=-32,
                    ny=-56,
                    na=86,
                    fx=-16,
                    fy=-38,
                    fa=74,
                ),
                "in",
            ),
            (1.32, dict(x=19, y=-12, lean=66, head=18, au=90, af=89, w=93, nx=-30, ny=-50, fx=-8, fy=-30), "lin"),
            (1.50, dict(x=16, y=24, lean=34, head=8, au=74, af=84, w=92, bu=-40, bf=-10, nx=-30, fx=40, **flat), "in"),
            (1.72, dict(x=14, y=18, lean=26, head=4, nx=-30, fx=40), "out"),
            *recover(1.88, 2.2),
        ],
        wind=lambda t: -1100 if 0.8 < t < 1.4 else 0,
        blows=[1.2],
    )

    clip(
        "drag",
        2.4,
        [  # the blade drawn along the ground behind him, then over the head
            (0, None),
            (0.16, dict(nx=-22, ny=-5)),
            (
                0.34,
                dict(x=-2, y=16, lean=32, head=2, au=-50, af=-30, w=-108, bu=-10, bf=30, nx=-30, ny=0, fx=22, fy=0),
                "io",
            ),
            (0.50, dict(nx=-30, fx=30, fy=-8)),
            (0.62, dict(x=4, y=14, fx=38, fy=0, nx=-34)),
            (0.74, dict(nx=-10, ny=-10)),
            (0.86, dict(x=0, y=17, lean=34, head=0, au=-56, af=-36, w=-110, bu=0, bf=40, nx=-22, ny=0, fx=30), "lin"),
            (
                1.06,
                dict(x=4, y=7, lean=-8, head=-10, au=150, af=174, w=-30, bu=110, bf=140, nx=-30, fx=36, fy=-9),
                "io",
            ),
            (1.20, dict(x=18, y=22, lean=32, head=8, au=68, af=76, w=92, bu=-40, bf=-10, nx=-32, fx=46, fy=0), "in"),
            (1.30, dict(x=19, y=27, lean=38, head=10, au=58, af=64, w=103, bu=-60, bf=-40), "out"),
            (1.56, dict(x=15, y=22, lean=28, head=4, au=60, af=70, w=100, nx=-32, fx=46, grip=1)),
            (
                1.82,
                dict(x=2, y=6, lean=-6, head=-8, au=30, af=62, w=8, bu=64, bf=150, grip=0, nx=-24, fx=30),
                "io",
            ),  # and strokes his beard
            (2.12, dict(x=2, y=6, lean=-7, head=-10, au=30, af=62, w=8, bu=58, bf=140, grip=0, nx=-24, fx=30)),
            (2.24, dict(fx=20, fy=-5)),
            (2.32, dict(fx=16, fy=0, nx=-18, ny=-3)),
            (2.4, dict(B, grip=1)),
        ],
        wind=lambda t: -700 if t < 0.9 else -300 if t < 1.3 else 0,
        blows=[1.2],
    )

    clip(
        "roar",
        3.3,
        [  # the weapon stamped on the bridge, a breath that lifts the chest, and a shout
            (0, None),
            (0.20, dict(y=8, lean=6, head=8, au=20, af=70, w=4, grip=1)),
            (0.26, dict(nx=-24, ny=-6)),
            (
                0.38,
                dict(x=-2, y=14, lean=12, head=12, au=50, af=84, w=2, bu=20, bf=60, nx=-32, ny=0, fx=26, grip=0),
                "io",
            ),
            *[
                (
                    t + d,
                    dict(
                        x=-2,
                        y=(5, 16)[d > 0],
                        lean=(-4, 14)[d > 0],
                        head=(-10, 12)[d > 0],
                        au=(96, 50)[d > 0],
                        af=(130, 84)[d > 0],
                        w=2,
                        bu=(-20, 20)[d > 0],
                        bf=(0, 60)[d > 0],
                        grip=0,
                    ),
                    "in" if d else "out",
                )
                for t in (0.62, 1.0)
                for d in (0, 0.16)
            ],
            (2.00, dict(x=-9, y=6, lean=-22, head=-34, au=92, af=96, w=2, bu=-60, bf=-90, nx=-32, fx=26, grip=0), "io"),
            (2.42, dict(x=-11, y=6, lean=-27, head=-40, au=96, af=100, w=2, bu=-70, bf=-104), "lin"),
            (2.567, dict(x=14, y=22, lean=40, head=0, au=58, af=100, w=14, bu=100, bf=98, nx=-34, fx=34), "in"),
            *[
                (
                    2.63 + 0.07 * k,
                    dict(x=14 + k % 2 * 2, y=22, lean=40 + k % 2 * 3, head=(-6, 4)[k % 2], bu=100 + k % 2 * 5),
                    "lin",
                )
                for k in range(5)
            ],
            (3.04, dict(x=8, y=14, lean=20, head=4, au=50, af=90, w=10, bu=60, bf=90, nx=-34, fx=32, grip=0)),
            (3.14, dict(nx=-24, ny=-4, fx=24, fy=0)),
            (3.24, dict(nx=-16, ny=0, fx=18, fy=-3)),
            (3.3, dict(B, grip=1)),
        ],
        wind=lambda t: 260 if 1.2 < t < 2.4 else -1100 if 2.5 < t < 3 else 0,
        blows=[2.567],
    )

    clip(
        "bulwark",
        2.2,
        [  # beats on the shield, lifts it, and plants it in the ground
            (0, None),
            (0.24, dict(x=-2, y=12, lean=10, head=6, au=20, af=60, w=20, bu=60, bf=96, nx=-20, fx=18, **flat), "io"),
            (0.36, dict(au=70, af=108, w=50), "in"),
            (0.48, dict(au=30, af=70, w=16), "out"),
            (0.60, dict(au=70, af=108, w=50), "in"),
            (
                0.90,
                dict(x=-6, y=-2, lean=-14, head=-20, au=150, af=170, w=4, bu=140, bf=150, wb=0, nx=-20, fx=16, fy=-20),
                "io",
            ),
            (1.02, dict(x=-7, y=-2, lean=-16, head=-22, au=156, af=176, w=0, bu=146, bf=156, fx=18, fy=-24), "lin"),
            (
                1.16,
                dict(x=10, y=24, lean=14, head=2, au=120, af=150, w=20, bu=56, bf=70, wb=0, nx=-32, fx=32, fy=0),
                "in",
            ),
            (1.24, dict(x=10, y=27, lean=17, head=0, bu=50, bf=66), "out"),
            (1.78, dict(x=10, y=25, lean=14, head=-2, au=124, af=156, w=14, bu=54, bf=70, nx=-32, fx=32), "io"),
            (1.94, dict(fx=24, fy=-6)),
            (2.06, dict(fx=16, fy=0, nx=-20)),
            (2.12, dict(nx=-17, ny=-3)),
            (2.2, None),
        ],
        wind=lambda t: -300 if 1.1 < t < 1.8 else 0,
        blows=[1.16],
    )

    clip(
        "eye",
        2.4,
        [  # tears the arrow out of his eye, eats what hangs on it, and strikes
            (0, None),
            (
                0.20,
                dict(x=-6, y=8, lean=-10, head=-10, au=10, af=40, w=30, bu=90, bf=168, nx=-20, fx=17, **flat),
                "out",
            ),
            (0.48, dict(x=-4, y=14, lean=18, head=28, bu=80, bf=172), "io"),
            (0.58, dict(x=-8, y=4, lean=-20, head=-26, au=-20, af=10, w=40, bu=120, bf=96), "in"),
            (0.78, dict(x=-7, y=4, lean=-18, head=-20, bu=126, bf=104)),
            (0.94, dict(x=-4, y=6, lean=-4, head=-8, bu=66, bf=160)),
            (1.06, dict(x=-6, y=8, lean=-10, head=-12, au=150, af=176, w=-40, bu=60, bf=150, fx=26, fy=-8), "io"),
            (1.20, dict(x=14, y=18, lean=28, head=8, au=72, af=80, w=92, bu=-50, bf=-30, nx=-30, fx=42, fy=0), "in"),
            (1.30, dict(x=15, y=21, lean=32, head=6, au=62, af=68, w=100), "out"),
            (1.76, dict(x=14, y=17, lean=24, head=0, nx=-30, fx=42), "io"),
            (1.98, dict(fx=32, fy=-8)),
            (2.12, dict(fx=16, fy=0, nx=-22)),
            (2.2, dict(nx=-18, ny=-3)),
            (2.4, None),
        ],
        blows=[1.2],
    )

    clip(
        "defy",
        2.6,
        [  # a knee raised high and stamped down, the fist on the chest, two turns behind the blade
            (0, None),
            (0.20, dict(x=4, y=8, lean=6, head=4, au=0, af=20, w=-30, bu=0, bf=30, fx=22, fy=0)),
            (
                0.42,
                dict(x=10, y=0, lean=-12, head=-10, au=-64, af=-80, w=-70, bu=60, bf=90, nx=-2, ny=-40, na=-14, fx=22),
                "out",
            ),
            (
                0.56,
                dict(x=0, y=26, lean=10, head=4, au=-58, af=-84, w=-60, bu=70, bf=100, nx=-32, ny=0, na=0, fx=32),
                "in",
            ),
            (0.70, dict(y=22, lean=2, head=-8, bu=40, bf=150)),
            (0.78, dict(bu=70, bf=130, lean=-6, head=-14), "out"),
            (0.86, dict(bu=40, bf=152, lean=0), "in"),
            (0.94, dict(bu=70, bf=130, lean=-8, head=-16), "out"),
            (1.02, dict(x=0, y=24, lean=2, head=-6, bu=40, bf=152, nx=-32, fx=32, spin=0), "in"),
            (
                1.14,
                dict(x=0, y=10, lean=16, head=4, au=-40, af=-70, w=-84, bu=-40, bf=0, nx=-14, ny=-8, fx=16, fy=-8),
                "io",
            ),
            (1.36, dict(y=4, lean=10, au=84, af=92, w=90, bu=-70, bf=-90, nx=-10, ny=-20, fx=12, fy=-16)),
            (
                1.58,
                dict(
                    x=0,
                    y=0,
                    lean=-10,
                    head=-6,
                    au=176,
                    af=196,
                    w=-60,
                    bu=60,
                    bf=90,
                    nx=-14,
                    ny=-24,
                    fx=16,
                    fy=-20,
                    spin=720,
                ),
                "lin",
            ),
            (
                1.72,
                dict(x=18, y=24, lean=36, head=12, au=66, af=74, w=94, bu=-50, bf=-30, nx=-34, ny=0, fx=46, fy=0),
                "in",
            ),
            (1.80, dict(x=19, y=29, lean=42, head=16, au=56, af=62, w=102, bu=-64, bf=-44), "out"),
            (2.10, dict(x=17, y=25, lean=36, head=8, au=60, af=68, w=98, nx=-34, fx=46), "io"),
            *recover(2.26, 2.6),
        ],
        wind=lambda t: -500 if 1.1 < t < 1.75 else 0,
        blows=[1.72],
    )

    clip(
        "hoist",
        2.8,
        [  # lifts the weapon like a weight, to the chest, over the head, and lets it fall
            (0, None),
            (0.36, dict(x=2, y=27, lean=44, head=20, au=40, af=50, w=96, bu=30, bf=40, nx=-24, fx=24, **flat), "io"),
            (0.56, dict(y=29, lean=46, head=24), "lin"),
            (0.80, dict(x=-2, y=10, lean=-8, head=-8, au=46, af=140, w=92, bu=50, bf=140), "out"),
            (0.98, dict(x=-2, y=20, lean=-4, head=-4, au=44, af=138, w=92)),
            (1.24, dict(x=-2, y=-2, lean=-4, head=-20, au=168, af=178, w=90, bu=150, bf=170, nx=-24, fx=24), "out"),
            *[(1.30 + 0.07 * k, dict(x=-2 + k % 2 * 2, y=-1 + k % 2 * 2, w=88 + k % 2 * 5), "lin") for k in range(6)],
            (
                1.84,
                dict(x=-8, y=4, lean=-20, head=-8, au=190, af=208, w=-70, bu=130, bf=150, nx=-24, fx=26, fy=-8),
                "io",
            ),
            (2.03, dict(x=16, y=26, lean=38, head=14, au=64, af=72, w=94, bu=-40, bf=-20, nx=-34, fx=44, fy=0), "in"),
            (2.11, dict(x=17, y=31, lean=44, head=20, au=55, af=61, w=102, bu=-60, bf=-40), "out"),
            (2.36, dict(x=15, y=26, lean=36, head=8, nx=-34, fx=44)),
            *recover(2.5, 2.8),
        ],
        wind=lambda t: -500 if 1.85 < t < 2.1 else 0,
        blows=[2.03],
    )

    clip(
        "behead",
        2.7,
        [  # shows whom he means, draws a thumb across his throat, and turns the blade level through the air
            (0, None),
            (0.18, dict(nx=-24, ny=-4, fx=18)),
            (0.40, dict(x=6, y=8, lean=8, head=-4, au=88, af=92, w=84, bu=-30, bf=-10, nx=-28, ny=0, fx=20), "out"),
            (0.70, dict(x=6, y=8, lean=10, w=86, bu=50, bf=150, fx=20), "io"),
            (0.96, dict(x=0, y=6, lean=-6, head=-14, au=60, af=70, w=110, bu=76, bf=110), "io"),
            (1.10, dict(bu=60, bf=40, fx=20)),
            (
                1.34,
                dict(x=-6, y=18, lean=8, head=0, au=-60, af=-70, w=-88, bu=70, bf=90, nx=-14, ny=0, fx=12, spin=0),
                "io",
            ),
            (
                1.667,
                dict(x=14, y=18, lean=14, head=2, au=86, af=88, w=90, bu=-60, bf=-70, nx=-30, fx=40, spin=360),
                "in",
            ),
            (1.80, dict(x=12, y=20, lean=16, head=0, au=100, af=112, w=96), "out"),
            (2.16, dict(x=12, y=18, lean=12, head=-8, nx=-30, fx=40)),
            *recover(2.36, 2.7),
        ],
        wind=lambda t: -500 if 1.4 < t < 1.8 else 0,
        blows=[1.667],
    )

    clip(
        "hurl",
        2.9,
        [  # lights what he holds, two turns, throws it high, and covers his ears
            (0, None),
            (
                0.26,
                dict(x=0, y=20, lean=30, head=34, au=40, af=96, w=40, bu=50, bf=100, wb=60, nx=-20, fx=20, **flat),
                "io",
            ),
            (0.40, dict(bf=118, af=90)),
            (0.50, dict(bf=100, af=100)),
            (
                0.64,
                dict(x=0, y=12, lean=10, head=4, au=-60, af=-70, w=-80, bu=-60, bf=-70, wb=-80, nx=-10, fx=10, spin=0),
                "io",
            ),
            (
                1.06,
                dict(
                    x=-4,
                    y=4,
                    lean=-24,
                    head=-14,
                    au=170,
                    af=200,
                    w=-60,
                    bu=160,
                    bf=196,
                    wb=-60,
                    nx=-24,
                    fx=18,
                    fy=-14,
                    spin=720,
                ),
                "lin",
            ),
            (
                1.233,
                dict(x=14, y=16, lean=28, head=-8, au=104, af=100, w=70, bu=98, bf=94, wb=70, nx=-32, fx=44, fy=0),
                "in",
            ),
            (1.36, dict(x=15, y=18, lean=34, head=-12, au=80, af=70, bu=70, bf=60), "out"),
            (
                1.70,
                dict(x=4, y=30, lean=40, head=50, au=110, af=186, w=-20, bu=110, bf=186, wb=20, nx=-30, fx=34),
                "io",
            ),
            (2.30, dict(x=4, y=31, lean=42, head=52, nx=-30, fx=34), "lin"),
            (2.46, dict(y=14, lean=0, head=-20, au=50, af=90, w=30, bu=40, bf=80, wb=10)),
            *recover(2.56, 2.9),
        ],
        wind=lambda t: -300 if 0.6 < t < 1.4 else 0,
        blows=[1.233],
    )

    clip(
        "oath",
        2.6,
        [  # down on one knee, a fist on the heart, and the weapon raised for all to see
            (0, None),
            (0.20, dict(nx=-26, ny=-5, fx=18)),
            (
                0.46,
                dict(x=0, y=27, lean=10, head=24, au=50, af=90, w=2, bu=30, bf=130, grip=0, nx=-36, ny=0, na=20, fx=20),
                "io",
            ),
            (0.62, dict(bu=50, bf=140, grip=0)),
            (0.72, dict(bu=30, bf=132), "in"),
            (1.0, dict(x=0, y=28, lean=14, head=28, bu=30, bf=132, grip=0, nx=-36, na=20, fx=20), "lin"),
            (
                1.30,
                dict(x=2, y=0, lean=-10, head=-22, au=158, af=172, w=4, bu=-50, bf=-70, grip=0, nx=-24, na=0, fx=20),
                "out",
            ),
            (
                1.90,
                dict(x=2, y=1, lean=-11, head=-24, au=162, af=176, w=0, bu=-56, bf=-76, grip=0, nx=-24, fx=20),
                "lin",
            ),
            (2.2, dict(nx=-24, fx=20)),
            (2.34, dict(nx=-18, ny=-4, fx=16)),
            (2.6, dict(B, grip=1)),
        ],
        wind=lambda t: -400 if 1.1 < t < 2 else 0,
        blows=[1.3],
    )

    clip(
        "strip",
        3.2,
        [  # off with the armour: tears it open, throws it behind him, and roars into the snow
            (0, None),
            (0.18, dict(nx=-24, ny=-4)),
            (
                0.40,
                dict(x=0, y=14, lean=24, head=30, au=50, af=130, w=40, bu=50, bf=130, wb=0, nx=-28, ny=0, fx=24),
                "io",
            ),
            (0.66, dict(x=1, y=16, lean=28, head=34), "lin"),
            (0.80, dict(x=-4, y=4, lean=-18, head=-16, au=-70, af=-100, w=-90, bu=-60, bf=-100, wb=-60), "in"),
            (1.06, dict(x=-4, y=6, lean=-14, head=-12, au=-60, af=-90, w=-80)),
            (1.30, dict(x=0, y=18, lean=12, head=10, au=50, af=110, w=30, bu=50, bf=100, wb=0), "io"),
            (1.40, dict(x=-4, y=8, lean=-10, head=-20, au=120, af=170, w=20, bu=120, bf=160, wb=0), "out"),
            *[
                (
                    1.48 + 0.09 * k,
                    dict(x=-4 + k % 2 * 2, lean=-14 + k % 2 * 4, head=(-26, -18)[k % 2], w=(10, 30)[k % 2]),
                    "lin",
                )
                for k in range(9)
            ],
            (2.50, dict(x=0, y=12, lean=6, head=4, au=50, af=90, w=30, bu=40, bf=90, wb=0, nx=-28, fx=24)),
            (2.8, dict(nx=-22, ny=-4, fx=22)),
            (2.94, dict(nx=-16, ny=0, fx=18, fy=-3)),
            (3.2, None),
        ],
        wind=lambda t: -600 if 0.7 < t < 2.4 else 0,
        blows=[0.8],
    )

    clip(
        "breakout",
        2.6,
        [  # surrounded: a look behind him, a look ahead, and through them with both arms before his face
            (0, None),
            (
                0.26,
                dict(
                    x=0, y=16, lean=14, head=4, au=40, af=100, w=20, bu=40, bf=96, wb=10, nx=-16, fx=16, spin=0, **flat
                ),
                "io",
            ),
            (0.50, dict(spin=180), "io"),
            (0.60, dict(head=-10, y=18)),
            (0.84, dict(head=10, spin=180)),
            (1.04, dict(y=16, head=0, spin=360), "io"),
            (1.30, dict(x=-8, y=27, lean=30, head=4, au=60, af=150, w=30, bu=60, bf=146, wb=30, nx=-30, fx=16), "io"),
            (1.56, dict(x=-10, y=29, lean=34, head=4, fx=16), "lin"),
            (1.733, dict(x=16, y=18, lean=34, head=2, au=84, af=88, w=92, bu=80, bf=84, wb=92, nx=-36, fx=46), "in"),
            (1.84, dict(x=18, y=20, lean=36, au=110, af=130, w=70, bu=-50, bf=-70, wb=-60), "out"),
            (2.10, dict(x=14, y=16, lean=24, nx=-36, fx=46)),
            *recover(2.26, 2.6),
        ],
        wind=lambda t: -700 if 1.6 < t < 2 else 0,
        blows=[1.733],
    )
