#!/usr/bin/env python3
"""Writes the pools of recruitment. Sub-pool 1 holds all that an ordinary draw can give; the higher ones hold the
heroes of at least that rarity. The local server rolls the rarity first, and so needs only sub-pool 1. Of the heroes who
join in the course of the story, a draw gives only fragments."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, read, write  # noqa: E402

HERO, FRAGMENT = 5, 7
FRAGMENTS = {1: (3, 100), 2: (4, 60), 3: (3, 30)}  # count and weight by rarity
GOODS = [
    (money(1, 10000), 700),
    (money(33, 2000), 700),
    (money(34, 500), 500),
    (money(11, 50), 500),
    (item(4010401, 5), 400),
    (item(4030201, 1), 150),
    (item(4030202, 1), 150),
    (item(4030203, 1), 150),
    (item(4030204, 1), 150),
]
# The friendship pool gives the materials for formations and war souls.
FRIEND_GOODS = [
    (money(24, 1), 600),
    (money(35, 1000), 600),
    (item(4017401, 5), 600),
    (item(4018401, 5), 600),
    (item(4018402, 2), 300),
    (item(4018403, 1), 150),
]

if __name__ == "__main__":
    heroes = [hero for hero in read("resource/heroCsv") if hero["munualShow"] == "1"]
    joining = {row["hero"] for row in read("force/plan/recruits")}
    for pool, kinds in (("Normal", 3), ("Friend", 2), ("Country", 2)):
        rows = [
            (hero["id"], HERO, 1, kind, 0, 100)
            for kind in range(1, kinds + 1)
            for hero in heroes
            if int(hero["rarity"]) >= kind and hero["id"] not in joining
        ]
        for hero in heroes:
            count, weight = FRAGMENTS[int(hero["rarity"])]
            rows.append((hero["id"], FRAGMENT, count, 1, 0, weight))
        # Only a quarter of the country pool's fragments can be drawn at a time.
        rows += [
            (id, type, count, 1, 0, weight // 4 if pool == "Country" else weight)
            for (type, id, count), weight in GOODS + (FRIEND_GOODS if pool == "Friend" else [])
        ]
        write(f"bar/barPool{pool}Csv", "id type count poolType vipLimit weight", rows)
