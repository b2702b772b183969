#!/usr/bin/env python3
"""Writes the pools of recruitment from the heroes: the rarer a hero, the higher its pool."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import read, write  # noqa: E402

if __name__ == "__main__":
    heroes = [hero for hero in read("resource/heroCsv") if hero["munualShow"] == "1"]
    for pool, kinds in (("Normal", 3), ("Friend", 2), ("Country", 2)):
        rows = [(hero["id"], 5, 1, kind, 0, 100) for kind in range(1, kinds + 1) for hero in heroes
                if int(hero["rarity"]) >= kind]
        write(f"bar/barPool{pool}Csv", "id type count poolType vipLimit weight", rows)
