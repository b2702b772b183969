"""Moves with one hand free: orders, spells and help. See human_moves.py."""

import math

from rig import recover


def gestures(clip, B, flat, afar):
    """With one hand free: orders, spells and help."""
    clip(
        "command",
        2.2,
        [  # the arm raised high and held, then pointed at the enemy
            (0, None),
            (0.26, dict(x=-3, y=10, lean=14, head=14, au=-10, af=50, w=10, bu=10, bf=60, **flat), "io"),
            (0.60, dict(x=-4, y=0, lean=-8, head=-16, au=168, af=178, w=2, bu=-30, bf=-10, nx=-17, fx=14), "out"),
            (1.04, dict(x=-5, y=0, lean=-11, head=-18, au=174, af=184, w=-6, bu=-34, bf=-14, fx=14), "lin"),
            (1.12, dict(fx=26, fy=-12)),
            (1.20, dict(x=10, y=12, lean=16, head=0, au=88, af=91, w=88, bu=-60, bf=-80, nx=-24, fx=38, fy=0), "in"),
            (1.28, dict(x=11, y=14, lean=19, head=-2, au=86, af=90, w=90), "out"),
            (1.80, dict(x=10, y=11, lean=14, head=-4, au=87, af=91, w=88, bu=-56, bf=-74, nx=-24, fx=38), "io"),
            (1.96, dict(fx=26, fy=-6)),
            (2.08, dict(fx=16, fy=0, nx=-18, ny=-3)),
            (2.2, None),
        ],
        wind=lambda t: -500 if 0.5 < t < 1.8 else 0,
        blows=[1.2],
    )

    clip(
        "grasp",
        2.4,
        [  # a hand reaches up, closes, and drags down what it holds
            (0, None),
            (0.34, dict(x=-6, y=14, lean=22, head=26, au=0, af=90, w=-10, bu=20, bf=120, nx=-20, fx=18, **flat), "io"),
            (0.84, dict(x=5, y=0, lean=4, head=-18, au=-40, af=0, w=-40, bu=118, bf=128, nx=-20, fx=20), "io"),
            (1.06, dict(x=7, y=0, lean=7, head=-20, au=-46, af=-8, w=-46, bu=126, bf=138), "lin"),
            (1.20, dict(x=-8, y=26, lean=20, head=14, au=84, af=92, w=60, bu=30, bf=100, nx=-30, fx=26), "in"),
            (1.30, dict(x=-9, y=29, lean=24, head=12, au=80, af=86, w=72, bu=20, bf=92), "out"),
            (1.84, dict(x=-7, y=25, lean=18, head=2, au=82, af=90, w=64, bu=24, bf=98, nx=-30, fx=26), "io"),
            (2.06, dict(nx=-22, ny=-4, fx=20, fy=0)),
            (2.2, dict(nx=-16, ny=0, fx=18, fy=-3)),
            (2.4, None),
        ],
        wind=lambda t: 300 if 0.6 < t < 1.2 else -200 if t < 1.5 else 0,
        blows=[1.2],
    )

    clip(
        "feint",
        2.2,
        [  # one hand shows where nothing comes; the other throws from behind the back
            (0, None),
            (0.26, dict(x=-5, y=12, lean=14, head=16, au=0, af=70, w=10, bu=10, bf=110, nx=-20, fx=18, **flat), "io"),
            (0.54, dict(x=9, y=8, lean=20, head=-6, au=-60, af=-96, w=-70, bu=112, bf=122, nx=-22, fx=26), "out"),
            (1.00, dict(x=10, y=9, lean=22, head=-8, au=-64, af=-104, w=-74, bu=116, bf=128, nx=-22, fx=26), "lin"),
            (1.08, dict(fx=32, fy=-8)),
            (1.20, dict(x=12, y=15, lean=18, head=4, au=92, af=102, w=66, bu=-70, bf=-100, nx=-24, fx=40, fy=0), "in"),
            (1.30, dict(x=13, y=13, lean=12, head=-6, au=112, af=126, w=40, bu=-78, bf=-110), "out"),
            (1.70, dict(x=11, y=11, lean=9, head=-6, au=106, af=120, w=46, nx=-24, fx=40), "io"),
            (1.90, dict(fx=26, fy=-6)),
            (2.04, dict(fx=16, fy=0, nx=-18, ny=-3)),
            (2.2, None),
        ],
        wind=lambda t: -300 if 1.1 < t < 1.5 else 0,
        blows=[1.2],
    )

    clip(
        "heaven",
        2.4,
        [  # both arms call the sky, trembling, and bring it down
            (0, None),
            (0.30, dict(x=-3, y=18, lean=30, head=34, au=10, af=60, w=20, bu=10, bf=70, **flat), "io"),
            (0.66, dict(x=-3, y=0, lean=-12, head=-30, au=160, af=172, w=0, bu=150, bf=166, nx=-17, fx=15), "io"),
            *[
                (
                    0.74 + 0.07 * k,
                    dict(
                        au=162 + k % 2 * 8, af=176 + k % 2 * 6, w=k % 2 * 8 - 4, bu=152 + k % 2 * 8, bf=168 + k % 2 * 6
                    ),
                    "lin",
                )
                for k in range(6)
            ],
            (1.12, dict(x=-5, y=-1, lean=-16, head=-34, nx=-22, ny=-6, fx=18, fy=-5)),
            (
                1.24,
                dict(x=6, y=30, lean=26, head=14, au=50, af=74, w=14, bu=50, bf=66, nx=-30, ny=0, na=0, fx=26, fy=0),
                "in",
            ),
            (1.34, dict(x=6, y=33, lean=30, head=18, au=44, af=70, w=16, bu=42, bf=58), "out"),
            (1.80, dict(x=5, y=30, lean=24, head=6, nx=-30, fx=26), "io"),
            (2.10, dict(y=10, nx=-20, ny=-4, fx=20, fy=0)),
            (2.22, dict(nx=-16, ny=0, fx=18, fy=-3)),
            (2.4, None),
        ],
        wind=lambda t: 500 if 0.5 < t < 1.2 else -300 if t < 1.6 else 0,
        blows=[1.24],
    )

    clip(
        "bless",
        2.4,
        [  # a bow, then both arms open wide over everybody
            (0, None),
            (0.40, dict(x=2, y=10, lean=34, head=44, au=56, af=104, w=10, bu=60, bf=110, **flat), "io"),
            (0.62, dict(x=2, y=10, lean=35, head=46, au=56, af=104, w=10, bu=60, bf=110), "lin"),
            (1.20, dict(x=-3, y=0, lean=-12, head=-20, au=112, af=128, w=40, bu=-104, bf=-128, nx=-17, fx=15), "io"),
            (1.74, dict(x=-4, y=1, lean=-14, head=-22, au=120, af=138, w=32, bu=-112, bf=-136, nx=-17, fx=15), "lin"),
            (2.4, None),
        ],
        wind=lambda t: -160 if 0.7 < t < 1.9 else 0,
        blows=[1.2],
    )

    # the gourd is in the near hand, or in the far one of somebody with a weapon
    def cup(u, f, w):
        return dict(au=u, af=f, w=w) if afar else dict(bu=u, bf=f, wb=w)

    def rest(u, f):
        return dict(bu=u, bf=f) if afar else dict(au=u, af=f, w=40)

    clip(
        "drink",
        2.4,
        [  # a long draught, unsteady, and what is left over for the enemy
            (0, None),
            (0.30, dict(x=2, y=8, lean=12, head=4, **cup(50, 130, 10), **rest(-10, 20), **flat), "io"),
            (0.52, dict(x=-4, y=5, lean=-14, head=-30, **cup(96, 190, -116), **rest(-40, -20), nx=-18, fx=17)),
            (0.70, dict(x=-6, y=7, lean=-20, head=-38, **cup(104, 194, -130))),
            (0.84, dict(x=-4, y=5, lean=-16, head=-32, **cup(98, 190, -120))),
            (0.98, dict(x=-7, y=7, lean=-22, head=-40, **cup(106, 194, -134), fx=17)),
            (1.08, dict(fx=26, fy=-8)),
            (1.20, dict(x=11, y=14, lean=24, head=4, **cup(84, 90, 84), **rest(-50, -30), nx=-22, fx=36, fy=0), "in"),
            (1.30, dict(x=13, y=16, lean=28, head=2, **cup(78, 84, 104)), "out"),
            (1.60, dict(x=6, y=10, lean=6, head=-12, **cup(70, 90, 70), nx=-22, fx=36)),
            (1.84, dict(x=10, y=12, lean=16, head=10, **cup(60, 84, 50), fx=36)),
            (2.02, dict(fx=24, fy=-6)),
            (2.14, dict(fx=16, fy=0, nx=-18, ny=-3)),
            (2.4, None),
        ],
        blows=[1.2],
    )

    clip(
        "phoenix",
        2.8,
        [  # beats both arms like wings, sinks into the ashes, and bursts out of them
            (0, None),
            (0.20, dict(x=0, y=2, lean=-6, head=-12, au=110, af=130, w=30, bu=-110, bf=-130, **flat), "out"),
            (0.36, dict(y=10, lean=8, head=4, au=40, af=50, w=60, bu=-40, bf=-50)),
            (0.52, dict(y=3, lean=-4, head=-8, au=104, af=124, w=34, bu=-104, bf=-124)),
            (0.66, dict(y=12, lean=10, head=10, au=36, af=44, w=64, bu=-36, bf=-44, nx=-15, fx=16)),
            (0.74, dict(nx=-24, ny=-5)),
            (
                0.98,
                dict(x=-4, y=35, lean=62, head=84, au=40, af=96, w=60, bu=50, bf=104, nx=-34, ny=0, na=50, fx=16),
                "io",
            ),
            (1.24, dict(x=-4, y=37, lean=66, head=90, au=36, af=94, w=64, bu=46, bf=102, nx=-34, na=54, fx=16), "lin"),
            (
                1.50,
                dict(
                    x=0,
                    y=-42,
                    lean=-14,
                    head=-26,
                    au=128,
                    af=140,
                    w=24,
                    bu=-124,
                    bf=-138,
                    nx=-10,
                    ny=-44,
                    na=50,
                    fx=4,
                    fy=-54,
                    fa=56,
                ),
                "out",
            ),
            (1.66, dict(y=-38, au=96, af=100, w=50, bu=-92, bf=-98)),
            (
                1.86,
                dict(
                    x=0, y=-46, lean=-12, head=-24, au=126, af=142, w=24, bu=-122, bf=-140, nx=-10, ny=-48, fx=4, fy=-58
                ),
            ),
            (2.04, dict(y=-38, au=94, af=100, w=50, bu=-90, bf=-98, ny=-42, na=44, fy=-50, fa=44)),
            (2.34, dict(x=0, y=13, lean=10, head=8, au=60, af=90, w=30, bu=-20, bf=10, nx=-16, fx=16, **flat), "in"),
            (2.46, dict(y=10), "out"),
            (2.8, None),
        ],
        wind=lambda t: 260 * math.sin(t * 18) if t < 0.7 or 1.3 < t < 2.1 else 0,
        blows=[1.5],
    )

    point, call = dict(au=96, af=100, w=54), dict(au=130, af=160, w=-10)
    hand, lift = dict(bu=98, bf=94), dict(bu=136, bf=170)
    legs = dict(nx=8, ny=-52, na=20, fx=0, fy=-56, fa=30)
    orders = []
    for k in range(4):  # staff and hand by turns, while the other one calls the next
        t = 1.2 + 0.27 * k
        orders.append(
            (
                t,
                dict(
                    **(point if k % 2 else call),
                    **(lift if k % 2 else hand),
                    x=(3, -2)[k % 2],
                    lean=(8, 2)[k % 2],
                    head=(0, -8)[k % 2],
                    y=-14 - 3 * (k % 2)
                ),
                "out",
            )
        )
    clip(
        "swords",
        2.8,
        [  # sits on the air with crossed legs and sends one sword after the other
            (0, None),
            (0.28, dict(x=-2, y=16, lean=16, head=20, au=10, af=70, w=6, bu=10, bf=110, **flat), "io"),
            (0.66, dict(x=0, y=-18, lean=-6, head=-14, au=120, af=150, w=4, bu=120, bf=150, **legs), "out"),
            (1.00, dict(x=-3, y=-13, lean=-8, head=-16, au=126, af=158, w=-8, bu=130, bf=168, **legs), "io"),
            *orders,
            (2.24, dict(x=0, y=-14, lean=-2, head=-8, au=60, af=96, w=10, bu=30, bf=110, **legs), "io"),
            (2.48, dict(y=12, lean=8, head=4, nx=-15, fx=16, **flat), "in"),
            (2.56, dict(y=9), "out"),
            (2.8, None),
        ],
        wind=lambda t: 160 if 0.3 < t < 1 else -240 if t < 2.2 else 0,
        blows=[1.2, 1.47, 1.74, 2.01],
    )

    up = dict(lean=-14, head=-20, au=150, af=172, w=-6, bu=150, bf=172)
    down = dict(lean=26, head=12, au=80, af=95, w=8, bu=60, bf=40)
    clip(
        "quake",
        3.0,
        [  # the staff and a foot come down together, three times; then all of him
            (0, None),
            (0.30, dict(x=0, y=16, lean=24, head=24, au=50, af=98, w=8, bu=0, bf=50, **flat), "io"),
            (0.82, dict(up, x=6, y=-2, nx=-4, ny=-42, na=-10, fx=18, fy=0, fa=0), "io"),
            (1.06, dict(up, lean=-18, x=7, y=-3, nx=-4, ny=-46, na=-10), "lin"),
            (1.20, dict(down, x=2, y=22, nx=-28, ny=0, na=0, fx=18), "in"),
            (1.38, dict(up, x=-8, y=0, nx=-28, fx=10, fy=-40, fa=-16), "out"),
            (1.53, dict(down, x=2, y=22, nx=-28, fx=28, fy=0, fa=0), "in"),
            (1.71, dict(up, x=8, y=0, nx=-4, ny=-42, na=-10, fx=28), "out"),
            (1.86, dict(down, x=2, y=22, nx=-30, ny=0, na=0, fx=28), "in"),
            (2.06, dict(up, x=0, y=-34, nx=-16, ny=-46, na=40, fx=18, fy=-54, fa=20), "out"),
            (2.20, dict(down, x=4, y=30, lean=34, af=115, nx=-34, fx=34, **flat), "in"),
            (2.28, dict(x=4, y=32, lean=38, head=18, au=86, af=118, bu=52, bf=30), "out"),
            (2.56, dict(x=4, y=30, lean=30, head=4, nx=-34, fx=34), "io"),
            (2.72, dict(nx=-22, ny=-6)),
            (2.80, dict(nx=-15, ny=0, fx=34)),
            (2.90, dict(fx=22, fy=-5)),
            (3.0, None),
        ],
        wind=lambda t: 300 if 0.5 < t < 1.1 else -200 if t < 2.3 else 0,
        blows=[1.2, 1.53, 1.86, 2.2],
    )

    clip(
        "tyrant",
        2.6,
        [  # laughs until his shoulders shake, and presses the whole land down with one hand
            (0, None),
            (
                0.28,
                dict(x=-3, y=6, lean=-12, head=-26, au=-20, af=40, w=20, bu=40, bf=110, nx=-18, fx=18, **flat),
                "io",
            ),
            *[
                (
                    0.36 + 0.09 * k,
                    dict(y=4 + k % 2 * 3, lean=(-16, -12)[k % 2], head=(-32, -24)[k % 2], bf=(112, 104)[k % 2]),
                    "lin",
                )
                for k in range(8)
            ],
            (1.20, dict(x=-6, y=0, lean=-14, head=-20, au=140, af=166, w=-20, bu=150, bf=170, nx=-18, fx=18), "io"),
            (1.42, dict(x=-7, y=0, lean=-16, head=-22, au=146, af=172, fx=24, fy=-10)),
            (1.667, dict(x=10, y=24, lean=24, head=6, au=84, af=90, w=78, bu=64, bf=86, nx=-26, fx=36, fy=0), "in"),
            (1.80, dict(y=27, lean=27, au=76, af=82, w=92, bu=56, bf=78), "out"),
            (2.14, dict(x=9, y=23, lean=20, head=-6, nx=-26, fx=36)),
            *recover(2.28, 2.6),
        ],
        wind=lambda t: -260 if 1.5 < t < 2.2 else 0,
        blows=[1.667],
    )

    crank = [
        (0.44 + 0.09 * k, dict(bu=(64, 40, 60, 86)[k % 4], bf=(100, 92, 66, 84)[k % 4], y=12 + k % 2), "lin")
        for k in range(8)
    ]
    clip(
        "crank",
        2.3,
        [  # winds up the machine, aims, and is thrown back by it
            (0, None),
            (0.30, dict(x=2, y=12, lean=20, head=22, au=50, af=86, w=96, bu=60, bf=86, nx=-20, fx=20, **flat), "io"),
            *crank,
            (1.09, dict(x=4, y=10, lean=8, head=2, au=84, af=96, w=88, bu=70, bf=92, nx=-20, fx=26)),
            (1.15, dict(x=4, lean=9, w=90), "lin"),
            (1.167, dict(w=90), "lin"),
            (1.25, dict(x=-12, y=8, lean=-18, head=-10, au=104, af=124, w=48, bu=30, bf=60, nx=-28, fx=26), "out"),
            (1.60, dict(x=-6, y=12, lean=-2, head=-2, au=70, af=96, w=70, nx=-28, fx=26)),
            (1.86, dict(nx=-20, ny=-5, fx=24)),
            (1.98, dict(nx=-16, ny=0, fx=18, fy=-3)),
            (2.3, None),
        ],
        blows=[1.167],
    )

    tides = []
    for k in range(5):  # both arms push one wave after the other
        t = 1.3 + 0.27 * k
        if k:
            tides.append((t - 0.12, dict(x=-4, y=14, lean=-6, head=-6, au=-10, af=50, w=10, bu=-20, bf=40), "io"))
        tides.append(
            (
                t,
                dict(
                    x=10,
                    y=8 + 4 * (k % 2),
                    lean=20,
                    head=2,
                    au=84 + 10 * (k % 2),
                    af=90 + 12 * (k % 2),
                    w=76,
                    bu=74 + 10 * (k % 2),
                    bf=84 + 12 * (k % 2),
                ),
                "out",
            )
        )
    clip(
        "tide",
        3.1,
        [
            (0, None),
            (
                0.40,
                dict(x=-6, y=18, lean=-4, head=6, au=-50, af=-20, w=-30, bu=-50, bf=-20, nx=-28, fx=26, **flat),
                "io",
            ),
            (0.84, dict(x=-2, y=0, lean=-10, head=-18, au=140, af=160, w=10, bu=136, bf=156, nx=-28, fx=26), "io"),
            (1.12, dict(x=-8, y=12, lean=-12, head=-10, au=10, af=80, w=0, bu=0, bf=70), "io"),
            *tides,
            (2.60, dict(x=8, y=8, lean=12, head=-6, nx=-28, fx=26)),
            (2.74, dict(nx=-20, ny=-5, fx=24)),
            (2.86, dict(nx=-16, ny=0, fx=18, fy=-3)),
            (3.1, None),
        ],
        wind=lambda t: 260 * math.sin(t * 11) if 0.6 < t < 2.6 else 0,
        blows=[1.3, 1.57, 1.84, 2.11, 2.38],
    )

    words = []
    for k in range(3):
        t = 1.433 + 0.333 * k
        words += [
            (t - 0.15, dict(x=2, y=2, lean=-4, head=-14, au=130, af=176, w=-10, nx=-8, ny=-16, fx=20), "out"),
            (t, dict(x=8, y=10, lean=20, head=8, au=80, af=92, w=70, nx=-16, ny=0, fx=20), "in"),
        ]
    clip(
        "scold",
        2.8,
        [  # one hand behind his back, the other one explains it to them, with a stamp for each point
            (0, None),
            (0.30, dict(x=-2, y=4, lean=-4, head=-12, au=20, af=90, w=10, bu=-40, bf=20, nx=-14, fx=16, **flat), "io"),
            (0.56, dict(head=10)),
            (0.76, dict(head=-12)),
            (0.96, dict(x=-2, y=4, head=10, lean=-2, au=20, af=90, w=10, nx=-14, fx=16)),
            *words,
            (2.36, dict(x=0, y=4, lean=-12, head=-28, au=30, af=80, w=20, bu=-44, bf=16, nx=-16, fx=20), "io"),
            (2.5, dict(fx=16)),
            (2.8, None),
        ],
        blows=[1.433, 1.767, 2.1],
    )

    clip(
        "scales",
        3.4,
        [  # weighs one against the other, slowly, and one side comes down
            (0, None),
            (0.40, dict(x=0, y=6, lean=2, head=0, au=70, af=100, w=30, bu=-70, bf=-100, nx=-18, fx=18, **flat), "io"),
            (0.84, dict(x=4, lean=10, head=14, au=50, af=74, w=50, bu=-96, bf=-130), "io"),
            (1.28, dict(x=-4, lean=-8, head=-12, au=100, af=134, w=10, bu=-46, bf=-66), "io"),
            (1.72, dict(x=4, lean=10, head=14, au=50, af=74, w=50, bu=-96, bf=-130), "io"),
            (2.10, dict(x=-4, y=4, lean=-8, head=-10, au=96, af=130, w=10, bu=-50, bf=-70), "io"),
            (2.44, dict(x=-6, y=0, lean=-12, head=-16, au=140, af=172, w=-20, bu=-30, bf=-40, nx=-18, fx=18), "io"),
            (2.54, dict(fx=26, fy=-6)),
            (2.667, dict(x=8, y=22, lean=24, head=10, au=70, af=78, w=86, bu=-110, bf=-140, nx=-24, fx=32, fy=0), "in"),
            (2.78, dict(y=25, lean=27, au=62, af=70), "out"),
            (3.04, dict(x=7, y=18, lean=16, nx=-24, fx=32)),
            (3.14, dict(fx=22, fy=-5)),
            (3.24, dict(fx=16, fy=0, nx=-18)),
            (3.4, None),
        ],
        blows=[2.667],
    )

    clip(
        "refute",
        2.7,
        [  # pushes the talkers aside, right and left, and holds the answer under their noses
            (0, None),
            (0.34, dict(x=-4, y=8, lean=4, head=8, au=50, af=130, w=20, bu=50, bf=130, nx=-18, fx=18, **flat), "io"),
            (0.70, dict(x=4, y=6, lean=8, head=-16, au=100, af=80, w=40, bu=50, bf=130), "out"),
            (0.88, dict(x=4, y=7, au=104, af=84)),
            (1.16, dict(x=-6, y=6, lean=-8, head=14, au=40, af=120, w=20, bu=-90, bf=-84), "out"),
            (1.36, dict(x=-6, y=7, bu=-94, bf=-88)),
            (1.66, dict(x=-8, y=6, lean=-10, head=-8, au=10, af=130, w=0, bu=-40, bf=-20, nx=-18, fx=18), "io"),
            (1.80, dict(fx=30, fy=-8)),
            (1.933, dict(x=13, y=14, lean=22, head=-2, au=88, af=91, w=84, bu=-70, bf=-90, nx=-26, fx=42, fy=0), "in"),
            (2.30, dict(x=13, y=13, lean=20, head=-6, nx=-26, fx=42)),
            *recover(2.4, 2.7),
        ],
        blows=[1.933],
    )

    clip(
        "edict",
        2.7,
        [  # is nobody looking? takes it from his belt, and hands it over on both palms
            (0, None),
            (
                0.26,
                dict(x=0, y=8, lean=14, head=16, au=20, af=90, w=0, bu=10, bf=100, nx=-10, fx=10, spin=0, **flat),
                "io",
            ),
            (0.44, dict(spin=180), "io"),
            (0.50, dict(head=0, lean=8)),
            (0.70, dict(head=-14, spin=180)),
            (0.88, dict(head=10, spin=360), "io"),
            (1.00, dict(x=0, y=10, lean=20, head=30, au=-10, af=80, w=10, bu=-10, bf=70, nx=-10, fx=10), "io"),
            (1.14, dict(nx=-24, ny=-5)),
            (
                1.333,
                dict(x=4, y=26, lean=20, head=20, au=84, af=100, w=80, bu=80, bf=98, nx=-34, ny=0, na=20, fx=22),
                "out",
            ),
            (1.90, dict(x=4, y=27, lean=22, head=24, au=88, af=104, w=76, bu=84, bf=102, nx=-34, na=20, fx=22), "lin"),
            (2.20, dict(y=12, nx=-26, ny=-5, na=10, fx=20)),
            (2.34, dict(nx=-16, ny=0, na=0, fx=17)),
            (2.7, None),
        ],
        blows=[1.333],
    )

    clip(
        "lure",
        2.7,
        [  # hides his face behind his arm, beckons, and stands up as somebody else
            (0, None),
            (0.18, dict(nx=-24, ny=-4)),
            (
                0.40,
                dict(x=-6, y=24, lean=26, head=20, au=-40, af=-10, w=-80, bu=100, bf=196, nx=-30, ny=0, fx=20),
                "io",
            ),
            (0.70, dict(x=-7, y=26, lean=28, head=24, bu=104, bf=200), "lin"),
            (0.92, dict(x=-2, y=20, lean=14, head=4, bu=84, bf=90), "io"),
            (1.04, dict(bf=150)),
            (1.16, dict(bf=92)),
            (1.28, dict(bf=152)),
            (1.40, dict(bf=94, x=-2, y=20, lean=14)),
            (1.54, dict(bf=150, nx=-30, fx=20)),
            (1.90, dict(x=0, y=0, lean=-8, head=-14, au=60, af=90, w=10, bu=-60, bf=-90, nx=-22, fx=20), "out"),
            (2.30, dict(x=0, y=1, lean=-9, head=-15, nx=-22, fx=20), "lin"),
            (2.44, dict(nx=-17, ny=-4)),
            (2.7, None),
        ],
        wind=lambda t: 300 if 1.6 < t < 2.3 else 0,
        blows=[1.9],
    )

    brew = [
        (
            0.36 + 0.11 * k,
            dict(
                au=(66, 50, 66, 84)[k % 4],
                af=(90, 104, 124, 106)[k % 4],
                w=(60, 40, 20, 40)[k % 4],
                head=12 + k % 2 * 4,
            ),
            "lin",
        )
        for k in range(5)
    ]
    clip(
        "cure",
        2.5,
        [  # stirs the gourd, smells it, nods, and throws it up for all to drink
            (0, None),
            (0.26, dict(x=0, y=12, lean=20, head=16, au=50, af=104, w=40, bu=60, bf=104, nx=-18, fx=18, **flat), "io"),
            *brew,
            (0.92, dict(x=-2, y=8, lean=4, head=-4, au=70, af=160, w=-10, bu=40, bf=110, nx=-18, fx=18)),
            (1.0, dict(head=12)),
            (1.133, dict(x=2, y=-2, lean=-12, head=-24, au=140, af=150, w=60, bu=-120, bf=-150, nx=-14, fx=16), "out"),
            (1.40, dict(y=-1, au=120, af=120, w=100, bu=-110, bf=-140)),
            (1.80, dict(x=0, y=2, lean=-10, head=-20, au=110, af=116, w=96, bu=-100, bf=-126, nx=-14, fx=16)),
            (2.5, None),
        ],
        wind=lambda t: -200 if 1 < t < 1.8 else 0,
        blows=[1.133],
    )

    def sun(t, y):
        return [
            (t - 0.16, dict(x=0, y=14, lean=2, head=-16, au=130, af=160, w=40, bu=124, bf=160), "io"),
            (t, dict(x=0, y=y, lean=-6, head=-28, au=160, af=168, w=60, bu=154, bf=168), "out"),
        ]

    clip(
        "sunrise",
        2.6,
        [  # lifts the sun from the ground, arms around it, and pushes it up three times
            (0, None),
            (0.36, dict(x=4, y=26, lean=46, head=26, au=56, af=40, w=100, bu=60, bf=30, nx=-24, fx=26, **flat), "io"),
            *sun(0.733, 2),
            *sun(1.267, 0),
            *sun(1.8, -3),
            (2.10, dict(x=0, y=0, lean=-8, head=-30, au=150, af=130, w=70, bu=-140, bf=-130, nx=-24, fx=26), "io"),
            (2.3, dict(nx=-18, ny=-4, fx=22)),
            (2.4, dict(nx=-15, ny=0, fx=18, fy=-3)),
            (2.6, None),
        ],
        wind=lambda t: 200 if t > 0.7 else 0,
        blows=[0.733, 1.267, 1.8],
    )

    clip(
        "seal",
        2.7,
        [  # puffs himself up, lifts the great seal with both hands, stamps it, and admires it
            (0, None),
            (0.34, dict(x=4, y=2, lean=-14, head=-20, au=-30, af=50, w=20, bu=-30, bf=50, nx=-20, fx=22, **flat), "io"),
            (0.64, dict(x=5, y=0, lean=-18, head=-26, au=-34, af=46), "lin"),
            (1.20, dict(x=-2, y=-2, lean=-8, head=-16, au=150, af=166, w=20, bu=146, bf=164, nx=-20, fx=22), "io"),
            (1.56, dict(x=-4, y=-2, lean=-12, head=-20, au=160, af=176, w=14, bu=156, bf=174), "lin"),
            (1.767, dict(x=8, y=26, lean=34, head=22, au=74, af=66, w=120, bu=72, bf=62, nx=-26, fx=30), "in"),
            (1.90, dict(x=8, y=28, lean=37, head=24)),
            (2.20, dict(x=2, y=6, lean=-12, head=-14, au=-20, af=60, w=20, bu=30, bf=90, nx=-26, fx=30), "io"),
            (2.4, dict(nx=-18, ny=-4, fx=24)),
            (2.5, dict(nx=-15, ny=0, fx=18, fy=-3)),
            (2.7, None),
        ],
        blows=[1.767],
    )

    clip(
        "silence",
        2.4,
        [  # a finger on his lips, for a long time; one stroke through every word
            (0, None),
            (0.36, dict(x=-2, y=4, lean=4, head=0, au=-20, af=20, w=-30, bu=56, bf=164, nx=-16, fx=16, **flat), "io"),
            (1.10, dict(x=-3, y=5, lean=-2, head=-6, au=-40, af=0, w=-60, bu=58, bf=166, nx=-16, fx=16), "lin"),
            (1.24, dict(fx=28, fy=-8)),
            (1.40, dict(x=10, y=12, lean=16, head=2, au=88, af=92, w=88, bu=54, bf=162, nx=-24, fx=38, fy=0), "in"),
            (1.50, dict(x=11, au=110, af=126, w=110), "out"),
            (1.90, dict(x=9, y=10, lean=10, head=0, au=106, af=124, w=108, bu=56, bf=164, nx=-24, fx=38), "lin"),
            *recover(2.08, 2.4),
        ],
        blows=[1.4],
    )

    strings = []
    for k in range(4):
        t = 1.9 + 0.5 * k
        h = k % 2
        strings += [
            (
                t - 0.2,
                dict(
                    au=(150, 110)[h],
                    af=(96, 60)[h],
                    w=(120, 150)[h],
                    bu=(110, 150)[h],
                    bf=(60, 96)[h],
                    lean=6,
                    head=(12, -4)[h],
                    y=4,
                ),
                "io",
            ),
            (
                t,
                dict(
                    au=(104, 150)[h],
                    af=(50, 96)[h],
                    w=(150, 120)[h],
                    bu=(150, 104)[h],
                    bf=(96, 50)[h],
                    lean=14,
                    head=(-4, 14)[h],
                    y=11,
                ),
                "in",
            ),
        ]
    clip(
        "puppeteer",
        4.1,
        [  # pulls the strings of many, one hand up, the other down, bent over them
            (0, None),
            (0.50, dict(x=-2, y=12, lean=24, head=30, au=20, af=100, w=20, bu=20, bf=110, nx=-20, fx=20, **flat), "io"),
            (1.20, dict(x=4, y=3, lean=10, head=10, au=130, af=80, w=130, bu=130, bf=76, nx=-20, fx=20), "io"),
            (1.50, dict(y=5)),
            *strings,
            (3.70, dict(x=0, y=8, lean=6, head=0, au=60, af=110, w=40, bu=40, bf=110, nx=-20, fx=20)),
            (3.84, dict(nx=-16, ny=-3, fx=20)),
            (4.1, None),
        ],
        wind=lambda t: 120 * math.sin(t * 6),
        blows=[1.9, 2.4, 2.9, 3.4],
    )

    clip(
        "feast",
        2.7,
        [  # empties the gourd, holds his belly with laughing, and the round is on him
            (0, None),
            (
                0.24,
                dict(x=0, y=6, lean=-10, head=-26, au=-40, af=0, w=-20, bu=96, bf=188, wb=-116, nx=-20, fx=20, **flat),
                "io",
            ),
            (0.74, dict(x=-4, y=8, lean=-18, head=-38, bu=106, bf=194, wb=-134)),
            (1.0, dict(x=0, y=8, lean=4, head=0, bu=70, bf=96, wb=20), "io"),
            (
                1.333,
                dict(x=2, y=0, lean=-16, head=-24, au=110, af=130, w=20, bu=-110, bf=-130, wb=-30, nx=-20, fx=20),
                "out",
            ),
            *[
                (
                    1.44 + 0.09 * k,
                    dict(x=2 + k % 2 * 2, y=k % 2 * 5, lean=(-18, -12)[k % 2], head=(-30, -20)[k % 2]),
                    "lin",
                )
                for k in range(9)
            ],
            (2.34, dict(x=0, y=6, lean=4, head=4, nx=-20, fx=20)),
            (2.46, dict(nx=-16, ny=-3, fx=18)),
            (2.7, None),
        ],
        blows=[1.333],
    )

    clip(
        "sparks",
        3.3,
        [  # kneels down with steel and stone, strikes, once more, and it burns
            (0, None),
            (0.20, dict(nx=-26, ny=-5, fx=18)),
            (
                0.46,
                dict(x=0, y=27, lean=30, head=30, au=60, af=70, w=120, bu=50, bf=74, nx=-36, ny=0, na=20, fx=20),
                "io",
            ),
            *[
                (
                    t + d,
                    dict(
                        lean=(18, 32)[d == 0],
                        head=(16, 30)[d == 0],
                        au=(100, 62)[d == 0],
                        af=(140, 66)[d == 0],
                        w=(60, 124)[d == 0],
                        bu=(40, 56)[d == 0],
                    ),
                    "in" if d == 0 else "out",
                )
                for t in (1.233, 1.667, 2.0)
                for d in (-0.16, 0)
            ],
            (2.20, dict(x=-2, y=20, lean=4, head=0, au=50, af=110, w=40, bu=90, bf=150, nx=-36, na=20, fx=20)),
            (
                2.50,
                dict(x=-8, y=4, lean=-16, head=-12, au=120, af=160, w=-20, bu=100, bf=180, nx=-30, na=0, fx=20),
                "io",
            ),
            (2.667, dict(x=6, y=10, lean=14, head=0, au=90, af=94, w=86, bu=-50, bf=-60, nx=-30, fx=20), "in"),
            (2.96, dict(x=5, y=9, lean=10, nx=-30, fx=20)),
            (3.08, dict(nx=-20, ny=-5)),
            (3.3, None),
        ],
        blows=[1.233, 1.667, 2.0, 2.667],
    )

    torches = []
    for k in range(4):  # one torch after the other, from behind the back and high over the camp
        t = 1.567 + 0.333 * k
        a, b = (dict(au=-40, af=-60, w=-70), dict(bu=-40, bf=-60)), (dict(au=96, af=92, w=66), dict(bu=96, bf=92))
        torches += [
            (
                t - 0.17,
                dict(
                    x=-6,
                    y=8,
                    lean=-14,
                    head=-10,
                    **(dict(au=186, af=216, w=-40) if k % 2 == 0 else dict(bu=186, bf=216))
                ),
                "out",
            ),
            (t, dict(x=9, y=13, lean=22, head=-6, **b[k % 2], **a[1 - k % 2]), "in"),
        ]
    clip(
        "torches",
        3.2,
        [
            (0, None),
            (0.36, dict(x=0, y=16, lean=26, head=26, au=40, af=100, w=20, bu=44, bf=104, nx=-22, fx=22, **flat), "io"),
            (0.70, dict(x=0, y=12, lean=14, head=12, au=60, af=130, w=10, bu=30, bf=90)),
            (0.96, dict(x=-2, y=4, lean=-6, head=-14, au=130, af=160, w=4, bu=-40, bf=-50, nx=-22, fx=22), "io"),
            *torches,
            (2.80, dict(x=2, y=6, lean=-4, head=-12, au=60, af=90, w=30, bu=-30, bf=0, nx=-22, fx=22)),
            (2.94, dict(nx=-16, ny=-4, fx=20)),
            (3.2, None),
        ],
        wind=lambda t: -200 if 1.3 < t < 2.7 else 0,
        blows=[1.567, 1.9, 2.233, 2.567],
    )

    clip(
        "stones",
        3.4,
        [  # thinks, chin in hand, takes a stone from the bowl, and sets it down with a click
            (0, None),
            (0.40, dict(x=-2, y=8, lean=12, head=16, au=30, af=70, w=60, bu=50, bf=156, nx=-18, fx=18, **flat), "io"),
            (0.90, dict(x=-3, y=9, lean=15, head=20)),
            (1.30, dict(x=-2, y=8, lean=11, head=8, bu=50, bf=156)),
            (1.60, dict(x=-2, y=10, lean=10, head=16, bu=-20, bf=40), "io"),
            (1.74, dict(bu=-24, bf=30)),
            (2.20, dict(x=-4, y=0, lean=-10, head=-10, au=10, af=60, w=50, bu=140, bf=176, nx=-18, fx=18), "io"),
            (2.50, dict(x=-4, y=0, lean=-12, head=-12, bu=146, bf=182, fx=18), "lin"),
            (2.60, dict(fx=28, fy=-7)),
            (2.733, dict(x=9, y=17, lean=28, head=14, au=-30, af=0, w=20, bu=76, bf=70, nx=-24, fx=34, fy=0), "in"),
            (3.04, dict(x=9, y=16, lean=26, head=8, nx=-24, fx=34)),
            (3.14, dict(fx=22, fy=-5)),
            (3.24, dict(fx=16, fy=0, nx=-18)),
            (3.4, None),
        ],
        blows=[2.733],
    )
