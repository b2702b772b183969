#!/usr/bin/env python3
"""Writes the sign-in awards and the three tracks of the battle pass."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, write  # noqa: E402


def sign():
    cycle = [money(1, 5000), money(13, 1), money(34, 100), item(4010401, 50), money(2, 50), money(41, 10)]
    write("activity/signCsv", "day award", [(day, cycle[(day - 1) % 6]) for day in range(1, 32)])
    heroes = [1016, 2006, 3015, 4013, 1007, 2003, 3009, 4017, 1005, 2005, 3003, 4011]  # one a month
    rows = [[3] + [money(13, 2)] * 12, [5] + [money(2, 500)] * 12, [7] + [money(13, 5)] * 12,
            [14] + [(5, hero, 1) for hero in heroes], [20] + [money(2, 1000)] * 12]
    write("activity/signTargetCsv", "day " + " ".join(f"month{i}" for i in range(1, 13)), rows)


def battle_pass():
    tracks = {"Level": (5, 8, 10, 15, 20, 25, 30, 32, 35, 37, 40, 42, 45, 50, 55, 60, 65, 70),
              "Force": (5, 8, 10, 12, 14, 16, 18, 20, 22, 25, 28, 30, 35, 40, 45, 50, 55, 60),
              "Pata": (10, 15, 20, 25, 30, 35, 40, 45, 50, 55, 60, 65, 70, 75, 80, 85, 90, 100)}
    for track, steps in tracks.items():
        write(f"zhanling/zhl{track}Csv", "pass lowAward highAward",
              [(step, (money(2, 50),), (money(2, 500 if i else 600),)) for i, step in enumerate(steps)])
        write(f"zhanling/zhl{track}WelfareCsv", "count awardList",
              [(count, (money(2, 100),)) for count in (30, 50, 100, 150, 200, 300, 400, 700, 1000, 1500, 2000, 3000)])


if __name__ == "__main__":
    sign()
    battle_pass()
