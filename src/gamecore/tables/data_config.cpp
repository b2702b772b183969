#include "gamecore/tables/data_config.h"

#include "gamecore/tables/force.h"
#include "gamecore/tables/get_way_items.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/idle.h"
#include "gamecore/tables/legion.h"
#include "gamecore/tables/resources.h"
#include "platform/log.h"

namespace kx {
namespace {

// By value: the ids of a chapter's levels may have gaps.
void setBounds(auto& bounds, const auto& chapters, const auto& levels, auto chapterOf) {
    bounds.clear();
    for (const auto& chapter : chapters) bounds[chapter.id];
    for (const auto& level : levels) {
        auto found = bounds.find(level.*chapterOf);
        if (!level.id || found == bounds.end()) continue;
        auto& [min, max] = found->second;
        min = min ? std::min(min, level.id) : level.id;
        max = std::max(max, level.id);
    }
}

std::string faceOf(int avatarId) {
    const HeroAvatar* avatar = kxHeroAvatarTable.getRecord(avatarId);
    return avatar && !avatar->headIcon.empty() ? avatar->headIcon : "image/icon/hero/1001.png";
}

}  // namespace

void kxDataConfig::init() {
    loadTables();
    setBounds(m_idle, kxIdleChapterTable, kxIdleLevelTable, &IdleLevel::chapterId);
    setBounds(m_force, kxForceTable, kxForceLevelTable, &ForceLevel::fid);
    setBounds(m_elite, kxForceEliteTable, kxForceEliteLevelTable, &ForceEliteLevel::fid);
    for (auto& row : kLegionBaseTable->rolling.rollingAward)
        for (const Award& award : row.awardList)
            kxGetWayItemTable.addComonItem(award.Id, EItemGetWayType::GetWay_Legion, award.Type);
}

kxDataConfig::Bounds kxDataConfig::bound(const Chapters& chapters, int chapterId, std::string_view what) {
    auto found = chapters.find(chapterId);
    if (found != chapters.end()) return found->second;
    echoWarning("warning: can not find ", what, "LevelId for chapterId: ", chapterId);
    return {};
}

std::optional<Resource> kxDataConfig::getResourceRecord(EResourceType type, int id) const {
    switch (type) {
        case EResourceType::Money:
            if (auto* row = kxMoneyTable.getRecord(id)) return Resource{row->name, row->itemIcon, row->desc, row->quality};
            break;
        case EResourceType::Props:
            if (auto* row = kxPropsTable.getRecord(id)) return Resource{row->name, row->icon, row->desc, row->quality, 0, row->sellPrice};
            break;
        case EResourceType::Item:
            if (auto* row = kxItemTable.getRecord(id)) return Resource{row->name, row->icon, row->desc, row->quality, 0, row->sellPrice};
            break;
        case EResourceType::Equip:
        case EResourceType::EquipFrag:
            if (auto* row = kxEquipTable.getRecord(id)) return Resource{row->name, row->icon, row->desc, row->quality};
            break;
        case EResourceType::Hero:
        case EResourceType::HeroFrag:
            if (auto* row = kxHeroTable.getRecord(id)) return Resource{row->name, faceOf(row->avatarId), row->desc1, 0, row->rarity};
            break;
    }
    return {};
}

Resource describe(EResourceType type, int id) {
    if (auto found = g_DataConfig.getResourceRecord(type, id)) return *found;
    bool hero = type == EResourceType::Hero || type == EResourceType::HeroFrag;
    return {.icon = hero ? faceOf(id) : "image/icon/invalid/invald.png"};
}

}  // namespace kx
