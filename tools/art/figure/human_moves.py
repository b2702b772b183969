"""The moves of single heroes, which figures.csv names for their skills and stages: blows with hand weapons.

A move is baked for the stances of those who have it. A blow ends with the weapon's tip in front, at the height of a body;
moves with several blows end all of them equally far in front.
"""
import math
import puppet
from human_spells import gestures, spells, tunes

def make_moves(clip, B, stance):
    clip = puppet.owned(clip, 'human', stance); flat = dict(ny=0, na=0, fy=0, fa=0)
    strikes(clip, B, flat); gestures(clip, B, flat, stance in ('fan', 'staff')); spells(clip, B, flat); tunes(clip)

def strikes(clip, B, flat):
    """With any hand weapon."""
    def recover(t, end): return [(t, dict(fx=32, fy=-8)), (t + .12, dict(fx=16, fy=0, nx=-22)), (t + .18, dict(nx=-18, ny=-3)), (end, None)]
    def turned(n): return dict(B, w=B['w'] + 360 * n)      # the weapon has gone round

    # ---- stages of a skill
    clip('thrust', 1.4, [                           # drawn back to the hip, then a long lunge
        (0, None),
        (.20, dict(nx=-24, ny=-4, fx=18, fy=0)),
        (.34, dict(x=-12, y=13, lean=-8, head=-4, au=-52, af=26, w=84, bu=30, bf=80, nx=-30, ny=0, fx=18), 'io'),
        (.64, dict(x=-15, y=15, lean=-12, head=-6, au=-62, af=18, w=86, bu=34, bf=84, fx=18), 'lin'),
        (.72, dict(fx=34, fy=-8)),
        (.80, dict(x=20, y=18, lean=30, head=10, au=82, af=87, w=89, bu=-40, bf=-16, nx=-30, fx=48, fy=0), 'in'),
        (.88, dict(x=22, y=20, lean=33, head=10, au=80, af=85, w=90, bu=-50, bf=-28), 'out'),
        (1.04, dict(x=18, y=17, lean=27, head=6, au=74, af=84, w=86, nx=-30, fx=48), 'io'),
        (1.16, dict(fx=32, fy=-8)), (1.28, dict(fx=16, fy=0, nx=-22)), (1.34, dict(nx=-18, ny=-3)),
        (1.4, None)], wind=lambda t: -700 if .68 < t < .84 else 0, blows=[.8])
    clip('sweep', 1.4, [                            # from behind the back along the ground, and up into the enemy
        (0, None),
        (.18, dict(nx=-22, ny=-4, fx=18, fy=0)),
        (.36, dict(x=-10, y=12, lean=-16, head=-2, au=-60, af=-30, w=-104, bu=70, bf=110, nx=-28, ny=0, fx=18), 'io'),
        (.58, dict(x=-12, y=15, lean=-20, head=0, au=-72, af=-46, w=-118, bu=76, bf=116, fx=18), 'lin'),
        (.70, dict(x=6, y=22, lean=16, head=10, au=6, af=20, w=-192, bu=10, bf=40, fx=34, fy=-8), 'in'),
        (.80, dict(x=18, y=18, lean=24, head=0, au=72, af=82, w=-276, bu=-44, bf=-20, nx=-28, fx=46, fy=0), 'lin'),
        (.94, dict(x=14, y=8, lean=2, head=-10, au=128, af=146, w=-330, bu=-54, bf=-30), 'out'),
        (1.08, dict(x=10, y=8, lean=2, head=-6, nx=-28, fx=46), 'io'),
        (1.18, dict(fx=32, fy=-8)), (1.30, dict(fx=16, fy=0, nx=-22)), (1.36, dict(nx=-18, ny=-3)),
        (1.4, dict(B, w=B['w'] - 360))], wind=lambda t: -500 if .64 < t < .84 else 0, blows=[.8])
    clip('leap', 1.4, [                             # up with the weapon over the head, and down on the enemy
        (0, None),
        (.16, dict(x=-6, y=20, lean=24, head=6, au=-30, af=10, w=-60, bu=40, bf=90, nx=-22, fx=20, **flat), 'io'),
        (.44, dict(x=0, y=-56, lean=-10, head=4, au=180, af=196, w=-60, bu=120, bf=140, nx=-16, ny=-64, na=54, fx=16, fy=-74, fa=20), 'out'),
        (.62, dict(x=3, y=-62, lean=-20, head=6, au=198, af=214, w=-92, bu=130, bf=150, nx=-22, ny=-72, na=62, fx=18, fy=-78, fa=10), 'io'),
        (.80, dict(x=16, y=22, lean=36, head=12, au=62, af=70, w=96, bu=-40, bf=-20, nx=-30, fx=42, **flat), 'in'),
        (.88, dict(x=17, y=26, lean=41, head=18, au=54, af=60, w=104, bu=-56, bf=-34), 'out'),
        (1.06, dict(x=15, y=22, lean=34, head=10, au=58, af=68, w=98, nx=-30, fx=42), 'io'),
        (1.18, dict(fx=28, fy=-8)), (1.30, dict(fx=16, fy=0, nx=-22)), (1.36, dict(nx=-18, ny=-3)),
        (1.4, None)], wind=lambda t: -500 if .64 < t < .82 else 0, blows=[.8])
    clip('dash', .8, [                              # low behind the level weapon, as if he had come running
        (0, None),
        (.14, dict(x=-2, y=12, lean=26, head=-4, au=-30, af=40, w=86, bu=30, bf=80, nx=-20, fx=18, **flat), 'out'),
        (.26, dict(x=16, y=20, lean=38, head=-8, au=78, af=84, w=90, bu=-70, bf=-50, nx=-40, ny=-10, na=40, fx=46, fy=0), 'in'),
        (.34, dict(x=20, y=22, lean=40, head=-8, au=76, af=82, w=91, bu=-76, bf=-56), 'out'),
        (.54, dict(x=14, y=16, lean=28, head=0, nx=-28, ny=0, na=0, fx=42)),
        (.62, dict(fx=30, fy=-8)), (.72, dict(fx=16, fy=0, nx=-20)),
        (.8, None)], settle=.2, wind=lambda t: -1100 if t < .4 else 0, blows=[.26])

    # ---- whole skills
    clip('chop', 2.2, [                             # a knee raised, the weapon behind the head, held; then down to the ground
        (0, None),
        (.16, dict(nx=-22, ny=-4)),
        (.34, dict(x=-8, y=15, lean=20, head=10, au=-20, af=20, w=-60, bu=40, bf=90, nx=-26, ny=0, fx=18, fy=0), 'io'),
        (.70, dict(x=-10, y=0, lean=-14, head=-8, au=176, af=194, w=-66, bu=130, bf=160, nx=-22, fx=14, fy=-36, fa=-6), 'io'),
        (1.04, dict(x=-13, y=1, lean=-22, head=-6, au=188, af=212, w=-106, bu=140, bf=170, fx=12, fy=-42, fa=10), 'lin'),
        (1.20, dict(x=20, y=26, lean=38, head=16, au=64, af=72, w=94, bu=-40, bf=-20, nx=-36, fx=48, fy=0, fa=0), 'in'),
        (1.28, dict(x=21, y=31, lean=44, head=20, au=55, af=61, w=102, bu=-60, bf=-40), 'out'),
        (1.66, dict(x=19, y=27, lean=38, head=10, au=58, af=66, w=98, nx=-36, fx=48), 'io'),
        *recover(1.86, 2.2)], wind=lambda t: -500 if 1.04 < t < 1.22 else 0, blows=[1.2])

    spin = []
    for k in range(4):                              # a mill that strikes each time it comes round
        t, w = .9 + .28 * k, 92 + 360 * k
        if k: spin += [(t - .19, dict(au=116, af=150, w=w - 220, x=6 + 3 * k, y=8, lean=4, head=-4, bu=70, bf=110), 'lin'), (t - .09, dict(au=130, af=156, w=w - 100), 'lin')]
        spin.append((t, dict(au=80, af=88, w=w, x=10 + 3 * k, y=14, lean=20, head=4, bu=-40, bf=-10), 'lin'))
    clip('mill', 2.5, [
        (0, None),
        (.18, dict(nx=-22, ny=-4)),
        (.34, dict(x=-8, y=16, lean=14, head=6, au=-10, af=40, w=-60, bu=60, bf=100, nx=-28, ny=0, fx=20), 'io'),
        (.58, dict(x=-6, y=4, lean=-12, head=-8, au=140, af=170, w=-200, bu=90, bf=130, fx=20, fy=0), 'io'),
        (.74, dict(x=2, au=150, af=174, w=-60, fx=34, fy=-8), 'lin'),
        (.88, dict(fx=42, fy=0)), *spin,
        (1.84, dict(x=20, y=20, lean=28, head=8, au=70, af=78, w=1180, bu=-56, bf=-34, nx=-28, fx=42), 'out'),
        (2.06, dict(x=16, y=16, lean=20, head=2, nx=-28, fx=42)),
        (2.2, dict(fx=32, fy=-8)), (2.32, dict(fx=16, fy=0, nx=-22)), (2.4, dict(nx=-18, ny=-3)),
        (2.5, turned(3))], wind=lambda t: -420 if .6 < t < 1.8 else 0, blows=[.9, 1.18, 1.46, 1.74])

    bouts = []
    for k in range(4):                              # a cut from above, a stab, a cut, a stab
        t = .9 + .28 * k
        high = dict(x=4, y=6, lean=-14, head=-8, au=150, af=176, w=-50, bu=90, bf=130)
        back = dict(x=-6, y=17, lean=8, head=0, au=-44, af=36, w=87, bu=40, bf=90)
        if k: bouts.append((t - .14, back if k % 2 else high, 'out'))
        bouts.append((t, dict(x=14, y=14, lean=20, head=4, au=78, af=85, w=91, bu=-40, bf=-10), 'in'))
    clip('duel', 2.4, [
        (0, None),
        (.18, dict(nx=-22, ny=-4)),
        (.34, dict(x=-8, y=14, lean=16, head=6, au=-10, af=40, w=-40, bu=60, bf=100, nx=-30, ny=0, fx=20), 'io'),
        (.70, dict(high, x=-6), 'io'), (.74, dict(fx=32, fy=-8)), (.88, dict(fx=42, fy=0)), *bouts,
        (1.84, dict(x=12, y=4, lean=-2, head=-8, au=120, af=140, w=40, bu=-60, bf=-40, nx=-30, fx=42), 'out'),
        (2.02, dict(x=10, y=8, lean=2, head=-4, nx=-30, fx=40)),
        *recover(2.12, 2.4)], wind=lambda t: -420 if .8 < t < 1.8 else 0, blows=[.9, 1.18, 1.46, 1.74])

    stabs = []
    for k, t in enumerate((.8, .98, 1.16, 1.34, 1.66)):    # quick ones, and one with the whole body
        far = .17 if k == 4 else .09
        stabs += [(t - far, dict(x=-4 if k < 4 else -12, lean=12 if k < 4 else -6, au=-36, af=44 + 6 * (k % 2), w=87, bu=40, bf=90), 'out'),
                  (t, dict(x=14, y=18, lean=28, head=6, au=82 - 6 * (k % 2), af=88 - 4 * (k % 2), w=88 + 4 * (k % 2), bu=-30, bf=0), 'in')]
    clip('flurry', 2.4, [
        (0, None),
        (.18, dict(nx=-24, ny=-4)),
        (.32, dict(x=-8, y=18, lean=10, head=2, au=-46, af=30, w=86, bu=40, bf=90, nx=-34, ny=0, fx=18), 'io'),
        (.56, dict(x=-10, y=20, lean=8, head=0, fx=18), 'lin'), (.64, dict(fx=32, fy=-8)), (.74, dict(fx=42, fy=0)), *stabs,
        (1.74, dict(x=17, y=22, lean=34, head=10, au=78, af=84, w=90, bu=-50, bf=-30, nx=-34, fx=42), 'out'),
        (1.98, dict(x=14, y=18, lean=28, head=6, nx=-34, fx=42), 'io'),
        *recover(2.1, 2.4)], wind=lambda t: -500 if .7 < t < 1.7 else 0, blows=[.8, .98, 1.16, 1.34, 1.66])

    up, cut = (150, 176, -40), (72, 80, 92)
    def hands(near, far): return dict(zip(('au', 'af', 'w', 'bu', 'bf', 'wb'), near + far))
    clip('scissors', 2.4, [                         # two weapons by turns, then both
        (0, None),
        (.18, dict(nx=-22, ny=-4)),
        (.36, dict(x=-8, y=16, lean=22, head=8, au=-30, af=30, w=-60, bu=-40, bf=20, wb=-60, nx=-28, ny=0, fx=18), 'io'),
        (.62, dict(x=-6, y=2, lean=-14, head=-10, **hands((130, 150, 10), (140, 160, 0)), fx=18), 'io'), (.74, dict(fx=34, fy=-8)),
        (.90, dict(x=12, y=14, lean=22, head=4, **hands(cut, up), nx=-28, fx=44, fy=0), 'in'),
        (1.14, dict(x=14, y=18, lean=26, head=8, **hands(up, cut)), 'in'),
        (1.38, dict(x=12, y=14, lean=22, head=4, **hands(cut, up)), 'in'),
        (1.62, dict(x=4, y=6, lean=-16, head=-10, **hands((170, 200, -70), (160, 190, -50)), nx=-24, fx=38), 'out'),
        (1.78, dict(x=14, y=24, lean=32, head=12, **hands(cut, (64, 70, 100))), 'in'),
        (1.86, dict(x=15, y=28, lean=38, head=14, **hands((62, 68, 102), (52, 58, 110))), 'out'),
        (2.06, dict(x=14, y=24, lean=30, head=8, nx=-28, fx=44)),
        (2.16, dict(fx=32, fy=-8)), (2.26, dict(fx=16, fy=0, nx=-22)), (2.32, dict(nx=-18, ny=-3)),
        (2.4, None)], wind=lambda t: -400 if .8 < t < 1.8 else 0, blows=[.9, 1.14, 1.38, 1.78])

    over = []                                       # a somersault turns about the waist, not about the feet
    for k in range(13):
        a, u = 30 * k, k / 12
        h = 64 * 4 * u * (1 - u) * .9 + 8 * (1 - u)
        over.append((.46 + .60 * u, dict(rx=-62 * math.sin(math.radians(a)), ry=62 * (math.cos(math.radians(a)) - 1) - h, rr=a), 'lin'))
    clip('somersault', 2.2, [
        (0, None),
        (.24, dict(x=-4, y=24, lean=34, head=10, au=-40, af=0, w=-60, bu=-40, bf=0, nx=-20, fx=18, **flat), 'io'),
        (.45, dict(x=2, y=-2, lean=6, head=-6, au=150, af=170, w=0, bu=150, bf=170, rx=0, ry=0, rr=0), 'in'), *over,
        (.62, dict(x=0, y=10, lean=34, head=40, au=60, af=110, w=10, bu=60, bf=110, nx=-4, ny=-34, na=20, fx=14, fy=-38, fa=10), 'out'),
        (.90, dict(x=0, y=8, lean=26, head=30, au=110, af=150, w=-30, bu=90, bf=130, nx=-6, ny=-32, fx=16, fy=-34), 'lin'),
        (1.06, dict(x=0, y=0, lean=-10, head=0, au=180, af=204, w=-80, bu=130, bf=150, nx=-18, ny=-12, na=10, fx=20, fy=-16, fa=-10), 'lin'),
        (1.20, dict(x=17, y=24, lean=36, head=14, au=64, af=72, w=94, bu=-40, bf=-20, nx=-32, fx=42, rx=0, ry=0, rr=360, **flat), 'in'),
        (1.28, dict(x=18, y=29, lean=42, head=18, au=55, af=61, w=102, bu=-60, bf=-40), 'out'),
        (1.64, dict(x=16, y=25, lean=36, head=10, au=58, af=66, w=98, nx=-32, fx=42), 'io'),
        (1.86, dict(fx=32, fy=-8)), (1.98, dict(fx=16, fy=0, nx=-22)), (2.04, dict(nx=-18, ny=-3)),
        (2.2, dict(B, rr=360))], lead={}, wind=lambda t: 0, blows=[1.2])

    clip('soar', 2.2, [                             # flies at the enemy behind the point of the weapon
        (0, None),
        (.20, dict(nx=-24, ny=-4)),
        (.36, dict(x=-10, y=20, lean=30, head=0, au=-50, af=20, w=84, bu=40, bf=90, nx=-30, ny=0, fx=16, fy=0), 'io'),
        (.70, dict(x=-13, y=23, lean=34, head=-2, au=-56, af=14, w=86, fx=16, nx=-30, **flat), 'lin'),
        (.96, dict(x=2, y=-30, lean=46, head=10, au=-30, af=40, w=86, bu=-10, bf=30, nx=-46, ny=-46, na=70, fx=22, fy=-58, fa=10), 'out'),
        (1.20, dict(x=16, y=-18, lean=66, head=18, au=92, af=90, w=92, bu=-70, bf=-86, nx=-32, ny=-56, na=86, fx=-16, fy=-38, fa=74), 'in'),
        (1.32, dict(x=19, y=-12, lean=66, head=18, au=90, af=89, w=93, nx=-30, ny=-50, fx=-8, fy=-30), 'lin'),
        (1.50, dict(x=16, y=24, lean=34, head=8, au=74, af=84, w=92, bu=-40, bf=-10, nx=-30, fx=40, **flat), 'in'),
        (1.72, dict(x=14, y=18, lean=26, head=4, nx=-30, fx=40), 'out'),
        *recover(1.88, 2.2)], wind=lambda t: -1100 if .8 < t < 1.4 else 0, blows=[1.2])

    clip('drag', 2.4, [                             # the blade drawn along the ground behind him, then over the head
        (0, None),
        (.16, dict(nx=-22, ny=-5)),
        (.34, dict(x=-2, y=16, lean=32, head=2, au=-50, af=-30, w=-108, bu=-10, bf=30, nx=-30, ny=0, fx=22, fy=0), 'io'),
        (.50, dict(nx=-30, fx=30, fy=-8)), (.62, dict(x=4, y=14, fx=38, fy=0, nx=-34)), (.74, dict(nx=-10, ny=-10)),
        (.86, dict(x=0, y=17, lean=34, head=0, au=-56, af=-36, w=-110, bu=0, bf=40, nx=-22, ny=0, fx=30), 'lin'),
        (1.06, dict(x=4, y=7, lean=-8, head=-10, au=150, af=174, w=-30, bu=110, bf=140, nx=-30, fx=36, fy=-9), 'io'),
        (1.20, dict(x=18, y=22, lean=32, head=8, au=68, af=76, w=92, bu=-40, bf=-10, nx=-32, fx=46, fy=0), 'in'),
        (1.30, dict(x=19, y=27, lean=38, head=10, au=58, af=64, w=103, bu=-60, bf=-40), 'out'),
        (1.56, dict(x=15, y=22, lean=28, head=4, au=60, af=70, w=100, nx=-32, fx=46, grip=1)),
        (1.82, dict(x=2, y=6, lean=-6, head=-8, au=30, af=62, w=8, bu=64, bf=150, grip=0, nx=-24, fx=30), 'io'),   # and strokes his beard
        (2.12, dict(x=2, y=6, lean=-7, head=-10, au=30, af=62, w=8, bu=58, bf=140, grip=0, nx=-24, fx=30)),
        (2.24, dict(fx=20, fy=-5)), (2.32, dict(fx=16, fy=0, nx=-18, ny=-3)),
        (2.4, dict(B, grip=1))], wind=lambda t: -700 if t < .9 else -300 if t < 1.3 else 0, blows=[1.2])

    clip('roar', 2.4, [                             # the weapon planted, a breath that lifts the chest, and a shout
        (0, None),
        (.20, dict(y=8, lean=6, head=8, au=20, af=70, w=4, grip=1)), (.26, dict(nx=-24, ny=-6)),
        (.38, dict(x=-2, y=14, lean=12, head=12, au=50, af=84, w=2, bu=20, bf=60, nx=-32, ny=0, fx=26, grip=0), 'io'),
        (.90, dict(x=-9, y=6, lean=-22, head=-34, au=92, af=96, w=2, bu=-60, bf=-90, nx=-32, fx=26, grip=0), 'io'),
        (1.08, dict(x=-11, y=6, lean=-27, head=-40, au=96, af=100, w=2, bu=-70, bf=-104), 'lin'),
        (1.20, dict(x=14, y=22, lean=40, head=0, au=58, af=100, w=14, bu=100, bf=98, nx=-34, fx=34), 'in'),
        *[(1.28 + .07 * k, dict(x=14 + k % 2 * 2, y=22, lean=40 + k % 2 * 3, head=(-6, 4)[k % 2], bu=100 + k % 2 * 5), 'lin') for k in range(8)],
        (1.92, dict(x=10, y=16, lean=26, head=4, au=50, af=90, w=10, bu=70, bf=90, nx=-34, fx=34, grip=0)),
        (2.10, dict(nx=-24, ny=-4, fx=24, fy=0)), (2.26, dict(nx=-16, ny=0, fx=18, fy=-3)),
        (2.4, dict(B, grip=1))], wind=lambda t: 260 if .4 < t < 1.1 else -1100 if 1.15 < t < 1.9 else 0, blows=[1.2])

    clip('bulwark', 2.2, [                          # beats on the shield, lifts it, and plants it in the ground
        (0, None),
        (.24, dict(x=-2, y=12, lean=10, head=6, au=20, af=60, w=20, bu=60, bf=96, nx=-20, fx=18, **flat), 'io'),
        (.36, dict(au=70, af=108, w=50), 'in'), (.48, dict(au=30, af=70, w=16), 'out'), (.60, dict(au=70, af=108, w=50), 'in'),
        (.90, dict(x=-6, y=-2, lean=-14, head=-20, au=150, af=170, w=4, bu=140, bf=150, wb=0, nx=-20, fx=16, fy=-20), 'io'),
        (1.02, dict(x=-7, y=-2, lean=-16, head=-22, au=156, af=176, w=0, bu=146, bf=156, fx=18, fy=-24), 'lin'),
        (1.16, dict(x=10, y=24, lean=14, head=2, au=120, af=150, w=20, bu=56, bf=70, wb=0, nx=-32, fx=32, fy=0), 'in'),
        (1.24, dict(x=10, y=27, lean=17, head=0, bu=50, bf=66), 'out'),
        (1.78, dict(x=10, y=25, lean=14, head=-2, au=124, af=156, w=14, bu=54, bf=70, nx=-32, fx=32), 'io'),
        (1.94, dict(fx=24, fy=-6)), (2.06, dict(fx=16, fy=0, nx=-20)), (2.12, dict(nx=-17, ny=-3)),
        (2.2, None)], wind=lambda t: -300 if 1.1 < t < 1.8 else 0, blows=[1.16])

    clip('eye', 2.4, [                              # tears the arrow out of his eye, eats what hangs on it, and strikes
        (0, None),
        (.20, dict(x=-6, y=8, lean=-10, head=-10, au=10, af=40, w=30, bu=90, bf=168, nx=-20, fx=17, **flat), 'out'),
        (.48, dict(x=-4, y=14, lean=18, head=28, bu=80, bf=172), 'io'),
        (.58, dict(x=-8, y=4, lean=-20, head=-26, au=-20, af=10, w=40, bu=120, bf=96), 'in'),
        (.78, dict(x=-7, y=4, lean=-18, head=-20, bu=126, bf=104)), (.94, dict(x=-4, y=6, lean=-4, head=-8, bu=66, bf=160)),
        (1.06, dict(x=-6, y=8, lean=-10, head=-12, au=150, af=176, w=-40, bu=60, bf=150, fx=26, fy=-8), 'io'),
        (1.20, dict(x=14, y=18, lean=28, head=8, au=72, af=80, w=92, bu=-50, bf=-30, nx=-30, fx=42, fy=0), 'in'),
        (1.30, dict(x=15, y=21, lean=32, head=6, au=62, af=68, w=100), 'out'),
        (1.76, dict(x=14, y=17, lean=24, head=0, nx=-30, fx=42), 'io'),
        (1.98, dict(fx=32, fy=-8)), (2.12, dict(fx=16, fy=0, nx=-22)), (2.2, dict(nx=-18, ny=-3)),
        (2.4, None)], blows=[1.2])
