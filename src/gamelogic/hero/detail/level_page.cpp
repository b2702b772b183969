/*
 * Fills the level tab with a hero's base attributes, their growth per level and the combat
 * attributes, and sends requests to raise the level. show writes all the labels and both costs
 * from the hero it is given. The buttons read the hero from the host again when tapped, so their
 * checks don't depend on what the labels say.
 */
#include "gamecore/player/hero/growth.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/detail/hero_page.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

// Shows a hero's attributes, and raises the level by one or ten.
class kxHeroDetailWnd_Detail : public HeroPage {
public:
    explicit kxHeroDetailWnd_Detail(Place place) : HeroPage(place, "layout/hero/page_level", EMoneyType::HeroExp) {
        m_one.onTap([this] { onUpgrade(1); });
        m_ten.onTap([this] { onUpgrade(10); });
    }

private:
    // The price of going up by this many levels from the hero's current one, paid in hero
    // experience.
    Award cost(int levels) const {
        return {EResourceType::Money, static_cast<int>(EMoneyType::HeroExp),
                kxHeroLevelUpgradeTable.getExp(hero().HeroBaseInfo.Level, levels)};
    }

    void show(const HeldHero& hero, const Hero& row) override {
        using enum EAttrType;
        const HeroBaseInfo& info = hero.HeroBaseInfo;
        auto values = kxHeroHelper::getHeroAttributeTable(hero.AttrList);
        get<Label>("desc").setText(row.desc1);

        auto growth = kxHeroHandler::getHeroGrow(info, info.Star, info.QualityLevel);
        // The cell's name ends in the number of the attribute type, so the layout depends on the
        // values of STR, INT and VIT.
        for (auto [type, perLevel] : {std::pair{STR, growth.str}, {INT, growth.int_}, {VIT, growth.vit}}) {
            Node& cell = get(str("base", static_cast<int>(type)));
            kx::get<Label>(cell, "name").setText(std::string(getItemPropStr(type)));
            kx::get<Label>(cell, "value").setText(str(values[type]));
            kx::get<Label>(cell, "growth").setText(str("成长 ", growthText(perLevel)));
        }

        // Only the attack that the hero uses is listed: magic for a magic hero, physical for any
        // other.
        EAttrType attack = row.attackType == EAttackType::Magic ? MagicAttack : PhysicAttack;
        int line = 0;  // the grid has two columns
        for (EAttrType type :
             {attack, HP, PhysicDefend, MagicDefend, Violent, Tough, Hit, Dodge, PierceDamage, Block}) {
            // The position in the list decides the cell: the attack goes to attr1, HP to attr2 and
            // so on up to Block in attr10. A new entry needs a cell in the layout and shifts those
            // after it.
            Node& cell = get(str("attr", ++line));
            kx::get<Label>(cell, "name").setText(str(getItemPropStr(type), "："));
            kx::get<Label>(cell, "value").setText(str(values[type]));
        }

        get<CostCell>("costOne").refresh(cost(1), true);
        get<CostCell>("costTen").refresh(cost(10), true);
        // Both buttons get the same dot, so a dot on the second doesn't mean that ten levels can
        // be paid for.
        for (Button* button : {&m_one, &m_ten}) setDot(*button, kHeroHandler.getHeroCanUpgrade(hero));
    }

    // Only the first level's cost is checked: the server decides how many levels are gained.
    void onUpgrade(int levels) {
        // A hero may not pass the player's level. At player level 30, a hero of level 30 is
        // refused, while one of level 29 may still ask for ten levels. The level is tested first,
        // so a hero at the limit isn't told about missing experience.
        if (refuse(hero().HeroBaseInfo.Level >= g_Self.getLevel(), "已达到主公最大等级") ||
            shortOf(std::array{cost(1)}))
            return;
        send(GS_Hero_LevelUpgrade_Req{.TemplateId = heroId(), .Count = levels});
    }

    Button &m_one = get<Button>("btnOne"), &m_ten = get<Button>("btnten");
};

}  // namespace

std::unique_ptr<HeroPage> createHeroDetailDetailPanel(HeroPage::Place place) {
    return std::make_unique<kxHeroDetailWnd_Detail>(place);
}

}  // namespace kx
