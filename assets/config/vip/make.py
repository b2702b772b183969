#!/usr/bin/env python3
"""Writes what the VIP page says about each level, from the numbers of vipCsv.csv, and the goods ids of channels."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent))
from rows import read, write  # noqa: E402

PRIVILEGES = [
    ("魔将讨伐", "idle", "每日可冲锋%s次", "idleFastGain"),
    ("精英副本", "elite", "每日可购买%s次", "forceEliteBuy"),
    ("竞技场重置", "arena", "每日可重置%s次", "arenaResetNum"),
    ("过关斩将", "pata", "每日可购买%s次", "pataBuy"),
    ("武将试炼", "trial", "每日各自可购买%s次", "trialBuy"),
    ("镜花水月", "bgz", "每日可购买%s次", "bgzBuy"),
    ("镜花水月线索", "bgzclue", "每日可开启%s次", "bgzClue"),
    ("金币兑换", "gold", "每日可兑换%s次", "exGold"),
    ("体力兑换", "tili", "每日可兑换%s次", "exTili"),
    ("龙纹璧兑换", "herosoul", "每日可兑换%s次", "exHeroHall"),
    ("寻访劵兑换", "vist", "每日可兑换%s次", "exVisit"),
    ("魔神再临扫荡", "worldboss", "可扫荡魔神", "bossSweep"),
]


def privileges():
    rows = []
    for vip in read("vip/vipCsv"):
        level = int(vip["lvl"])
        for id, (name, icon, desc, column) in enumerate(PRIVILEGES, 1):
            if level and vip[column] != "0":
                new = column == "bossSweep" and level == 3
                desc = desc.replace("%s", f"[color=0x00ff66]{vip[column]}[/color]")
                rows.append((id, level, name, f"image/icon/vip/{icon}.png", desc, int(new)))
    write("vip/viptdescCsv", "id level name icon desc new", rows)


def channels():
    """The stores of the distribution channels do not list the timed gifts."""
    goods = [int(row["goodsId"]) for row in read("vip/vipShopCsv") if row["growthType"] == "0"]
    rows = [(cid, id, place) for cid in (1019, 1024) for place, id in enumerate(goods, 1)]
    rows += [(1015, id, f"cn.kx.game.{id}") for id in goods]
    write("vip/vipShopChannelCsv", "cid goodsId cgoodsId", rows)


if __name__ == "__main__":
    privileges()
    channels()
