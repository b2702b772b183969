#!/usr/bin/env python3
"""Writes the levels of the story and of the elite stages, their enemies and the targets.

These are written by hand: the chapters, the talks, the elite chapters and plan/. There a level's enemies are unit ids,
the leader first and "/" between waves; `might` corrects a line-up whose skills make it stronger or weaker than its
numbers."""
import itertools
import pathlib
import sys
from typing import NamedTuple

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, read, write  # noqa: E402

GOLD, RECRUIT_ORDER, ROLE_EXP, HERO_EXP = 1, 13, 32, 33
EQUIP, HERO, EQUIP_FRAG, HERO_FRAG = 4, 5, 6, 7
ORDINARY, CHIEF, LEADER = range(3)
RAREST = "3"
UNITS = {int(row["id"]): row for row in read("resource/heroCsv")}
LINE_UP = "id p1 p2 p3 p4 p5 p6 p7 p8 p9 boss lv bossLvl diff bossDiff fmid zwid"
NEXT_WAVE = 100  # added to a level's id, for the row of each further wave

# Enemy attributes as a multiple of a hero's, at some levels of the story. Up to chapter 5 they assume heroes that gain
# only levels, and up to chapter 10 the upgrades that the story and its tasks pay for. From there to chapter 51 they
# are what the simulated player of tools/month can just beat on the planned day, at about four chapters in three days.
# After that they go on rising at that pace. The chapters' player levels keep him from running far ahead of the plan.
STRENGTH = {
    1001: 0.3,
    2004: 0.33,
    4008: 0.48,
    5001: 0.6,
    5008: 0.7,
    6008: 1.1,
    8008: 2.2,
    10008: 4.2,
    11008: 12,
    12008: 21,
    16008: 24,
    20008: 34,
    30008: 62,
    40008: 82,
    51008: 105,
    60008: 130,
    80008: 176,
}
STEEP_AWARDS = 80  # for this many levels, gold and hero experience rise twice as fast as later
LEADERS_MORE, ELITE_MORE, ELITE_LEVELS_MORE = 1.3, 1.25, 2
SOLDIERS_MORE = 1.4  # for line-ups without a hero, which have weaker skills


class Level(NamedTuple):
    id: int
    name: str
    scene: int
    waves: list
    might: float
    desc: str

    @property
    def chapter(self):
        return self.id // 1000


def is_hero(unit):
    return unit > 1000


def planned(table):
    levels = [
        Level(
            int(row["id"]),
            row["name"],
            int(row["scene"]),
            [[int(unit) for unit in wave.split()] for wave in row["enemies"].split("/")],
            float(row["might"] or 1),
            row["desc"],
        )
        for row in read(f"force/plan/{table}")
    ]
    for level in levels:
        if unknown := [unit for wave in level.waves for unit in wave if unit not in UNITS]:
            sys.exit(f"plan/{table}.csv, level {level.id}: heroCsv has no unit {unknown[0]}")
    return levels


def role_exp(level):
    """Player experience for a win or a sweep. It rises with the cost of player levels, so that in the first month
    a day's stamina and tasks bring at least one level. In chapter 2 the last level brings what the others lack: the
    player reaches level 5 there and no earlier, as up to then a login continues the tutorial by his level."""
    if level.chapter == 2:
        return 13 if level.id == 2004 else 9
    return 10 + max(0, level.chapter - 20) ** 2 // 27


def lord_levels(levels):
    """The player level expected at each story level: one win of every earlier level, or the chapter's minimum."""
    needs = list(itertools.accumulate(int(row["exp"]) for row in read("playerUpgradeCsv")[1:]))
    gates = {int(row["id"]): int(row["roleLvl"]) for row in read("force/forceCsv")}
    earned = itertools.accumulate(map(role_exp, levels), initial=0)
    return {
        level.id: max(gates[level.chapter], 1 + sum(need <= exp for need in needs))
        for level, exp in zip(levels, earned)
    }


def strengths(levels):
    """Interpolates between the levels listed in STRENGTH."""
    found = {}
    for (low, start), (high, end) in itertools.pairwise(STRENGTH.items()):
        span = [level.id for level in levels if low <= level.id <= high]
        found |= {id: start + (end - start) * step / (len(span) - 1) for step, id in enumerate(span)}
    return found


def places(units, variant):
    """Ranged units stand at the back, the others in front."""
    near = [[2, 4, 6, 1, 3], [1, 3, 5, 2, 4], [2, 1, 3, 5, 6]][variant % 3]
    far = [[8, 7, 9, 5, 3], [8, 7, 9, 6, 4], [8, 4, 9, 7, 6]][variant % 3]
    cells = []
    for unit in units:
        wanted = near if UNITS[unit]["attackRange"] == "1" else far
        cells.append(next(cell for cell in wanted + list(range(1, 10)) if cell not in cells))
    return cells


def line_ups(id, waves, level, strength, led):
    """A row for each wave. Two waves are somewhat weaker than one, since nobody rests between them."""
    strength *= (1 if len(waves) == 1 else 0.9) * (1 if is_hero(waves[0][0]) else SOLDIERS_MORE)
    rows = []
    for number, units in enumerate(waves):
        cells = places(units, id + number)
        standing = dict(zip(cells, units))
        rows.append(
            [
                id + number * NEXT_WAVE,
                *(standing.get(cell, "") for cell in range(1, 10)),
                cells[0] if led and number == len(waves) - 1 else "",
                level,
                min(level + 1, 100),
                round(strength, 2),
                round(strength * LEADERS_MORE, 2),
                1 + id % 4,
                1 + id % 8,
            ]
        )
    return rows


def recruits():
    """Each chapter's recruit. Where a hero leads the enemies, a win brings fragments of the recruit. bar/make.py keeps
    the recruits out of the draws, so that somebody new joins in each week of the first two months."""
    start = {int(row["chapter"]): int(row["hero"]) for row in read("force/plan/recruits")}
    return {chapter: start[max(first for first in start if first <= chapter)] for chapter in range(min(start), 81)}


def story(levels):
    talks = {int(row["talkId"]) for row in read("force/forceTalkCsv")}
    last = {level.chapter: level.id for level in levels}
    lord, strength, joining = lord_levels(levels), strengths(levels), recruits()
    rows, enemies = [], []
    for step, level in enumerate(levels):
        number, leader = level.id % 1000, level.waves[0][0]
        hero = is_hero(leader)
        symbol = ORDINARY if number % 2 else LEADER if number == 4 or level.id == last[level.chapter] else CHIEF
        rise = step + min(step, STEEP_AWARDS)
        awards = [money(ROLE_EXP, role_exp(level)), money(HERO_EXP, 40 + 5 * rise), money(GOLD, 800 + 50 * rise)]
        if symbol:
            recruit = joining.get(level.chapter)
            fragments = symbol + (UNITS[recruit]["rarity"] != RAREST) if hero else 0
            awards.append((HERO_FRAG, recruit, fragments) if hero else item(4030201 + step % 4, symbol))
        waves = line_ups(level.id, level.waves, lord[level.id], strength[level.id] * level.might, symbol or hero)
        enemies += waves
        rows.append(
            [
                level.id,
                level.chapter,
                level.name,
                level.desc,
                symbol,
                level.scene,
                int(hero and symbol == LEADER),
                awards,
                [wave[0] for wave in waves],
                [talk if talk in talks else 0 for talk in (level.id * 10 + 1, level.id * 10 + 2)],
            ]
        )
    write("force/forceLevelCsv", "id fid name desc symbol sceneId bossShow awardList npcList talkId", rows)
    write("force/forceNpcCsv", LINE_UP, enemies)


def targets():
    rows = []
    for id in range(1, 81):
        award = (HERO, 2008, 1) if id == 4 else (HERO_FRAG, 2008, 80) if id % 4 == 0 else money(RECRUIT_ORDER, 1)
        rows.append((id, f"第{id}章", 8 * (id - 1) if id > 1 else 4, (award,)))
    write("force/forceTargetCsv", "id name target awardList", rows)


def elite(story_levels):
    """Elite enemies are somewhat stronger than those that follow the chapter which opens them."""
    lord, strength = lord_levels(story_levels), strengths(story_levels)
    opened_by = {int(row["id"]): int(row["mainId"]) for row in read("forceElite/forceEliteCsv")}
    rows, enemies = [], []
    for level in planned("elite"):
        fid, number = divmod(level.id, 1000)
        peer = [other.id for other in story_levels if other.chapter > opened_by[fid]][number - 1]
        piece = (number - 1) // 2 * 100 + (fid - 1) % 3
        drop = (EQUIP, 2040301 + piece, 1) if fid <= 9 else (EQUIP_FRAG, 2050301 + piece, 5)
        if fid <= 6:
            drop = (EQUIP, 2030301 + piece, 1)
        awards = (
            (*money(ROLE_EXP, 40), 1),
            (*drop, 1 if number == 1 else 0.7),
            (*money(HERO_EXP, 100 + 40 * fid * number), 1),
            (*money(GOLD, 1000 + 600 * fid * number), 1),
        )
        rows.append([level.id, fid, level.name, level.desc, level.scene, awards, (level.id,)])
        enemies += line_ups(
            level.id,
            level.waves,
            lord[peer] + (ELITE_LEVELS_MORE if fid > 1 else 0),
            strength[peer] * level.might * ELITE_MORE,
            True,
        )
    write("forceElite/forceEliteLevelCsv", "id fid name desc sceneId awardList npcList", rows)
    write("forceElite/forceEliteNpcCsv", LINE_UP, enemies)


if __name__ == "__main__":
    plan = planned("levels")
    story(plan)
    targets()
    elite(plan)
