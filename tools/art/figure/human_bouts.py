"""Moves that strike several times with a hand weapon. See human_moves.py."""

import math

from rig import recover


def bouts(clip, B, flat):
    spin = []
    for k in range(3):  # a mill that strikes each time it comes round
        t, w = 1.6 + 0.25 * k, 452 + 360 * k
        if k:
            spin += [
                (t - 0.17, dict(au=116, af=150, w=w - 220, x=6 + 3 * k, y=8, lean=4, head=-4, bu=70, bf=110), "lin"),
                (t - 0.08, dict(au=130, af=156, w=w - 100), "lin"),
            ]
        spin.append((t, dict(au=80, af=88, w=w, x=10 + 3 * k, y=14, lean=20, head=4, bu=-40, bf=-10), "lin"))
    clip(
        "mill",
        2.9,
        [
            (0, None),
            (0.18, dict(nx=-22, ny=-4)),
            (0.34, dict(x=-8, y=16, lean=14, head=6, au=-10, af=40, w=-60, bu=60, bf=100, nx=-28, ny=0, fx=20), "io"),
            (0.64, dict(x=-6, y=4, lean=-12, head=-8, au=140, af=170, w=-200, bu=90, bf=130), "io"),
            (1.0, dict(x=-8, y=2, au=156, af=180, w=-20), "lin"),
            (1.3, dict(x=-4, y=6, au=150, af=174, w=200, fx=20, fy=0), "lin"),
            (1.42, dict(fx=34, fy=-8)),
            (1.54, dict(fx=42, fy=0)),
            *spin,
            (2.20, dict(x=20, y=20, lean=28, head=8, au=70, af=78, w=1180, bu=-56, bf=-34, nx=-28, fx=42), "out"),
            (2.44, dict(x=16, y=16, lean=20, head=2, nx=-28, fx=42)),
            *recover(2.6, 2.9),
        ],
        wind=lambda t: -420 if 0.6 < t < 2.2 else 0,
        blows=[1.6, 1.85, 2.1],
    )

    stabs = []
    for k, t in enumerate((1.03, 1.3, 1.7)):  # quick ones, and one with the whole body
        far = 0.22 if k == 2 else 0.12
        stabs += [
            (
                t - far,
                dict(x=-4 if k < 2 else -12, lean=12 if k < 2 else -6, au=-36, af=44 + 6 * (k % 2), w=87, bu=40, bf=90),
                "out",
            ),
            (
                t,
                dict(
                    x=14,
                    y=18,
                    lean=28,
                    head=6,
                    au=82 - 6 * (k % 2),
                    af=88 - 4 * (k % 2),
                    w=88 + 4 * (k % 2),
                    bu=-30,
                    bf=0,
                ),
                "in",
            ),
        ]
    clip(
        "flurry",
        2.4,
        [
            (0, None),
            (0.18, dict(nx=-24, ny=-4)),
            (0.32, dict(x=-8, y=18, lean=10, head=2, au=-46, af=30, w=86, bu=40, bf=90, nx=-34, ny=0, fx=18), "io"),
            (0.80, dict(x=-10, y=20, lean=8, head=0, fx=18), "lin"),
            (0.88, dict(fx=32, fy=-8)),
            (0.98, dict(fx=42, fy=0)),
            *stabs,
            (1.78, dict(x=17, y=22, lean=34, head=10, au=78, af=84, w=90, bu=-50, bf=-30, nx=-34, fx=42), "out"),
            (1.98, dict(x=14, y=18, lean=28, head=6, nx=-34, fx=42), "io"),
            *recover(2.1, 2.4),
        ],
        wind=lambda t: -500 if 0.7 < t < 1.7 else 0,
        blows=[1.03, 1.3, 1.7],
    )

    up, cut = (150, 176, -40), (72, 80, 92)

    def hands(near, far):
        return dict(zip(("au", "af", "w", "bu", "bf", "wb"), near + far))

    clip(
        "scissors",
        2.4,
        [  # two weapons by turns, then both
            (0, None),
            (0.18, dict(nx=-22, ny=-4)),
            (
                0.36,
                dict(x=-8, y=16, lean=22, head=8, au=-30, af=30, w=-60, bu=-40, bf=20, wb=-60, nx=-28, ny=0, fx=18),
                "io",
            ),
            (0.62, dict(x=-6, y=2, lean=-14, head=-10, **hands((130, 150, 10), (140, 160, 0)), fx=18), "io"),
            (0.74, dict(fx=34, fy=-8)),
            (0.90, dict(x=12, y=14, lean=22, head=4, **hands(cut, up), nx=-28, fx=44, fy=0), "in"),
            (1.14, dict(x=14, y=18, lean=26, head=8, **hands(up, cut)), "in"),
            (1.62, dict(x=4, y=6, lean=-16, head=-10, **hands((170, 200, -70), (160, 190, -50)), nx=-24, fx=38), "out"),
            (1.78, dict(x=14, y=24, lean=32, head=12, **hands(cut, (64, 70, 100))), "in"),
            (1.86, dict(x=15, y=28, lean=38, head=14, **hands((62, 68, 102), (52, 58, 110))), "out"),
            (2.06, dict(x=14, y=24, lean=30, head=8, nx=-28, fx=44)),
            (2.16, dict(fx=32, fy=-8)),
            (2.26, dict(fx=16, fy=0, nx=-22)),
            (2.32, dict(nx=-18, ny=-3)),
            (2.4, None),
        ],
        wind=lambda t: -400 if 0.8 < t < 1.8 else 0,
        blows=[0.9, 1.14, 1.78],
    )

    cut = dict(au=72, af=80, w=92)  # in front, where all blows end
    lunge = dict(x=14, y=16, lean=24, head=4, bu=-44, bf=-16)

    leaps = []
    for k in range(4):  # like a tiger: both feet off the ground before each blow, from above and from below
        t = 1.1 + 0.27 * k
        under = k % 2
        leaps += [
            (
                t - 0.12,
                dict(
                    x=6,
                    y=-16,
                    lean=(-14, 4)[under],
                    head=-6,
                    au=(186, -46)[under],
                    af=(204, -16)[under],
                    w=(-80, 236)[under],
                    bu=(110, 40)[under],
                    bf=(140, 90)[under],
                    nx=-24,
                    ny=-26,
                    na=40,
                    fx=28,
                    fy=-30,
                    fa=10,
                ),
                "out",
            ),
            (t, dict(lunge, **cut, nx=-30, fx=42, **flat), "in"),
        ]
    clip(
        "pounce",
        2.6,
        [
            (0, None),
            (0.30, dict(x=-8, y=26, lean=40, head=-6, au=-30, af=10, w=-60, bu=60, bf=70, nx=-26, fx=22, **flat), "io"),
            (0.62, dict(x=-10, y=29, lean=44, head=-14, nx=-26, fx=22), "lin"),
            *leaps,
            (2.02, dict(x=15, y=21, lean=30, head=6, au=62, af=70, w=102, nx=-30, fx=42), "out"),
            (2.2, dict(x=12, y=14, lean=18, nx=-30, fx=42)),
            *recover(2.3, 2.6),
        ],
        wind=lambda t: -420 if 1 < t < 2 else 0,
        blows=[1.1, 1.37, 1.64, 1.91],
    )

    wide = []
    for k, t in enumerate((1.0, 1.4, 1.63, 1.97, 2.2)):  # to and fro with the weight of the whole body
        back = (
            dict(x=-6, y=8, lean=-22, head=0, au=150, af=190, w=-96, bu=100, bf=120)
            if k % 2 == 0
            else dict(x=-4, y=22, lean=-6, head=8, au=-60, af=-40, w=244, bu=60, bf=90)
        )
        wide += [(t - 0.12, back, "out"), (t, dict(lunge, **cut, x=12), "in")]
    clip(
        "scars",
        3.8,
        [  # five wide cuts, down on one knee behind the blade, and once more
            (0, None),
            (0.18, dict(nx=-22, ny=-4)),
            (0.40, dict(x=-6, y=14, lean=10, head=10, au=-20, af=20, w=-60, bu=30, bf=150, nx=-30, ny=0, fx=20), "io"),
            (0.62, dict(bu=44, bf=140, fx=20)),
            (0.74, dict(fx=34, fy=-8)),
            (0.86, dict(fx=42, fy=0)),
            *wide,
            (2.50, dict(x=4, y=30, lean=34, head=44, au=50, af=64, w=172, bu=30, bf=30, nx=-36, fx=42), "io"),
            (2.72, dict(x=4, y=32, lean=38, head=48), "io"),
            (2.90, dict(x=2, y=28, lean=30, head=20, nx=-36, fx=42)),
            (
                3.10,
                dict(
                    x=0,
                    y=-30,
                    lean=-18,
                    head=-4,
                    au=190,
                    af=208,
                    w=-86,
                    bu=130,
                    bf=150,
                    nx=-20,
                    ny=-44,
                    na=50,
                    fx=24,
                    fy=-50,
                    fa=10,
                ),
                "out",
            ),
            (3.26, dict(lunge, **cut, y=24, lean=36, nx=-32, fx=42, **flat), "in"),
            (3.34, dict(y=28, lean=42, head=14, au=56, af=62, w=102), "out"),
            *recover(3.52, 3.8),
        ],
        wind=lambda t: -400 if 0.8 < t < 2.3 or 3 < t < 3.3 else 0,
        blows=[1.0, 1.4, 1.63, 1.97, 2.2, 3.26],
    )

    flight = []
    for k in range(4):  # a turn in the air for each blow
        t = 1.2 + 0.27 * k
        flight += [
            (
                t,
                dict(
                    x=8,
                    y=-30,
                    lean=34,
                    head=-4,
                    **cut,
                    bu=-70,
                    bf=-96,
                    nx=-44,
                    ny=-62,
                    na=84,
                    fx=6,
                    fy=-20,
                    fa=40,
                    spin=360 * k
                ),
                "lin",
            ),
            (t + 0.13, dict(x=2, y=-36, lean=4, head=-8, au=130, af=150, w=40, bu=-100, bf=-120), "io"),
        ]
    clip(
        "swan",
        2.7,
        [
            (0, None),
            (
                0.34,
                dict(x=-4, y=20, lean=26, head=20, au=-40, af=-20, w=-70, bu=-40, bf=-30, nx=-14, fx=14, **flat),
                "io",
            ),
            (
                0.80,
                dict(
                    x=0,
                    y=-22,
                    lean=-14,
                    head=-20,
                    au=150,
                    af=170,
                    w=10,
                    bu=-120,
                    bf=-140,
                    nx=-20,
                    ny=-40,
                    na=70,
                    fx=4,
                    fy=-20,
                    fa=50,
                    spin=0,
                ),
                "out",
            ),
            *flight[:-1],
            (2.20, dict(x=2, y=14, lean=14, head=4, au=60, af=90, w=30, bu=-30, bf=0, nx=-16, fx=16, **flat), "in"),
            (2.34, dict(y=10), "out"),
            (2.7, None),
        ],
        wind=lambda t: 300 * math.sin(t * 10) if 0.5 < t < 2.1 else 0,
        blows=[1.2, 1.47, 1.74, 2.01],
    )

    clip(
        "rout",
        3.1,
        [  # down, up again with the back of the blade, and a leap into the midst of them
            (0, None),
            (0.18, dict(nx=-22, ny=-4)),
            (0.40, dict(x=-8, y=14, lean=16, head=8, au=-20, af=30, w=-60, bu=40, bf=90, nx=-30, ny=0, fx=20), "io"),
            (1.10, dict(x=-9, y=4, lean=-20, head=-10, au=184, af=204, w=-84, bu=120, bf=146, fx=22, fy=-20), "io"),
            (1.24, dict(fx=36, fy=-16)),
            (1.40, dict(lunge, **cut, nx=-32, fx=44, fy=0), "in"),
            (1.56, dict(x=6, y=28, lean=36, head=14, au=-10, af=10, w=172, bu=-20, bf=10), "out"),
            (1.73, dict(lunge, **cut, y=10, lean=10), "in"),
            (1.86, dict(x=8, y=4, lean=-16, head=-14, au=140, af=160, w=20, bu=-60, bf=-40), "out"),
            (2.10, dict(x=0, y=24, lean=30, head=6, au=-30, af=0, w=-60, bu=40, bf=80, nx=-28, fx=34), "io"),
            (
                2.38,
                dict(
                    x=2,
                    y=-54,
                    lean=-16,
                    head=4,
                    au=190,
                    af=208,
                    w=-84,
                    bu=130,
                    bf=150,
                    nx=-18,
                    ny=-64,
                    na=56,
                    fx=18,
                    fy=-74,
                    fa=16,
                ),
                "out",
            ),
            (2.60, dict(lunge, **cut, y=24, lean=36, head=12, nx=-32, fx=44, **flat), "in"),
            (2.68, dict(y=28, lean=42, au=56, af=62, w=102), "out"),
            *recover(2.84, 3.1),
        ],
        wind=lambda t: -450 if 1.2 < t < 2.7 else 0,
        blows=[1.4, 1.73, 2.6],
    )

    tusk = []
    for k in range(3):
        t = 1.77 + 0.233 * k
        if k:
            tusk.append((t - 0.12, dict(x=0, y=24, lean=34, head=24, au=10, af=20, w=150, nx=-28, fx=34), "out"))
        tusk.append((t, dict(lunge, **cut, y=14, lean=16, head=-10), "in"))
    clip(
        "stampede",
        2.9,
        [  # the weapon hangs like a trunk, two heavy steps, and it swings up three times
            (0, None),
            (0.36, dict(x=2, y=14, lean=36, head=30, au=60, af=30, w=176, bu=-30, bf=-40, nx=-18, fx=18, **flat), "io"),
            (0.66, dict(x=8, y=4, lean=28, head=18, au=70, af=50, w=150, nx=-4, ny=-40, na=-10, fx=20), "io"),
            (0.86, dict(x=0, y=20, lean=40, head=34, au=54, af=20, w=190, nx=-26, ny=0, na=0, fx=20), "in"),
            (1.16, dict(x=-8, y=4, lean=28, head=18, au=70, af=50, w=150, nx=-26, fx=14, fy=-40, fa=-12), "io"),
            (1.36, dict(x=2, y=22, lean=42, head=36, au=40, af=0, w=206, nx=-28, fx=36, fy=0, fa=0), "in"),
            (1.58, dict(x=-2, y=26, lean=42, head=34, au=-20, af=-20, w=200), "out"),
            *tusk,
            (2.36, dict(x=10, y=2, lean=-16, head=-30, au=140, af=160, w=20, bu=-70, bf=-60, nx=-28, fx=36), "out"),
            (2.5, dict(nx=-28, fx=36)),
            *recover(2.6, 2.9),
        ],
        wind=lambda t: -260 if 1.5 < t < 2.4 else 0,
        blows=[1.77, 2.0, 2.24],
    )

    orbit = []
    for k in range(3):  # turns below the blade, which draws a full moon each time
        t, w = 1.0 + 0.333 * k, 92 + 360 * k
        orbit += [
            (
                t,
                dict(
                    x=10,
                    y=22,
                    lean=20,
                    head=4,
                    au=80,
                    af=86,
                    w=w,
                    bu=-50,
                    bf=-30,
                    nx=-24,
                    ny=0,
                    na=10,
                    fx=32,
                    fy=0,
                    spin=360 * k,
                ),
                "lin",
            ),
            (
                t + 0.17,
                dict(
                    x=0,
                    y=-6,
                    lean=-8,
                    head=-12,
                    au=168,
                    af=180,
                    w=w + 170,
                    bu=150,
                    bf=170,
                    nx=-8,
                    ny=-14,
                    na=30,
                    fx=8,
                    fy=-12,
                    fa=20,
                ),
                "io",
            ),
        ]
    clip(
        "moon",
        2.4,
        [
            (0, None),
            (0.30, dict(x=-3, y=18, lean=18, head=12, au=-30, af=0, w=-80, bu=40, bf=80, nx=-20, fx=18, **flat), "io"),
            (
                0.72,
                dict(
                    x=0,
                    y=-10,
                    lean=-14,
                    head=-16,
                    au=170,
                    af=184,
                    w=-20,
                    bu=150,
                    bf=170,
                    nx=-12,
                    ny=-16,
                    na=30,
                    fx=12,
                    fy=-18,
                    fa=20,
                    spin=0,
                ),
                "io",
            ),
            *orbit[:-1],
            (1.86, dict(x=10, y=26, lean=26, head=0, au=74, af=80, w=820, nx=-24, fx=32), "out"),
            (2.06, dict(x=6, y=14, lean=10, nx=-24, na=0, fx=32)),
            (2.2, dict(fx=16, fy=0, nx=-18)),
            (2.4, None),
        ],
        wind=lambda t: -300 if 0.7 < t < 1.8 else 0,
        blows=[1.0, 1.333, 1.667],
    )

    roll = []
    for k, t in enumerate((1.13, 1.4, 1.6)):
        roll += [
            (
                t - 0.09,
                dict(
                    x=6,
                    y=12,
                    lean=2,
                    head=(-8, 8)[k % 2],
                    au=120,
                    af=150,
                    w=30,
                    bu=(40, 110)[k % 2],
                    bf=(60, 140)[k % 2],
                    wb=60,
                ),
                "out",
            ),
            (t, dict(lunge, **cut, bu=(110, 60)[k % 2], bf=(150, 66)[k % 2], wb=(0, 96)[k % 2]), "in"),
        ]
    clip(
        "drum",
        3.2,
        [  # beats the sticks together, drums on the enemy, and jumps for the last stroke
            (0, None),
            (
                0.28,
                dict(x=-2, y=10, lean=4, head=-6, au=110, af=150, w=40, bu=100, bf=150, wb=-20, nx=-20, fx=18, **flat),
                "io",
            ),
            (0.40, dict(w=10, wb=20, y=13), "in"),
            (0.52, dict(w=44, wb=-24, y=9), "out"),
            (0.62, dict(w=10, wb=20, y=13), "in"),
            (0.76, dict(w=40, wb=0, fx=18)),
            (0.88, dict(fx=32, fy=-8)),
            (1.0, dict(fx=42, fy=0, nx=-28)),
            *roll,
            (1.84, dict(x=10, y=12, lean=10, head=-4, au=100, af=140, w=40, bu=90, bf=130, wb=10)),
            (
                2.14,
                dict(x=0, y=26, lean=34, head=8, au=-40, af=-10, w=-50, bu=-40, bf=-10, wb=-50, nx=-28, fx=36),
                "io",
            ),
            (
                2.44,
                dict(
                    x=2,
                    y=-56,
                    lean=-18,
                    head=0,
                    au=186,
                    af=206,
                    w=-70,
                    bu=180,
                    bf=200,
                    wb=-60,
                    nx=-18,
                    ny=-66,
                    na=60,
                    fx=18,
                    fy=-74,
                    fa=20,
                ),
                "out",
            ),
            (2.70, dict(lunge, **cut, y=24, lean=36, head=12, bu=64, bf=70, wb=96, nx=-30, fx=42, **flat), "in"),
            (2.78, dict(y=28, lean=41, w=100, wb=104), "out"),
            *recover(2.94, 3.2),
        ],
        wind=lambda t: -400 if 1 < t < 1.7 or 2.4 < t < 2.8 else 0,
        blows=[1.13, 1.4, 1.6, 2.7],
    )

    clip(
        "star",
        2.2,
        [  # high into the sky, and down behind the point; two more turns of the wrist
            (0, None),
            (
                0.26,
                dict(x=-4, y=26, lean=36, head=4, au=-40, af=0, w=40, bu=-30, bf=10, nx=-18, fx=18, rx=0, ry=0, **flat),
                "io",
            ),
            (
                0.66,
                dict(
                    x=0,
                    y=-20,
                    lean=-10,
                    head=-14,
                    au=160,
                    af=176,
                    w=10,
                    bu=120,
                    bf=150,
                    nx=-8,
                    ny=-40,
                    na=60,
                    fx=6,
                    fy=-24,
                    fa=60,
                    ry=-120,
                ),
                "out",
            ),
            (
                0.92,
                dict(
                    x=0,
                    y=-14,
                    lean=40,
                    head=30,
                    au=96,
                    af=84,
                    w=128,
                    bu=80,
                    bf=90,
                    nx=-34,
                    ny=-60,
                    na=80,
                    fx=-14,
                    fy=-70,
                    fa=90,
                    ry=-118,
                ),
                "io",
            ),
            (1.20, dict(lunge, **cut, y=28, lean=36, nx=-32, fx=36, rx=0, ry=0, **flat), "in"),
            (1.27, dict(w=60, af=110, y=24)),
            (1.333, dict(**cut, y=26), "in"),
            (1.40, dict(w=120, af=100, y=22)),
            (1.467, dict(**cut, y=24), "in"),
            (1.66, dict(x=12, y=20, lean=24, head=-6, bu=-60, bf=-50, nx=-32, fx=36)),
            *recover(1.86, 2.2),
        ],
        wind=lambda t: 500 if 0.3 < t < 0.6 else -500 if 0.9 < t < 1.2 else 0,
        blows=[1.2],
    )

    dark = []
    for k, t in enumerate((1.2, 1.43, 1.77, 1.9, 2.27)):
        under = k % 2 == 0
        dark += [
            (
                t - 0.09,
                dict(
                    x=0,
                    y=(16, 26)[under],
                    lean=(-6, 30)[under],
                    head=0,
                    au=(130, -20)[under],
                    af=(170, 10)[under],
                    w=(-40, 200)[under],
                    bu=50,
                    bf=110,
                ),
                "out",
            ),
            (t, dict(lunge, **cut, y=22), "in"),
        ]
    clip(
        "prowl",
        2.9,
        [  # steals up bent low, the blade behind him, and is everywhere at once
            (0, None),
            (
                0.26,
                dict(x=0, y=27, lean=46, head=-16, au=-50, af=-40, w=240, bu=60, bf=130, nx=-20, fx=20, **flat),
                "io",
            ),
            (0.42, dict(x=4, y=25, nx=2, ny=-12, fx=20)),
            (0.56, dict(x=6, y=28, nx=12, ny=0, fx=20)),
            (0.70, dict(x=12, y=25, nx=12, fx=30, fy=-12)),
            (0.84, dict(x=10, y=28, lean=48, head=-18, au=-50, af=-40, w=240, nx=-4, ny=-4, fx=42, fy=0)),
            (0.96, dict(nx=-28, ny=0, x=2)),
            *dark,
            (2.42, dict(x=10, y=20, lean=18, head=-10, au=110, af=130, w=50, bu=-60, bf=-70, nx=-28, fx=42), "out"),
            *recover(2.6, 2.9),
        ],
        wind=lambda t: -500 if 1.1 < t < 2.4 else 0,
        blows=[1.2, 1.43, 1.77, 1.9, 2.27],
    )

    scoop = []
    for k, t in enumerate((1.233, 1.45, 1.9)):  # from the ground up, like a rising river, each time higher
        scoop += [
            (t - 0.11, dict(x=-8, y=24 - 3 * k, lean=34, head=6, au=-30, af=40, w=118, bu=20, bf=60), "out"),
            (t, dict(lunge, **cut, y=18 - 3 * k, lean=18), "lin"),
            (
                t + 0.07,
                dict(x=12, y=10 - 5 * k, lean=-4 * k, head=-10, au=110 + 14 * k, af=126 + 14 * k, w=50 - 14 * k),
                "out",
            ),
        ]
    clip(
        "flood",
        3.0,
        [
            (0, None),
            (0.20, dict(nx=-24, ny=-4, fx=18)),
            (0.50, dict(x=-8, y=18, lean=24, head=14, au=-20, af=30, w=116, bu=20, bf=60, nx=-30, ny=0, fx=18), "io"),
            (0.88, dict(x=-11, y=24, lean=32, head=10, au=-36, af=34, w=120, fx=18), "lin"),
            (0.96, dict(fx=32, fy=-8)),
            (1.08, dict(fx=42, fy=0)),
            *scoop,
            (2.30, dict(x=4, y=4, lean=-14, head=-24, au=150, af=166, w=6, bu=120, bf=140, nx=-26, fx=36), "io"),
            (2.56, dict(x=4, y=5, lean=-12, head=-22, fx=36)),
            *recover(2.66, 3.0),
        ],
        wind=lambda t: 300 if 1.1 < t < 2.4 else 0,
        blows=[1.233, 1.45, 1.9],
    )

    jab = [
        (1.933, cut, dict(bu=-60, bf=-80, wb=-80)),
        (2.067, dict(au=64, af=76, w=96), dict(bu=84, bf=86, wb=92)),
        (2.2, cut, dict(bu=84, bf=88, wb=92)),
    ]
    clip(
        "blaze",
        2.8,
        [  # whirls like a flame with both blades out, and stabs with one, the other, both
            (0, None),
            (
                0.34,
                dict(x=-2, y=22, lean=24, head=16, au=60, af=120, w=150, bu=60, bf=110, wb=150, nx=-18, fx=18, **flat),
                "io",
            ),
            (
                0.62,
                dict(
                    x=0,
                    y=8,
                    lean=4,
                    head=-6,
                    au=84,
                    af=90,
                    w=90,
                    bu=-84,
                    bf=-90,
                    wb=-90,
                    nx=-8,
                    ny=-3,
                    na=20,
                    fx=8,
                    fy=-3,
                    fa=20,
                    spin=0,
                ),
                "out",
            ),
            (1.00, dict(y=16, lean=-6)),
            (1.36, dict(y=2, lean=8, head=-10, au=100, af=110, w=100, bu=-100, bf=-110, wb=-100)),
            (
                1.70,
                dict(
                    x=0,
                    y=12,
                    lean=0,
                    head=-6,
                    au=70,
                    af=80,
                    w=80,
                    bu=-70,
                    bf=-80,
                    wb=-80,
                    nx=-14,
                    ny=-4,
                    fx=14,
                    fy=-4,
                    spin=1080,
                ),
                "lin",
            ),
            (1.80, dict(au=-40, af=0, w=60)),
            *[(t, dict(lunge, x=12, **a, **b, nx=-28, fx=38, **flat), "in") for t, a, b in jab],
            (
                2.40,
                dict(x=10, y=14, lean=14, head=-8, au=110, af=140, w=40, bu=-60, bf=-80, wb=-60, nx=-28, fx=38),
                "out",
            ),
            *recover(2.5, 2.8),
        ],
        wind=lambda t: 360 * math.sin(t * 14) if 0.6 < t < 1.8 else 0,
        blows=[1.933],
    )
