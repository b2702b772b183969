/*
 * Shared helpers that put guild data into the nodes of several windows. The guild windows pass a
 * node with their own layout, and each helper looks up children by name and writes text, pictures
 * or bar values into them. Nothing is kept here: all values come from the record passed in, the
 * level table or kLegionHandler.
 */
#include "gamelogic/legion/common.h"

#include "gamecore/player/icons.h"
#include "gamelogic/shared/progress.h"
#include "platform/sprite.h"
#include "platform/ui/bar.h"

#include <cmath>

namespace kx {

void hideWithoutLegion(kxBaseWnd& wnd) {
    registerEvent(wnd, Event_LegionDetailAck, [&wnd] {
        if (wnd.isShow() && !kLegionHandler.isJoinedLegion()) wnd.hide();
    });
}

void bindLegion(Node& node, const LegionBaseInfo& guild) {
    auto write = [&](std::string_view name, std::string text) {
        // The cast gives null both for a missing node and for one of another type, so each layout
        // may carry just some of these labels.
        if (auto* label = dynamic_cast<Label*>(node.find(name))) label->setText(std::move(text));
    };
    if (auto* emblem = dynamic_cast<Sprite*>(node.find("spriteIcon")); emblem && guild.Icon)
        setPicture(*emblem, kxIconHelper::getLegionIconPath(guild.Icon));
    write("lbLegionName", guild.LegionName);
    write("lbLegionLevel", fillText("%d级军团", guild.Level));
    write("lbMembers", str("成员：", guild.MemberCount, '/', guild.MemberMax));
    write("lbActive", str("周活跃度：", guild.Active));
}

void showLegionExp(Node& node, const LegionDetail& guild) {
    bool highest = guild.LegionBaseInfo.Level >= kxLegionLevelTable.getMaxLevel();
    std::int64_t exp = guild.LegionSetInfo.LegionExp;
    // The target belongs to the next level: a guild at level 3 needs the experience listed for
    // level 4. At the highest level no next row is looked up.
    int need = highest ? 0 : kxLegionLevelTable.getExpByLevel(guild.LegionBaseInfo.Level + 1);
    setLegionBar(node, "progressExp", exp, need);
    get<Label>(node, "lbExp").setText(highest ? "已达最大军团等级" : str(exp, '/', need));
}

void setLegionBar(Node& node, std::string_view bar, std::int64_t value, std::int64_t most, double cap) {
    // With value 1 and most 300 the share is 0.33 percent, which ceil turns into 1.
    get<Bar>(node, bar).setPercent(std::ceil(percentOf(static_cast<double>(value), static_cast<double>(most), cap)));
}

void setLegionOffice(Node& node, std::int64_t roleId) {
    setPicture(get<Sprite>(node, "spriteOffice"),
               str("image/legion/legion_office", static_cast<int>(kLegionHandler.getOfficeById(roleId)), ".png"));
}

}  // namespace kx
