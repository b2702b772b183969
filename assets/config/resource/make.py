#!/usr/bin/env python3
"""Writes the rows of the catalogues that follow a rule: suit pieces among the equipment, quality stones and gems
among the items. All other rows stay as they are."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import read, write  # noqa: E402

HP, ATTACK, DEFENCE, MAGIC, MAGIC_DEFENCE, CRITICAL, TOUGH, HIT, DODGE, MORE, BLOCK = range(4, 15)
FIXED = 1


def replace(table, rows):
    """Puts the rows in place of those with the same ids, in the order of the ids."""
    old = read(table)
    columns = list(old[0])
    merged = {int(row["id"]): row for row in old}
    merged |= {row["id"]: row for row in rows}
    write(table, " ".join(columns), [[row.get(column, "") for column in columns] for _, row in sorted(merged.items())])


def suits():
    """Four pieces a suit: id 20, quality, 0, slot, 0, hero type."""
    names = {int(row["id"]): row["name"].removesuffix("[套]") for row in read("equip/equipSuitCsv")}
    stories = {row["name"]: row["desc"] for row in read("resource/plan/suits")}
    pieces = {
        3: ("盔冠盔", (DEFENCE, FIXED, 50, 50), TOUGH),
        4: ("甲袍甲", (HP, FIXED, 500, 500), BLOCK),
        5: ("靴履靴", (MAGIC_DEFENCE, FIXED, 50, 50), DODGE),
        6: ("佩佩佩", None, CRITICAL),
    }
    rows = []
    for quality in range(1, 9):
        for slot, (endings, main, sub) in pieces.items():
            for kind in (1, 2, 3):
                suit = 1000 + quality * 100 + kind
                name = names.get(suit) or ("精铁", "青布", "硬皮")[kind - 1]
                id = 2000000 + quality * 10000 + slot * 100 + kind
                attack = (MAGIC if kind == 2 else ATTACK, FIXED, 50, 50)
                rows.append(
                    {
                        "id": id,
                        "name": name + endings[kind - 1],
                        "icon": f"image/icon/equip/{id}.png",
                        "type": slot,
                        "desc": stories.get(name, "寻常军士所用，聊胜于无。"),
                        "quality": quality,
                        "qualityUpId": 0,
                        "suitId": suit if suit in names else 0,
                        "heroType": (kind,),
                        "mainAttr": (main or attack,),
                        "subAttr": ((sub, FIXED, 20, 20),),
                        "preShow": int(quality > 1),
                    }
                )
    replace("resource/equipCsv", rows)


def stones():
    """What heroes need to rise in quality: four beasts a grade."""
    rows = []
    for quality in range(2, 9):
        for kind, beast in enumerate("青龙 白虎 朱雀 玄武".split(), 1):
            id = 4030000 + quality * 100 + kind
            rows.append(
                {
                    "id": id,
                    "name": f"{quality - 1}阶{beast}之魂",
                    "desc": "武将进阶所需，四灵缺一不可。",
                    "icon": f"image/icon/item/{id}.png",
                    "type": 5,
                    "subType": 3,
                    "quality": quality,
                    "sellPrice": quality * 100,
                    "itemCompose": ((id - 100, 5),) if quality > 2 else "",
                }
            )
    replace("resource/itemCsv", rows)


def gems():
    """Id 30, level, quality, shape of the hole, 0, attribute."""
    shapes = "金 木 水 火 土".split()
    kinds = [
        ("赤玉", ATTACK, 40),
        ("紫晶", MAGIC, 40),
        ("翡翠", HP, 400),
        ("黄玉", DEFENCE, 20),
        ("蓝晶", MAGIC_DEFENCE, 20),
    ]
    rows = []
    for level in range(1, 9):
        quality = (level + 1) // 2 + 1
        fate = "已是最高等级" if level == 8 else "五颗可合成更高一级的宝石"
        for shape, mark in enumerate(shapes, 1):
            for kind, (name, attribute, value) in enumerate(kinds, 1):
                id = 3000000 + level * 10000 + quality * 1000 + shape * 100 + kind
                rows.append(
                    {
                        "id": id,
                        "name": f"{level}级{mark}纹{name}",
                        "desc": f"镶嵌在{mark}形孔中，{fate}。",
                        "icon": f"image/icon/item/{id}.png",
                        "type": 2,
                        "subType": level,
                        "quality": quality,
                        "sellPrice": 100 * 2 ** (level - 1),
                        "gemShape": shape,
                        "attr": ((attribute, FIXED, value * 2 ** (level - 1)),),
                    }
                )
    replace("resource/itemCsv", rows)


if __name__ == "__main__":
    for table in (suits, stones, gems):
        table()
