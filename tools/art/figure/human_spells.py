"""Moves with a fan, a brush, a flute, a zither. See human_moves.py."""

import math


def spells(clip, B, flat):
    """With a fan, a brush, a flute or a light sword."""
    clip(
        "wind",
        2.6,
        [  # upright, the fan draws circles over the head until the wind comes
            (0, None),
            (0.30, dict(x=-1, y=4, lean=2, head=6, au=50, af=110, w=10, bu=40, bf=124, nx=-10, fx=10, **flat), "io"),
            (0.58, dict(x=-2, y=0, lean=-5, head=-14, au=130, af=150, w=-40, bu=40, bf=130), "io"),
            *[
                (
                    0.58 + 0.16 * k,
                    dict(
                        au=(164, 130)[k % 2],
                        af=(200, 140)[k % 2],
                        w=(40, -50)[k % 2],
                        lean=(-8, -3)[k % 2],
                        bu=40,
                        bf=132,
                    ),
                    "io",
                )
                for k in range(1, 5)
            ],
            (1.26, dict(nx=-10, fx=20, fy=-8)),
            (1.40, dict(x=8, y=9, lean=14, head=2, au=76, af=84, w=76, bu=30, bf=124, nx=-18, fx=30, fy=0), "in"),
            (1.52, dict(x=9, y=10, lean=17, head=0, au=64, af=70, w=96), "out"),
            (2.00, dict(x=7, y=7, lean=10, head=-6, au=70, af=80, w=84, bu=30, bf=124, nx=-18, fx=30), "io"),
            (2.20, dict(fx=22, fy=-5)),
            (2.34, dict(fx=16, fy=0, nx=-16)),
            (2.6, None),
        ],
        wind=lambda t: -160 - 700 * min(t, 1.3) / 1.3 if 0.4 < t < 2.1 else 0,
        blows=[1.4],
    )

    strokes = [
        (120, 140, 40),
        (60, 70, 90),
        (140, 168, 10),
        (40, 60, 100),
        (100, 150, 20),
        (70, 72, 88),
        (146, 160, 20),
        (36, 54, 104),
    ]
    clip(
        "write",
        2.6,
        [  # strokes in the air, and a last dot
            (0, None),
            (0.28, dict(x=-2, y=6, lean=4, head=6, au=40, af=110, w=20, bu=-20, bf=-60, nx=-16, fx=17, **flat), "io"),
            *[
                (
                    0.46 + 0.10 * k,
                    dict(zip(("au", "af", "w"), s), lean=(10, 2)[k % 2], head=(-4, 4)[k % 2], x=(4, -1)[k % 2]),
                    "io",
                )
                for k, s in enumerate(strokes)
            ],
            (1.34, dict(x=-8, y=4, lean=-12, head=-10, au=40, af=150, w=10, bu=-30, bf=-70, fx=17)),
            (1.42, dict(fx=28, fy=-8)),
            (1.50, dict(x=12, y=12, lean=20, head=2, au=86, af=90, w=88, bu=-60, bf=-80, nx=-22, fx=38, fy=0), "in"),
            (1.96, dict(x=12, y=12, lean=20, head=0, au=86, af=90, w=88, bu=-58, bf=-78, nx=-22, fx=38)),
            (2.18, dict(fx=26, fy=-6)),
            (2.32, dict(fx=16, fy=0, nx=-18, ny=-3)),
            (2.6, None),
        ],
        wind=lambda t: -200 if 0.4 < t < 1.9 else 0,
        blows=[1.5],
    )

    clip(
        "flute",
        2.6,
        [  # plays, swaying, and sends the last note across the field
            (0, None),
            (0.36, dict(x=-1, y=5, lean=3, head=8, au=62, af=140, w=84, bu=70, bf=128, nx=-12, fx=14, **flat), "io"),
            (0.64, dict(x=3, y=7, lean=9, head=14, au=66, af=142, w=82, bu=76, bf=126), "io"),
            (0.92, dict(x=-4, y=4, lean=-6, head=-6, au=70, af=146, w=72, bu=84, bf=132), "io"),
            (1.16, dict(x=2, y=7, lean=8, head=12, au=64, af=142, w=84, bu=74, bf=126, fx=14), "io"),
            (1.30, dict(x=-5, y=2, lean=-10, head=-14, au=74, af=150, w=64, bu=88, bf=136, fx=18, fy=-8), "io"),
            (1.44, dict(x=7, y=10, lean=16, head=0, au=90, af=100, w=70, bu=-50, bf=-70, nx=-20, fx=30, fy=0), "in"),
            (1.96, dict(x=6, y=8, lean=10, head=-6, au=100, af=112, w=60, bu=-56, bf=-80, nx=-20, fx=30), "out"),
            (2.18, dict(fx=22, fy=-5)),
            (2.32, dict(fx=16, fy=0, nx=-16)),
            (2.6, None),
        ],
        wind=lambda t: -130 * (1 + math.sin(t * 5)) if 0.3 < t < 2 else 0,
        blows=[1.44],
    )

    clip(
        "dance",
        2.6,
        [  # sleeves that fly by turns, a deep bend backwards, and both sleeves forward
            (0, None),
            (0.30, dict(x=-3, y=8, lean=12, head=16, au=0, af=60, w=20, bu=0, bf=50, nx=-14, fx=14, **flat), "io"),
            (
                0.58,
                dict(x=3, y=-2, lean=8, head=-10, au=150, af=190, w=-30, bu=-70, bf=-100, nx=-24, ny=-20, na=50, fx=10),
                "io",
            ),
            (
                0.86,
                dict(
                    x=-3,
                    y=-1,
                    lean=-8,
                    head=8,
                    au=-70,
                    af=-110,
                    w=-60,
                    bu=150,
                    bf=196,
                    nx=-12,
                    ny=0,
                    na=0,
                    fx=20,
                    fy=-22,
                    fa=-10,
                ),
                "io",
            ),
            (
                1.18,
                dict(x=-2, y=12, lean=-40, head=-56, au=150, af=176, w=-20, bu=130, bf=150, nx=-18, fx=20, fy=0, fa=0),
                "io",
            ),
            (1.30, dict(x=-2, y=13, lean=-43, head=-60, au=156, af=184, w=-30, bu=136, bf=156), "lin"),
            (1.46, dict(x=9, y=10, lean=22, head=2, au=84, af=90, w=72, bu=72, bf=84, nx=-20, fx=28), "in"),
            (1.56, dict(x=10, y=12, lean=25, head=0, au=78, af=84, w=84, bu=66, bf=76), "out"),
            (1.98, dict(x=6, y=7, lean=8, head=-8, au=100, af=120, w=40, bu=-60, bf=-90, nx=-20, fx=28), "io"),
            (2.18, dict(fx=22, fy=-5)),
            (2.32, dict(fx=16, fy=0, nx=-16)),
            (2.6, None),
        ],
        wind=lambda t: 200 * math.sin(t * 6) if 0.3 < t < 2 else 0,
        blows=[1.46],
    )

    clip(
        "bump",
        0.9,
        [  # the belly first
            (0, None),
            (0.12, dict(x=-8, y=12, lean=22, head=10, au=-20, af=20, bu=-20, bf=20, nx=-20, fx=18, **flat), "out"),
            (
                0.26,
                dict(
                    x=18,
                    y=2,
                    lean=-30,
                    head=-20,
                    au=-60,
                    af=-90,
                    w=-60,
                    bu=-70,
                    bf=-100,
                    nx=-26,
                    ny=-10,
                    na=40,
                    fx=30,
                    fy=-12,
                    fa=-20,
                ),
                "in",
            ),
            (
                0.38,
                dict(
                    x=16, y=6, lean=-24, head=-10, au=-50, af=-70, bu=-60, bf=-80, nx=-20, ny=0, na=0, fx=32, fy=0, fa=0
                ),
            ),
            (0.54, dict(x=4, y=12, lean=10, head=16, au=30, af=60, w=30, bu=20, bf=60, nx=-20, fx=32)),
            (0.68, dict(fx=20, fy=-6)),
            (0.78, dict(fx=16, fy=0, nx=-16)),
            (0.9, None),
        ],
        settle=0.2,
        blows=[0.26],
    )

    clip(
        "bloom",
        2.6,
        [  # two turns on tiptoe below the umbrella, and petals strewn from one knee
            (0, None),
            (
                0.30,
                dict(x=-1, y=14, lean=14, head=18, au=20, af=70, bu=-30, bf=-10, wb=-50, nx=-12, fx=12, **flat),
                "io",
            ),
            (
                0.50,
                dict(
                    x=0, y=2, lean=-4, head=-10, au=-70, af=-96, bu=160, bf=172, wb=4, nx=-6, fx=6, fa=20, na=20, spin=0
                ),
                "out",
            ),
            (
                0.90,
                dict(
                    y=-4,
                    lean=-6,
                    head=-14,
                    au=-78,
                    af=-104,
                    bu=166,
                    bf=176,
                    wb=-4,
                    nx=-4,
                    ny=-7,
                    na=34,
                    fx=4,
                    fy=-9,
                    fa=36,
                ),
            ),
            (
                1.24,
                dict(
                    x=0,
                    y=0,
                    lean=-4,
                    head=-10,
                    au=-60,
                    af=-90,
                    bu=164,
                    bf=174,
                    wb=2,
                    nx=-8,
                    ny=-3,
                    na=20,
                    fx=8,
                    fy=-3,
                    fa=20,
                    spin=720,
                ),
                "io",
            ),
            (1.30, dict(nx=-20, ny=-5)),
            (
                1.50,
                dict(
                    x=-2,
                    y=27,
                    lean=10,
                    head=-8,
                    au=96,
                    af=108,
                    bu=-40,
                    bf=-70,
                    wb=-34,
                    nx=-34,
                    ny=0,
                    na=30,
                    fx=20,
                    fy=0,
                    fa=0,
                ),
                "in",
            ),
            (1.62, dict(y=29, lean=13, head=-10, au=108, af=128), "out"),
            (
                2.02,
                dict(x=-2, y=27, lean=6, head=-16, au=118, af=140, bu=-46, bf=-76, wb=-38, nx=-34, na=30, fx=20),
                "io",
            ),
            (2.24, dict(y=10, nx=-24, ny=-5, na=20)),
            (2.36, dict(nx=-15, ny=0, na=0, fx=20)),
            (2.46, dict(fx=18, fy=-3)),
            (2.6, None),
        ],
        wind=lambda t: 320 * math.sin(t * 9) if 0.4 < t < 1.6 else 0,
        blows=[1.5],
    )

    air = dict(x=0, y=-8, lean=-2, head=-2, au=30, af=86, w=20, bu=30, bf=100, nx=8, ny=-46, na=20, fx=0, fy=-50, fa=30)
    clip(
        "hover",
        2.4,
        [(0, air), (1.2, dict(air, y=-15, lean=-5, head=-8, af=80, bf=94, ny=-52, fy=-56))],
        loop=True,
        wind=lambda t: -90 + 60 * math.sin(2 * math.pi * t / 2.4),
    )
    clip(
        "ascend",
        1.4,
        [  # draws a circle, and a whirl carries him up to his seat on the air
            (0, None),
            (
                0.22,
                dict(x=0, y=18, lean=20, head=26, au=10, af=70, w=20, bu=20, bf=110, nx=-12, fx=12, spin=0, **flat),
                "io",
            ),
            (
                0.60,
                dict(
                    x=0,
                    y=-16,
                    lean=-4,
                    head=-14,
                    au=130,
                    af=150,
                    w=10,
                    bu=-100,
                    bf=-120,
                    nx=-4,
                    ny=-20,
                    na=44,
                    fx=4,
                    fy=-24,
                    fa=46,
                ),
            ),
            (
                0.98,
                dict(
                    x=0,
                    y=-34,
                    lean=-8,
                    head=-20,
                    au=140,
                    af=164,
                    w=0,
                    bu=-110,
                    bf=-130,
                    nx=-4,
                    ny=-38,
                    na=50,
                    fx=2,
                    fy=-44,
                    fa=54,
                    spin=720,
                ),
                "io",
            ),
            (1.16, dict(y=-24, lean=-4, head=-10, au=100, af=120, w=30, bu=-80, bf=-100, nx=2, ny=-44, fx=0, fy=-48)),
            (1.4, dict(air, spin=720)),
        ],
        wind=lambda t: 340 * math.sin(t * 12) if 0.3 < t < 1.1 else 0,
        settle=0,
        blows=[0.98],
    )

    clip(
        "descend",
        1.6,
        [  # steps down from the air, sleeves above him, and bows
            (0, air),
            (
                0.24,
                dict(
                    x=0,
                    y=-34,
                    lean=-8,
                    head=10,
                    au=140,
                    af=160,
                    w=10,
                    bu=-130,
                    bf=-150,
                    nx=-6,
                    ny=-38,
                    na=40,
                    fx=8,
                    fy=-42,
                    fa=20,
                ),
                "out",
            ),
            (
                0.70,
                dict(
                    x=0,
                    y=-8,
                    lean=-4,
                    head=14,
                    au=120,
                    af=150,
                    w=20,
                    bu=-110,
                    bf=-140,
                    nx=-10,
                    ny=-12,
                    na=20,
                    fx=14,
                    fy=-14,
                    fa=0,
                ),
                "io",
            ),
            (0.86, dict(x=0, y=14, lean=16, head=16, au=60, af=90, w=30, bu=10, bf=60, nx=-15, fx=16, **flat), "in"),
            (1.10, dict(x=0, y=8, lean=26, head=34, au=50, af=104, w=10, bu=54, bf=112), "io"),
            (1.6, None),
        ],
        wind=lambda t: 300 if t < 0.8 else 0,
        blows=[0.86],
    )

    veils = []
    for k, t in enumerate((0.933, 1.2, 1.433, 1.9, 2.267)):  # the sleeves by turns
        near = dict(au=92, af=98, w=70, bu=-80, bf=-110)
        far = dict(au=-70, af=-100, w=-60, bu=94, bf=100)
        veils.append(
            (
                t,
                dict(x=(6, -2)[k % 2], y=10, lean=(14, 2)[k % 2], head=(-6, 10)[k % 2], **(far if k % 2 else near)),
                "io",
            )
        )
    clip(
        "allure",
        2.9,
        [  # a look over the fan, a turn, and the sleeves fly to the one and to the other
            (0, None),
            (
                0.26,
                dict(x=-2, y=8, lean=6, head=12, au=64, af=158, w=10, bu=-30, bf=-10, nx=-12, fx=12, spin=0, **flat),
                "io",
            ),
            (0.44, dict(au=50, af=128, head=-8)),
            (0.78, dict(x=0, y=0, lean=-6, head=-8, au=130, af=160, w=10, bu=120, bf=150, nx=-8, fx=8, spin=360), "io"),
            *veils,
            (2.46, dict(x=0, y=7, lean=-4, head=10, au=60, af=156, w=10, bu=-50, bf=-60, nx=-10, fx=12), "io"),
            (2.9, None),
        ],
        wind=lambda t: 320 * math.sin(t * 11) if 0.5 < t < 2.4 else 0,
        blows=[0.933, 1.2, 1.433, 1.9, 2.267],
    )


def tunes(clip):
    """With a zither."""
    strums = []
    for k in range(4):
        t = 0.9 + 0.28 * k
        if k:
            strums.append(
                (t - 0.14, dict(au=(100, 130)[k % 2], af=(150, 180)[k % 2], lean=-6, head=(-16, 8)[k % 2], y=4), "out")
            )
        strums.append((t, dict(au=52, af=62, lean=18, head=(14, 4)[k % 2], y=11), "in"))
    clip(
        "strings",
        2.4,
        [  # strikes the strings faster and faster, and throws the hand up
            (0, None),
            (0.24, dict(y=8, lean=12, head=18, au=30, af=70, nx=-18, fx=18)),
            (0.38, dict(au=10, af=50)),
            (0.50, dict(au=34, af=76)),
            (0.74, dict(x=-3, y=3, lean=-12, head=-18, au=130, af=180, bu=20, bf=88, wb=-14), "io"),
            *strums,
            (1.92, dict(x=-3, y=3, lean=-14, head=-26, au=140, af=170, nx=-18, fx=18), "out"),
            (2.14, dict(x=-2, lean=-10, head=-20, au=134, af=164)),
            (2.4, None),
        ],
        wind=lambda t: -500 if 0.7 < t < 2 else 0,
        blows=[0.9, 1.18, 1.46, 1.74],
    )

    seat = dict(nx=-32, ny=0, na=62, fx=-24, fy=0, fa=62)
    clip(
        "homeward",
        3.0,
        [  # kneels down with the zither, three slow strokes, and a look far away
            (0, None),
            (0.16, dict(y=8, lean=8, head=10, nx=-22, ny=-5, na=10)),
            (0.28, dict(nx=-30, ny=0, na=30, fx=16)),
            (0.38, dict(fx=-4, fy=-9, fa=20)),
            (0.54, dict(x=-4, y=30, lean=6, head=14, au=30, af=74, bu=-2, bf=70, wb=-4, **seat), "io"),
            (0.72, dict(lean=-4, head=-4, au=66, af=130), "io"),
            (0.88, dict(lean=14, head=20, au=36, af=52), "io"),
            (1.10, dict(lean=-6, head=-10, au=84, af=140), "io"),
            (1.28, dict(lean=16, head=22, au=34, af=46), "io"),
            (1.48, dict(x=-5, y=29, lean=-8, head=-16, au=104, af=158), "io"),
            (1.66, dict(x=-2, y=31, lean=14, head=6, au=52, af=66), "in"),
            (1.96, dict(x=-5, y=29, lean=-10, head=-26, au=112, af=128), "out"),
            (2.38, dict(x=-5, y=29, lean=-8, head=-22, au=104, af=120, bu=-2, bf=70, wb=-4, **seat), "io"),
            (2.60, dict(y=16, lean=10, head=6, fx=6, fy=-10, fa=10, nx=-30, na=40)),
            (2.72, dict(fx=16, fy=0, fa=0, nx=-28, na=24)),
            (2.84, dict(nx=-20, ny=-5, na=8)),
            (3.0, None),
        ],
        wind=lambda t: -120 * (1 + math.sin(t * 4)) if 0.5 < t < 2.4 else 0,
        blows=[1.66],
    )
