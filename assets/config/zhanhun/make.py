#!/usr/bin/env python3
"""Writes the seven trees of war souls: seven stars each, in two diamonds one behind the other."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import write  # noqa: E402

# Star, attribute with its name, and the stars needed before it.
STARS = [
    ("天枢", 4, "血量", ()),
    ("天璇", 5, "物攻", (1,)),
    ("天玑", 7, "法攻", (1,)),
    ("天权", 6, "物防", (2, 3)),
    ("玉衡", 5, "物攻", (4,)),
    ("开阳", 7, "法攻", (4,)),
    ("瑶光", 8, "法防", (5, 6)),
]

if __name__ == "__main__":
    rows = []
    for tree, mark in enumerate("I II III IV V VI VII".split(), 1):
        for index, (name, type, word, before) in enumerate(STARS, 1):
            id = tree * 100 + index
            base = (12500 if type == 4 else 625) * (tree + 4) // 5
            rows.append(
                (
                    id,
                    tree,
                    index,
                    name + mark,
                    f"全体上阵武将{word}提升%s点",
                    f"ui/image/icon/zhanhun/{id}.png",
                    type,
                    base,
                    base if tree > 1 else 0,
                    tree,
                    tuple(tree * 100 + i for i in before),
                )
            )
    write("zhanhun/zhanhunCsv", "id type index name desc icon attrType attrBase attrGrowth maxLvl preId", rows)
    pages = enumerate(zip("壹贰叁肆伍陆柒", (1, 40, 50, 60, 70, 80, 90)), 1)
    types = [(i, f"战魂·{mark}", level) for i, (mark, level) in pages]
    write("zhanhun/zhanhunTypeCsv", "type name roleLvl", types)
