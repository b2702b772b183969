#!/usr/bin/env python3
"""Writes the levels of the idle expedition, their enemies and drops, and where the levels of a chapter stand on its
backdrop. The chapters themselves are in idleChapterCsv.csv."""
import math
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, read, write  # noqa: E402

COUNTS = [8, 16, 24, 32, 40]  # levels of the layouts 1 to 5, again of 6 to 10 and so on
LINE_UP = "id p1 p2 p3 p4 p5 p6 p7 p8 p9 boss lv bossLvl diff bossDiff fmid zwid"

# By chapter: the chiefs of every fourth level, the boss of the last level, and the boss's description.
BOSSES = [
    ((404,), 4018, "华雄死而复起，在黑风山上竖起了魔旗。斩将夺寨，山中粮饷便归我军。"),
    ((401, 405, 402), 4011, "枯骨原上夜夜笙歌，董卓的魔影正用白骨筑起新的郿坞。"),
    ((403, 4008, 401), 4002, "鬼哭岭的哭声乱人心智，布下此阵的，是入了魔的贾诩。"),
    ((4013, 402, 4004), 3004, "沉水寨铃声不绝，魔化的甘宁锁住了整条江面。"),
    ((4019, 4005, 4016), 3008, "焚粮谷的大火三月不熄，周郎的魔影仍在谷中抚琴。"),
    ((4007, 4017, 4003), 4001, "断魂滩的尽头，魔将之首横戟而立。此战之后，江滩便太平了。"),
]
ROW_LEVEL, ROW_BOSS_LEVEL = 39, 40  # in every line-up

# How strong the local server makes a line-up (idleStrengthCsv): the expedition opens long before level 39.
FIRST_LEVEL, LEVELS_PER_STEP = 6, 0.42  # enemy level; it starts near that of the story when the expedition opens
LATE_FROM, LATE_GROWTH = 12, 1.06  # from this level on, enemy strength assumes every kind of upgrade
BOSS_SHARE = 0.5  # of the line-up's strength: named heroes are far stronger than soldiers of their level


def scenes():
    """The road winds over the plain, which lies between y = 50 and 190 of the map."""
    rows = []
    for layout in range(1, 41):
        count, turn = COUNTS[(layout - 1) % 5], (layout - 1) // 5
        places = []
        for i in range(count):
            share = i / (count - 1)
            y = 118 + 66 * math.sin(i * 2 * math.pi / (5.2 + turn * 0.35) + turn + 4)
            places.append((round(130 + 1200 * share), round(y)))
        if layout == 1:
            places[:4] = (229, 186), (359, 175), (395, 95), (536, 249)
        rows.append([layout] + places + [(0, 0)] * (40 - count))
    write("idle/idleSceneCsv", "id " + " ".join(f"position{i}" for i in range(1, 41)), rows)


def levels():
    # Before the first level is passed, when a charge yields as much as after it.
    rows = [[0, 0, 0, "", "", 0, "", "", (0, 0), 0, 1000, 50, 0, 50, 10001, ""]]
    enemies, strengths, step = [], [], 0
    places = read("idle/plan/places")
    for chapter, (chiefs, leader, story), scene in zip(read("idle/idleChapterCsv"), BOSSES, (13, 20, 23, 10, 22, 11)):
        fid = int(chapter["id"])
        soldiers = [int(id) for id in chapter["idleEnemy"].strip("{}").split(",")]
        count = COUNTS[(int(chapter["sceneId"]) - 1) % 5]
        for index in range(1, count + 1):
            id, enemy = fid * 1000 + index, fid * 10000 + index * 10 + 1
            type = 2 if index == count else 1 if index % 4 == 0 else 0
            place, desc = ("魔将大营", story) if type == 2 else places[index - 1].values()
            name = f"{chapter['name']}·{place}"
            awards = [
                money(32, 20),
                money(33, 50 + 5 * step),
                money(34, 50 + 5 * step),
                money(1, 1000 + 100 * step),
                item(4030401, 1),
            ]
            # The first chapter is never announced, so its talk comes before its first battle.
            talks = (fid * 10 + 2, fid * 10 + 3) if type == 2 else (int(chapter["talkId"]) if step == 0 else 0, 0)
            rows.append(
                [
                    id,
                    fid,
                    index,
                    name,
                    desc,
                    type,
                    (enemy,),
                    awards,
                    talks,
                    scene,
                    1000 + 40 * step,
                    50 + 2 * step,
                    step // 4,
                    50 + 2 * step,
                    10000 + fid,
                    "首领" if type == 2 else "",
                ]
            )
            factor = round(0.65 + step * 0.064, 2) if fid == 1 else round(1.1 + (step - 7) * 0.006, 2)
            strength = round(factor * LATE_GROWTH ** max(0, step - LATE_FROM), 2)
            cells = dict(zip((5, 1, 3, 7, 9), soldiers[: 3 + min(2, step // 6)]))
            if type:
                cells[5] = leader if type == 2 else chiefs[index // 4 - 1]
            level = FIRST_LEVEL + int(step * LEVELS_PER_STEP)
            enemies.append(
                [
                    enemy,
                    *(cells.get(cell, "") for cell in range(1, 10)),
                    5 if type else "",
                    ROW_LEVEL,
                    ROW_BOSS_LEVEL,
                    factor,
                    factor,
                    1 + step % 4,
                    1 + step % 7,
                ]
            )
            strengths.append([enemy, level, level + 1, strength, round(strength * BOSS_SHARE, 2)])
            step += 1
    # For unknown levels.
    enemies.append([10101, "", "", "", "", 111, "", "", "", "", "", ROW_LEVEL, ROW_BOSS_LEVEL, 0.65, 0.65, 1, 1])
    write(
        "idle/idleLevelCsv",
        "id chapterId index name desc type heroSet awardList talkId sceneId gold heroExp roleExp " "sp randomId tip",
        rows,
    )
    write("idle/idleNpcCsv", LINE_UP, sorted(enemies))
    write("idle/idleStrengthCsv", "id lv bossLvl diff bossDiff", strengths)


def drops():
    """Fragments of purple equipment, a few kinds to each group. Only the local server reads them."""
    pieces = [int(row["id"]) for row in read("resource/equipCsv") if row["quality"] == "4" and row["suitId"] != "0"]
    write(
        "idle/idleRandomCsv",
        "id awardType templateId count weight",
        [[10001 + group, 6, pieces[(2 * group + i) % len(pieces)], 1, 10] for group in range(7) for i in range(4)],
    )


if __name__ == "__main__":
    scenes()
    levels()
    drops()
