#!/usr/bin/env python3
"""Writes paths.csv: which effect stands at which path. Checks that every clip the game plays there exists."""
import csv
import os
import sys

import puppet
from puppet import ASSETS

ROWS = []


def at(path, effect, palette="", scale=1, clips="animation", shows="", figure=""):
    """A path that ends in / stands for the file of the same name in that folder.
    A figure hangs on the effect's bone 'figure'."""
    if path.endswith("/"):
        path += path.rstrip("/").split("/")[-1]
    ROWS.append((path, effect, palette or puppet.rig(effect).palette, scale, clips, figure, shows))


def other(path, shows, figure=""):
    ROWS.append((path, "", "", "", "", figure, shows))


EE, ELE = "enter loop", "enter loop exit"

# ---------------------------------------------------------------- states: the file has its folder's name
for name, effect, pal in (
    ("buff_hunmi", "stun", ""),
    ("buff_chenmo", "silence", ""),
    ("buff_tiaoxin", "taunt", ""),
    ("buff_dianran", "burn", ""),
    ("buff_chuisi", "near_death", ""),
    ("buff_hunluan", "confusion", ""),
    ("buff_jiaoxie", "disarm", ""),
    ("dun_mianyiwuli", "immune_physical", ""),
    ("dun_mianyifashu", "immune_magic", ""),
    ("buff_wudidun", "immune_all", ""),
    ("dun_xishouwuli", "shield_physical", ""),
    ("dun_xishoufashu", "shield_magic", ""),
    ("dun_gudingzhi", "shield_any", ""),
    ("buff_dieyingdun", "shield_butterfly", ""),
    ("buff_falidun", "shield_mana", ""),
    ("buff_jianshangdun", "shield_round", ""),
    ("buff_jingangdun", "shield_diamond", ""),
    ("buff_leidun", "shield_thunder", ""),
    ("buff_mudandun", "shield_peony", ""),
    ("buff_baijiajiancidun", "shield_thorn", ""),
    ("buff_jinchandun", "shield_bell", ""),
    ("buff_rendedun", "shield_kindness", ""),
    ("dingfeng_skill2_2", "shield_snow", ""),
    ("sunquan_skill2_3", "shield_light", ""),
    ("buff_xuesha", "blood_rage", ""),
    ("buff_longdanhuti", "dragon_guard", ""),
    ("buff_huchi", "tiger", ""),
    ("buff_fangu", "rebel", ""),
    ("buff_zhenshen", "true_form", ""),
    ("buff_wushengzhinu", "war_god", ""),
    ("buff_xiaobawang", "conqueror", ""),
    ("zhenji_skill4_2", "river_goddess", ""),
    ("buff_anle", "ease", ""),
    ("guanping_skill0_2", "gathering", ""),
    ("huanrao_blue", "dragon_flame", ""),
):
    at(f"effect/rig/buff/{name}/", effect, pal, 1, "animation", f'state: {name.replace("buff_", "")}')
at("effect/rig/bosscycle/", "boss_halo", "", 1.1, shows="under a boss")
at("effect/rig/buff_mohua/", "demon_halo", "", 1.1, shows="under the boss of an idle battle")
at("effect/rig/shandianzi1/", "awakened", shows="round an awakened hero")
at("effect/rig/ui_jihuoguangquan/", "focus_ring", shows="on the chosen enemy")

# ---------------------------------------------------------------- battle
at(
    "effect/rig/battle_energy_babble/",
    "energy_ball",
    "",
    1.4,
    ELE,
    "energy ball of a fallen fighter; the game shows it at 0.65",
)
at("effect/rig/ui_qte/qte1", "tap_ring", shows="timed tap; its length is a rule: 1 s")
at("effect/rig/doudong/doudong", "shake", shows="screen shake; the game reads its bone")
at("effect/rig/ui_kaishizhandou/", "battle_start", shows="a battle begins")
at("effect/rig/ui_bosscome2/", "boss_warning", shows="a boss comes")
at("effect/rig/ui_battle_zhenfa1/", "gauge_full", "ice", 1, "hide enter loop exit", "formation god's gauge is full")
at("effect/rig/ui_battle_heroframe1/", "card_halo", "", 1, ELE, "big skill is ready")
for i, n in enumerate(("back", "mid", "front")):
    at(f"effect/rig/ui_dazhao_juese1/ui_dazhao_juese1_{i + 1}/", "big_skill_" + n, shows="big skill of the left side")
    at(
        f"effect/rig/ui_dazhao_juese2/ui_dazhao_juese2_{i + 1}/",
        "big_skill_" + n,
        "violet" if n != "front" else "",
        -1,
        shows="big skill of the right side",
    )
at(
    "effect/rig/role/caopi/qizi/caopi_qizi",
    "go_stone",
    clips="enter_hei loop_hei exit_hei enter_bai loop_bai exit_bai",
    shows="Caopi's stones",
)
at("effect/rig/role/huanggai/zhadan/huanggai_zhadan", "bomb", clips=ELE, shows="Huanggai's bombs")
at(
    "effect/rig/role/xuchu/skill2/002/xuchu_skill2_2",
    "hit_critical",
    shows="burst; also where a digit or a special event is revealed",
)
at("effect/rig/role/yuji/skill1/002/yuji_skill1_2", "cloud_ride", clips=ELE, shows="Yuji floats")
at("effect/rig/mohuazhangjiao_heiyan/", "demon_smoke", "", 1.6, shows="the demon leaves Zhangjiao")
at("effect/rig/ui_yanjing/", "eyelids", clips="animation_1 animation_2", shows="eyes close and open in the story")
at("effect/rig/ui_tuitu_chongfeng1_2/", "charge", "", 1.2, shows="charge of a sweep")
at("effect/rig/ui_tuitu_jian1/", "swords_cross", shows="before a boss stage")
at("effect/rig/ui_chuzhengzhimen/", "set_out", shows="mark over the next stage or a visitor")

# ---------------------------------------------------------------- common to windows
at("effect/rig/ui_toucheffect/ui_dianji20201116", "touch", shows="where the finger touched; the game shows it at 1.25")
at(
    "effect/rig/ui_beijingxiaoguo1/",
    "window_open",
    clips="enter exit",
    shows="full-screen windows come and go; bones l r2 l3 l2 d r",
)
at("effect/rig/zhuanchang/", "curtain", clips="animation animation2", shows="change of scene")
at("effect/rig/ui_kelingqu1/", "claimable", shows="can be claimed")
at("effect/rig/ui_gaojizhuangbei/", "frame_light", shows="precious goods; the game turns it by 90°")
at("effect/rig/ui_huobiguangxiao/", "glint", shows="currency icon")
at("effect/rig/ui_xinshouyindao_20200915/", "finger", shows="guide finger")
at("effect/rig/ui_jiantou1/", "hint_arrow", shows="arrow over the right road")
at("effect/rig/ui_battle_zhenfa1_bg/", "formation_ring", shows="turning signs behind round icons")
at("effect/rig/buzhen_kaizhan1/", "button_glow", "", 1.05, shows="fight button of the formation setup")
at("effect/rig/ui_anniu_jiuguan1/", "button_glow", shows="button of the season's level")
at("effect/rig/ui_denglu_jingdutiao1/", "loading_spark", shows="head of the loading bar")
at("effect/rig/ui_renwu_baoxiang1/", "chest", "", 0.5, "animation0 animation1 animation1_2 animation2", "award chests")
at(
    "effect/rig/campaign/shijian_kongbaoxiang/",
    "chest_empty",
    clips="animation0 animation1 animation2",
    shows="an opened box on the campaign map",
)
for i, air in enumerate("air_clouds air_lights air_clouds air_petals air_embers air_embers air_lights".split()):
    at(f"effect/rig/campaign/background/zhanyi0{i + 1}/", air, shows="behind the description of a campaign")
at(
    "effect/rig/ui_jinghuashuiyue_shijian/",
    "water_path",
    clips="hehua1 baoxiang1 baoxiang2 lianhuazuo",
    shows="cells of the water path",
)
at("effect/rig/ui_tianxia_xunfang/", "wheel_light", "", 0.85, shows="running light of the visit wheel")

# ---------------------------------------------------------------- celebrations
at(
    "effect/rig/ui_shengji1/",
    "success",
    clips=" ".join(
        f"{k}_{s}"
        for k in "lishizuijia juexing dengji jianzhu gongneng xinjianpo jinjie shengxing".split()
        for s in ("in", "keep", "out")
    ),
    shows="success flourish of eight occasions",
)
at("effect/rig/ui_shengji_dengji1/", "level_up", clips=ELE, shows="player level-up")
at("effect/rig/ui_xinzhangjie1/", "new_chapter", shows="new chapter; the game writes its name in the middle")
at("effect/rig/ui_xingongneng1/", "new_function", clips=ELE, shows="new function")
at("effect/rig/gongnengyugao1/", "next_function", clips=ELE, shows="next function")
at("effect/rig/scene_chuangjianjuese1/", "create_hero", clips=ELE, shows="the stage where a player is named")
at("effect/rig/scene_chuangjianjuese2/", "hero_born", clips=ELE, shows="the player was created")
at("scene/scene_ui/battle_jiesuan_win1/", "victory", clips=EE, shows="battle won")
at("scene/scene_ui/battle_jiesuan_lose1/", "defeat", clips=EE, shows="battle lost")
at("scene/scene_ui/juewei_jinsheng/", "decree", clips=ELE, shows="rise in rank; the decree is written on it")

# ---------------------------------------------------------------- heroes and equipment
at(
    "effect/rig/scene_jueseshuxing/scene_jueseshuxing_jueseshengji/",
    "appear",
    shows="a figure appears on the campaign map",
)
at(
    "effect/rig/scene_jueseshuxing/scene_jueseshuxing_jueseshengji1/",
    "appear",
    shows="a figure appears or rises a level",
)
at(
    "effect/rig/scene_jueseshuxing/scene_jueseshuxing2/scene_jueseshuxing2_2/",
    "upgrade_arrow",
    shows="beside what will grow",
)
at("scene/scene_ui/scene_jueseshuxing1/", "pedestal", shows="under a figure on show")
for a, pal, what in (("qianghua", "fire", "strengthening"), ("jinjie", "violet", "quality")):
    at(
        f"effect/rig/scene_zhuangbei/scene_zhuangbei_{a}/scene_zhuangbei_{a}/",
        "forge_back",
        pal,
        shows=f"equipment {what}: behind the piece",
    )
    at(
        f"effect/rig/scene_zhuangbei/scene_zhuangbei_{a}/scene_zhuangbei_{a}_shengji/",
        "forged",
        pal,
        shows=f"equipment {what}: success",
    )
at(
    "effect/rig/scene_zhuangbei/scene_zhuangbei_cuilian/scene_zhuangbei_cuilian1/",
    "forge_back",
    "water",
    shows="tempering: backdrop",
)
at(
    "effect/rig/scene_zhuangbei/scene_zhuangbei_cuilian/scene_zhuangbei_cuilian2/",
    "pedestal",
    "water",
    shows="tempering: behind the piece",
)
at(
    "effect/rig/scene_zhuangbei/scene_zhuangbei_cuilian/scene_zhuangbei_cuilian_shengji/",
    "forged",
    "water",
    shows="tempering: success",
)
at(
    "effect/rig/scene_zhuangbei/scene_zhuangbei_baoshi/scene_zhuangbei_baoshi2/",
    "forge_back",
    "jade",
    shows="gems: backdrop",
)
at("effect/rig/ui_hechengcailiao2_1/", "forge_back", "gold", shows="composing: backdrop")
at("effect/rig/ui_hechengcailiao2_2/", "forged", "gold", shows="composing: success")

# ---------------------------------------------------------------- formations and their gods
for n, aura, pal, turn, tp, what in (
    (1, "cloud_ride", "steel", "whirlwind", "steel", "wind"),
    (2, "regeneration", "jade", "heal", "jade", "forest"),
    (3, "conqueror", "fire", "fire_burst", "fire", "fire"),
    (4, "tiger", "earth", "smash", "earth", "mountains"),
):
    at(f"effect/rig/jianpo/idle_{n}/", aura, pal, clips="animation", shows=f"formation god of {what}: aura")
    at(f"effect/rig/jianpo/qiehuan{n}/", turn, tp, shows=f"formation god of {what}: taken into use")
at("effect/rig/jianpo/scene_jianpo_background1/", "air_lights", "violet", shows="formations, ranks: backdrop")
at("effect/rig/jianpo/scene_jianpo_background2/", "air_lights", "ice", shows="active skill of a formation: backdrop")
at("effect/rig/jianpo/scene_zhenxing_shengji1/", "forged", "violet", shows="formation rose a level")
at("effect/rig/jianpo/zhanhun/", "soul_gem", clips="animation1 animation2 animation3", shows="gems of an active skill")

# ---------------------------------------------------------------- tavern
for c, e in (("blue", "blue"), ("purple", "purple"), ("yellow", "gold")):
    at(
        f"effect/rig/ui_chouka1_single_{c}/",
        "card_" + e,
        "",
        1.25,
        "animation animation2 animation3 animation4",
        f"light of a drawn card, {c}",
    )
at(
    "effect/rig/ui_chouka2_01/",
    "recruit",
    clips="animation1 animation2 animation3",
    shows="a draw; its lengths are rules: 35, 70 and 100 thirtieths of a second",
)
for r, pal in ((1, "ice"), (2, "violet"), (3, "gold"), (4, "fire")):
    for k, n in ((1, "back"), (2, "front")):
        at(
            f"effect/rig/ui_chouka2_zhengka{r}_{k}/",
            "hero_reveal_" + n,
            pal,
            clips=ELE,
            shows=f"a new hero of rarity {r}",
        )

# ---------------------------------------------------------------- city and offers
at(
    "effect/rig/zhujiemian_icon_tianxia1/",
    "war_button",
    "",
    1.25,
    shows="war button of the city; the game shows it at 0.8",
)
at("effect/rig/zhujiemian_icon_middle1/", "entry_spark", "ice", shows="entries of the middle row")
at("effect/rig/zhujiemian_huodong_dengluyuoli1/", "entry_spark", shows="login award")
at("effect/rig/zhujiemian_huodong_shouchong1/", "entry_spark", "fire", shows="first recharge")
at("effect/rig/zhujiemian_huodong_xianshizhaomu1/", "entry_spark", "petal", shows="limited-time hero")
at("effect/rig/zhujiemian_huodong_lvbu/", "entry_spark", "violet", shows="level packs")
at("effect/rig/ui_vip_1/", "air_lights", shows="VIP window: backdrop")
at("effect/rig/ui_vip_qiehuan/", "page_turn", shows="VIP window: another page")
at(
    "effect/rig/ui_vip_tequan/",
    "rank_frame",
    clips="vip0 vip4 vip6 vip9 vip10 vip11 vip12 vip13 vip14 vip15",
    shows="VIP window: frame by level",
)
P = "animation/huodong/"
for path, pal, who in (
    ("14day_huatuo_1/14day_huatuo_1", "jade", "Huatuo"),
    ("7day_diaochan_1/7day_diaochan_1", "petal", "Diaochan"),
    ("50lianchou_xunyou1/50lianchou_xunyou1", "ice", "Xunyou"),
    ("88yuan_1/88yuan_1", "jade", "Guanyu"),
    ("shouchong_zhaoyun1/shouchong_zhaoyun1", "ice", "Zhaoyun"),
    ("shoutong_fazheng1/shoutong_fazheng1", "jade", "Fazheng"),
    ("shuangyueka_1/shuangyueka_1/shuangyueka_1", "gold", "Xiaoqiao"),
    ("renrenvip1/renrenvip1", "gold", "Diaochan"),
    ("dengluyouli_1/dengluyouli_1", "gold", "Liubei"),
):
    at(P + path, "poster", pal, clips=ELE, figure=who, shows="offer")
at(
    P + "shouchong_zhaoyun2/shouchong_zhaoyun2",
    "poster_days",
    "ice",
    clips="enter loop1 loop2 loop3 loop4 exit",
    figure="Zhaoyun",
    shows="offer",
)
at(P + "dengjilibao_1/dengjilibao_1", "poster", "gold", clips=EE, shows="growth gift")
at(P + "dengjilibao_1/dengjilibao_2", "entry_spark", shows="growth gift: its entry")
at(P + "50lianchou_xunyou1_tubiao/50lianchou_xunyou1_tubiao", "claimable", shows="a box that can be claimed")
at(P + "shuangyueka_1/shuangyueka_1_anniu2/shuangyueka_1_anniu2", "button_glow", shows="button of the card bonus")

# ---------------------------------------------------------------- guild
at("effect/rig/ui_juntuanduobao1/juntuanduobao1_1/", "luck_back", clips=ELE, shows="wheel of luck: backdrop")
at(
    "effect/rig/ui_juntuanduobao1/juntuanduobao1_2/",
    "luck_reels",
    clips=ELE + " action",
    shows="wheel of luck: frame of the reels",
)
at("effect/rig/ui_juntuanduobao1/juntuanduobao1_3/", "luck_ready", clips=ELE, shows="wheel of luck: a draw is open")
Q = "scene/scene_ui/scene_juntuan_qifu/"
at(Q + "scene_juntuan_qifu1/", "air_lights", shows="blessings: backdrop")
at(Q + "scene_juntuan_qifu2/", "blessing", shows="a blessing was bought")
at(Q + "scene_juntuan_qifu3/", "select_ring", shows="the chosen slot or tab")

# ---------------------------------------------------------------- smithy and soul hall
S = "scene/scene_ui/"
at(S + "scene_ronglian_baoshihecheng/scene_ronglian_baoshihecheng2/", "smelt", "jade", shows="gems become one")
at(
    S + "scene_ronglian_baoshihecheng/scene_ronglian_baoshihecheng3/",
    "forge_back",
    "jade",
    shows="place of the new gem",
)
at(S + "scene_ronglian_wujiangchongsheng/scene_ronglian_wujiangchongsheng2/", "rebirth", shows="a hero starts anew")
at(
    S + "scene_ronglian_wujiangchuangong/scene_ronglian_wujiangchuangong1/",
    "air_lights",
    "violet",
    shows="transfer: backdrop",
)
at(
    S + "scene_ronglian_wujiangchuangong/scene_ronglian_wujiangchuangong2/",
    "transfer",
    shows="experience flows from hero to hero",
)
at(
    S + "scene_ronglian_wujiangchuangong/scene_ronglian_wujiangchuangong3/",
    "formation_ring",
    "violet",
    1.6,
    shows="turns while nothing is chosen",
)
at(
    S + "scene_ronglian_wujiangfenjie/scene_ronglian_wujiangfenjie3/",
    "smelt",
    "soul",
    shows="hero fragments become souls",
)
at(
    S + "scene_ronglian_zhuangbeichaijie/scene_ronglian_zhuangbeichaijie2/",
    "add_slot",
    clips="animation1",
    shows="empty slot",
)
at(
    S + "scene_ronglian_zhuangbeichaijie/scene_ronglian_zhuangbeichaijie3/",
    "smelt",
    "fire",
    shows="equipment is taken apart or melted",
)
at(
    S + "scene_ronglian_zhuangbeichaijie/scene_ronglian_zhuangbeichaijie4/",
    "select_ring",
    clips="animation1",
    shows="ring of a slot",
)
at(
    S + "scene_ronglian_zhuangbeichuancheng/scene_ronglian_zhuangbeichuancheng2/",
    "transfer",
    "fire",
    shows="equipment hands on its level",
)
at(
    S + "scene_wujiangshilian_1/scene_wujiangshilian_1_layer1/",
    "air_clouds",
    shows="trials, formations: life in the backdrop",
)
at(S + "jingyingtuitu1/jingyingtuitu1/scene_jingyingtuitu1_1/", "air_embers", shows="elite story: life in the backdrop")
at(
    S + "jingyingtuitu1/scene_jingyingtuitu1_icon1/",
    "elite_fort",
    "",
    0.8,
    "animation1 animation2 animation3",
    "last stage of an elite chapter",
)
at(
    S + "jingyingtuitu1/scene_jingyingtuitu1_icon2/",
    "elite_stage",
    clips="animation1 animation2 animation3",
    shows="stage of an elite chapter",
)
at("animation/building/scene_zhucheng1_layer0/", "air_petals", shows="before the city")

# ---------------------------------------------------------------- not effects
other(
    "effect/rig/campaign/shijian_npc_huangjinjun/shijian_npc_huangjinjun",
    "a camp of rebels on the campaign map",
    "Huangjinjun",
)
for i in range(1, 7):
    for k in ("", "_1", "_3"):
        if (i in (2, 3)) == bool(k):
            other(
                f"animation/building/scene_zhucheng1_layer{i}/scene_zhucheng1_layer{i}{k}",
                "backdrop: image/city/panorama.csv",
            )
other("scene/scene_fight/scene_*", "backdrop: image/scene/scenes.csv")

bad = 0
for path, effect, pal, scale, clips, figure, shows in ROWS:
    if not effect:
        continue
    have = puppet.rig(effect).clips
    for c in clips.split():
        if c not in have:
            bad = 1
            print("no clip", c, "in", effect, "for", path)
    if pal not in puppet.PALETTES["palettes"]:
        bad = 1
        print("no palette", pal, path)
paths = [r[0] for r in ROWS]
assert len(paths) == len(set(paths)), [p for p in paths if paths.count(p) > 1]
with open(os.path.join(ASSETS, "paths.csv"), "w", encoding="utf-8", newline="") as o:
    w = csv.writer(o, lineterminator="\n")
    w.writerow("path effect palette scale clips figure shows".split())
    w.writerows(sorted(ROWS, key=lambda r: (not r[1], r[0])))
sys.exit(bad)
