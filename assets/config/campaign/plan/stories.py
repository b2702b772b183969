"""The settings of each campaign. Numbers in `wild`, `road`, `water` and `shore` are tiles (zhanyi/e_N); a tile that
is listed twice is twice as frequent. `wild` has one list for the land beside the roads, then others for its regions."""

from dataclasses import dataclass, field


@dataclass
class Story:
    id: int
    size: tuple
    tiles: int  # number of tiles in the tileset
    triggers: tuple  # number of trigger rows and of trigger groups
    levels: tuple  # levels of the first and the last enemy
    scene: int  # backdrop of the fights
    helper_tier: int
    soldiers: tuple  # hero ids of the enemy line-ups
    troop: str  # name of the enemy troop
    boss: tuple  # hero, name, description
    guide: tuple  # hero, name, description
    captive: tuple  # picture, name, description
    arrival: str  # the log's first line
    wild: tuple
    road: tuple = (2, 3, 4, 40, 40)
    water: tuple = (27, 39, 39)
    shore: tuple = (29, 28)
    lakes: float = 0.12  # share of the wild that lies under water
    glades: int = 14
    winding: float = 6  # how far roads stray from the straight line
    gates: int = 1
    gate_state: int = 2  # the state that a gate's trigger gives it
    gate_groups: int = 100  # the trigger group of the n-th gate is this plus n
    gate_rows: dict = field(default_factory=dict)  # gate number -> overrides for its trigger row
    portals: int = 0
    ferries: int = 0
    traps: int = 2
    pursuers: bool = False  # enemies appear behind the player whenever a gate opens
    kindless: int = 0  # tiles that have no terrain kind, and so cannot be entered
    start: tuple = None  # the starting cell; by default near the lower left corner
    export: dict = field(default_factory=dict)  # peculiarities of its exported files: see MapSet.save
    scenes: tuple = ("birth", "boss", "rescue")  # the story scenes that have a trigger group

    @property
    def thousands(self):
        """The thousands part of the ids of the campaign's boxes and line-ups."""
        return 1000 * {100: 0, 110: 11}.get(self.id, self.id - 100)

    @property
    def talks(self):
        """The id of the first of five talks: arrival, guide, before and after the boss, rescue."""
        return self.thousands + 10 if self.thousands else 1001


REBELS, HORSEMEN, SAVAGES = (404, 405, 402, 403, 171), (174, 111, 121, 131, 151), (173, 173, 131, 172, 111)
STORIES = [
    Story(
        100,
        (26, 25),
        20,
        (15, 13),
        (5, 11),
        2,
        1,
        (171, 405, 402, 171, 404),
        "黄巾游勇",
        (401, "黄巾渠帅", "占山为王的黄巾头目，村里的粮食都在他的寨中。"),
        (2, "水镜先生", "一位在村口歇脚的老者，似乎等你很久了。"),
        ("cage", "被掳的村民", "木笼里关着村长的儿子，他知道贼人藏宝的地方。"),
        "来到被黄巾袭扰的桃花村。",
        wild=((16, 17, 13, 14), (7, 8, 8)),
        road=(2, 3, 6, 6, 40),
    ),
    Story(
        108,
        (23, 30),
        29,
        (16, 14),
        (12, 19),
        21,
        1,
        (172, 403, 171, 405, 404),
        "幻影妖兵",
        (4007, "于吉", "戈壁里真真假假的路，都出自这位道人之手。"),
        (4003, "左慈", "独眼的道人坐在石上，笑看过客迷路。"),
        ("cage", "迷路的商人", "他的驼队进了戈壁，就再也没有走出去。"),
        "踏入幻象丛生的赤石戈壁。",
        wild=((23, 10, 23, 35), (9, 10), (10, 9, 23)),
        road=(2, 4, 40),
        shore=(29,),
        lakes=0.05,
        portals=2,
    ),
    Story(
        107,
        (35, 35),
        27,
        (9, 9),
        (20, 28),
        4,
        2,
        SAVAGES,
        "林中蛮兵",
        (2013, "祝融", "竹海的主人，飞刀从不落空。"),
        (2006, "黄月英", "她在竹林里试验机关，顺手画下了地图。"),
        ("cage", "被困的樵夫", "他在林中转了七天，最后转进了蛮兵的笼子。"),
        "走进不见天日的竹海。",
        wild=((21, 22), (21, 22, 22), (17, 22, 14)),
        lakes=0.06,
        glades=20,
        winding=14,
        gates=2,
        traps=4,
        scenes=(),
    ),
    Story(
        109,
        (30, 30),
        23,
        (14, 9),
        (30, 40),
        14,
        2,
        (131, 141, 111, 173, 121),
        "雪山猎户",
        (4004, "庞德", "奉命押送白虎的西凉猛将。"),
        (4010, "华佗", "进山采药的神医，听见了虎啸。"),
        ("tiger", "白虎", "笼中的白虎遍体是伤，仍不肯低头。"),
        "循着虎啸登上雪岭。",
        wild=((15, 15, 23), (11, 12), (15, 12)),
        road=(2, 4, 40),
        water=(39,),
        shore=(39,),
        traps=4,
    ),
    Story(
        101,
        (19, 24),
        19,
        (17, 15),
        (48, 56),
        10,
        3,
        REBELS,
        "黄巾军",
        (4017, "张角", "天公将军亲自坐镇，黄旗遮天蔽日。"),
        (2001, "刘备", "带着乡勇赶来的义军首领。"),
        ("cage", "被俘的斥候", "他探得了黄巾囤粮的所在，却没能送出消息。"),
        "兵临黄巾主力的水寨。",
        wild=((26, 14, 13, 26, 17), (7, 8), (13, 14)),
        lakes=0,
        glades=11,
        ferries=1,
        traps=1,
        start=(3, 14),
        export=dict(opacity=0.9, grid=True, start_gid=16),
    ),
    Story(
        105,
        (24, 26),
        25,
        (23, 20),
        (56, 62),
        13,
        3,
        (172, 151, 121, 111, 131),
        "守阵甲士",
        (2005, "庞统", "布下石阵的人，正在阵眼里喝酒。"),
        (2003, "徐庶", "他认得此阵，却不便亲自出手。"),
        ("cage", "失陷的校尉", "他从死门闯了进来，从此没有出去。"),
        "闯入枫林深处的八门石阵。",
        wild=((19, 20, 35, 19), (19, 20), (10, 9, 20)),
        glades=14,
        gates=2,
        portals=1,
        kindless=2,
        export=dict(tileset="earth"),
        scenes=("birth", "boss", "rescue", "guide"),
    ),
    Story(
        106,
        (49, 63),
        32,
        (20, 18),
        (62, 70),
        10,
        3,
        (121, 131, 111, 151, 131),
        "锦帆水贼",
        (3004, "甘宁", "铃声一响，八百里水泊都是他的。"),
        (3013, "鲁肃", "他的粮船被劫，正在岸边发愁。"),
        ("cage", "被劫的船家", "水贼留他性命，只因他认得每一条水道。"),
        "驶入烟波浩渺的云梦泽。",
        wild=((36, 16, 36, 24), (8, 7, 17), (36, 18)),
        water=(27, 39) * 12 + (37,),
        shore=(29, 28, 28, 39),
        lakes=0.72,
        glades=34,
        gates=2,
        gate_state=1,
        portals=4,
        traps=3,
    ),
    Story(
        104,
        (29, 30),
        17,
        (12, 11),
        (70, 76),
        9,
        4,
        HORSEMEN,
        "相府亲卫",
        (4011, "董卓", "太师尚未安寝，床边的铜镜映着门口。"),
        (4009, "貂蝉", "月下焚香的女子，像是在等什么人。"),
        ("cage", "被囚的朝臣", "他在朝堂上说了一句真话。"),
        "怀揣七宝刀，夜入相府。",
        wild=((31, 31, 31, 32, 30), (30, 30, 13, 32), (18, 13, 30)),
        road=(5,),
        shore=(28,),
        lakes=0.08,
        winding=0,
        traps=3,
        kindless=1,
    ),
    Story(
        110,
        (30, 26),
        8,
        (33, 14),
        (76, 82),
        22,
        4,
        HORSEMEN,
        "西凉伏兵",
        (4001, "吕布", "最后一道门前，方天画戟横在火光里。"),
        (4005, "陈宫", "他弃了官印，要与你一同出城。"),
        ("cage", "火中的百姓", "看守早已逃散，笼门却还锁着。"),
        "行刺败露，全城火起。",
        wild=((34, 33, 34, 31), (38, 33), (33, 34, 38)),
        road=(2, 4),
        lakes=0,
        glades=16,
        gates=3,
        pursuers=True,
    ),
    # Not open yet, so the game does not load it.
    Story(
        102,
        (45, 33),
        31,
        (79, 54),
        (82, 88),
        22,
        5,
        HORSEMEN,
        "西凉铁骑",
        (4018, "华雄", "他守着洛水最后的渡口，不放一人过河。"),
        (4012, "蔡文姬", "她抱着焦尾琴，在残垣下等一条出城的路。"),
        ("cage", "被掳的宫人", "她记得宫中的珍宝被埋在了哪里。"),
        "洛阳大火，追兵在后。",
        wild=((13, 14, 17, 33), (7, 8), (13, 14, 34)),
        lakes=0,
        glades=26,
        gates=4,
        gate_groups=300,
        ferries=1,
        traps=3,
        pursuers=True,
        gate_rows={3: dict(state=1, animation="animation0_1"), 4: dict(animation="animation0_1")},
    ),
]
