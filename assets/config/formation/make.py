#!/usr/bin/env python3
"""Writes the formation tables that follow a rule: attributes, grades and levels."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, read, write  # noqa: E402

# Flat bonuses rise linearly with the level and are rounded to tens. Each pair is (slope, start).
LIFE, GREAT, GOOD, FAIR, SMALL = (89.8, 35.2), (44.9, 15.2), (27, 10), (17.9, 7.2), (9, 3)
MUCH, LITTLE = 5, 2.5  # growth of the secondary ratings per level
SETS = {  # attributes 4 to 8, then 9 to 14
    1: ([LIFE, GREAT, GOOD, FAIR, SMALL], [MUCH, LITTLE, LITTLE, MUCH, LITTLE, LITTLE]),
    2: ([GREAT, LIFE, GOOD, SMALL, FAIR], [MUCH, LITTLE, MUCH, LITTLE, LITTLE, LITTLE]),
    3: ([LIFE, SMALL, GREAT, FAIR, GOOD], [LITTLE, MUCH, LITTLE, LITTLE, LITTLE, MUCH]),
    4: ([GREAT, SMALL, FAIR, LIFE, GOOD], [LITTLE, LITTLE, MUCH, LITTLE, MUCH, LITTLE]),
}


def attributes():
    rows = []
    for id, (lines, ratings) in SETS.items():
        for level in range(1, 101):
            flat = [int((growth * level + start) / 10 + 0.5) * 10 for growth, start in lines]
            rows.append([id, level, *flat, *(int(rating * level + 0.5) for rating in ratings)])
    write("formation/formationAttrCsv", "id lvl " + " ".join(f"at{type}" for type in range(4, 15)), rows)


def grades():
    steps = [(10, 5), (20, 10), (30, 20), (40, 50), (50, 100), (60, 200), (70, 500), (80, 1000), (100, 2000)]
    write(
        "formation/formationGradeCsv",
        "id grade lvl costList",
        [
            (id, grade, level, [item(4017401, count)])
            for id in range(1, 5)
            for grade, (level, count) in enumerate(steps, 1)
        ],
    )


def levels():
    """A formation level costs ten times what the same level of a hero's skill does."""
    write(
        "formation/formationUpgradeCsv",
        "lvl exp",
        [(row["lvl"], 10 * int(row["skillPoint"])) for row in read("hero/heroSkillUpgradeCsv")],
    )


if __name__ == "__main__":
    for table in (attributes, grades, levels):
        table()
