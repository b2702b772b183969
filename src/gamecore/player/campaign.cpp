/*
 * Answers queries on the campaign list, the open map, the team and the cards by reading the
 * current records on each call, so most results follow a new answer by themselves. Only `slots`
 * and `diffEvent` are kept here: they change when `switchSlots` or `getEventDiffList` is called.
 * Map queries depend on the open campaign's id, and unlocking also depends on the player's
 * peerage.
 */
#include "gamecore/player/campaign.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/peerage.h"
#include "gamecore/player/red_points.h"
#include "gamecore/tables/buffs.h"
#include "gamecore/tables/formations.h"

namespace kx {
namespace {

// The reference is valid until the record is replaced.
template<class T> const T& currentRecord() { return *gameDataOrEmpty<T>(); }

// The result points into `list`, so it must not outlive it; null means that no entry has the key.
template<class Entry, class Key, class Field>
const Entry* entryOf(const std::vector<Entry>& list, const Key& key, Field field) {
    auto found = std::ranges::find(list, key, field);
    return found == list.end() ? nullptr : &*found;
}

// A card that the table doesn't know counts as quality 0.
int qualityOf(int cardId) {
    const HeroBuffCard* card = kxHeroBuffCardTable.getRecord(cardId);
    return card ? card->quality : 0;
}

const RedPoint kCampaign(ERedPointType::PVE_Campaign, [] { return kCampaignHandler.hasRedPoint(); });

}  // namespace

// ---- The list ----

const CampaignEntry* CampaignInfo::find(int campaignId) const {
    return entryOf(CampaignList, campaignId, &CampaignEntry::CampaignId);
}

bool CampaignInfo::isUnlocked(const Campaign& campaign, int peerageId) const {
    // A campaign with an entry of its own stays unlocked, whatever the previous one's progress or
    // the player's rank.
    if (find(campaign.id)) return true;
    // Without a previous row only the rank decides. Otherwise that row must be finished: 99
    // percent still locks this one.
    if (const Campaign* previous = kxCampaignTable.getRecordIndex(campaign.index - 1)) {
        const CampaignEntry* entry = find(previous->id);
        if (!entry || entry->Progress < kCampaignFinished) return false;
    }
    return campaign.peerageId <= std::max(peerageId, 1);  // everybody has the first rank
}

int kxCampaignHandler::getOpenId() const { return currentRecord<CampaignInfo>().OpenInfo.OpenId; }

const CampaignEntry* kxCampaignHandler::getCampaignInfo(int campaignId) const {
    return currentRecord<CampaignInfo>().find(campaignId);
}

int kxCampaignHandler::getProgress(int campaignId) const {
    const CampaignEntry* entry = getCampaignInfo(campaignId);
    return entry ? std::clamp(entry->Progress, 0, kCampaignFinished) : 0;
}

CampaignBoxes kxCampaignHandler::getBoxNum(int campaignId) const {
    constexpr int kMost = 999;  // keeps an absurd answer from overflowing the sum
    // Entries of the same type add up; a count of -3 adds 0 and one of 1500 adds 999.
    CampaignBoxes boxes;
    if (const CampaignEntry* entry = getCampaignInfo(campaignId))
        for (auto [type, count] : entry->BoxCount) boxes.of(type) += std::clamp(count, 0, kMost);
    return boxes;
}

bool kxCampaignHandler::hasAllSecrets(int campaignId) const {
    return getBoxNum(campaignId).secret >= kxCampaignTable.getMapSet(campaignId).getBoxMaxNum().secret;
}

bool kxCampaignHandler::campaignUnLock(const Campaign& campaign) const {
    return currentRecord<CampaignInfo>().isUnlocked(campaign, kPeerageHandler.getPeerageId());
}

bool kxCampaignHandler::campaignRed(const Campaign& campaign) const {
    return campaign.isOpen && campaignUnLock(campaign) && getProgress(campaign.id) < kCampaignFinished;
}

bool kxCampaignHandler::hasRedPoint() const {
    if (kxFunHelper::isLockNoTip(EFuncType::Campaign)) return false;
    // An open campaign lights the point by itself, even when no campaign passes `campaignRed`.
    return getOpenId() ||
           std::ranges::any_of(kxCampaignTable, [this](const Campaign& row) { return campaignRed(row); });
}

// ---- The map ----

bool CampaignMap::isExplored(int mindex) const {
    // Cells count from 1: cell 33 gives bit 32, which is the lowest bit of the second word. Cell 0
    // wraps around to a huge number, lands beyond the last word and so reads as explored.
    auto bit = static_cast<std::size_t>(mindex) - 1;
    return bit / kCellsPerWord >= VisibleMap.size() || (VisibleMap[bit / kCellsPerWord] >> bit % kCellsPerWord & 1);
}

const CampaignMap& kxCampaignHandler::map() const { return currentRecord<CampaignMap>(); }
const CampaignState& kxCampaignHandler::state() const { return currentRecord<CampaignState>(); }

const CampaignEventDetail* kxCampaignHandler::getEventDetail(std::string_view name) const {
    return entryOf(map().EventList, name, &CampaignEventDetail::EventName);
}

bool kxCampaignHandler::isEventNameGetted(std::string_view name) const {
    const CampaignEntry* entry = getCampaignInfo(getOpenId());
    return entry && std::ranges::count(entry->BoxList, name);
}

void kxCampaignHandler::getEventDiffList(int group) {
    if (group) diffEvent = mapSet().getEventTrigger(group);
}

// ---- The team ----

int kxCampaignHandler::getZhanweiId() const {
    int id = currentRecord<SelfTeam>().Zhanwei.ZhanweiId;
    // Position 1 stands in while the record has none, so `isCellOpen` still has a row to look up.
    return id ? id : 1;
}

int kxCampaignHandler::getFormationId() const { return currentRecord<SelfTeam>().Formation.FormationId; }
std::int64_t kxCampaignHandler::getFightValue() const { return currentRecord<SelfTeam>().RoleBaseInfo.FV; }

std::vector<HeroBaseInfo> kxCampaignHandler::getHeroList() const {
    std::vector<HeroBaseInfo> heroes;
    for (const auto& hero : kHeroHandler.all()) heroes.push_back(hero->HeroBaseInfo);
    std::ranges::copy(currentRecord<CampaignBag>().HelperList, std::back_inserter(heroes));
    // The sort is stable, so at equal strength own heroes stay ahead of lent ones.
    std::ranges::stable_sort(heroes, std::greater(), &HeroBaseInfo::FV);
    return heroes;
}

std::optional<HeroBaseInfo> kxCampaignHandler::getHeroDetail(std::int64_t heroId) const {
    // 0 marks an empty cell, so it is never looked up.
    if (!heroId) return {};
    if (auto own = kHeroHandler.getHeroByHeroId(heroId)) return own->HeroBaseInfo;
    if (auto* helper = entryOf(currentRecord<CampaignBag>().HelperList, heroId, &HeroBaseInfo::HeroId)) return *helper;
    return {};
}

const CampaignHeroState* kxCampaignHandler::getHeroInfo(std::int64_t heroId) const {
    return entryOf(currentRecord<HeroState>().HeroList, heroId, &CampaignHeroState::HeroId);
}

bool kxCampaignHandler::hasFallen(std::int64_t heroId) const {
    const CampaignHeroState* wounds = getHeroInfo(heroId);
    // A hero without an entry is unhurt, hence not fallen.
    return wounds && wounds->HP <= 0;
}

void kxCampaignHandler::switchSlots() {
    // Clearing first empties the cells that the record doesn't mention. Cell 1 goes to `slots[0]`;
    // numbers outside 1 to 9 are dropped.
    slots = {};
    for (auto [cell, hero] : currentRecord<SelfTeam>().HeroList)
        if (cell >= 1 && cell <= std::ssize(slots)) slots[static_cast<std::size_t>(cell) - 1] = hero;
}

bool kxCampaignHandler::isCellOpen(int cell) const {
    const Zhanwei* position = kxZhanweiCsvTable.getRecord(getZhanweiId());
    // With an unknown position no cell is open.
    return position && std::ranges::count(position->position, cell);
}

// ---- The cards ----

std::vector<int> kxCampaignHandler::getCardList() const {
    std::vector<int> cards = currentRecord<CampaignBag>().CardList;
    // Quality decides first, then the higher id: quality 3 with id 5 comes before quality 3 with
    // id 2, and both before quality 2 with id 9.
    std::ranges::sort(cards, std::greater(), [](int id) { return std::pair(qualityOf(id), id); });
    return cards;
}

bool kxCampaignHandler::buffCardIsGetted(int cardId) const {
    return std::ranges::count(currentRecord<CampaignBag>().CardList, cardId) > 0;
}

kxCampaignHandler::CardTotal kxCampaignHandler::buffCardTypeNum(EQuality quality) const {
    // Two matching cards with factors 0.1 and 0.2 give a count of 2 and a sum of 0.3. Cards
    // missing from the table are left out, and a repeated id counts each time.
    CardTotal total;
    for (int id : currentRecord<CampaignBag>().CardList)
        if (auto* card = kxHeroBuffCardTable.getRecord(id); card && card->quality == static_cast<int>(quality))
            total = {total.count + 1, total.fvFactor + card->fvFactor};
    return total;
}

}  // namespace kx
