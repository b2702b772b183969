#!/usr/bin/env python3
"""Writes the hero tables that follow a rule: growth curves, avatars and their sounds."""
import csv
import json
import math
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import CONFIG, blocks, item, money, read, write  # noqa: E402

GOLD, HERO_HALL = 1, 38


def curve(anchors):
    """Prices that grow by an even factor between the given levels, rounded to two digits."""
    prices = {}
    for (low, start), (high, end) in zip(anchors, anchors[1:]):
        for level in range(low, high + 1):
            price = start * (end / start) ** ((level - low) / (high - low))
            digits = 10 ** max(0, math.floor(math.log10(price)) - 1)
            prices[level] = end if level == high else start if level == low else round(price / digits) * digits
    return [prices[level] for level in sorted(prices)]


def levels():
    exp = [5, 5, 10, 10, 10, 10, 10, 10, 10, 10, 20, 20]
    exp += curve([(13, 30), (31, 1000), (50, 16000), (70, 50000), (90, 690000), (100, 4700000)])
    write("hero/heroLevelUpgradeCsv", "lvl exp skillLvl", [(i, e, -(-i // 5) * 5) for i, e in enumerate(exp, 1)])


def skill_prices():
    prices = blocks(
        (9, 1),
        (7, 10),
        (6, 20),
        (4, 50),
        (2, 100),
        (1, 150),
        (3, 200),
        (5, 250),
        (8, 500),
        (1, 750),
        (3, 1250),
        (3, 1500),
        (3, 2000),
        (3, 2500),
        (3, 3500),
        (3, 4500),
        (3, 6000),
        (6, 7500),
        (3, 10000),
        (3, 12500),
        (1, 15000),
    )
    prices += [
        17500,
        20000,
        25000,
        30000,
        35000,
        42500,
        50000,
        60000,
        70000,
        85000,
        100000,
        125000,
        150000,
        195000,
        250000,
        310000,
        390000,
        490000,
        620000,
        812250,
    ]
    write("hero/heroSkillUpgradeCsv", "lvl skillPoint", enumerate(prices, 1))


def qualities():
    rates = [1, 1.03, 1.07, 1.1, 1.13, 1.16, 1.2, 1.23, 1.27, 1.31]
    rates += [round(1.35 * 1.0305**step, 2) for step in range(50)]
    hero_levels = blocks(
        (5, 1), (5, 20), (5, 30), (5, 35), (5, 40), (5, 45), (5, 50), (5, 55), (5, 60), (5, 70), (5, 80), (5, 90)
    )
    gold = {2: 1000, 3: 5000, 4: 10000, 5: 20000, 6: 50000, 7: 100000, 8: 200000}
    rows = []
    for level in range(1, 61):
        quality = 2 + (level > 5) if level <= 10 else 4 + (level - 11) // 10
        step = (level - 1) % (5 if level <= 10 else 10)
        stones = {2: [1, 1, 1, 1, 2], 3: [1, 2, 3, 5, 5]}.get(quality, [1, 2, 3, 5, 5, 8, 8, 10, 10, 15])[step]
        costs = [item(4030000 + quality * 100 + kind, stones) for kind in range(1, 5)]
        rows.append((level, quality, hero_levels[level - 1], rates[level - 1], costs + [money(GOLD, gold[quality])]))
    write("hero/heroQualityCsv", "lvl quality heroLvl mainAttrRate costList", rows)


def stars():
    # Star: fragments and soul of the star itself, then those of its seven steps, then the growth rate.
    plan = [
        (10, 0, 3, 100, 1),
        (5, 100, 5, 100, 1.3),
        (5, 100, 10, 200, 1.69),
        (10, 200, 20, 400, 2.2),
        (20, 400, 30, 600, 2.86),
        (30, 600, 40, 800, 3.71),
        (40, 800, 50, 1000, 4.83),
        (50, 1000, 0, 0, 6.27),
    ]
    rows = []
    for star, (frag, soul, step_frag, step_soul, rate) in enumerate(plan, 1):
        rows.append((star, 0, frag, soul, rate, (8, 0)))
        for step in range(1, 8 if star < 8 else 1):
            rows.append((star, step, 5 if star == 1 and step > 5 else step_frag, step_soul, rate, (8 + step, 50)))
    write("hero/heroStarUpgradeCsv", "star starLvl costFrag costSoul mainAttrRate attr", rows)


def training():
    known = [(1, 12), (2, 20), (3, 32), (6, 72), (10, 112), (11, 132), (20, 232), (21, 240), (32, 372), (100, 1188)]
    costs = blocks(
        (5, 1),
        (5, 2),
        (5, 5),
        (5, 10),
        (5, 20),
        (5, 30),
        (5, 40),
        (5, 50),
        (5, 60),
        (5, 80),
        (5, 100),
        (5, 120),
        (5, 150),
        (5, 200),
        (5, 250),
        (5, 300),
        (5, 350),
        (5, 400),
        (5, 450),
        (5, 500),
    )
    hero_levels = blocks((4, 25), (5, 30), (10, 35), (6, 40), (6, 45))
    hero_levels += [50 + 5 * int((level - 32) / 6.8) for level in range(32, 101)]
    rows = []
    for rarity, rate in enumerate([1, 1.3, 1.69, 1.69], 1):
        for level in range(1, 101):
            (low, start), (high, end) = next(pair for pair in zip(known, known[1:]) if level <= pair[1][0])
            cap = start + (end - start) * (level - low) / (high - low)
            rows.append((rarity, level, round(cap * rate / 4) * 4, hero_levels[level - 1], costs[level - 1]))
    write("hero/heroXiulianUpgradeCsv", "rarity lvl attrMax heroLvl cost", rows)


def awakening():
    counts = [5, 5, 10, 10, 20, 20, 30, 60]
    write(
        "hero/heroAwakeCsv",
        "id star costList",
        [
            (1000 + plan, star, [item(4050500 + plan, count)])
            for plan in (1, 2, 3)
            for star, count in enumerate(counts, 1)
        ],
    )


def souls():
    player_levels = [1] * 6 + [30, 32, 34, 36, 36, 36, 37, 37] + list(range(39, 95, 2))
    first_attacks = [50, 60, 80, 100, 120, 140, 160, 180, 200, 220, 240, 280, 320, 360]
    stars_of_all = min(int(rarity["starMax"]) for rarity in read("hero/heroRarityCsv"))
    rows = []
    for level, player_level in enumerate(player_levels, 1):
        attack = first_attacks[level - 1] if level <= len(first_attacks) else attack + 10 + 5 * ((level - 2) // 2)
        stage = (level - 1) // 7
        star = 2 if level == 1 else min(3 + stage, stars_of_all)
        costs = [money(GOLD, 1000 * level)]
        if level > 1:
            costs.insert(0, money(HERO_HALL, max(1, stage)))
        rows.append((level, attack, attack // 2, attack * 5, star, player_level, 0, costs))
    write("hero/heroSoulUpgradeCsv", "lvl atk def hp heroStar roleLvl costFrag costList", rows)


# ---- Avatars ----

# The soldiers of different armies have avatars of their own: 110 to 114 are all the same shield bearer.
SOLDIERS = {11: "Daodunbing", 12: "Qiangbing", 13: "Gongbing", 14: "Qibing", 15: "Moushi", 16: "Shinv"}
OTHERS = {19: "Daocaoren", 183: "Daocaoren", 172: "Yaodao", 173: "Manbing", 174: "Xiliangtieqi"}
HEIGHTS = {"human": 143, "rider": 165, "post": 126}
OWN_HEIGHTS = {"Mohuazhangjiao": 280}  # figures that are taller than their skeleton
CARD_PLACES = {1: (500, 203), 4001: (552, 155)}  # on the prize ring; Lü Bu's plumes need room below the title
BLUNT = "hammer mace staff twinrod ruyi".split()
BOWS = "bow crossbow".split()
SPELLS = "fan gourd brush scroll flute zither ninestaff umbrella twinfan moonfan staff".split()


def figures():
    """Avatar id -> row of figures.csv."""
    with open(CONFIG.parent / "figure" / "figures.csv", newline="", encoding="utf-8") as file:
        rows = {row["id"]: row for row in csv.DictReader(file)}
    avatars = {int(row["hero"]): row for row in rows.values() if row["hero"]}
    avatars |= {kind * 10 + i: rows[name] for kind, name in SOLDIERS.items() for i in range(5)}
    avatars |= {id: rows["Huangjinjun"] for id in (170, 171, 175, 176, 177)}
    avatars |= {id: rows[name] for id, name in OTHERS.items()}
    avatars |= {id: rows["Mohuazhangjiao"] for id in range(20, 25)}
    return dict(sorted(avatars.items()))


def first_blow(figure, skill):
    """When the clip that the figure shows for a skill first strikes; a scarecrow does not."""
    clips = json.loads((CONFIG.parent / "figure" / f"{figure['skeleton']}.json").read_text())["clips"]
    moves = dict(word.split("=") for word in figure["moves"].split())
    return next(iter(clips[moves.get(skill, skill)]["blows"]), 0)


def avatars():
    rows, sounds = [], []
    magic = {int(hero["id"]): hero["attackType"] == "2" for hero in read("resource/heroCsv")}
    cast_effect = {int(skill["id"]): skill["riseEffectId"] for skill in read("hero/heroSkillCsv")}
    for id, figure in figures().items():
        name = figure["id"].lower()
        hero = id > 1000 or id == 1
        woman = figure["face"] == "lady"
        voice = f"audio/sound/vo_{'female' if woman else 'male'}.mp3" if hero else ""
        face = id if figure["hero"] == str(id) else name
        pictures = [
            f"image/icon/{folder}/{face}.{ending}"
            for folder, ending in [
                ("hero", "png"),
                ("headicon", "jpg"),
                ("herohandbook", "png"),
                ("heroskillcard", "png"),
            ]
        ]
        rows.append(
            (
                id,
                figure["name"],
                f"animation/hero/character_{name}1/character_{name}1",
                f"image/icon/anicard/card_{name}/card_{name}" if hero else "",
                *pictures,
                OWN_HEIGHTS.get(figure["id"]) or round(HEIGHTS[figure["skeleton"]] * float(figure["scale"])),
                1,
                CARD_PLACES.get(id, ""),
                voice,
                voice,
                36,
                cast_effect.get(id * 10) or 0,
            )
        )

        weapon = figure["weapon"]
        casts = magic.get(id, weapon in SPELLS)
        hit = "magic" if casts else "arrow" if weapon in BOWS else "blunt" if weapon in BLUNT or not weapon else "blade"
        swing = "" if casts else f"audio/sound/{'bow' if weapon in BOWS else 'swing'}.mp3"
        sounds.append((id, "die", f"audio/sound/die_{'female' if woman else 'male'}.mp3", 0, ""))
        # The weapon's sound starts a moment before the clip's blow lands.
        before = 0 if weapon in BOWS else 0.14
        for slot in range(5):
            start = max(0, round((first_blow(figure, f"skill{slot}") - before) * 30))
            sounds.append((id, f"skill{slot}", swing if slot < 3 else "", start, f"audio/sound/hit_{hit}.mp3"))
    write(
        "hero/heroAvatarCsv",
        "avatarId name bone aniCard headIcon lordhead heroHandBook skillCard hudOffsetY "
        "aniDirection cardPosition click skill idleHitFrame idleRiseEffect",
        rows,
    )
    write("hero/heroAvatarSoundCsv", "avatarId sequenceName sound soundFrame attackSound", sounds)


if __name__ == "__main__":
    for table in (levels, skill_prices, qualities, stars, training, awakening, souls, avatars):
        table()
