#!/usr/bin/env python3
"""Writes the noble ranks with what each demands and opens."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, read, write  # noqa: E402

HP, ATTACK, DEFENCE, MAGIC, MAGIC_DEFENCE, SPEED = 4, 5, 6, 7, 8, 15
TITLES = [
    ("亭侯", 2),
    ("乡侯", 2),
    ("县侯", 3),
    ("男爵", 3),
    ("子爵", 3),
    ("伯爵", 4),
    ("侯爵", 4),
    ("公爵", 4),
    ("王爵", 4),
]


def ranks():
    rows = [(1, "平民", 1, 0)]
    for picture, (title, stages) in enumerate(TITLES, 2):
        marks = ("", "二阶", "三阶", "四阶")[:stages]
        rows += [(len(rows) + 1 + stage, title + mark, picture, stage) for stage, mark in enumerate(marks)]
    return rows


def peerage():
    out = []
    for id, name, picture, stage in ranks():
        power = 100 * id if id > 1 else 0
        attr = [
            (ATTACK, power),
            (MAGIC, power),
            (DEFENCE, power // 2),
            (MAGIC_DEFENCE, power // 2),
            (HP, power * 5),
            (SPEED, power // 10),
        ]
        daily = [
            money(35, min(1000 * max(id, 2), 4000 + 200 * id)),
            money(22, 100 * max(id, 2)),
            money(1, 5000 * max(id, 2)),
        ]
        unlock = [money(1, 5000) if id == 1 else money(13, 10) if stage else item(4021399 + picture, 1), money(2, 100)]
        prestige = 10 if id == 1 else 150 if id < 5 else 400 + 15 * (id - 5)
        quality = (1,) if id == 1 else (1, 2) if id < 4 else (1, 3) if id < 8 else (2, 3) if id < 14 else (3, 4)
        icons = [
            f"image/icon/{folder}/{picture}.png" for folder in "peerage peerageicon peeragecard peeragetxt".split()
        ]
        out.append([id, name, prestige, attr, daily, unlock, quality, *icons])
    write(
        "peerage/peerageCsv",
        "id name prestige attr dailyAwardList unlockAwardList taskQuality icon mainIcon cardIcon " "txtIcon",
        out,
    )


def upgrades():
    kinds = {
        1: ("阵容战力达到%s", "hero_levelup"),
        2: ("主角等级达到%s", "force"),
        3: ("收集%s个武将", "bar"),
        4: ("游历天下通过%s章", "force"),
        5: ("史诗战役通过%s章", "campaign"),
    }
    known = {1: (8500, 1, 1, 1, 1), 2: (146900, 20, 2, 3), 3: (282400, 25, 3, 5, 2), 4: (415800, 30, 4, 7)}
    rows = []
    for id, *_ in ranks()[:-1]:
        level = 35 + (id - 5) * 3 // 2
        targets = known.get(id) or (557100 + 90000 * (id - 5), level, id + id // 3, 8 + (id - 5) * 3 // 2)
        for type, target in enumerate(targets, 1):
            desc, link = kinds[type]
            rows.append((id * 100 + type, id, type, target, desc, link))
    write("peerage/peerageUpgradeTaskCsv", "id peerageId type target desc linkUrl", rows)


def talents():
    kinds = [
        (ATTACK, "物攻", 400, 100),
        (MAGIC, "法攻", 400, 100),
        (HP, "血量", 4000, 1000),
        (DEFENCE, "物防", 200, 50),
        (MAGIC_DEFENCE, "法防", 200, 50),
        (SPEED, "速度", 10, 2),
    ]
    names = "破阵 通玄 养气 披坚 定心 疾行".split()
    rows = []
    for rank, title, *_ in ranks()[1:]:
        for index, ((type, word, base, growth), name) in enumerate(zip(kinds, names), 1):
            id = (rank - 1) * 100 + index
            rows.append(
                (
                    id,
                    rank,
                    index,
                    f"{title}·{name}",
                    f"全体上阵武将{word}提升%s点",
                    f"image/icon/peeragetalent/{id}.png",
                    type,
                    base,
                    growth,
                    5 if rank == 2 else 10,
                    10,
                )
            )
    write(
        "peerage/peerageTalentCsv", "id peerageId index name desc icon attrType attrBase attrGrowth maxLvl cost", rows
    )


def dispatches():
    countries = "魏蜀吴群"
    stories = read("peerage/plan/dispatches")
    rows = []
    for tier, mark in enumerate("I II III IV".split(), 1):
        for story in stories:
            for country in range(1, 4 if tier == 1 else 5):
                id = len(rows) + 1
                # The second one is the short task of the tutorial.
                rows.append(
                    [
                        id,
                        f"[{countries[country - 1]}]{story['name']}{mark}",
                        story[mark],
                        country,
                        min(tier, 3),
                        min(tier + 1, 3),
                        min(tier, 3),
                        0 if id == 2 else (1, 2, 4, 8)[tier - 1],
                        30 * tier,
                        money(22, 20 * tier),
                        tier,
                        tier,
                        10,
                    ]
                )
    write(
        "peerage/peerageDailyTaskCsv",
        "id name desc heroCountry heroNum heroStar heroStarNum hour prestige award star " "quality weight",
        rows,
    )


def buildings():
    plan = [
        ("烽火台", 2, 1, 3, 2),
        ("城防", 3, 2, 1, 3),
        ("祭坛", 4, 3, 2, 1),
        ("武库", 5, 3, 2, 1),
        ("商坊", 6, 2, 3, 1),
        ("校场", 7, 1, 3, 2),
        ("学府", 8, 3, 1, 2),
        ("兵营", 9, 1, 2, 3),
        ("城主府", 9, 2, 1, 3),
    ]
    write(
        "peerage/peerageAppointCsv",
        "id name icon peerageId attr1 attr2 attr3 addAttr1 addAttr2 addAttr3 addRate1 addRate2 addRate3",
        [
            [id, name, f"image/peerage/appoint/appoint_building{id}.jpg", rank, *posts, *posts, 0.1, 0.06, 0.04]
            for id, (name, rank, *posts) in enumerate(plan, 1)
        ],
    )


if __name__ == "__main__":
    for table in (peerage, upgrades, talents, dispatches, buildings):
        table()
