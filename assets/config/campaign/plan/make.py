#!/usr/bin/env python3
"""Writes the map sets of all campaigns, their enemies' line-ups and the table of tiles. Campaign 100 is drawn by hand
in campaign100.txt; the others are generated with their ids as seeds, from the settings in stories.py."""
import csv
import itertools
import json
import os
import random
import sys

sys.dont_write_bytecode = True
from land import Land, NoRoom, around, noise
from stories import STORIES

HERE = os.path.dirname(os.path.abspath(__file__))
OUT = os.path.dirname(HERE)
MOUNTAIN, WATER, FOREST, LAND, OBSTACLE = 1, 2, 3, 4, 6
BIRTH, BOX, TRAP, SWITCH, PORTAL, NPC, RECOVER, RESCUE, ENEMY, HELPER, CARD = (
    101,
    102,
    103,
    105,
    106,
    107,
    108,
    201,
    202,
    203,
    204,
)
MAIN, SIDE = 1, 2
ROAD_TILES, WATER_TILES, PEAK_TILES, ALL_TILES = (2, 3, 4, 5, 6, 40), (27, 28, 29, 37, 39), (7, 8), range(2, 41)
GRID_TILE = 1
EVENT_COLUMNS = (
    "eventName eventType eventTid earthType trigger startDialog battleScene animation reverse hitEffect icon "
    "descShort descLong massage log logType hidden nextTrigger"
).split()
# Enemy strength by campaign, for a team that has just unlocked it and keeps its wounds from fight to fight.
STRENGTH = {100: 0.8, 108: 3, 107: 11, 109: 22, 101: 32, 105: 42, 106: 44, 104: 52, 110: 54, 102: 56}
FIXED_LINE_UPS = {
    1001: [404, "", 404, "", 405, "", 404, "", 404, 5, 52, 52, 1.06, 1.06],
    1004: ["", 405, "", 405, 405, 403, "", 403, "", 5, 50, 50, 1, 1],
    1009: [405, 405, 405, "", 401, "", "", 403, "", 5, 55, 55, 1.12, 1.12],
}


def read(path):
    with open(os.path.join(OUT, path), encoding="utf-8") as file:
        return list(csv.DictReader(file))


def write(path, header, rows):
    with open(os.path.join(OUT, path), "w", encoding="utf-8", newline="") as file:
        csv.writer(file, lineterminator="\n").writerows([header, *rows])


AVATARS = {row["id"]: row["avatarId"] for row in read("../resource/heroCsv.csv")}
LOOKS = {row["avatarId"]: row for row in read("../hero/heroAvatarCsv.csv")}
BOXES = [int(row["id"]) for row in read("eventBoxCsv.csv")]


def small_boxes(story):
    return [box for box in BOXES if story.thousands < box < story.thousands + 100]


def enemies_with_cards(story):
    return story.triggers[1] - len(story.scenes) - story.gates


class Plan:
    """The tile of each cell, and the cells of each kind of event in the order in which the player meets them."""

    def __init__(self):
        self.tile, self.places = {}, {}

    def put(self, kind, cell):
        self.places.setdefault(kind, []).append(cell)

    def __getitem__(self, kind):
        return self.places.get(kind, [])


# ---------------------------------------------------------------- placing the events


def drawn_by_hand(story, dice):
    ground = {
        "^": story.wild[1],
        "Y": story.wild[0],
        "P": (18, 18, 16),
        "H": (24,),
        "=": (25,),
        "A": (26,),
        "~": story.water + story.shore,
    }
    events = {
        "@": "birth",
        "n": "guide",
        "h": "helper",
        "+": "spring",
        "r": "captive",
        "/": "lever",
        "#": "gate",
        "t": "trap",
        "s": "small",
        "a": "big",
        "B": "big",
        "b": "spring",
        "c": "prize",
        "e": "egg",
        **dict.fromkeys("123456789", "enemy"),
    }
    with open(os.path.join(HERE, f"campaign{story.id}.txt")) as file:
        signs = {(x, y): sign for y, line in enumerate(file.read().split()) for x, sign in enumerate(line)}
    plan = Plan()
    for cell, sign in sorted(signs.items(), key=lambda item: item[1]):
        plan.tile[cell] = dice.choice(ground.get(sign, story.road))
        if sign in events:
            plan.put(events[sign], cell)
    return plan


def grown(story, dice):
    land, plan = Land(story, dice), Plan()
    last = max(land.order, key=lambda glade: len(land.way_to(glade)))
    main = land.way_to(last)
    side = [glade for glade in land.order[1:] if glade not in main]
    ends = [glade for glade in side if glade not in land.parent.values()]
    if len(main) < story.gates + story.ferries + story.portals // 2 + 2 or len(ends) < 2:
        raise NoRoom
    free = {glade: dice.sample(cells[1:], 6) + cells[:1] for glade, cells in enumerate(land.glades)}
    roads, water, unused = dict(land.road), set(), set(land.road)

    def settle(kind, glades):
        """Places an event in the emptiest of these glades, trying its middle first."""
        glade = max(glades, key=lambda g: len(free[g]))
        if len(free[glade]) < 4:
            raise NoRoom
        plan.put(kind, free[glade].pop())

    def take_road(glades, least=1):
        glade = next((g for g in glades if g in unused and len(roads[g]) >= least), None)
        if glade is None:
            raise NoRoom
        unused.remove(glade)
        return glade, roads[glade]

    settle("birth", [0])
    settle("guide", [0])
    settle("prize", [last])
    boss_cell = take_road([last])[1][-1]
    for _ in range(story.ferries):
        _, road = take_road(main, 4)
        for kind, cell in zip(("jetty", "ferry", "jetty", "ferry"), (road[0], road[1], road[-1], road[-2])):
            plan.put(kind, cell)
        water |= set(road[1:-1])
        for _ in range(2):
            water |= {n for cell in water for n in around(cell) if n not in land.taken}
    for i in range(story.gates):
        glade, road = take_road(main[(i + 1) * len(main) // (story.gates + 1) - 1 :])
        plan.put("gate", road[len(road) // 2])
        before = [g for g in land.order if glade not in land.way_to(g)]
        settle("lever", [g for g in before if g in ends] or before)
        if story.pursuers:
            settle("pursuer", [land.parent[glade]])
    for i in range(story.portals):
        glade, road = take_road(main[1:] + side if i % 2 else side + main[1:], 2)
        settle("portal", [land.parent[glade]])
        settle("portal", [glade])
        land.taken -= set(road)

    by_depth = sorted(land.order[1:], key=lambda glade: len(land.way_to(glade)))
    for _ in range(story.traps):
        plan.put("trap", take_road(dice.sample(by_depth, len(by_depth)))[1][0])
    guarded = [glade for glade in by_depth if glade in unused]
    wanted = enemies_with_cards(story) - 1
    guarded = sorted(dice.sample(guarded, min(wanted, len(guarded))), key=by_depth.index)
    for glade in guarded:
        plan.put("enemy", roads[glade][len(roads[glade]) // 2])
    for _ in range(wanted - len(guarded)):
        settle("enemy", by_depth)
    plan.put("enemy", boss_cell)

    settle("helper", by_depth[:2])
    settle("spring", main[len(main) // 2 : -1])
    settle("spring", main[-2:-1])
    for kind in ("captive", "egg", "big", "big"):
        settle(kind, ends)
    for _ in small_boxes(story):
        settle("small", by_depth)
    paint(story, dice, plan, land.taken - water, water)
    return plan


def paint(story, dice, plan, roads, water):
    """Fills the land between the roads with regions and lakes."""
    cells = list(itertools.product(*map(range, story.size)))
    wet, region = noise(dice, 4), noise(dice, 5)
    wild = sorted((cell for cell in cells if cell not in roads), key=wet)
    water = water | set(wild[: int(story.lakes * len(wild))])
    for cell in cells:
        if cell in roads:
            tiles = story.road
        elif cell in water:
            tiles = (
                story.shore if not story.ferries and set(around(cell)) - water and dice.random() < 0.5 else story.water
            )
        elif roads & set(around(cell)) and dice.random() < 0.8:
            tiles = story.wild[0]
        else:
            tiles = story.wild[1 + (region(cell) > 0.5)]
        plan.tile[cell] = dice.choice(tiles)


# ---------------------------------------------------------------- events and triggers


def thing(name):
    path = "image/campaign/event/" + name
    return dict(animation=path, icon=path + ".png")


def person(hero):
    look = LOOKS[AVATARS[str(hero)]]
    return dict(animation=look["bone"], icon=look["headIcon"])


def logged(kind, text):
    return dict(log=("【主线】" if kind == MAIN else "【支线】") + text, logType=kind)


class MapSet:
    def __init__(self, story, plan, dice):
        self.story, self.plan, self.dice = story, plan, dice
        self.events, self.cells, self.triggers, self.line_ups = [], {}, [], {}
        self.boss = f'diren{len(plan["enemy"])}'
        self.add_people()
        self.add_enemies()
        self.add_gates()
        self.add_boxes()
        self.add_the_rest()
        self.add_birth()

    def event(self, name, kind, cell, title="", text="", **columns):
        row = dict.fromkeys(EVENT_COLUMNS, "") | dict(
            eventTid=0, trigger=0, startDialog=0, battleScene=0, hidden=0, nextTrigger=0
        )
        self.events.append(
            row | dict(eventName=name, eventType=kind, earthType=LAND, descShort=title, descLong=text) | columns
        )
        self.cells[name] = cell

    def trigger(self, group, name, state=0, visible=1, move=0, animation=0, dialog=0):
        self.triggers.append([group, name, state, visible, move, animation, dialog])

    def group(self, scene, number):
        return number if scene in self.story.scenes else 0

    def add_people(self):
        story, plan = self.story, self.plan
        hero, name, text = story.guide
        told = dict(trigger=110) if "guide" in story.scenes else dict(startDialog=story.talks + 1)
        told |= person(hero) | logged(SIDE, f"得到了{name}的指点。")
        self.event("npc1", NPC, plan["guide"][0], name, text, **told)
        if "guide" in story.scenes:
            self.trigger(110, "", dialog=story.talks + 1)
        picture, name, text = story.captive
        self.event(
            "jiuyuan1",
            RESCUE,
            plan["captive"][0],
            name,
            text,
            startDialog=story.talks + 4,
            trigger=self.group("rescue", 130),
            **thing(picture),
            **logged(SIDE, f"救出了{name}。"),
        )
        if "rescue" in story.scenes:
            self.trigger(130, "egg", move=1)
        self.event(
            "yuanjun1",
            HELPER,
            plan["helper"][0],
            "义士来投",
            "几位豪杰愿助你一臂之力，可选一位随军，直到本次战役结束。",
            eventTid=story.helper_tier,
            **person(2014),
            **logged(SIDE, "一位义士加入了队伍。"),
        )

    def line_up(self, number, along, leader=None):
        """`along` is the enemy's position along the campaign, from 0 to 1."""
        story, key = self.story, self.story.thousands + number
        level = round(story.levels[0] + along * (story.levels[1] - story.levels[0]))
        count = 3 + round(2 * along) if story.id == 100 else 5
        cells = [5] + self.dice.choice(([1, 3, 7, 9], [2, 4, 6, 8], [1, 2, 3, 8], [1, 3, 4, 6]))[: count - 1]
        units = [self.dice.choice(story.soldiers) if cell in cells else "" for cell in range(1, 10)]
        units[4] = leader or units[4]
        strength = STRENGTH[story.id]
        self.line_ups[key] = FIXED_LINE_UPS.get(
            key, units + [5, level, level, strength, round(strength * (1.3 if leader else 1), 2)]
        )
        return dict(eventTid=key, battleScene=story.scene, **person(self.line_ups[key][4]))

    def add_enemies(self):
        story, cells = self.story, self.plan["enemy"]
        for number, cell in enumerate(cells, 1):
            name, along = f"diren{number}", (number - 1) / (len(cells) - 1)
            if name == self.boss:
                hero, title, text = story.boss
                self.event(
                    name,
                    ENEMY,
                    cell,
                    title,
                    text,
                    trigger=number,
                    nextTrigger=self.group("boss", 120),
                    startDialog=story.talks + 2,
                    **self.line_up(number, along, hero),
                    **logged(MAIN, f"击败了{title}。"),
                )
            else:
                self.event(
                    name,
                    ENEMY,
                    cell,
                    story.troop,
                    f"一队{story.troop}拦住了去路，击败他们可得锦囊。",
                    trigger=number,
                    reverse=number % 2 or "",
                    **self.line_up(number, along),
                    **logged(MAIN, f"击退了一队{story.troop}。"),
                )
            self.event(
                f"jinnang{number}",
                CARD,
                cell,
                "锦囊",
                "敌人遗落的锦囊。",
                eventTid=1 + round(3 * along),
                hidden=1,
                **thing("pouch"),
            )
            self.trigger(number, f"jinnang{number}")
        if "boss" in story.scenes:
            self.trigger(120, "dabao3", move=1, dialog=story.talks + 3)

    def add_gates(self):
        story, plan = self.story, self.plan
        for i, (gate, lever) in enumerate(zip(plan["gate"], plan["lever"]), 1):
            self.event(
                f"men{i}",
                NPC,
                gate,
                "紧闭的关门",
                "关门纹丝不动，附近一定有开启它的机关。",
                earthType=OBSTACLE,
                massage="找到机关，才能打开关门。",
                **thing("gate"),
            )
            self.event(
                f"jiguan{i}",
                SWITCH,
                lever,
                trigger=story.gate_groups + i,
                massage="关门开了，追兵也到了！" if story.pursuers else "远处的关门打开了。",
                **thing("lever"),
                **logged(MAIN, "扳动机关，打开了一道关门。"),
            )
            self.trigger(
                story.gate_groups + i,
                f"men{i}",
                **dict(state=story.gate_state, visible=0, move=1) | story.gate_rows.get(i, {}),
            )
        for i, cell in enumerate(plan["pursuer"], 1):
            self.event(
                f"zhuibing{i}",
                ENEMY,
                cell,
                "西凉追兵",
                "机关的响声引来了追兵。",
                hidden=1,
                **self.line_up(50 + i, i / story.gates, 4018),
                **logged(MAIN, "杀退了身后的追兵。"),
            )
            self.trigger(story.gate_groups + i, f"zhuibing{i}", move=1)

    def add_boxes(self):
        story, plan = self.story, self.plan
        for i, (box, cell) in enumerate(zip(small_boxes(story), plan["small"]), 1):
            self.event(f"xiaobao{i}", BOX, cell, eventTid=box, **thing("chest_wood"))
        for i, cell in enumerate(plan["big"] + plan["prize"], 1):
            self.event(
                f"dabao{i}",
                BOX,
                cell,
                eventTid=story.thousands + 100 + i,
                hidden=int(i == 3 and "boss" in story.scenes),
                **thing("chest_red"),
                **logged(SIDE, "打开了一只大宝箱。"),
            )
        self.event(
            "egg",
            BOX,
            plan["egg"][0],
            eventTid=story.thousands + 201,
            hidden=int("rescue" in story.scenes),
            **thing("chest_gold"),
            **logged(SIDE, "找到了隐藏的宝箱。"),
        )

    def add_the_rest(self):
        plan = self.plan
        for i, cell in enumerate(plan["trap"], 1):
            self.event(
                f"xianjing{i}",
                TRAP,
                cell,
                hitEffect="effect/hit_heavy",
                massage="踩中了陷阱，上阵武将都受了伤。",
                **thing("trap"),
            )
        for i, cell in enumerate(plan["spring"], 1):
            self.event(
                f"quanshui{i}",
                RECOVER,
                cell,
                "灵泉",
                "饮下泉水，受伤的武将痊愈，阵亡的武将恢复一半血量。只能饮用一次。",
                hitEffect="effect/heal",
                **thing("spring"),
                **logged(SIDE, "在灵泉边休整了队伍。"),
            )
        for i, cell in enumerate(plan["portal"]):
            self.event(f"chuansong{i + 1}", PORTAL, cell, eventTid=1 + i // 2, **thing("portal"))
        for i, (jetty, ferry) in enumerate(zip(plan["jetty"], plan["ferry"]), 1):
            self.event(
                f"dukou{i}",
                PORTAL,
                jetty,
                eventTid=50 + i,
                massage="已登船。驶到渡船旁点击它，即可上岸。",
                **thing("jetty"),
            )
            self.event(f"duchuan{i}", PORTAL, ferry, eventTid=50 + i, **thing("ferry"))

    def add_birth(self):
        """Adds the starting point. Its trigger group lifts the fog from some landmarks and then shows the boss."""
        story = self.story
        self.event(
            "chusheng",
            BIRTH,
            self.plan["birth"][0],
            trigger=self.group("birth", 100),
            startDialog=story.talks,
            massage="点击道路前进，点击人物或宝箱触发事件。" if story.id == 100 else "",
            **logged(MAIN, story.arrival),
        )
        if "birth" not in story.scenes:
            return
        landmarks = [
            row["eventName"]
            for kind in (SWITCH, RESCUE, RECOVER, BOX, TRAP, ENEMY)
            for row in self.events
            if row["eventType"] == kind and not row["hidden"]
        ]
        for name in landmarks[: story.triggers[0] - len(self.triggers) - 1]:
            self.trigger(100, name)
        self.trigger(100, self.boss, move=1)

    def terrain(self, tile):
        if tile in ROAD_TILES:
            return LAND
        if not self.story.ferries:
            return OBSTACLE
        return WATER if tile in WATER_TILES else MOUNTAIN if tile in PEAK_TILES else FOREST

    def save(self):
        """Writes the map and its tileset as the map editor exports them. A story's `export` may name the `tileset`,
        give the ground an `opacity`, ask for a `grid` layer, and fix the `start_gid` of the ground at the start."""
        story, (width, height) = self.story, self.story.size
        os.makedirs(os.path.join(OUT, str(story.id)), exist_ok=True)

        def path(kind, ending):
            return os.path.join(OUT, str(story.id), f"{kind}{story.id}{ending}")

        def export(kind, content):
            with open(path(kind, "Json.json"), "w", encoding="utf-8") as file:
                file.write(json.dumps(content, separators=(",", ":")).replace("},", "},\n") + "\n")

        def tileset(name, tiles, kinds):
            return dict(
                type="tileset",
                name=name,
                tilewidth=140,
                tileheight=260,
                tilecount=len(tiles),
                columns=0,
                margin=0,
                spacing=0,
                grid=dict(orientation="orthogonal", width=1, height=1),
                tiles={
                    i: dict(image=f"e_{tile}.png", imagewidth=140, imageheight=260, **kinds.get(tile, {}))
                    for i, tile in enumerate(tiles)
                },
            )

        def layer(kind, name, opacity=1, **content):
            return dict(type=kind, name=name, x=0, y=0, opacity=opacity, visible=True, **content)

        if "start_gid" in story.export:
            self.plan.tile[self.cells["chusheng"]] = ROAD_TILES[0]
        used = sorted(set(self.plan.tile.values()))
        tiles = (used + [tile for tile in ALL_TILES if tile not in used])[: max(story.tiles, len(used))]
        if "start_gid" in story.export:
            tiles.remove(ROAD_TILES[0])
            tiles.insert(story.export["start_gid"] - 1, ROAD_TILES[0])
        kindless = [tile for tile in used if tile not in ROAD_TILES][: story.kindless]
        kinds = {tile: dict(type=self.terrain(tile)) for tile in tiles if tile not in kindless}
        export("earth", tileset(story.export.get("tileset", f"earth{story.id}"), tiles, kinds))
        data = [tiles.index(self.plan.tile[x, y]) + 1 for y in range(height) for x in range(width)]
        objects = [
            dict(
                id=i,
                name=name,
                x=x * 140 + y % 2 * 70,
                y=(y + 2) * 103,
                width=140,
                height=260,
                rotation=0,
                type="",
                visible=True,
            )
            for i, (name, (x, y)) in enumerate(self.cells.items(), 1)
        ]
        tilesets = [dict(firstgid=1, source=f"earth{story.id}.json")]
        layers = [
            layer("tilelayer", "earth", story.export.get("opacity", 1), width=width, height=height, data=data),
            layer("objectgroup", "event", draworder="topdown", objects=objects),
        ]
        if story.export.get("grid"):
            export("grid", tileset("grid", [GRID_TILE], {}))
            tilesets.append(dict(firstgid=len(tiles) + 1, source=f"grid{story.id}.json"))
            layers.append(layer("tilelayer", "grid", width=width, height=height, data=[len(tiles) + 1] * len(data)))
        export(
            "map",
            dict(
                type="map",
                version=1,
                tiledversion="1.0.3",
                orientation="hexagonal",
                renderorder="right-down",
                staggeraxis="y",
                staggerindex="odd",
                hexsidelength=0,
                tilewidth=140,
                tileheight=206,
                width=width,
                height=height,
                nextobjectid=len(objects) + 1,
                tilesets=tilesets,
                layers=layers,
            ),
        )
        write(
            path("event", "Csv.csv"), EVENT_COLUMNS, [[row[column] for column in EVENT_COLUMNS] for row in self.events]
        )
        write(
            path("trigger", "Csv.csv"),
            "id eventName state visible move animation dialog".split(),
            sorted(self.triggers, key=lambda row: row[0]),
        )


def make(story):
    for attempt in range(5000):
        dice = random.Random(f"{story.id}/{attempt}")
        try:
            return MapSet(story, (drawn_by_hand if story.id == 100 else grown)(story, dice), dice)
        except NoRoom:
            continue
    sys.exit(f"campaign {story.id}: its events do not fit on its map")


if __name__ == "__main__":
    line_ups = {}
    for map_set in map(make, STORIES):
        map_set.save()
        line_ups |= map_set.line_ups
    write(
        "eventEnemyCsv.csv",
        ["id", *(f"p{i}" for i in range(1, 10)), *"boss lv bossLvl diff bossDiff fmid zwid".split()],
        [[key, *row, int(key > 1000), 1] for key, row in sorted(line_ups.items())],
    )
    write(
        "tileCsv.csv",
        ["image", "wash"],
        [[f"e_{tile}.png", wash] for wash, tiles in (("road", ROAD_TILES), ("water", WATER_TILES)) for tile in tiles],
    )
