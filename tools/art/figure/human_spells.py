"""Moves without a blow of the weapon: orders, spells, help, music. See human_moves.py."""
import math

def gestures(clip, B, flat, afar):
    """With one hand free: orders, spells and help."""
    clip('command', 2.2, [                          # the arm raised high and held, then pointed at the enemy
        (0, None),
        (.26, dict(x=-3, y=10, lean=14, head=14, au=-10, af=50, w=10, bu=10, bf=60, **flat), 'io'),
        (.60, dict(x=-4, y=0, lean=-8, head=-16, au=168, af=178, w=2, bu=-30, bf=-10, nx=-17, fx=14), 'out'),
        (1.04, dict(x=-5, y=0, lean=-11, head=-18, au=174, af=184, w=-6, bu=-34, bf=-14, fx=14), 'lin'), (1.12, dict(fx=26, fy=-12)),
        (1.20, dict(x=10, y=12, lean=16, head=0, au=88, af=91, w=88, bu=-60, bf=-80, nx=-24, fx=38, fy=0), 'in'),
        (1.28, dict(x=11, y=14, lean=19, head=-2, au=86, af=90, w=90), 'out'),
        (1.80, dict(x=10, y=11, lean=14, head=-4, au=87, af=91, w=88, bu=-56, bf=-74, nx=-24, fx=38), 'io'),
        (1.96, dict(fx=26, fy=-6)), (2.08, dict(fx=16, fy=0, nx=-18, ny=-3)),
        (2.2, None)], wind=lambda t: -500 if .5 < t < 1.8 else 0, blows=[1.2])

    clip('grasp', 2.4, [                            # a hand reaches up, closes, and drags down what it holds
        (0, None),
        (.34, dict(x=-6, y=14, lean=22, head=26, au=0, af=90, w=-10, bu=20, bf=120, nx=-20, fx=18, **flat), 'io'),
        (.84, dict(x=5, y=0, lean=4, head=-18, au=-40, af=0, w=-40, bu=118, bf=128, nx=-20, fx=20), 'io'),
        (1.06, dict(x=7, y=0, lean=7, head=-20, au=-46, af=-8, w=-46, bu=126, bf=138), 'lin'),
        (1.20, dict(x=-8, y=26, lean=20, head=14, au=84, af=92, w=60, bu=30, bf=100, nx=-30, fx=26), 'in'),
        (1.30, dict(x=-9, y=29, lean=24, head=12, au=80, af=86, w=72, bu=20, bf=92), 'out'),
        (1.84, dict(x=-7, y=25, lean=18, head=2, au=82, af=90, w=64, bu=24, bf=98, nx=-30, fx=26), 'io'),
        (2.06, dict(nx=-22, ny=-4, fx=20, fy=0)), (2.2, dict(nx=-16, ny=0, fx=18, fy=-3)),
        (2.4, None)], wind=lambda t: 300 if .6 < t < 1.2 else -200 if t < 1.5 else 0, blows=[1.2])

    clip('feint', 2.2, [                            # one hand shows where nothing comes; the other throws from behind the back
        (0, None),
        (.26, dict(x=-5, y=12, lean=14, head=16, au=0, af=70, w=10, bu=10, bf=110, nx=-20, fx=18, **flat), 'io'),
        (.54, dict(x=9, y=8, lean=20, head=-6, au=-60, af=-96, w=-70, bu=112, bf=122, nx=-22, fx=26), 'out'),
        (1.00, dict(x=10, y=9, lean=22, head=-8, au=-64, af=-104, w=-74, bu=116, bf=128, nx=-22, fx=26), 'lin'),
        (1.08, dict(fx=32, fy=-8)),
        (1.20, dict(x=12, y=15, lean=18, head=4, au=92, af=102, w=66, bu=-70, bf=-100, nx=-24, fx=40, fy=0), 'in'),
        (1.30, dict(x=13, y=13, lean=12, head=-6, au=112, af=126, w=40, bu=-78, bf=-110), 'out'),
        (1.70, dict(x=11, y=11, lean=9, head=-6, au=106, af=120, w=46, nx=-24, fx=40), 'io'),
        (1.90, dict(fx=26, fy=-6)), (2.04, dict(fx=16, fy=0, nx=-18, ny=-3)),
        (2.2, None)], wind=lambda t: -300 if 1.1 < t < 1.5 else 0, blows=[1.2])

    clip('heaven', 2.4, [                           # both arms call the sky, trembling, and bring it down
        (0, None),
        (.30, dict(x=-3, y=18, lean=30, head=34, au=10, af=60, w=20, bu=10, bf=70, **flat), 'io'),
        (.66, dict(x=-3, y=0, lean=-12, head=-30, au=160, af=172, w=0, bu=150, bf=166, nx=-17, fx=15), 'io'),
        *[(.74 + .07 * k, dict(au=162 + k % 2 * 8, af=176 + k % 2 * 6, w=k % 2 * 8 - 4, bu=152 + k % 2 * 8, bf=168 + k % 2 * 6), 'lin') for k in range(6)],
        (1.12, dict(x=-5, y=-1, lean=-16, head=-34, nx=-22, ny=-6, fx=18, fy=-5)),
        (1.24, dict(x=6, y=30, lean=26, head=14, au=50, af=74, w=14, bu=50, bf=66, nx=-30, ny=0, na=0, fx=26, fy=0), 'in'),
        (1.34, dict(x=6, y=33, lean=30, head=18, au=44, af=70, w=16, bu=42, bf=58), 'out'),
        (1.80, dict(x=5, y=30, lean=24, head=6, nx=-30, fx=26), 'io'),
        (2.10, dict(y=10, nx=-20, ny=-4, fx=20, fy=0)), (2.22, dict(nx=-16, ny=0, fx=18, fy=-3)),
        (2.4, None)], wind=lambda t: 500 if .5 < t < 1.2 else -300 if t < 1.6 else 0, blows=[1.24])

    clip('bless', 2.4, [                            # a bow, then both arms open wide over everybody
        (0, None),
        (.40, dict(x=2, y=10, lean=34, head=44, au=56, af=104, w=10, bu=60, bf=110, **flat), 'io'),
        (.62, dict(x=2, y=10, lean=35, head=46, au=56, af=104, w=10, bu=60, bf=110), 'lin'),
        (1.20, dict(x=-3, y=0, lean=-12, head=-20, au=112, af=128, w=40, bu=-104, bf=-128, nx=-17, fx=15), 'io'),
        (1.74, dict(x=-4, y=1, lean=-14, head=-22, au=120, af=138, w=32, bu=-112, bf=-136, nx=-17, fx=15), 'lin'),
        (2.4, None)], wind=lambda t: -160 if .7 < t < 1.9 else 0, blows=[1.2])

    # the gourd is in the near hand, or in the far one of somebody with a weapon
    def cup(u, f, w): return dict(au=u, af=f, w=w) if afar else dict(bu=u, bf=f, wb=w)
    def rest(u, f): return dict(bu=u, bf=f) if afar else dict(au=u, af=f, w=40)
    clip('drink', 2.4, [                            # a long draught, unsteady, and what is left over for the enemy
        (0, None),
        (.30, dict(x=2, y=8, lean=12, head=4, **cup(50, 130, 10), **rest(-10, 20), **flat), 'io'),
        (.52, dict(x=-4, y=5, lean=-14, head=-30, **cup(96, 190, -116), **rest(-40, -20), nx=-18, fx=17)),
        (.70, dict(x=-6, y=7, lean=-20, head=-38, **cup(104, 194, -130))), (.84, dict(x=-4, y=5, lean=-16, head=-32, **cup(98, 190, -120))),
        (.98, dict(x=-7, y=7, lean=-22, head=-40, **cup(106, 194, -134), fx=17)), (1.08, dict(fx=26, fy=-8)),
        (1.20, dict(x=11, y=14, lean=24, head=4, **cup(84, 90, 84), **rest(-50, -30), nx=-22, fx=36, fy=0), 'in'),
        (1.30, dict(x=13, y=16, lean=28, head=2, **cup(78, 84, 104)), 'out'),
        (1.60, dict(x=6, y=10, lean=6, head=-12, **cup(70, 90, 70), nx=-22, fx=36)), (1.84, dict(x=10, y=12, lean=16, head=10, **cup(60, 84, 50), fx=36)),
        (2.02, dict(fx=24, fy=-6)), (2.14, dict(fx=16, fy=0, nx=-18, ny=-3)),
        (2.4, None)], blows=[1.2])

def spells(clip, B, flat):
    """With a fan, a brush, a flute or a light sword."""
    clip('wind', 2.6, [                             # upright, the fan draws circles over the head until the wind comes
        (0, None),
        (.30, dict(x=-1, y=4, lean=2, head=6, au=50, af=110, w=10, bu=40, bf=124, nx=-10, fx=10, **flat), 'io'),
        (.58, dict(x=-2, y=0, lean=-5, head=-14, au=130, af=150, w=-40, bu=40, bf=130), 'io'),
        *[(.58 + .16 * k, dict(au=(164, 130)[k % 2], af=(200, 140)[k % 2], w=(40, -50)[k % 2], lean=(-8, -3)[k % 2], bu=40, bf=132), 'io') for k in range(1, 5)],
        (1.26, dict(nx=-10, fx=20, fy=-8)),
        (1.40, dict(x=8, y=9, lean=14, head=2, au=76, af=84, w=76, bu=30, bf=124, nx=-18, fx=30, fy=0), 'in'),
        (1.52, dict(x=9, y=10, lean=17, head=0, au=64, af=70, w=96), 'out'),
        (2.00, dict(x=7, y=7, lean=10, head=-6, au=70, af=80, w=84, bu=30, bf=124, nx=-18, fx=30), 'io'),
        (2.20, dict(fx=22, fy=-5)), (2.34, dict(fx=16, fy=0, nx=-16)),
        (2.6, None)], wind=lambda t: -160 - 700 * min(t, 1.3) / 1.3 if .4 < t < 2.1 else 0, blows=[1.4])

    strokes = [(120, 140, 40), (60, 70, 90), (140, 168, 10), (40, 60, 100), (100, 150, 20), (70, 72, 88), (146, 160, 20), (36, 54, 104)]
    clip('write', 2.6, [                            # strokes in the air, and a last dot
        (0, None),
        (.28, dict(x=-2, y=6, lean=4, head=6, au=40, af=110, w=20, bu=-20, bf=-60, nx=-16, fx=17, **flat), 'io'),
        *[(.46 + .10 * k, dict(zip(('au', 'af', 'w'), s), lean=(10, 2)[k % 2], head=(-4, 4)[k % 2], x=(4, -1)[k % 2]), 'io') for k, s in enumerate(strokes)],
        (1.34, dict(x=-8, y=4, lean=-12, head=-10, au=40, af=150, w=10, bu=-30, bf=-70, fx=17)), (1.42, dict(fx=28, fy=-8)),
        (1.50, dict(x=12, y=12, lean=20, head=2, au=86, af=90, w=88, bu=-60, bf=-80, nx=-22, fx=38, fy=0), 'in'),
        (1.96, dict(x=12, y=12, lean=20, head=0, au=86, af=90, w=88, bu=-58, bf=-78, nx=-22, fx=38)),
        (2.18, dict(fx=26, fy=-6)), (2.32, dict(fx=16, fy=0, nx=-18, ny=-3)),
        (2.6, None)], wind=lambda t: -200 if .4 < t < 1.9 else 0, blows=[1.5])

    clip('flute', 2.6, [                            # plays, swaying, and sends the last note across the field
        (0, None),
        (.36, dict(x=-1, y=5, lean=3, head=8, au=62, af=140, w=84, bu=70, bf=128, nx=-12, fx=14, **flat), 'io'),
        (.64, dict(x=3, y=7, lean=9, head=14, au=66, af=142, w=82, bu=76, bf=126), 'io'), (.92, dict(x=-4, y=4, lean=-6, head=-6, au=70, af=146, w=72, bu=84, bf=132), 'io'),
        (1.16, dict(x=2, y=7, lean=8, head=12, au=64, af=142, w=84, bu=74, bf=126, fx=14), 'io'), (1.30, dict(x=-5, y=2, lean=-10, head=-14, au=74, af=150, w=64, bu=88, bf=136, fx=18, fy=-8), 'io'),
        (1.44, dict(x=7, y=10, lean=16, head=0, au=90, af=100, w=70, bu=-50, bf=-70, nx=-20, fx=30, fy=0), 'in'),
        (1.96, dict(x=6, y=8, lean=10, head=-6, au=100, af=112, w=60, bu=-56, bf=-80, nx=-20, fx=30), 'out'),
        (2.18, dict(fx=22, fy=-5)), (2.32, dict(fx=16, fy=0, nx=-16)),
        (2.6, None)], wind=lambda t: -130 * (1 + math.sin(t * 5)) if .3 < t < 2 else 0, blows=[1.44])

    clip('dance', 2.6, [                            # sleeves that fly by turns, a deep bend backwards, and both sleeves forward
        (0, None),
        (.30, dict(x=-3, y=8, lean=12, head=16, au=0, af=60, w=20, bu=0, bf=50, nx=-14, fx=14, **flat), 'io'),
        (.58, dict(x=3, y=-2, lean=8, head=-10, au=150, af=190, w=-30, bu=-70, bf=-100, nx=-24, ny=-20, na=50, fx=10), 'io'),
        (.86, dict(x=-3, y=-1, lean=-8, head=8, au=-70, af=-110, w=-60, bu=150, bf=196, nx=-12, ny=0, na=0, fx=20, fy=-22, fa=-10), 'io'),
        (1.18, dict(x=-2, y=12, lean=-40, head=-56, au=150, af=176, w=-20, bu=130, bf=150, nx=-18, fx=20, fy=0, fa=0), 'io'),
        (1.30, dict(x=-2, y=13, lean=-43, head=-60, au=156, af=184, w=-30, bu=136, bf=156), 'lin'),
        (1.46, dict(x=9, y=10, lean=22, head=2, au=84, af=90, w=72, bu=72, bf=84, nx=-20, fx=28), 'in'),
        (1.56, dict(x=10, y=12, lean=25, head=0, au=78, af=84, w=84, bu=66, bf=76), 'out'),
        (1.98, dict(x=6, y=7, lean=8, head=-8, au=100, af=120, w=40, bu=-60, bf=-90, nx=-20, fx=28), 'io'),
        (2.18, dict(fx=22, fy=-5)), (2.32, dict(fx=16, fy=0, nx=-16)),
        (2.6, None)], wind=lambda t: 200 * math.sin(t * 6) if .3 < t < 2 else 0, blows=[1.46])

    clip('bump', .9, [                              # the belly first
        (0, None),
        (.12, dict(x=-8, y=12, lean=22, head=10, au=-20, af=20, bu=-20, bf=20, nx=-20, fx=18, **flat), 'out'),
        (.26, dict(x=18, y=2, lean=-30, head=-20, au=-60, af=-90, w=-60, bu=-70, bf=-100, nx=-26, ny=-10, na=40, fx=30, fy=-12, fa=-20), 'in'),
        (.38, dict(x=16, y=6, lean=-24, head=-10, au=-50, af=-70, bu=-60, bf=-80, nx=-20, ny=0, na=0, fx=32, fy=0, fa=0)),
        (.54, dict(x=4, y=12, lean=10, head=16, au=30, af=60, w=30, bu=20, bf=60, nx=-20, fx=32)), (.68, dict(fx=20, fy=-6)), (.78, dict(fx=16, fy=0, nx=-16)),
        (.9, None)], settle=.2, blows=[.26])

def tunes(clip):
    """With a zither."""
    strums = []
    for k in range(4):
        t = .9 + .28 * k
        if k: strums.append((t - .14, dict(au=(100, 130)[k % 2], af=(150, 180)[k % 2], lean=-6, head=(-16, 8)[k % 2], y=4), 'out'))
        strums.append((t, dict(au=52, af=62, lean=18, head=(14, 4)[k % 2], y=11), 'in'))
    clip('strings', 2.4, [                          # strikes the strings faster and faster, and throws the hand up
        (0, None),
        (.24, dict(y=8, lean=12, head=18, au=30, af=70, nx=-18, fx=18)), (.38, dict(au=10, af=50)), (.50, dict(au=34, af=76)),
        (.74, dict(x=-3, y=3, lean=-12, head=-18, au=130, af=180, bu=20, bf=88, wb=-14), 'io'), *strums,
        (1.92, dict(x=-3, y=3, lean=-14, head=-26, au=140, af=170, nx=-18, fx=18), 'out'),
        (2.14, dict(x=-2, lean=-10, head=-20, au=134, af=164)),
        (2.4, None)], wind=lambda t: -500 if .7 < t < 2 else 0, blows=[.9, 1.18, 1.46, 1.74])
