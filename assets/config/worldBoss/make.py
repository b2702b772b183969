#!/usr/bin/env python3
"""Writes the boxes for damage, what is in them, and the awards for ranks of the world boss."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, read, write  # noqa: E402

BOX = "image/icon/item/1.png"
BOXES = range(1000408, 1000413)  # of the five bosses
ITEM = 3


def gems(level):
    """All gems of a level. The first one of each shape stands for it in the preview."""
    quality = (level + 1) // 2 + 1
    for shape in range(1, 6):
        for kind in range(1, 6):
            yield 3000000 + level * 10000 + quality * 1000 + shape * 100 + kind, int(kind == 1)


def contents():
    """A boss's boxes hold gems of his own number's level and, less often, of the next one, which his window shows."""
    others = [row.values() for row in read("randBoxCsv") if int(row["pid"]) not in BOXES]
    rows = [
        (box, ITEM, gem, 1, weight, preview)
        for boss, box in enumerate(BOXES, 1)
        for level, weight in ((boss, 600 if boss == 1 else 500), (boss + 1, 300))
        for gem, preview in gems(level)
    ]
    write("randBoxCsv", "pid type id count weight preview", [*others, *rows])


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
            (boss, hurt if i < 4 else hurt * boss, BOX, (item(BOXES[boss - 1], 1),))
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
    contents()
