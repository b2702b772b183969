#!/usr/bin/env python3
"""Writes the boxes for damage and the awards for ranks of the world boss, and the boxes of the guild's bosses."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, read, write  # noqa: E402

BOX = "image/icon/item/1.png"


def world():
    hurts = [5000, 45000, 90000, 150000, 225000, 330000, 450000, 615000, 810000, 1065000, 1116000, 1300000, 1600000,
             1800000, 2100000]
    write("worldBoss/worldBossHurtAwardCsv", "bossid hurt icon awardList",
          [(boss, hurt if i < 4 else hurt * boss, BOX, (item(1000409 if boss > 1 else 1000408, 1),))
           for boss in range(1, 6) for i, hurt in enumerate(hurts)])
    drills = {1: 500, 2: 450, 3: 400, 5: 350, 10: 300, 20: 200, 50: 150, 100: 100, 200: 50}
    write("worldBoss/worldBossRankAwardCsv", "bossid rank awardList",
          [(boss, rank, (money(36, count),)) for boss in range(1, 6) for rank, count in drills.items()])


def guild():
    hurts = [1000, 3000, 6000, 10000, 15000, 23000, 36000, 55000, 85000, 140000, 210000, 330000, 510000, 800000, 1300000]
    rows = []
    for boss in range(1, len(read("legion/legionBossCsv")) + 1):
        for i, hurt in enumerate(hurts):
            need = (2000, 5000, 9000, 14000)[i] if boss == 2 and i < 4 else hurt * (boss + 1) // 2
            rows.append((boss, need, BOX, (money(19, 5 * (i + 1) // 2) if i % 2 else item(4010401, 2),)))
    write("legion/legionBossHurtAwardCsv", "bossid hurt icon awardList", rows)


if __name__ == "__main__":
    world()
    guild()
