/*
 * Answers what the player owns: currencies, props, bag items and, through one switch, fragments.
 * Queries by item kind go through rowOf, which joins a held count with its catalogue row and drops
 * unknown ids, other kinds and used-up stacks. getResourceByType sends a resource type to the
 * handler that counts it, and canPay builds on that. The code only reads the holdings and never
 * changes them.
 */
#include "gamecore/player/holdings.h"

#include "gamecore/player/fragments.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"

namespace kx {
namespace {

const RedPoint kBag(ERedPointType::Bag, [] { return kItemHandler.hasRedPoint(); });

// The catalogue row of an item, if it is of this kind and some are left.
const Item* rowOf(const HeldCount& held, EItemType type) {
    // An id that the catalogue does not know gives null here, so callers need a single test for
    // unknown, wrong kind and none left.
    const Item* row = kxItemTable.getRecord(held.Id);
    return row && row->type == type && held.Count > 0 ? row : nullptr;
}
bool unlocksHeadFrame(const HeldCount& held) {
    const Item* row = rowOf(held, EItemType::Cost);
    return row && row->subType == static_cast<int>(ECostType::HeadFrame);
}
// Does not test for null: the id must have a catalogue row. The filters passed to ranked() below
// establish that through rowOf.
int gemLevel(const HeldCount& gem) { return kxItemTable.getRecord(gem.Id)->subType; }

}  // namespace

int kxMoneyHandler::exchangesToday(EMoneyType type) const {
    auto list = gameData<ExchangeList>();
    if (!list) return 0;
    constexpr int kMost = 1'000'000;  // keeps later additions from overflowing
    auto found = std::ranges::find(*list, type, &MoneyExchanges::MoneyType);
    // A negative count from the server is raised to 0.
    return found == list->end() ? 0 : std::clamp(found->Count, 0, kMost);
}

bool kxPropsHandler::bhaveExpireTmProps() const {
    double now = kTimeHandler.getServerTime();
    // An ExpireTm of 0 means never, so it has to be excluded before the comparison; it would
    // otherwise look long past.
    return std::ranges::any_of(
        all(), [&](const Held& props) { return props->Count > 0 && props->ExpireTm != 0 && props->ExpireTm < now; });
}

// Adds up the amounts, not the stacks: 3 of one item and 5 of another give 8. Without a subType,
// every item of the type counts.
std::int64_t kxItemHandler::getItemCount(EItemType type, std::optional<int> subType) const {
    std::int64_t sum = 0;
    for (const Held& item : all()) {
        const Item* row = rowOf(*item, type);
        if (row && (!subType || row->subType == *subType)) sum += item->Count;
    }
    return sum;
}

std::vector<kxItemHandler::Held> kxItemHandler::getGemsAtType(EGemShape shape) const {
    return ranked(
        [&](const HeldCount& item) {
            const Item* row = rowOf(item, EItemType::Gem);
            return row && row->gemShape == shape;
        },
        gemLevel);
}

// A shape enters the map at 0 with its first gem and is then raised, so shapes without a held gem
// are absent.
std::map<EGemShape, int> kxItemHandler::getBestGems() const {
    std::map<EGemShape, int> best;
    for (const Held& item : all())
        if (const Item* row = rowOf(*item, EItemType::Gem))
            best[row->gemShape] = std::max(best[row->gemShape], row->subType);
    return best;
}

// The top level is taken from the whole catalogue, not from the gems held. The key is negated to
// turn the best-first order of ranked() around: levels 1 and 3 become -1 and -3, so level 1 leads.
std::vector<kxItemHandler::Held> kxItemHandler::getComposeGems() const {
    int top = 0;
    for (const Item& row : kxItemTable)
        if (row.type == EItemType::Gem) top = std::max(top, row.subType);
    return ranked(
        [top](const HeldCount& item) {
            const Item* row = rowOf(item, EItemType::Gem);
            return row && row->subType < top;
        },
        [](const HeldCount& gem) { return -gemLevel(gem); });
}

bool kxItemHandler::hasBox() const {
    return std::ranges::any_of(all(), [](const Held& item) {
        // One random or select box is enough, but a compose box takes boxCost pieces: at a boxCost
        // of 10, 9 pieces do not count and 10 do.
        const Item* compose = rowOf(*item, EItemType::ComposeBox);
        return rowOf(*item, EItemType::RandBox) || rowOf(*item, EItemType::SelectBox) ||
               (compose && item->Count >= compose->boxCost);
    });
}

bool kxItemHandler::hasHeadFrame(int itemId) const {
    Held item = find(itemId);
    return item && unlocksHeadFrame(*item);
}

bool kxItemHandler::hasHeadFrameNotify() const {
    return std::ranges::any_of(all(), [](const Held& item) { return unlocksHeadFrame(*item); });
}

// Narrower than hasHeadFrameNotify: an item whose frame the player has already unlocked does not
// count.
bool kxItemHandler::hasHeadFrameFirstNotify() const {
    return std::ranges::any_of(all(), [](const Held& item) {
        return unlocksHeadFrame(*item) && !g_Self.isHeadFrameUnLocker(kxHeadFrameTable.getHeadFrameId(item->Id));
    });
}

bool kxItemHandler::hasHeadFrameItem(int headFrame) const {
    const HeadFrame* row = kxHeadFrameTable.getRecord(headFrame);
    // A frame that no item unlocks has no itemId, which must be tested before it is read.
    return row && row->itemId && find(*row->itemId);
}

bool kxItemHandler::hasRedPoint() const { return hasBox() || hasHeadFrameNotify(); }

std::int64_t getResourceByType(EResourceType type, int id) {
    switch (type) {
        case EResourceType::Money: return kMoneyHandler.count(static_cast<EMoneyType>(id));
        case EResourceType::Props: return kPropsHandler.count(id);
        case EResourceType::Item: return kItemHandler.count(id);
        case EResourceType::EquipFrag: return kEquipFragHandler.count(id);
        case EResourceType::HeroFrag: return kHeroFragHandler.count(id);
        default: return 0;
    }
}

// An empty list can always be paid. Heroes and equipment count as 0 held, so a positive cost in
// them can never be met.
bool canPay(std::span<const Award> costs) {
    return std::ranges::all_of(costs,
                               [](const Award& cost) { return getResourceByType(cost.Type, cost.Id) >= cost.Count; });
}

}  // namespace kx
