#!/usr/bin/env python3
"""Writes the stages of the guild boss, one for each day of a month, and the boxes that damage earns on each."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, write  # noqa: E402

BOX = "image/icon/item/1.png"
GOLD, GUILD_COIN = 1, 19
PASS_ITEM, BOX_ITEM = 4020501, 4010401

# Hero, level, offset of the figure, damage that passes the stage, and how many of each item that awards.
FIRST_STAGES = [
    (1001, 33, -360, 14828100, 10),
    (4020, 36, -270, 27556200, 10),
    (3002, 39, -310, 30748200, 10),
    (1005, 42, -320, 41724900, 20),
    (1006, 44, -340, 44837100, 20),
    (1007, 46, -310, 60049500, 30),
    (3008, 48, -520, 68882100, 30),
    (1009, 50, -290, 94132500, 40),
]
LATER_HEROES = [
    2010,
    3004,
    1012,
    2012,
    4004,
    3007,
    1016,
    2011,
    3003,
    1003,
    2004,
    3005,
    1002,
    4002,
    2007,
    3006,
    1011,
    2014,
    3001,
    1004,
    2002,
    2009,
    4001,
]
GROWTH = 1.1  # growth of the required damage from one later stage to the next


def stages():
    plans = list(FIRST_STAGES)
    _, level, _, hurt, count = plans[-1]
    for step, hero in enumerate(LATER_HEROES, 1):
        plans.append((hero, level + 2 * step, -330, int(round(hurt * GROWTH**step, -5)), count + step // 4 * 10))
    write(
        "legion/legionBossCsv",
        "bossid tid lvl diff icon addPosX passHurt0 passHurt1 awardList awardShow",
        [
            (
                stage,
                hero,
                level,
                1,
                "ui",
                offset,
                *divmod(hurt, 100_000_000),
                (item(PASS_ITEM, count), item(BOX_ITEM, count), money(GOLD, 10000)),
                (money(GUILD_COIN, 1500), item(BOX_ITEM, 1)),
            )
            for stage, (hero, level, offset, hurt, count) in enumerate(plans, 1)
        ],
    )
    return len(plans)


def boxes(stage_count):
    hurts = [
        1000,
        3000,
        6000,
        10000,
        15000,
        23000,
        36000,
        55000,
        85000,
        140000,
        210000,
        330000,
        510000,
        800000,
        1300000,
    ]
    rows = []
    for stage in range(1, stage_count + 1):
        for i, hurt in enumerate(hurts):
            need = (2000, 5000, 9000, 14000)[i] if stage == 2 and i < 4 else hurt * (stage + 1) // 2
            rows.append((stage, need, BOX, (money(GUILD_COIN, 5 * (i + 1) // 2) if i % 2 else item(BOX_ITEM, 2),)))
    write("legion/legionBossHurtAwardCsv", "bossid hurt icon awardList", rows)


if __name__ == "__main__":
    boxes(stages())
