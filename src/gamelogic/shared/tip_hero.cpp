/*
 * Fills a pop-up with one held hero: the figure, fighting value, skills, worn equipment and
 * attributes. The refresh method stores a copy of the hero and writes all slots from it, and the
 * detail button later opens the equipment window with that copy. So refresh has to run before the
 * button can be tapped.
 */
#include "gamecore/player/self_role.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/log.h"

namespace kx {
namespace {

// One of the player's heroes at a glance: skills, equipment and attributes.
class kxTipHeroWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/tip_hero",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close};

    kxTipHeroWnd() {
        closeOutside();
        get<Button>("btnDetail").onTap([this] {
            // The formation editor is made the previous window of the detail window only if both
            // are showing. This tip hides last.
            kxBaseWnd &detail = showHeroEquipDetailWnd(*m_hero), *editor = kxWndScene::current().found("wndFormation");
            if (editor && editor->isShow() && detail.isShow()) detail.setPrevWnd(editor);
            hide();
        });
    }

    void refresh(const HeldHero& hero, bool withDetail) {
        constexpr int kDetailFromLevel = 6;
        // The button's handler runs after refresh has returned, so it needs a copy and not the
        // caller's reference.
        m_hero = std::make_shared<const HeldHero>(hero);
        get("btnDetail").setVisible(withDetail && g_Self.getLevel() >= kDetailFromLevel);
        bindHero(*this, hero.HeroBaseInfo);
        get<kxHeroAvatar>("figure").refresh(hero.HeroBaseInfo.TemplateId);
        get<Label>("fightValue").setText(str("战力 ", hero.HeroBaseInfo.FV));
        auto skills = getAll<kxItem>("skill");
        // Slots beyond the hero's skills are hidden, and skills beyond the layout's slots are not
        // shown.
        for (std::size_t i = 0; i < skills.size(); ++i) {
            if (i < hero.SkillList.size()) skills[i]->refresh(view(hero.SkillList[i]));
            skills[i]->setVisible(i < hero.SkillList.size());
        }
        auto equips = getAll<kxItem>("equip");
        for (std::size_t i = 0; i < equips.size(); ++i) {
            // The slot decides the type, not the order of the list: the first slot looks for type
            // 1. An entry without an item counts as an empty slot.
            auto worn = std::ranges::find(hero.EquipList, static_cast<EEquipType>(i + 1), &WornEquip::EquipType);
            bool there = worn != hero.EquipList.end() && worn->Equip;
            equips[i]->setItemTouch(there ? ItemTouch::Hold : ItemTouch::None);
            // An empty slot shows the picture of its type, for the first slot equip_type1.png, and
            // does not react to holding.
            equips[i]->refresh(
                there ? view(worn->Equip)
                      : CellView{.icon = str("image/equip/equip_type", i + 1, ".png"), .frame = "frames/slot_empty"});
        }
        showAttributes(hero);
    }

private:
    void showAttributes(const HeldHero& hero) {
        const Hero* row = kxHeroTable.getRecord(hero.HeroBaseInfo.TemplateId);
        // Without a table row the attack type is unknown, so the attribute rows are left as they
        // were.
        if (!row) return echoError("error hero template id: ", hero.HeroBaseInfo.TemplateId);
        bool magic = row->attackType == EAttackType::Magic;
        using enum EAttrType;
        // The order is that of the "attr" rows in the layout. The fourth place follows the hero's
        // attack type, magic or physical.
        const EAttrType shown[] = {STR,          INT,         VIT,   magic ? MagicAttack : PhysicAttack,
                                   PhysicDefend, Violent,     Hit,   PierceDamage,
                                   HP,           MagicDefend, Tough, Dodge,
                                   Block};
        auto values = kxHeroHelper::getHeroAttributeTable(hero.AttrList);
        auto rows = getAll("attr");
        // Stops at the shorter of the two, so a layout may have fewer or more rows than there are
        // attributes.
        for (std::size_t i = 0; i < std::min(rows.size(), std::size(shown)); ++i) {
            // The wide colon relies on the enum's order: it goes to the attributes up to and
            // including VIT.
            kx::get<Label>(*rows[i], "name").setText(str(getItemPropStr(shown[i]), shown[i] <= VIT ? "：" : ":"));
            kx::get<Label>(*rows[i], "value").setText(str(values[shown[i]]));
        }
    }

    std::shared_ptr<const HeldHero> m_hero;
};

}  // namespace

void showTipHeroWnd(const HeldHero& hero, bool withDetail) { open<kxTipHeroWnd>(hero, withDetail); }

}  // namespace kx
