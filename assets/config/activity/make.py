#!/usr/bin/env python3
"""Writes the sign-in awards, the three tracks of the battle pass and the tasks of the novice events."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, write  # noqa: E402


def sign():
    cycle = [money(1, 5000), money(13, 1), money(34, 100), item(4010401, 50), money(2, 50), money(41, 10)]
    write("activity/signCsv", "day award", [(day, cycle[(day - 1) % 6]) for day in range(1, 32)])
    heroes = [1016, 2006, 3015, 4013, 1007, 2003, 3009, 4017, 1005, 2005, 3003, 4011]  # one a month
    rows = [
        [3] + [money(13, 2)] * 12,
        [5] + [money(2, 500)] * 12,
        [7] + [money(13, 5)] * 12,
        [14] + [(5, hero, 1) for hero in heroes],
        [20] + [money(2, 1000)] * 12,
    ]
    write("activity/signTargetCsv", "day " + " ".join(f"month{i}" for i in range(1, 13)), rows)


def battle_pass():
    tracks = {
        "Level": (5, 8, 10, 15, 20, 25, 30, 32, 35, 37, 40, 42, 45, 50, 55, 60, 65, 70),
        "Force": (5, 8, 10, 12, 14, 16, 18, 20, 22, 25, 28, 30, 35, 40, 45, 50, 55, 60),
        "Pata": (10, 15, 20, 25, 30, 35, 40, 45, 50, 55, 60, 65, 70, 75, 80, 85, 90, 100),
    }
    for track, steps in tracks.items():
        write(
            f"zhanling/zhl{track}Csv",
            "pass lowAward highAward",
            [(step, (money(2, 50),), (money(2, 500 if i else 600),)) for i, step in enumerate(steps)],
        )
        write(
            f"zhanling/zhl{track}WelfareCsv",
            "count awardList",
            [(count, (money(2, 100),)) for count in (30, 50, 100, 150, 200, 300, 400, 700, 1000, 1500, 2000, 3000)],
        )


def novice(event, chains):
    """A chain is a tab, a type of task, its text, its targets by day (0: none that day), its score and its award."""
    tasks = [
        (day, tab, kind, text.replace("累计登录", "累积登录") if day >= 6 else text, target, 0, 0, score, (award,))
        for tab, kind, text, targets, score, award in chains
        for day, target in enumerate(targets, 1)
        if target
    ]
    write(
        f"task/noviceTask{event}Csv",
        "id day showtype type desc targetN targetM countM score awardList",
        [(id, *task) for id, task in enumerate(tasks, 1)],
    )


def novice_events():
    days = range(1, 8)
    novice(
        7,
        [
            (1, 101, "累计登录%s天", days, 10, money(21, 1)),
            (1, 103, "累计进行%s次普通招募", (20, 50, 80, 100), 10, money(2, 20)),
            (1, 301, "主公等级达到%s级", (10, 15, 20, 24, 27, 30, 32), 25, money(2, 30)),
            (1, 456, "通过主线第%s章", (2, 3, 4, 5, 6, 7, 8), 25, money(13, 1)),
            (1, 402, "收集%s个武将", (0, 0, 0, 0, 12, 15, 18), 20, money(11, 300)),
            (2, 302, "阵容战力达到%s", (4000, 7000, 10000, 14000, 18000, 22000, 26000), 25, money(1, 20000)),
            (2, 411, "任一武将达到%s级", (10, 15, 20, 24, 27, 30, 32), 20, money(33, 3000)),
            (2, 414, "累计强化装备%s级", (10, 25, 45, 70, 100, 130, 160), 20, money(12, 100)),
            (2, 110, "累计消耗%s点体力", (100, 250, 450, 650, 900, 1150, 1400), 20, money(34, 100)),
        ],
    )
    novice(
        14,
        [
            (1, 101, "累计登录%s天", days, 10, item(3000501, 1)),
            (1, 106, "累计获得%s点贵族经验", (10, 50, 100, 150), 50, item(3000501, 20)),
            (1, 301, "主公等级达到%s级", (33, 34, 35, 36, 38, 39, 40), 40, money(2, 50)),
            (1, 203, "累计完成%s次主线挑战(含扫荡)", (15, 35, 60, 85, 110, 140, 170), 40, money(1, 30000)),
            (1, 210, "累计进行%s次竞技场挑战", (3, 7, 11, 15, 20, 25, 30), 40, money(21, 1)),
            (1, 305, "过关斩将通过%s层", (0, 0, 0, 0, 10, 15, 20), 40, money(13, 2)),
        ],
    )


if __name__ == "__main__":
    sign()
    battle_pass()
    novice_events()
