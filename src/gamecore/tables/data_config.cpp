/*
 * Loads the design tables, derives the first and last level of every chapter from them, and
 * describes resources of different types in one common form. init() must run before the chapter
 * queries, which read only the derived maps. Resource queries go to the tables directly, and
 * describe() adds a fallback picture for what they do not find.
 */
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
    // Indexing creates an entry of 0 and 0, so a chapter without levels is still known and bound()
    // gives no warning for it.
    for (const auto& chapter : chapters) bounds[chapter.id];
    for (const auto& level : levels) {
        auto found = bounds.find(level.*chapterOf);
        if (!level.id || found == bounds.end()) continue;
        auto& [min, max] = found->second;
        // A min of 0 means that no level was seen yet, which is why levels with id 0 are skipped.
        // Levels 5, 3 and 9 give min 5, 3, 3 and max 5, 5, 9.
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
    // This comes first: the bounds are computed from the loaded rows, and loading clears
    // kxGetWayItemTable, which would drop the legion sources added below.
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
    auto found = [](const auto* row) -> std::optional<Resource> {
        if (!row) return {};
        Resource resource{.name = row->name};
        // The row types have different fields, so each branch is compiled only for rows that have
        // the fields it reads. A row with an avatarId counts as a hero and leaves quality at 0.
        if constexpr (requires { row->avatarId; }) {
            resource.icon = faceOf(row->avatarId);
            resource.desc = row->desc1;
            resource.rarity = row->rarity;
        } else {
            if constexpr (requires { row->itemIcon; }) resource.icon = row->itemIcon;
            else resource.icon = row->icon;
            if constexpr (requires { row->sellPrice; }) resource.sellPrice = row->sellPrice;
            resource.desc = row->desc;
            resource.quality = row->quality;
        }
        return resource;
    };
    switch (type) {
        case EResourceType::Money: return found(kxMoneyTable.getRecord(id));
        case EResourceType::Props: return found(kxPropsTable.getRecord(id));
        case EResourceType::Item: return found(kxItemTable.getRecord(id));
        case EResourceType::Equip:
        // A fragment shares the id of the whole piece, so both use the same row.
        case EResourceType::EquipFrag: return found(kxEquipTable.getRecord(id));
        case EResourceType::Hero:
        case EResourceType::HeroFrag: return found(kxHeroTable.getRecord(id));
    }
    return {};
}

Resource describe(EResourceType type, int id) {
    if (auto found = g_DataConfig.getResourceRecord(type, id)) return *found;
    bool hero = type == EResourceType::Hero || type == EResourceType::HeroFrag;
    // Without a hero row there is no avatarId, so the hero's own id is tried as one before
    // faceOf() falls back to its fixed portrait.
    return {.icon = hero ? faceOf(id) : "image/icon/invalid/invald.png"};
}

}  // namespace kx
