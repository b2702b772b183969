#!/usr/bin/env python3
"""Writes the levels of the story and of the elite stages, their enemies and the targets. Chapters stand in
forceCsv.csv and forceEliteCsv.csv; the plan below names their levels and who leads the enemies there."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import item, money, read, write  # noqa: E402

# Chapter: scenes, soldiers, levels. Behind a level stand its leader and what is told about it.
STORY = {
    1: ((1, 5), (171, 171, 121), """
        招兵榜前 171 涿郡城门贴出榜文，几个黄巾探子正要撕下它。
        桃园之誓 402 香火未冷，贼兵已到庄外。
        大兴山下 121 五百义兵，对上五万黄巾。
        程远志 404 黄巾渠帅程远志横刀拦路。"""),
    2: ((5, 7), (171, 172, 131), """
        青州解围 171 青州城被围得水泄不通。
        广宗夜袭 403 月黑风高，正好放火。
        火烧草营 172 贼众依草结营，一把火便是生路。
        地公将军 4017 披发仗剑，风雷大作，张角亲自出阵。"""),
    3: ((7, 19), (111, 131, 151), """
        宫门夜火 111 何进已死，宫中火光冲天。
        十常侍 403 宦官挟天子出逃，追！
        北邙山道 121 荒草丛中，少帝与陈留王相拥而泣。
        董卓入京 4011 西凉兵马入城，从此洛阳不宁。
        温明园 151 谁敢说一个不字？
        义士献刀 405 七宝刀未出鞘，镜中人已回头。
        夜走中牟 131 画影图形，悬赏千金。
        捉放之间 4005 县令陈宫，捉住了他，又放了他。"""),
    4: ((7, 18), (111, 121, 141), """
        诸侯会盟 121 十八路诸侯，各怀心事。
        汜水关前 4018 华雄连斩数将，帐中无人敢应。
        温酒之间 141 酒尚温，人已归。
        虎牢关下 4004 关上旌旗蔽日，关下战马嘶鸣。
        三英会战 111 方天画戟当前，三马齐出。
        火烧洛阳 4011 二百年帝都，付之一炬。
        荥阳伏兵 131 追得太急，林中早有弓手。
        飞将断后 4001 人中吕布，马中赤兔。"""),
    5: ((19, 13), (151, 111, 161), """
        司徒夜宴 161 席间一曲，满座皆醉。
        月下闭月 4009 貂蝉焚香拜月，云也遮了月。
        凤仪亭 111 画戟掷出，父子从此成仇。
        受禅台 4011 以为是登基，却是断头。
        郿坞藏金 121 三十年粮草，够他守到老。
        长安街头 4002 文和一言，十万西凉兵卷土重来。
        李郭之乱 141 今日你劫天子，明日我劫公卿。
        天子东归 4020 残雪里一辆牛车，坐着大汉天子。"""),
    6: ((5, 10), (111, 131, 141), """
        陶谦求援 131 曹军白旗白甲，为父报仇而来。
        北海突围 3007 一骑当先，城外靶场日日射箭。
        濮阳夜火 141 四门火起，冲！
        定陶麦田 4005 麦子熟了，两军都饿着肚子。
        辕门射戟 121 一百五十步外，一箭定两家。
        小沛城下 4008 温侯之女，第一次上阵。
        夜袭下邳 111 张飞喝醉了，城门开了。
        反客为主 4001 徐州换了主人。"""),
    7: ((10, 11), (111, 131, 121), """
        借兵玉玺 4019 一方玉玺，换三千兵马。
        牛渚滩头 3016 船未靠岸，人已跳下去了。
        神亭岭上 3007 两人打到衣甲俱碎，谁也不肯先走。
        秣陵城外 131 冷箭射中大腿，他却装死。
        曲阿之战 121 刘繇的兵，散得比来得快。
        会稽山中 3018 严白虎自称东吴德王。
        于吉显灵 151 大旱之日，求来三尺甘雨。
        江东基业 3003 少年将军，已据六郡。"""),
    8: ((21, 23), (141, 111, 121), """
        宛城来降 121 张绣开城，摆下酒宴。
        夜半琴声 161 今夜的琴，弹得不太平。
        死守寨门 1002 双戟已失，便提着人当兵器。
        绝影西去 131 中了三箭，还在跑。
        割发代首 1014 马踏麦田，主帅也不能例外。
        望梅止渴 1010 前面有一大片梅林！
        安众险道 141 前有据险，后有追兵。
        奇谋连环 4002 追则必败，再追则必胜。"""),
    9: ((10, 7), (111, 141, 131), """
        水淹下邳 111 两河之水，灌入城中。
        盗走赤兔 141 酒禁之下，人心已散。
        背女突围 4008 用锦缎缚在背上，冲了三次。
        陷阵之营 4004 七百人，每战必破。
        城头白发 4005 公台，当初为何放我？
        月下别离 4009 英雄帐下，最后一支舞。
        白门楼下 131 缚虎不得不急。
        飞将末路 4001 辕门那一箭的恩情，谁还记得？"""),
    10: ((5, 22), (141, 111, 151), """
        青梅煮酒 1001 一声惊雷，筷子落地。
        白马坡前 2002 颜良插标卖首。
        延津诱敌 141 满地辎重，抢的人太多了。
        五关六将 1011 故人之情，刀下留人。
        土山地道 131 他堆土山，你挖地道。
        乌巢火起 1012 淳于琼还没醒酒。
        临阵倒戈 1006 烧了攻具，来投曹公。
        决战官渡 4016 四世三公，败于一炬。"""),
}
CELLS = [(5, 2, 8, 1, 7), (5, 1, 3, 4, 6), (2, 5, 8, 4, 6), (1, 4, 7, 2, 5)]  # the leader stands on the first


def line_up(id, step, leader, soldiers, boss):
    """`step` counts the levels from the first one on: it makes the enemies more and stronger."""
    cells = CELLS[id % len(CELLS)]
    count = min(2 + step // 3, 5)
    places = dict(zip(cells[:count], [leader] + [soldiers[i % len(soldiers)] for i in range(4)]))
    level, strength = 1 + step * 2 // 5, round(0.3 + step * 0.01, 2)
    return [id, *(places.get(cell, "") for cell in range(1, 10)), cells[0] if boss else "", level, level + 1,
            strength, round(strength + 0.1, 2), 1 + id % 4, 1 + id % 8]


LINE_UP = "id p1 p2 p3 p4 p5 p6 p7 p8 p9 boss lv bossLvl diff bossDiff fmid zwid"


def story():
    talks = {int(row["talkId"]) for row in read("force/forceTalkCsv")}
    levels, enemies, step = [], [], 0
    for chapter, (scenes, soldiers, names) in STORY.items():
        lines = [line.split() for line in names.strip().splitlines()]
        for number, (name, leader, desc) in enumerate(lines, 1):
            id, leader = chapter * 1000 + number, int(leader)
            symbol = 0 if number % 2 else 2 if number == len(lines) or number == 4 else 1
            awards = [money(32, 10 + 2 * chapter), money(33, 40 + 10 * step), money(1, 800 + 100 * step)]
            if symbol:
                awards.append((7, leader, 1 + symbol) if leader > 1000 else item(4030200 + step % 4 + 1, symbol))
            hero = leader > 1000
            levels.append([id, chapter, name, desc, symbol, scenes[number > len(lines) // 2], int(hero and symbol == 2),
                           awards, (id,), tuple(talk if talk in talks else 0 for talk in (id * 10 + 1, id * 10 + 2))])
            enemies.append(line_up(id, step, leader, soldiers, symbol or hero))
            step += 1
    write("force/forceLevelCsv", "id fid name desc symbol sceneId bossShow awardList npcList talkId", levels)
    write("force/forceNpcCsv", LINE_UP, enemies)


def targets():
    rows = []
    for id in range(1, 81):
        award = (5, 2008, 1) if id == 4 else (7, 2008, 80) if id % 4 == 0 else money(13, 1)
        rows.append((id, f"第{id}章", 8 * (id - 1) if id > 1 else 4, (award,)))
    write("force/forceTargetCsv", "id name target awardList", rows)


def elite():
    levels, enemies = [], []
    for chapter in read("forceElite/forceEliteCsv"):
        fid, main = int(chapter["id"]), int(chapter["mainId"])
        scenes, soldiers, names = STORY[main]
        lines = [line.split() for line in names.strip().splitlines()]
        for number in range(1, 6):
            name, leader, desc = lines[(number - 1) * len(lines) // 5]
            id, step = fid * 1000 + number, 8 * main + 4 * number
            awards = ((1, 32, 40, 1), (4, 2030300 + (number - 1) // 2 * 100 + 1 + fid % 3, 1, 1 if number == 1 else 0.7),
                      (1, 33, 100 + 40 * fid * number, 1), (1, 1, 1000 + 600 * fid * number, 1))
            if id == 1001:
                awards = ((1, 32, 40, 1), (4, 2030301, 1, 1), (1, 33, 140, 1), (1, 1, 1600, 1))
            levels.append([id, fid, f"精英·{name}", desc, 5 if id == 1001 else scenes[number > 2], awards, (id,)])
            enemies.append(line_up(id, step, int(leader), soldiers, True))
    write("forceElite/forceEliteLevelCsv", "id fid name desc sceneId awardList npcList", levels)
    write("forceElite/forceEliteNpcCsv", LINE_UP, enemies)


if __name__ == "__main__":
    for table in (story, targets, elite):
        table()
