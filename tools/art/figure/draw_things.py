"""Things that belong to a hero's bearing. Pivot: where they stand on the ground, or where a hand holds them."""

from pen import BONE, INK, WOOD, shift


def things(part):
    p = part("t_rock")
    p.path("M -24 0 C -27 -9 -20 -19 -9 -20 C 2 -24 18 -20 22 -10 C 25 -6 25 -2 23 0 Z", "#8b8474")
    p.shade("M -24 0 C -20 -5 0 -4 8 -9 C 14 -12 20 -12 22 -10 C 25 -6 25 -2 23 0 Z")
    p.line("M -12 -15 L -6 -9 L -8 -4", INK, 1.3, 0.6)
    p = part("t_stool")  # folding, for camps
    p.path("M -15 -1 L 13 -25 L 16 -22 L -11 1 Z", WOOD, w=1.8)
    p.path("M 15 -1 L -13 -25 L -16 -22 L 11 1 Z", WOOD, w=1.8)
    p.path("M -19 -27 L 19 -27 L 18 -21 L -18 -21 Z", "accent", w=1.9)
    p = part("t_seat")  # of a lord, with a high back
    p.path("M -25 -70 C -20 -76 -14 -76 -12 -70 L -12 -27 L -25 -27 Z", WOOD)
    p.path("M -22 -66 L -15 -66 L -15 -32 L -22 -32 Z", "accent", w=1.5)
    p.path("M -25 -28 L 19 -28 L 19 -21 L -25 -21 Z", "metal", w=1.9)
    p.path("M -24 -21 L -18 -21 L -17 0 L -25 0 Z M 11 -21 L 17 -21 L 18 0 L 11 0 Z", WOOD, w=1.9)
    p.path("M -18 -21 L 11 -21 L 11 -14 C 2 -18 -8 -18 -18 -14 Z", "dark", w=1.6)
    p = part("t_chair")  # on wheels
    p.path("M -24 -62 C -21 -66 -16 -66 -15 -61 L -13 -28 L -22 -28 Z", WOOD, w=1.9)
    p.path("M -23 -31 L 20 -31 L 20 -24 L -23 -24 Z", WOOD, w=1.9)
    p.path("M 14 -24 L 19 -24 L 30 -7 L 36 -7 L 36 -3 L 26 -3 Z", WOOD, w=1.8)
    p.dot(-5, -14, 13.4, None, INK, 6)
    p.dot(-5, -14, 13.4, None, WOOD, 2.8)
    p.line("M -5 -27 L -5 -1 M -18 -14 L 8 -14 M -14 -23 L 4 -5 M -14 -5 L 4 -23", INK, 2.2)
    p.dot(-5, -14, 3.4, "metal")
    p = part("t_table")
    p.path("M -19 -35 L 21 -35 L 21 -30 L -19 -30 Z", WOOD, w=1.9)
    p.path("M -14 -30 L -9 -30 L -11 0 L -16 0 Z M 12 -30 L 17 -30 L 19 0 L 14 0 Z", WOOD, w=1.8)
    p.path("M -14 -38 L 8 -38 L 8 -35 L -14 -35 Z", BONE, w=1.5)
    p = part("t_board")  # a game of go, begun
    p.path("M -20 -19 L 20 -19 L 20 -9 L -20 -9 Z", "metal", w=1.9)
    p.path("M -16 -9 L -9 -9 L -11 0 L -15 0 Z M 9 -9 L 16 -9 L 15 0 L 11 0 Z", WOOD, w=1.8)
    for x, colour in ((-14, INK), (-8, BONE), (3, INK), (12, BONE)):
        p.dot(x, -21, 3, colour, INK, 1.2, ry=2)
    p = part("t_scales")  # for herbs: a beam on a cord, with its pans
    p.line("M 0 0 L 0 9", INK, 1.6)
    p.path("M -22 8 L 22 8 L 22 11 L -22 11 Z", "metal", w=1.6)
    p.line("M -20 11 L -27 28 M -20 11 L -13 28 M 20 11 L 13 28 M 20 11 L 27 28", INK, 1.2)
    p.path("M -29 28 L -11 28 C -13 35 -27 35 -29 28 Z M 11 28 L 29 28 C 27 35 13 35 11 28 Z", "metal", w=1.7)
    p.path("M -26 28 C -25 21 -22 25 -20 20 C -18 25 -14 22 -14 28 Z", "#6d9a52", w=1.5)
    p = part("t_child")  # wrapped up, asleep at the breast
    p.path("M -9 -8 C -4 -14 8 -13 11 -5 C 15 6 9 17 0 17 C -9 16 -14 0 -9 -8 Z", "#d9b45c", w=2)
    p.dot(4, -7, 7, "skin", INK, 1.8)
    p.line("M 3 -6 C 4 -5 6 -5 7 -6", INK, 1.3)
    p.line("M -10 0 C -3 5 5 6 12 3 M -8 8 C -3 12 4 12 9 10", "#a83a2a", 2)
    p = part("t_coffin")  # upright, to lean on
    p.path("M -13 0 L -17 -72 L -9 -92 L 11 -92 L 18 -72 L 14 0 Z", WOOD)
    p.path("M -9 -5 L -12 -71 L -6 -86 L 8 -86 L 13 -71 L 10 -5 Z", None, "metal", 1.8)
    p.path("M -7 -62 L 8 -62 L 8 -40 L -7 -40 Z", BONE, w=1.6)
    p.line("M 0.5 -58 L 0.5 -44 M -4 -54 L 5 -54 M -3 -48 L 4 -48", INK, 1.6)
    p = part("t_seal")  # of the realm, jade
    p.path("M -8 0 L -8 -9 L 8 -9 L 8 0 Z", "#8fc39a", w=1.9)
    p.path("M -5 -9 C -7 -16 0 -20 5 -16 C 8 -13 6 -9 4 -9 Z", "#8fc39a", w=1.8)
    p.line("M -7 -2 L 7 -2", "#b23a2e", 2)
    p = part("t_bell")
    p.line("M 0 -1 L 0 4", INK, 1.8)
    p.path("M -3 4 C 1 2 3 2 4 5 C 8 8 7 14 10 17 L -9 17 C -6 13 -7 8 -3 4 Z", "metal", w=1.8)
    p.dot(0, 19, 2.4, "dark", INK, 1.2)
    p = part("t_cup")
    p.path("M -7 -9 L 7 -9 C 7 -2 4 0 2 1 L 4 5 L -4 5 L -2 1 C -4 0 -7 -2 -7 -9 Z", "metal", w=1.7)
    p = part("t_dove")
    p.path("M -13 -2 C -8 -8 0 -8 6 -5 C 10 -9 15 -6 15 -2 L 19 0 L 14 1 C 10 7 0 7 -5 3 L -16 6 Z", BONE, w=1.8)
    p.path("M -3 -4 C -8 -12 -10 -18 -16 -20 C -6 -23 5 -17 5 -5 Z", BONE, w=1.8)
    p.dot(11, -3, 1.1, INK, None)
    p = part("t_ox")  # wooden, half finished
    p.path("M -22 -34 C -10 -38 10 -38 18 -34 L 18 -17 L -22 -17 Z", WOOD)
    p.path("M 16 -36 L 29 -38 L 34 -28 L 30 -22 L 17 -24 Z", WOOD, w=1.9)
    p.line("M 22 -38 C 20 -45 26 -47 28 -45", BONE, 3)
    p.path("M -19 -17 L -13 -17 L -14 0 L -18 0 Z M 9 -17 L 15 -17 L 14 0 L 10 0 Z", WOOD, w=1.8)
    p.dot(-3, -26, 5, "metal", INK, 1.7)
    p.line("M -3 -33 L -3 -19 M -10 -26 L 4 -26", INK, 1.3)
    p.dot(27, -31, 1.4, INK, None)
    p = part("t_wall")  # a merlon
    p.path("M -20 0 L -20 -24 L 22 -24 L 22 0 Z", "#9a927f")
    p.line(
        "M -20 -16 L 22 -16 M -20 -8 L 22 -8 M -6 -24 L -6 -16 M 10 -24 L 10 -16 M -12 -16 L -12 -8 M 4 -16 L 4 -8",
        INK,
        1.2,
        0.6,
    )
    p = part("t_paper")  # a letter, unrolled
    p.path("M -4 -16 L 14 -18 L 15 14 L -3 16 Z", BONE, w=1.7)
    p.path("M -6 -19 L 16 -21 L 16 -16 L -6 -14 Z M -5 13 L 17 11 L 17 16 L -5 18 Z", WOOD, w=1.5)
    p.line("M 1 -11 L 2 10 M 5.5 -11.5 L 6.5 9.5 M 10 -12 L 11 6", INK, 1.4)
    p = part("t_eye")  # on the arrow that struck it
    p.path("M -.9 -34 L .9 -34 L .9 14 L -.9 14 Z", WOOD, w=1.3)
    p.path("M 0 6 L 4 11 L 4 18 L 0 14 L -4 18 L -4 11 Z", "accent", w=1.3)
    p.path("M 0 -46 L 4 -36 L -4 -36 Z", BONE, w=1.4)
    p.dot(0, -29, 6, BONE, INK, 1.6)
    p.dot(2, -29, 2.4, INK, None)
    p = part("t_sun")
    for a in range(12):
        p.path(shift("M -3 -15 L 0 -22 L 3 -15 Z", 0, 0, 1, a * 30), "#f0b63c", w=1.4)
    p.dot(0, 0, 14, "#f4c64e", INK, 2)
    p.dot(0, 0, 9.4, None, "#d9622e", 1.8)
    p = part("t_couch")  # low, to sit and lie on
    p.path("M -42 0 L 62 0 L 62 5 L -42 5 Z", "accent", w=1.9)
    p.path("M -42 5 L 62 5 L 60 10 L -40 10 Z", WOOD, w=1.8)
    p.path("M -36 10 L -28 10 L -30 16 L -35 16 Z M 48 10 L 56 10 L 55 16 L 50 16 Z", WOOD, w=1.7)
