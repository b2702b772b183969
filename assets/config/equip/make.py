#!/usr/bin/env python3
"""Writes the equipment tables that follow a rule: level, quality advance, temper and suits."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import blocks, item, money, write  # noqa: E402

EQUIP_SOUL = 12
HP, ATTACK, DEFENCE, MAGIC, MAGIC_DEFENCE = 4, 5, 6, 7, 8
FIXED = 1


def levels():
    costs = [50, 100, 200, 400, 800, 1600, 2000] + [4000 * 2**step for step in range(13)]
    write("equip/equipLevelUpgradeCsv", "lvl cost", enumerate(blocks(*((5, cost) for cost in costs)), 1))


def advances():
    # Rate of the main attributes, fragments, material and how many of it, equipment soul.
    plan = [
        (0.5, 50, 35, 1, 200),
        (0.5, 50, 35, 1, 200),
        (1, 50, 35, 1, 200),
        (1.35, 50, 35, 1, 200),
        (1.81, 50, 35, 50, 500),
        (2.43, 100, 36, 100, 1000),
        (3.27, 300, 37, 150, 1500),
        (4.39, 1000, 38, 200, 2000),
    ]
    rows = []
    for group in [0, 1001, 1002, 1003, 1004, 1005, 1006]:
        kind = 2 if group >= 1004 else 1
        for quality, (rate, frag, material, count, soul) in enumerate(plan, 1):
            costs = [item(4010000 + material * 100 + kind, count), money(EQUIP_SOUL, soul)]
            rows.append((group, quality, rate, frag, costs))
    write("equip/equipQualityUpgradeCsv", "id quality attrRate frag costList", rows)


def temper():
    rows = []
    for level in range(1, 101):
        tier = (level + 9) // 10
        sand = 4014401 + 100 * max(0, (level - 26) // 15)  # a better grade from levels 41, 56, 71 and 86 on
        fate, suit = ([item(id, 5 * tier), money(EQUIP_SOUL, 1000 * tier)] for id in (4014402, sand))
        rows.append((level, level, 10 * tier, fate, suit))
    write("equip/equipCuilianUpgradeCsv", "lvl equipLvl cost fateCost suitCost", rows)


def suits():
    # Attack and defence of a quality's suits, and their names: for strength, intelligence and vitality.
    plan = {
        1: (225, 225, "黄巾 五斗 卒士"),
        3: (675, 500, "豪侠 祭酒 伍长"),
        4: (2000, 1200, "贪狼 七杀 破军"),
        5: (6000, 3000, "蛟龙 麒麟 青牛"),
        6: (18000, 7500, "真龙 朱雀 白虎"),
        7: (54000, 18000, "轩辕 神农 蚩尤"),
        8: (162000, 162000, "帝俊 伏羲 太一"),
    }
    rows = []
    for quality, (attack, defence, names) in plan.items():
        for kind, name in enumerate(names.split(), 1):
            two = [(MAGIC if kind == 2 else ATTACK, FIXED, attack * 4 // 5 if kind == 3 else attack)]
            if kind == 3:
                two.append((HP, FIXED, attack * 2))
            shares = (4, 4) if kind == 2 else (6, 2)
            three = [(type, FIXED, defence * share // 10) for type, share in zip((DEFENCE, MAGIC_DEFENCE), shares)]
            rows.append((1000 + quality * 100 + kind, f"{name}[套]", two, three, [(HP, FIXED, attack * 2)]))
    write("equip/equipSuitCsv", "id name effect2 effect3 effect4", rows)


if __name__ == "__main__":
    for table in (levels, advances, temper, suits):
        table()
