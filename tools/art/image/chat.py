"""The 120 faces of the chat: six people with twenty expressions each, in the manner of icons/face."""

from kit import GOLD, INK, RED, Pic

HAIR, WHITE, TEAR, HEART, MOUTH = ["#7a5a50", "#3c2a24"], "#fffdf4", "#8fd0ff", "#e8404a", ["#a8321f", "#6b1810"]
FAIR, RUDDY, DARK, PALE = (
    ["#ffe9c4", "#f6cf98", "#dba467"],
    ["#f09a78", "#dc6a4c", "#b84630"],
    ["#dcae80", "#c08c5c", "#98663c"],
    ["#fff4e4", "#ffe0c8", "#f0bc9c"],
)
FRINGE = "M17 66C18 40 40 26 64 26C88 26 110 40 111 66C98 52 82 48 64 48C46 48 30 52 17 66Z"
EYES = (43, 85)


# ---- People: what lies behind the head, the skin, and what lies on it
def head(p, skin):
    p.circ(64, 74, 48, skin, INK, 5)


def lord(p):
    p.o("M64 26C50 24 46 8 64 4C82 8 78 24 64 26Z", HAIR)
    head(p, FAIR)
    p.o(FRINGE, HAIR, 4.5).l("M52 24H76", INK, 12).l("M53 24H75", "#e2574a", 5)


def general(p):
    head(p, RUDDY)
    p.o("M40 110Q64 122 88 110Q80 124 64 126Q48 124 40 110Z", HAIR, 3)
    p.o(
        "M14 66C10 34 34 12 56 14Q64 2 76 12C100 16 118 36 114 66C98 50 82 46 64 46C46 46 30 50 14 66Z",
        ["#6cbc74", "#2f6b3a"],
        4.5,
    )
    p.circ(64, 33, 7, GOLD, INK, 3)


def brawler(p):
    p.o(
        "M16 64L3 78L14 84L5 100L21 101L19 118L36 114L42 126L56 120L64 127L72 120L86 126L92 114L109 118L107 101L123 "
        "100L114 84L125 78L112 64Z",
        HAIR,
        3,
    )
    p.o("M24 44L22 20L40 26L46 8L62 20L78 6L86 24L106 18L104 44Z", HAIR, 4)
    p.circ(64, 72, 45, DARK, INK, 5)
    p.o("M19 56Q64 34 109 56L103 38Q64 16 25 38Z", RED, 4)


def lady(p):
    for x in (28, 100):
        p.circ(x, 30, 19, HAIR, INK, 4.5)
    head(p, PALE)
    p.o("M15 84C10 42 38 24 64 24C90 24 118 42 113 84C104 58 80 56 64 40C48 56 24 58 15 84Z", HAIR, 4.5)
    for dx, dy in ((0, -8), (8, -2), (5, 7), (-5, 7), (-8, -2)):
        p.circ(30 + dx, 36 + dy, 6, "#ffb0c0", INK, 2)
    p.circ(30, 36, 4, GOLD[0]).ell(64, 54, 2.5, 4, HEART)


def sage(p):
    for x, d in ((22, -1), (106, 1)):
        p.o("M%d 44q%d 30 %d 62l%d -6q0 -30 %d -56Z" % (x, 12 * d, 16 * d, -10 * d, -12 * d), "#e8eef4", 3)
    head(p, FAIR)
    p.o("M22 52L30 14Q64 -4 98 14L106 52Q64 38 22 52Z", ["#8fb0e0", "#3c5c98"], 4.5)
    p.l("M46 10L42 42M64 7V39M82 10L86 42", "#dce8ff", 3)


def soldier(p):
    p.o("M62 22C56 4 78 0 96 8C84 10 80 16 76 26Z", RED, 4)
    head(p, FAIR)
    p.o("M10 96C4 46 30 20 64 20C98 20 124 46 118 96L106 90L103 56Q78 44 64 54Q50 44 25 56L22 90Z", GOLD, 4.5)
    p.circ(64, 37, 6, RED, INK, 3)


# ---- Eyes
def dots(p):
    for x in EYES:
        p.ell(x, 73, 6, 7.5, INK).circ(x + 2, 70, 2.2, WHITE)


def lines(shape):
    """Both eyes from the path of the left one, which begins at its middle."""

    def draw(p):
        for x, mirror in zip(EYES, (1, -1)):
            p.g("translate(%d 73) scale(%d 1)" % (x, mirror)).l("M0 0" + shape, INK, 5.5).e()

    return draw


happy, closed, squeezed, flat = (
    lines("m-9 3q9 -12 18 0"),
    lines("m-9 -2q9 9 18 0"),
    lines("m-8 -7l15 7l-15 7"),
    lines("m-9 0h18"),
)
crossed, cross_brows, sad_brows = lines("m-7 -7l14 14m0 -14l-14 14"), lines("m-11 -14l21 9"), lines("m-10 -8l18 -7")


def wide(p, look=(0, 0)):
    for x in EYES:
        p.circ(x, 72, 11, WHITE, INK, 3.5).circ(x + look[0], 72 + look[1], 4.2, INK)


def rolled(p):
    wide(p, (3, -6))


def wink(p):
    p.ell(43, 73, 6, 7.5, INK).circ(45, 70, 2.2, WHITE).l("M93 66L78 73L93 79", INK, 5.5)


def heart(p, x, y, k):
    p.g("translate(%s %s) scale(%s)" % (x, y, k)).o("M0 11C-20 -2 -9 -16 0 -6C9 -16 20 -2 0 11Z", HEART, 2.5).e()


def hearts(p):
    for x in EYES:
        heart(p, x, 73, 1.15)


def coins(p):
    for x in EYES:
        p.circ(x, 72, 12, GOLD, INK, 3).rect(x - 4, 68, 8, 8, 0, INK)


def sly(p):
    for x in EYES:
        p.ell(x + 5, 74, 5, 5, INK).l("M%d 69h21" % (x - 10), INK, 5)


# ---- Mouths
def stroke(path):
    return lambda p: p.l(path, INK, 5)


smile, frown, straight = stroke("M49 95Q64 109 79 95"), stroke("M51 104Q64 92 77 104"), stroke("M53 100H75")
smirk, wavy, pout = (
    stroke("M52 101Q70 106 81 92"),
    stroke("M48 101q5 -7 10 0t11 0t11 0"),
    stroke("M60 91q13 3 2 8q11 5 -2 9"),
)


def laugh(p):
    p.o("M45 89H83C83 104 74 112 64 112C54 112 45 104 45 89Z", MOUTH, 4).f("M49 91H79V96H49Z", WHITE)


def wail(p):
    p.o("M48 110C48 84 80 84 80 110Z", MOUTH, 4)


def gasp(p):
    p.ell(64, 101, 8, 11, MOUTH, INK, 4)


def teeth(p):
    p.rect(44, 91, 40, 16, 6, WHITE, INK, 4).l("M54 92V106M64 92V106M74 92V106", INK, 2)


def tongue(p):
    p.o("M57 97V108Q66 120 75 108V97Z", "#f07a88", 3.5).l("M48 94Q64 102 81 94", INK, 5)


# ---- Other signs of mood
def blush(p):
    for x in (32, 96):
        p.ell(x, 89, 10, 6.5, "#f0605a", op=0.7)


def drop(p, x, y):
    p.o("M%d %dq-14 20 0 22q14 -2 0 -22Z" % (x, y), TEAR, 3)


def tear(p):
    drop(p, 36, 82)


def sweat(p):
    drop(p, 108, 44)


def streams(p):
    p.l("M40 80V110M88 80V110", TEAR, 9)


def mark(p, path, colour):
    p.l(path, INK, 10).l(path, colour, 4.5)


def vein(p):
    mark(p, "M96 22q9 0 9 -11M113 11q0 11 9 11M122 30q-9 0 -9 11M105 41q0 -11 -9 -11", "#ff5a48")


def question(p):
    mark(p, "M101 18c2 -14 22 -11 19 2c-2 6 -9 6 -9 14m0 11v1", GOLD[0])


def alarm(p):
    mark(p, "M115 8L112 32m-1 12v1", "#ff5a48")


def snore(p):
    mark(p, "M102 10h18l-18 20h18", WHITE)


def kiss(p):
    heart(p, 102, 102, 1.2)


def sparkle(p):
    p.o("M110 10q2 14 15 16q-13 2 -15 16q-2 -14 -15 -16q13 -2 15 -16Z", GOLD[0], 3)


PEOPLE = [lord, general, brawler, lady, sage, soldier]
EXPRESSIONS = [
    (dots, smile),
    (happy, laugh),
    (squeezed, laugh, tear),
    (hearts, laugh),
    (wink, tongue),
    (closed, wail, streams),
    (dots, sad_brows, frown, tear),
    (dots, cross_brows, teeth, vein),
    (dots, straight, question),
    (wide, gasp, alarm),
    (flat, wavy, sweat),
    (dots, sad_brows, wavy),
    (crossed, tongue),
    (closed, gasp, snore),
    (happy, smile, blush),
    (sly, smirk),
    (closed, pout, blush, kiss),
    (coins, laugh),
    (rolled, straight),
    (happy, teeth, sparkle),
]

if __name__ == "__main__":
    for number, (person, parts) in enumerate(((person, parts) for person in PEOPLE for parts in EXPRESSIONS), 1):
        p = Pic(80, 80).g("scale(.625)")
        for draw in (person, *parts):
            draw(p)
        p.e().save("face/%03d.svg" % number)
