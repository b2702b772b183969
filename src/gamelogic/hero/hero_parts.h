#pragma once
#include "gamecore/player/cell_view.h"
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/shared/tabs.h"

// What several of the heroes' windows are made of.
namespace kx {

class kxItem;

inline constexpr std::string_view kHeroUpgradeEffect = "effect/rig/ui_hechengcailiao2_2/ui_hechengcailiao2_2";

const Hero* heroRow(int heroId);  // logs a hero that the tables do not know

// What bindHero fills, and the mark "spriteState" of one who fights or is a partner. Says whether he is either.
bool bindOwnHero(Node&, const HeroBaseInfo&);
// A hero as books list him: without a level, in the rim of his rarity, with the stars that he has or would start with.
void bindCatalogueHero(Node&, const Hero&, const HeldHero* owned = nullptr);
CellView emptySlotView(EEquipType);

// A card of a list that is one button, "btnTouch".
class HeroTile : public Panel {
public:
    explicit HeroTile(std::string_view layout) : Panel(layout) { setCascadeAll(true); }
    Button& btnTouch = get<Button>("btnTouch");
};

// Tabs that choose a country: "wei", "shu", "wu" and "qun" in the layout, after "all", which chooses none.
enum class WithAll : bool { No, Yes };
std::vector<Tab> countryTabs(WithAll, std::function<void(ECountryType)> chosen);
std::string_view countryTabKey(ECountryType);

// The land of a country, as the scene of a window.
class CountryBackdrop {
public:
    explicit CountryBackdrop(Node& place) : m_place(place) {}
    void load(ECountryType);  // the one that shows already stays

private:
    Node& m_place;
    ECountryType m_shown{};
};

// The five skills of a hero, of which one is chosen and described: "layout/hero/skill_strip".
class SkillStrip {
public:
    enum class Texts { Plain, Awakened };
    SkillStrip(Node& controls, Texts);
    SkillStrip(const SkillStrip&) = delete;
    void refresh(const Hero&);  // the chosen slot stays, if he has a skill there
    void select(int slot);      // from 1

private:
    Node& m_controls;
    Texts m_texts;
    std::vector<Node*> m_slots;
    Ref<kxAttributeLine> m_description;
    const Hero* m_hero = nullptr;
    int m_slot = 1;
};

}  // namespace kx
