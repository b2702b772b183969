#!/usr/bin/env python3
"""Writes the goods of the general shop, the black market and the mystery shop. Each offers one row of each grid."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import write  # noqa: E402

MONEY, ITEM, EQUIP, EQUIP_FRAG, HERO_FRAG = 1, 3, 4, 6, 7
GOLD, DIAMOND, HERO_SOUL, EQUIP_SOUL, FAME, DEW, WAR_SOUL = 1, 2, 11, 12, 17, 18, 24
SKILL_BOOK = 1000463
SOUL_DISC = 38  # raises the souls in the soul hall, which opens at level 30
COLUMNS = "index grid type id count moneyType price weight inLvl outLvl vip effect"

HEROES = [1005, 2003, 3004, 4005, 1012, 1009, 2012, 3009, 4008, 1018, 2018, 3012, 4013, 3018]
CHEAP_HEROES = {1009, 1018, 2018, 3018}


def goods(type, id, count, money, price, weight=10, level=1, effect=0):
    return type, id, count, money, price, weight, level, 100, 0, effect


def first_heroes(money):
    return [
        goods(HERO_FRAG, id, 10, money, 10) if id in CHEAP_HEROES else goods(HERO_FRAG, id, 5, money, 200, effect=1)
        for id in HEROES
    ]


def heroes(ids, money, price, effect=0):
    return [goods(HERO_FRAG, id, 5, money, price, effect=effect) for id in ids]


def sizes(first, money, prices):
    """The four sizes of a pack; the larger ones come with the player's level."""
    return [
        goods(ITEM, first + i, 1, money, price, (40, 40, 16, 4)[i], max(1, 20 * i), int(i > 1))
        for i, price in enumerate(prices)
    ]


def beast_souls(money, prices):
    return [
        goods(ITEM, 4030200 + 100 * tier + beast, 5, money, price, 10 * 3**tier, max(1, 20 * tier))
        for tier, price in enumerate(prices)
        for beast in range(1, 5)
    ]


def gems(first, money, price, weight=10, level=1):
    return [
        goods(ITEM, first + 100 * element + colour, 2, money, price, weight, level)
        for element in range(1, 6)
        for colour in range(1, 6)
    ]


def suit_pieces(slot):
    """Whole purple pieces at first, later fragments of the better suits."""
    pieces = [goods(EQUIP, 2040000 + slot + kind, 1, DEW, 10, 20) for kind in (1, 2, 3)]
    for quality, price, weight, level in (5, 20, 80, 40), (6, 50, 400, 70), (7, 100, 2000, 85):
        pieces += [
            goods(EQUIP_FRAG, 2000000 + 10000 * quality + slot + kind, 5, DEW, price, weight, level)
            for kind in (1, 2, 3)
        ]
    return pieces


def fate_pieces(ids):
    return [goods(EQUIP_FRAG, id, 5, EQUIP_SOUL, 150) for id in ids]


def quality_books():
    """What weapons and horses need to advance to the qualities 5 to 8."""
    return [
        goods(ITEM, 4013000 + 100 * quality + kind, 25, EQUIP_SOUL, price, 20, level)
        for quality, price, level in ((5, 250, 35), (6, 500, 50), (7, 1000, 65), (8, 2000, 80))
        for kind in (1, 2)
    ]


def shop(name, *grids):
    write(
        f"shop/{name}",
        COLUMNS,
        [
            (1000 * grid + number, grid, *row)
            for grid, rows in enumerate(grids, 1)
            for number, row in enumerate(rows, 1)
        ],
    )


if __name__ == "__main__":
    shop(
        "shop1Csv",
        first_heroes(DIAMOND),
        heroes([1017, 1021, 2016, 2017, 2019, 3019, 3020, 4018], GOLD, 30000),
        [goods(MONEY, 13, 1, DIAMOND, 200, 30, effect=1), goods(MONEY, 14, 1, DIAMOND, 220, effect=1)],
        [
            goods(ITEM, 4020501, 10, DIAMOND, 50),
            goods(ITEM, 4020501, 5, GOLD, 20000),
            goods(ITEM, 4060401, 1, DIAMOND, 50, level=25),
        ],
        sizes(1000450, GOLD, [4000, 36000, 160000, 300000]),
        sizes(1000460, DIAMOND, [10, 80, 360, 680]),
        beast_souls(GOLD, [8000, 24000, 60000]),
        [goods(ITEM, 4010401, 20, GOLD, 10000), goods(MONEY, 36, 20, DIAMOND, 16)],
    )
    soul_discs = [goods(MONEY, SOUL_DISC, 5, HERO_SOUL, 1500, 50, 30)]
    shop(
        "shop2Csv",
        first_heroes(HERO_SOUL),
        heroes([1006, 1007, 1016, 1019, 2005, 2006, 2011, 2015], HERO_SOUL, 200),
        heroes([3003, 3007, 3013, 3015, 4004, 4009, 4011, 4012], HERO_SOUL, 200) + soul_discs,
        heroes([1002, 1011, 2004, 2007, 3005, 3014, 4002, 4010], HERO_SOUL, 500, effect=1) + soul_discs,
        fate_pieces(range(1040101, 1040138)),
        fate_pieces(range(1040138, 1040175)),
        fate_pieces(range(1040201, 1040219)),
        [
            goods(ITEM, 4012401, 5, EQUIP_SOUL, 50, 40),
            goods(ITEM, 4012501, 5, EQUIP_SOUL, 150, 30, 40),
            goods(ITEM, 4012601, 5, EQUIP_SOUL, 400, 20, 70, 1),
            *quality_books(),
        ],
    )
    # The tower yields more fame with each floor, so the goods for fame come in larger lots at higher levels.
    shop(
        "shop4Csv",
        *(suit_pieces(slot) for slot in (500, 600, 300, 400)),
        gems(3012000, FAME, 40) + gems(3033000, FAME, 1000, 15, 55) + gems(3033000, DEW, 1000, 15, 55),
        [
            goods(ITEM, 4014401, 10, FAME, 60),
            goods(ITEM, 4014402, 10, FAME, 60),
            goods(MONEY, 39, 500, FAME, 50),
            goods(MONEY, EQUIP_SOUL, 1000, FAME, 3000, 80, 50),
        ]
        + [goods(ITEM, 4014501 + 100 * i, 10, FAME, 200 * 2**i, 5, 41 + 15 * i) for i in range(4)]
        + [goods(ITEM, awakening, 5, FAME, 150) for awakening in (4050501, 4050502, 4050503)],
        beast_souls(FAME, [20, 60, 150])
        + [goods(ITEM, SKILL_BOOK, 1, FAME, 2000, 500, 45), goods(ITEM, SKILL_BOOK, 2, FAME, 4000, 1000, 60)],
        [goods(ITEM, id, 1, FAME, 300, effect=1) for id in (1000401, 1000402, 1000403)]
        + [
            goods(ITEM, 4017401, 20, FAME, 1000, 20),
            goods(ITEM, 4020501, 100, FAME, 1000, 20),
            goods(ITEM, 4017401, 80, FAME, 4000, 120, 50),
            goods(ITEM, 4020501, 400, FAME, 4000, 60, 50),
            goods(MONEY, WAR_SOUL, 1, FAME, 2000, 20, 40, 1),
        ],
    )
