#!/usr/bin/env python3
"""Writes the levels of the idle expedition, their enemies, and where the levels of a chapter stand on its
backdrop. The chapters themselves stand in idleChapterCsv.csv."""
import math
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, read, write  # noqa: E402

COUNTS = [8, 16, 24, 32, 40]  # levels of the layouts 1 to 5, again of 6 to 10 and so on
LINE_UP = "id p1 p2 p3 p4 p5 p6 p7 p8 p9 boss lv bossLvl diff bossDiff fmid zwid"
PLACES = "山口 林间 渡口 荒村 古道 隘口 石桥 营寨".split()


def scenes():
    rows = []
    for layout in range(1, 41):
        count, waves = COUNTS[(layout - 1) % 5], 1 + (layout - 1) // 5
        places = []
        for i in range(count):
            share = i / (count - 1)
            y = 330 + 150 * math.sin(share * math.pi * (2 + waves / 2) + waves)
            places.append((round(150 + 1180 * share), round(y)))
        if layout == 1:
            places[:4] = (229, 186), (359, 175), (395, 95), (536, 249)
        rows.append([layout] + places + [(0, 0)] * (40 - count))
    write("idle/idleSceneCsv", "id " + " ".join(f"position{i}" for i in range(1, 41)), rows)


def levels():
    # Before the first level is passed.
    rows = [[0, 0, 0, "", "", 0, "", "", (0, 0), 0, 20, 1, 0, 1, 10001, ""]]
    enemies, step = [], 0
    for chapter in read("idle/idleChapterCsv"):
        fid = int(chapter["id"])
        soldiers = [int(id) for id in chapter["idleEnemy"].strip("{}").split(",")]
        count = COUNTS[(int(chapter["sceneId"]) - 1) % 5]
        for index in range(1, count + 1):
            id, enemy = fid * 1000 + index, fid * 10000 + index * 10 + 1
            type = 2 if index == count else 1 if index % 4 == 0 else 0
            name = f"{chapter['name']}·{PLACES[(index - 1) % 8]}"
            awards = [money(32, 20), money(33, 50 + 5 * step), money(34, 50 + 5 * step), money(1, 1000 + 100 * step),
                      item(4030401, 1)]
            rows.append([id, fid, index, name, "魔将的兵马盘踞在此，击退他们，这里的粮饷便归我军。", type, (enemy,), awards, (0, 0),
                         13, 1000 + 40 * step, 50 + 2 * step, 0, 50 + 2 * step, 10001, ""])
            strength = round(0.65 + step * 0.064, 2) if fid == 1 else round(1.1 + (step - 7) * 0.02, 2)
            cells = dict(zip((5, 1, 3, 7, 9), soldiers[:3 + min(2, step // 3)]))
            enemies.append([enemy, *(cells.get(cell, "") for cell in range(1, 10)), 5 if type else "", 39 + step // 4,
                            40 + step // 4, strength, strength, 1 + step % 4, 1 + step % 7])
            step += 1
    enemies.append([10101, "", "", "", "", 111, "", "", "", "", "", 39, 40, 0.65, 0.65, 1, 1])  # for unknown levels
    write("idle/idleLevelCsv", "id chapterId index name desc type heroSet awardList talkId sceneId gold heroExp roleExp "
          "sp randomId tip", rows)
    write("idle/idleNpcCsv", LINE_UP, sorted(enemies))


if __name__ == "__main__":
    scenes()
    levels()
