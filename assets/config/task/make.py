#!/usr/bin/env python3
"""Writes the main tasks and the achievements: chains of steps with rising targets."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import money, write  # noqa: E402

GOLD, DIAMOND, HERO_SOUL, EQUIP_SOUL, TOKEN, HERO_EXP = 1, 2, 11, 12, 13, 33
LEVEL = 301
LEVEL_GOODS = {5: 510201, 6: 510701, 7: 510301, 8: 510801, 9: 510901, 10: 510401}


def diamonds(count, currency=None, a_step=0):
    """The awards of a step: diamonds, and more of another currency with each step."""
    return lambda step: [money(DIAMOND, count)] + ([money(currency, a_step * step)] if currency else [])


MAIN = [
    (
        LEVEL,
        "疯狂升级",
        "玩家等级达到%s级",
        (10, 20, 25, 28, 30, 32, 34, 35, 38, 40, 42, 45, 50, 55, 60, 70, 80, 90, 100),
        diamonds(50),
    ),
    (456, "逐鹿中原", "通过主线第%s章", (2, 4, 6, 8, 10, 15, 20, 30, 40, 50, 60), diamonds(50, TOKEN, 1)),
    (203, "南征北战", "完成%s次主线推图挑战(含扫荡)", (10, 30, 60, 100, 200, 300, 500), diamonds(30, GOLD, 5000)),
    (402, "广纳贤才", "收集%s个武将", (5, 10, 15, 20, 30, 40, 50), diamonds(50, HERO_SOUL, 100)),
    (
        302,
        "兵强马壮",
        "阵容战力达到%s",
        (20000, 50000, 150000, 400000, 800000, 1500000, 2500000),
        diamonds(30, GOLD, 10000),
    ),
    (411, "百炼成钢", "任一武将达到%s级", (10, 20, 30, 40, 50, 60, 80, 100), diamonds(20, HERO_EXP, 2000)),
    (414, "利其器", "强化装备%s级", (10, 50, 100, 200, 400, 800), diamonds(20, EQUIP_SOUL, 50)),
    (303, "攻坚克难", "通过%s个精英副本", (3, 5, 10, 15, 20, 25, 30, 40, 50, 60, 70, 80), diamonds(30, HERO_SOUL, 100)),
    (304, "讨伐魔将", "通过%s个讨伐魔将关卡", (5, 10, 20, 30, 45, 60, 80), diamonds(30, GOLD, 8000)),
    (305, "过关斩将", "过关斩将通过%s层", (5, 10, 20, 30, 40, 50), diamonds(30, EQUIP_SOUL, 80)),
    (309, "技压群雄", "竞技场获胜%s次", (1, 10, 30, 60, 100, 200), diamonds(30, GOLD, 6000)),
    (314, "封侯拜相", "爵位晋升至第%s级", (2, 3, 4, 5, 7, 9), diamonds(80, TOKEN, 2)),
]

ACHIEVEMENTS = [
    (101, "累计登录", "累计登录%s天", (5, *range(10, 111, 10)), diamonds(10)),
    (102, "求贤若渴", "累计招募%s次", (10, 50, 100, 200, 500, 1000), diamonds(20)),
    (110, "夙兴夜寐", "累计消耗%s点体力", (500, 2000, 5000, 10000, 30000), diamonds(20)),
    (111, "挥金如土", "累计消耗%s金币", (100000, 500000, 2000000, 10000000, 50000000), diamonds(20)),
    (104, "常客", "在商店进行%s次购买", (10, 50, 100, 300), diamonds(20)),
    (432, "威名远播", "进行%s次威望任务", (10, 50, 100, 300), diamonds(20)),
    (451, "勤能补拙", "累计获得%s点日常活跃度", (500, 2000, 5000, 10000), diamonds(30)),
]


def steps(name, chains):
    write(
        name,
        "id type name desc targetN targetM countM goodsId awardList",
        [
            (step, type, title, desc, target, 0, 0, LEVEL_GOODS.get(step, 0) if type == LEVEL else 0, awards(step))
            for type, title, desc, targets, awards in chains
            for step, target in enumerate(targets, 1)
        ],
    )


if __name__ == "__main__":
    steps("task/mainTaskCsv", MAIN)
    steps("task/achieveTaskCsv", ACHIEVEMENTS)
