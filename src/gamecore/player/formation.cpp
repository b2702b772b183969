/*
 * Holds the battle layout that windows edit, and sends it to the server when it has changed. Edits
 * touch only slots, while m_lastSlots keeps the layout from the last reload for comparison.
 * updateServerFormation overwrites both, so edits that were not sent are lost. The twelve slots
 * are split into fighting cells and partners by the two span helpers, which the queries below
 * share. The battle position and the activated formations are read from game data, not from the
 * working copy.
 */
#include "gamecore/player/formation.h"

#include "gamecore/player/player_windows.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/function_unlock.h"

namespace kx {
namespace {

const RedPoint kLayout(ERedPointType::Formation, [] { return kFormation.hasRedPoint(); });

// The spans are views into the handler's slots, so they see later edits and must not outlive the
// handler.
std::span<const int> cells(const kxFormationHandler& layout) { return std::span(layout.slots).first(kFormationCells); }
std::span<const int> partners(const kxFormationHandler& layout) {
    return std::span(layout.slots).subspan(kFormationCells);
}

std::vector<int> heroesIn(std::span<const int> slots) {
    std::vector<int> heroes;
    std::ranges::copy_if(slots, std::back_inserter(heroes), [](int hero) { return hero != 0; });
    return heroes;
}

// Without the test for a positive id, asking for hero 0 would match any empty slot.
bool contains(std::span<const int> slots, int hero) { return hero > 0 && std::ranges::count(slots, hero); }

int positionInUse() { return gameDataOrEmpty<BattleLayout>()->ZhanweiId; }

}  // namespace

void kxFormationHandler::updateServerFormation() {
    auto layout = gameData<BattleLayout>();
    // With no layout record, both copies become empty.
    slots = layout ? layout->Layout : Slots{};
    m_lastSlots = slots;
}

void kxFormationHandler::exchange(int a, int b, int hero) {
    auto exists = [this](int slot) { return slot >= 1 && slot <= static_cast<int>(slots.size()); };
    if (!exists(a) || !exists(b)) return;
    // The hero in a is overwritten first, so a caller who wants a true swap must pass that hero as
    // the third argument. With 0 instead, exchange(2, 5, 0) moves the hero from slot 5 to slot 2
    // and empties slot 5.
    slots[a - 1] = slots[b - 1];
    slots[b - 1] = hero;
}

void kxFormationHandler::save(int zhanweiId, bool force) {
    request(zhanweiId ? zhanweiId : positionInUse(), slots, force);
}

void kxFormationHandler::request(int zhanweiId, const Slots& layout, bool force) {
    // Before the first reload m_lastSlots holds no value and differs from any layout, so the
    // request goes out. It is not updated here, because it stands for what the server has
    // confirmed.
    if (force || layout != m_lastSlots || zhanweiId != positionInUse()) g_PlayerWindows.sendLayout(zhanweiId, layout);
}

bool kxFormationHandler::isSlotOpen(int slot) const {
    // Slots 10 to 12 are partners 1 to 3. Lower slots depend on the position in use, and an
    // unknown position opens none.
    if (slot > kFormationCells) return parterEnableByPos(slot - kFormationCells);
    const Zhanwei* position = kxZhanweiCsvTable.getRecord(positionInUse());
    return position && std::ranges::count(position->position, slot);
}

std::vector<int> kxFormationHandler::getWorkingHeroId() const { return heroesIn(cells(*this)); }
std::vector<int> kxFormationHandler::getPartnerHeroId() const { return heroesIn(partners(*this)); }

std::vector<kxHeroHandler::Held> kxFormationHandler::getWorkingHero() const {
    std::vector<kxHeroHandler::Held> heroes;
    // Ids in the layout that the player does not hold are skipped, so this list can be shorter
    // than getWorkingHeroId.
    for (int id : getWorkingHeroId())
        if (auto hero = kHeroHandler.find(id)) heroes.push_back(hero);
    return heroes;
}

bool kxFormationHandler::isWorking(int hero) const { return contains(cells(*this), hero); }
bool kxFormationHandler::isPartner(int hero) const { return contains(partners(*this), hero); }

int kxFormationHandler::getParterTechOpenLevel(int partner) const {
    return partner >= 1 && partner <= kPartnerSlots ? kxFunctionUnlockTable.getParterOpenLevel(partner) : 0;
}

bool kxFormationHandler::parterEnableByPos(int partner) const {
    return g_Self.getLevel() >= getParterTechOpenLevel(partner);
}

bool kxFormationHandler::hasEmptyParter() const {
    // Partners count from 1 but the span from 0, hence the index below.
    for (int partner = 1; partner <= kPartnerSlots; ++partner)
        if (parterEnableByPos(partner) && partners(*this)[partner - 1] == 0) return true;
    return false;
}

std::shared_ptr<const FormationDetail> kxFormationHandler::getFormationDetail(int formationId) const {
    auto info = gameData<FormationInfo>();
    if (!info) return nullptr;
    auto found = std::ranges::find(info->FormationList, formationId, &FormationDetail::FormationId);
    // The pointer shares ownership of the whole FormationInfo, so the detail stays valid for its
    // holder even after game data moves on to a newer record.
    return found == info->FormationList.end() ? nullptr : std::shared_ptr<const FormationDetail>(info, &*found);
}

bool kxFormationHandler::isPassiveActive(int formationId, int skillId) const {
    auto formation = getFormationDetail(formationId);
    return formation && std::ranges::count(formation->PasSkill, skillId);
}

bool kxFormationHandler::hasRedPoint() const {
    // The target is capped by the heroes held: three heroes, all placed, give no dot, while four
    // placed out of eight do. An empty partner slot counts only if an unused hero could fill it.
    return getWorkingHeroCount() < std::min(kMostFighters, kHeroHandler.all().size()) ||
           (hasEmptyParter() && !kHeroHandler.getNoUseHeros().empty());
}

}  // namespace kx
