#!/usr/bin/env python3
"""Writes the boxes for damage and the awards for ranks of the world boss."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, write  # noqa: E402

BOX = "image/icon/item/1.png"


def world():
    hurts = [
        5000,
        45000,
        90000,
        150000,
        225000,
        330000,
        450000,
        615000,
        810000,
        1065000,
        1116000,
        1300000,
        1600000,
        1800000,
        2100000,
    ]
    write(
        "worldBoss/worldBossHurtAwardCsv",
        "bossid hurt icon awardList",
        [
            (boss, hurt if i < 4 else hurt * boss, BOX, (item(1000409 if boss > 1 else 1000408, 1),))
            for boss in range(1, 6)
            for i, hurt in enumerate(hurts)
        ],
    )
    drills = {1: 500, 2: 450, 3: 400, 5: 350, 10: 300, 20: 200, 50: 150, 100: 100, 200: 50}
    write(
        "worldBoss/worldBossRankAwardCsv",
        "bossid rank awardList",
        [(boss, rank, (money(36, count),)) for boss in range(1, 6) for rank, count in drills.items()],
    )


if __name__ == "__main__":
    world()
