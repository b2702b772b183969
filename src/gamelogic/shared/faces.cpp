/*
 * Copies the data of a player, a hero or a list of awards into the named controls of a layout.
 * Everything except the award cells and the greying goes through one lookup by name and type, so
 * the same function serves layouts that show different parts of the data. The functions keep no
 * state: a later call overwrites what an earlier one wrote.
 */
#include "gamelogic/shared/faces.h"

#include "gamebase/colors.h"
#include "gamebase/text_util.h"
#include "gamecore/foreign_text.h"
#include "gamecore/player/icons.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/star_row.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// Casting a null pointer gives null, so a missing name and a control of another type are passed
// over alike.
template<class T> void with(Node& node, std::string_view name, auto&& fill) {
    if (auto* part = dynamic_cast<T*>(node.find(name))) fill(*part);
}

void write(Node& node, std::string_view name, const std::string& text) {
    with<Label>(node, name, [&](Label& label) { label.setText(text); });
}

void show(Node& node, std::string_view name, std::string_view path) {
    with<Sprite>(node, name, [&](Sprite& sprite) { setPicture(sprite, path); });
}

}  // namespace

void bindPlayer(Node& node, const RoleBaseInfo& player) {
    show(node, "head", kxIconHelper::getPlayerHeadIconPath(player.HeadId));
    show(node, "headFrame", kxHeadFrameTable.getHeadFramePath(player.HeadFrameId));
    write(node, "roleName", plainLine(player.RoleName));
    write(node, "level", str(player.Level));
    write(node, "fightValue", str(player.FV));
    write(node, "vip", str(player.VipLevel));
    write(node, "server", kxUtil::setServerString(player.ServerId));
}

// A hero whose template has no row leaves the layout as it was, including what an earlier hero
// wrote there.
void bindHero(Node& node, const HeroBaseInfo& hero, HeroLook look) {
    const Hero* row = kxHeroTable.getRecord(hero.TemplateId);
    if (!row) return;
    CellView cell = view(hero);
    QualityName name = kxHeroHandler::getHeroName(hero, *row);
    show(node, "card", kxIconHelper::getHeroHandbookPath(row->avatarId));
    show(node, "surname", kxIconHelper::getHeroSurnamePath(row->avatarId));
    show(node, "portrait", cell.icon);
    // A card's rim has the colour of the rarity, a square portrait's that of the quality.
    show(node, "rim",
         node.find("card") ? str("image/hero/hero_herobg0", getRarity(hero))
                           : str("image/frame/rim_", std::clamp(name.quality, 1, 8)));
    show(node, "country", kxIconHelper::getHeroCountryBgAndText(row->country).tag);
    show(node, "heroType", kxIconHelper::getHeroTypeIconPath(row->heroType));
    // Awakening raises the picture's number: rarity 3 with `Awake` 1 shows "herodetail_rarity4".
    show(node, "rarity", str("image/herodetail/herodetail_rarity", row->rarity + hero.Awake));
    write(node, "heroLevel", str(hero.Level));
    with<Label>(node, "heroName", [&](Label& label) {
        label.setText(name.text);
        kxUtil::setColorName(label, name.quality);
    });
    with<StarRow>(node, "stars", [&](StarRow& stars) { stars.refresh(cell.stars); });
    // Without the option the grey state is not touched, so a node greyed earlier stays grey.
    if (look.greyUnlessOwned) node.setGrey(!kHeroHandler.find(hero.TemplateId));
}

// The row is arranged last, because the filling decides which cells are hidden.
void fillAwards(Node& row, std::span<const Award> awards, AwardLook look) {
    fillAwards(getAll<kxItem>(row, "award"), awards, look);
    arrange(row);
}

// Awards beyond the last cell are dropped: three cells show the first three of five awards, and
// with two awards the third cell is hidden.
void fillAwards(std::span<kxItem* const> cells, std::span<const Award> awards, AwardLook look) {
    for (std::size_t i = 0; i < cells.size(); ++i) {
        if (i < awards.size()) cells[i]->refreshAward(awards[i], look);
        else cells[i]->setVisible(false);
    }
}

}  // namespace kx
