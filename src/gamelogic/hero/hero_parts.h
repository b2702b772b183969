#pragma once
#include "gamecore/player/cell_view.h"
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/shared/tabs.h"

// Controls and helpers that several hero windows share.
namespace kx {

class kxItem;

inline constexpr std::string_view kHeroUpgradeEffect = "effect/rig/ui_hechengcailiao2_2/ui_hechengcailiao2_2";

const Hero* heroRow(int heroId);  // Logs a warning and returns null for an unknown hero.

// Calls bindHero, and shows the badge "spriteState" on a fighter or a partner. Returns whether the hero is either.
bool bindOwnHero(Node&, const HeroBaseInfo&);
// Fills a catalogue card: the plain name, no level, the frame of the rarity, and the owned or the starting stars.
void bindCatalogueHero(Node&, const Hero&, const HeldHero* owned = nullptr);
CellView emptySlotView(EEquipType);

// The base of the hero cards in lists. The whole card is one button, "btnTouch".
class HeroTile : public Panel {
public:
    explicit HeroTile(std::string_view layout) : Panel(layout) { setCascadeAll(true); }
    Button& btnTouch = get<Button>("btnTouch");
};

// Tabs that filter by country: "wei", "shu", "wu" and "qun" in the layout. The optional "all" passes country 0.
enum class WithAll : bool { No, Yes };
std::vector<Tab> countryTabs(WithAll, std::function<void(ECountryType)> chosen);
std::string_view countryTabKey(ECountryType);

// A window's backdrop that shows the landscape of a country.
class CountryBackdrop {
public:
    explicit CountryBackdrop(Node& place) : m_place(place) {}
    void load(ECountryType);  // Does nothing if this country is already shown.

private:
    Node& m_place;
    ECountryType m_shown{};
};

// A hero's five skill icons, and the description of the selected one: "layout/hero/skill_strip".
class SkillStrip {
public:
    enum class Texts { Plain, Awakened };
    SkillStrip(Node& controls, Texts);
    SkillStrip(const SkillStrip&) = delete;
    void refresh(const Hero&);  // Keeps the selected slot if this hero has a skill in it.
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
