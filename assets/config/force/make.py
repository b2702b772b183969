#!/usr/bin/env python3
"""Writes the levels of the story and of the elite stages, their enemies and the targets. The first chapters stand in
forceCsv.csv and all elite ones in forceEliteCsv.csv; the plan below names their levels and who leads the enemies there.
Later chapters of the story follow a rule."""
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
    11: ((4, 14), (131, 111, 161), """
        跃马檀溪 131 前有恶水，后有追兵，的卢，看你的了。
        走马荐贤 2003 送君千里，只为说一个名字。
        初访草庐 161 童子说，先生今早出门了。
        风雪再顾 111 雪夜赶路，惊动了巡夜的兵。
        草堂春睡 151 阶下站了两个时辰，茶都凉了。
        隆中一对 2009 未出茅庐，已知三分天下。
        火烧博望 1005 十万兵马，烧得只剩影子。
        火烧新野 1016 城是空的，柴是满的。"""),
    12: ((20, 21), (141, 131, 111), """
        携民渡江 141 一日只走十余里，谁也不肯丢下。
        景山烽火 131 山下尘头大起，虎豹骑来了。
        单骑救主 1012 怀里的孩子睡着了。
        七进七出 1008 进去一次，出来一次，再进去一次。
        井边托孤 161 断墙枯井，一声嘱托。
        夺剑青釭 111 背剑的人，不识此剑。
        长坂断后 1011 桥上一人，桥下百万。
        据水断桥 1001 一声大喝，水为之倒流。"""),
    13: ((10, 19), (131, 151, 121), """
        江上孤舟 131 一叶小舟，去说动一个江东。
        舌战群儒 3011 满座高冠，不及一把羽扇。
        砍案为誓 121 再言降者，与此案同。
        铜雀台赋 3008 你可知道，二乔是谁？
        草船借箭 131 大雾漫江，鼓声里尽是箭雨。
        蒋干盗书 151 床头那封信，是故意放的。
        苦肉之计 3012 五十军棍，一棍不少。
        连环献策 2005 铁索连舟，如履平地。"""),
    14: ((11, 12), (121, 131, 111), """
        横槊赋诗 1020 月明星稀，乌鹊南飞。
        七星坛上 151 披发仗剑，只等一阵风。
        东南风起 121 旗角，动了。
        诈降火船 3012 船头堆的不是粮草。
        火烧连环 131 半江都是红的。
        水寨溃散 3004 铁索断不开，人也逃不掉。
        乌林突围 1016 火光里只剩百余骑。
        赤壁鏖兵 1001 此后天下，便是三分。"""),
    15: ((21, 23), (141, 111, 131), """
        乌林笑周瑜 111 笑声未落，伏兵已至。
        葫芦口造饭 131 锅刚架上，又闻炮响。
        华容泥泞 141 人马相扶，踩着草束过去。
        义释曹操 2002 刀举起来，又放下了。
        南郡诱敌 1016 城头旌旗整齐，太整齐了。
        箭疮复发 3008 三军缟素，原是一计。
        智取江陵 2014 抱歉，城门已经换了主人。
        一气周郎 3005 白忙一场，气煞都督。"""),
    16: ((13, 18), (121, 111, 131), """
        零陵刑道荣 121 大斧一举，自称零陵上将。
        桂阳结义 111 同姓同乡，却送来一位嫂嫂。
        武陵飞箭 131 城上一箭，城下换主。
        长沙初战 2011 马失前蹄，刀却没有落下。
        百步盔缨 2011 一箭还一箭，只射盔缨。
        反骨之人 2012 刀快，心也快。
        甘露寺中 3014 洞房里，站着两排持刀侍女。
        追到江边 3018 赔了夫人，又折兵。"""),
    17: ((7, 22), (174, 141, 121), """
        西凉誓师 174 白袍素甲，为父报仇。
        潼关叫阵 2007 穿红袍的是曹操！
        割须弃袍 1007 长胡子的是曹操！
        渭水浮桥 141 桥搭一座，火烧一座。
        冰城一夜 131 泼水成冰，天亮已是一座城。
        裸衣大战 1007 打到半夜，点起火把再打。
        抹书间韩遂 4002 信上涂了几笔，心里便多了几道。
        冀城之围 4004 抬着棺材来的人，向来不好对付。"""),
    18: ((21, 14), (131, 121, 151), """
        张松献图 151 一张地图，换一个益州。
        截江夺主 3020 江心一跃，抢回小主人。
        涪水关前 121 酒席之上，刀光先亮。
        雒城老将 131 白发守城，死不肯降。
        落凤坡 2005 白马，不该换的。
        义释严颜 2004 粗人也有细时候。
        葭萌夜战 2007 挑灯三百合，天亮还不肯收兵。
        成都开城 2008 城里粮草够吃一年，他却开了城门。"""),
    19: ((10, 7), (121, 131, 141), """
        合肥密函 121 贼至，乃发。
        八百壮士 1011 宰牛饱食，天明出城。
        折断帅旗 1021 放下私怨，随君一战。
        逍遥津桥 3018 桥板拆了一丈，策马跃过去。
        百骑劫营 3004 鹅翎插盔，不折一人。
        濡须水寨 3016 十二处伤，十二杯酒。
        生子当如 3001 战船齐整，令人羡煞。
        威震江东 1011 小儿不敢夜啼。"""),
    20: ((14, 18), (121, 111, 131), """
        瓦口关 1012 连喝五十日酒，原来是装的。
        天荡山 2011 老将二人，合计一百四十岁。
        对山相望 131 夺下那座高山，看得清清楚楚。
        反客为主 121 步步为营，请君入瓮。
        定军斩将 1006 居高临下，一声鼓响。
        汉水空营 2014 偃旗息鼓，营门大开。
        鸡肋 1001 食之无味，弃之可惜。
        汉中称王 1009 群臣上表，桃花又开了一回。"""),
    21: ((10, 7), (111, 121, 141), """
        樊城初围 1016 城在人在。
        抬棺而战 4004 这口棺材，不是他睡，便是我睡。
        箭中左臂 131 药是乌头，入了骨头。
        秋雨连旬 121 有人在高处，悄悄造船。
        水淹七军 1014 平地水深一丈。
        擒庞德 4004 宁死，不跪。
        刮骨疗毒 4010 一边下棋，一边流血。
        威震华夏 1009 有人说，不如迁都。"""),
    22: ((11, 8), (131, 121, 111), """
        吕蒙称病 3005 病得很重，重到要换个书生来。
        书生拜帅 3006 一封信，写得恭恭敬敬。
        白衣摇橹 131 船上的商人，手掌都有老茧。
        烽火不起 121 守台的兵，睡着了。
        荆州易主 3005 家书一封接一封，军心一日散一日。
        徐晃破围 1009 昔日老友，阵前先叙旧，再论公。
        麦城孤雪 3020 大路不走，走小路。
        临沮道上 3020 绊马索，拉紧了。"""),
    23: ((18, 12), (121, 131, 173), """
        白衣缟素 121 三军戴孝，谁劝也没用。
        兴苞争先 2018 两个少年，抢一个先锋。
        巫峡连营 131 七百里营寨，一座挨着一座。
        沙摩柯 173 一箭射中江东老将。
        坚守不出 3006 任你骂上三个月。
        六月酷暑 111 营寨移进了树林里。
        火烧连营 3006 书生一把火，烧尽半生功业。
        八阵石前 151 江边几堆乱石，困住了追兵。"""),
    24: ((4, 24), (173, 161, 172), """
        五月渡泸 173 水是热的，雾是毒的。
        一擒孟获 2010 山路太窄，不服。
        银坑山洞 172 洞主请来的客人，骑着白象。
        飞刀女将 2013 背上五口刀，从没落空过。
        哑泉之毒 161 喝了，便说不出话。
        藤甲兵 173 刀砍不入，水浸不沉。
        盘蛇谷 172 唯独怕火。
        七纵之后 2010 丞相天威，南人不复反矣。"""),
}
# Chapters that follow those above, with the place where they are fought and their leaders.
LATER = """
    出师北伐 祁山 1016 1012|天水麒麟 天水 1007 2015|街亭失守 街亭 1012 1004|空城抚琴 西城 1004 1008|陈仓坚壁 陈仓 1009 1017
    石亭诱敌 石亭 1016 1018|武都阴平 武都 1006 1009|上方谷火 上方谷 1004 1021|木门飞箭 木门道 1012 1007|五丈秋风 五丈原 1004 1010
    子午奇谋 子午谷 2012 1005|辽东平叛 襄平 4013 4004|合肥新城 新城 3006 3016|南郡再战 南郡 1009 3020|高平陵变 高平陵 1020 1004
    铁笼山围 铁笼山 1008 1012|洮西大捷 洮西 1021 1009|段谷兵败 段谷 1006 1007|东兴雪战 东兴 3010 3019|淮南三叛 寿春 1018 1017
    侯和秋寒 侯和 1012 2015|沓中屯田 沓中 1004 2015|阴平险道 阴平 1009 1021|绵竹父子 绵竹 1007 1012|剑阁雄关 剑阁 1011 1004
    成都落日 锦官城 1020 1018|复国残梦 涪水 4002 2015|西陵攻守 西陵 3006 3018|洞口江风 洞口 3016 1016|濡须再起 濡须 3004 3005
    交州风浪 交州 3007 3020|夷洲远航 夷洲 3010 3012|山越之乱 丹阳 3018 3019|皖城余烬 皖城 3008 3003|武昌新都 武昌 3001 3011
    白狼山雪 白狼山 4016 1011|乌桓铁骑 柳城 4013 4016|河套风沙 河套 4004 4018|凉州烽烟 凉州 2007 4004|羌中古道 羌中 4001 4011
    大漠孤城 居延 4018 4001|敦煌月夜 敦煌 4012 4009|楼兰遗梦 楼兰 4009 4008|昆仑问道 昆仑 4007 4003|仙山左慈 天柱山 4003 4007
    黄天再起 广宗旧坛 4017 4007|铜雀春深 铜雀台 1019 1020|魂断洛水 洛水 1019 1004|鬼影虎牢 虎牢旧关 4011 4001|赤壁残魂 赤壁旧垒 3012 3008
    麦城夜哭 麦城旧道 2018 2002|荆门锁江 荆门 3020 3010|王濬楼船 巴丘 3016 3004|铁锁沉江 西塞山 3010 3006|石头降幡 石头城 3011 3001
    三分归一 洛阳新宫 1004 1001"""
SOLDIERS = (111, 121, 131, 141, 151, 161, 171, 172, 173, 174)
STAGES = """
    {}前哨 篝火刚灭，哨兵还在打盹。
    {}守将 城头一将，不报姓名，先放一箭。
    {}粮道 断了粮，再高的墙也守不住。
    夜袭{} 衔枚疾走，月亮也躲进了云里。
    {}伏兵 林鸟惊飞，果然有人。
    {}连营 鼓声一座营传给另一座营。
    兵临{} 城下列阵，城上无声。
    决战{} 成败在此一举，旗不落，人不退。"""
GENTLE = {step: 0.12 - step * 0.01 for step in range(12)}  # for newcomers, who have yet to learn how heroes grow
SLOWER = 184  # levels, after which enemies gain in strength rather than in level
CELLS = [(5, 2, 8, 1, 7), (5, 1, 3, 4, 6), (2, 5, 8, 4, 6), (1, 4, 7, 2, 5)]  # the leader stands on the first


def line_up(id, step, leader, soldiers, boss):
    """`step` counts the levels from the first one on: it makes the enemies more and stronger."""
    cells = CELLS[id % len(CELLS)]
    count = min(2 + step // 3, 5)
    places = dict(zip(cells[:count], [leader] + [soldiers[i % len(soldiers)] for i in range(4)]))
    level, strength = 1 + min(step, SLOWER) * 2 // 5 + max(step - SLOWER, 0) // 20, round(0.3 + step * 0.01 - GENTLE.get(step, 0), 2)
    return [id, *(places.get(cell, "") for cell in range(1, 10)), cells[0] if boss else "", level, level + 1,
            strength, round(strength + 0.1, 2), 1 + id % 4, 1 + id % 8]


LINE_UP = "id p1 p2 p3 p4 p5 p6 p7 p8 p9 boss lv bossLvl diff bossDiff fmid zwid"


def later():
    """Adds the later chapters to the table and to the plan. They are fought in the cities of the first ones."""
    rows = [row for row in read("force/forceCsv") if int(row["id"]) <= len(STORY)]
    cities = [row["bigMapId"] for row in rows] + ["1004", "2002"]
    columns = list(rows[0])
    table = [list(row.values()) for row in rows]
    for id, plan in enumerate("|".join(line.strip() for line in LATER.strip().splitlines()).split("|"), len(STORY) + 1):
        name, place, first, second = plan.split()
        table.append([id, name, f"{place}风起，故人与新敌都在路上。", min(24 + id, 100), cities[(id - 1) * 5 % len(cities)], second, -40, 4, 8, 12,
                      (money(2, 20), money(1, 5000 * id)), (money(13, 1), money(2, 30)),
                      (money(13, 2), money(2, 50), item(4010401, 5 * id)), ""])
        stages = [line.split() for line in STAGES.format(*[place] * 8).strip().splitlines()]
        soldiers = tuple(SOLDIERS[(id + i * 3) % len(SOLDIERS)] for i in range(3))
        leaders = [soldiers[0], first, soldiers[1], second, soldiers[2], first, soldiers[0], second]
        STORY[id] = ((4 + id % 10, 14 + id % 10), soldiers, "\n".join(f"{stage} {leader} {desc}" for (stage, desc), leader in zip(stages, leaders)))
    write("force/forceCsv", " ".join(columns), table)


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
    """Elite enemies grow with each level as those of the story do, from where the chapter that opens them ends."""
    levels, enemies = [], []
    ends = {int(row["fid"]): step for step, row in enumerate(read("force/forceLevelCsv"))}
    for chapter in read("forceElite/forceEliteCsv"):
        fid, main = int(chapter["id"]), int(chapter["mainId"])
        scenes, soldiers, names = STORY[main]
        lines = [line.split() for line in names.strip().splitlines()]
        for number in range(1, 6):
            name, leader, desc = lines[(number - 1) * len(lines) // 5]
            id, step = fid * 1000 + number, ends[main] + number
            awards = ((1, 32, 40, 1), (4, 2030300 + (number - 1) // 2 * 100 + 1 + fid % 3, 1, 1 if number == 1 else 0.7),
                      (1, 33, 100 + 40 * fid * number, 1), (1, 1, 1000 + 600 * fid * number, 1))
            if id == 1001:
                awards = ((1, 32, 40, 1), (4, 2030301, 1, 1), (1, 33, 140, 1), (1, 1, 1600, 1))
            levels.append([id, fid, f"精英·{name}", desc, 5 if id == 1001 else scenes[number > 2], awards, (id,)])
            enemies.append(line_up(id, step, int(leader), soldiers, True))
    write("forceElite/forceEliteLevelCsv", "id fid name desc sceneId awardList npcList", levels)
    write("forceElite/forceEliteNpcCsv", LINE_UP, enemies)


if __name__ == "__main__":
    for table in (later, story, targets, elite):
        table()
