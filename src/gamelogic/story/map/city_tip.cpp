/*
 * Fills and places the ring of chapter and visit buttons around a city. refresh() has to run
 * before the tip is shown, because it picks the chapters, binds their taps and stores the visit id
 * that onVisit() sends later. The constructor leaves the panel hidden, and the map decides when it
 * appears. A tap that is not refused ends in the map's reset(), which closes the tip again.
 */
#include "gamelogic/story/map/city_tip.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/story.h"
#include "gamecore/player/visit.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/force.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/story/map/force_map.h"
#include "gamelogic/story/openers.h"
#include "network/msg_visit.h"
#include "platform/ui/button.h"

namespace kx {

kxForceMapTip::kxForceMapTip(kxForceMap& map) : Panel("layout/story/force_maptip"), m_map(map) {
    setAnchor({0.5, 0.5});
    setVisible(false);
    get<Button>("btnVisit").onTap([this] { onVisit(); });
    // Buttons in a scroll view pass their touches on, so the entries swallow them to protect the map point below.
    auto entries = getAll("nodeMains");
    entries.push_back(&m_visit);
    for (Node* entry : entries)
        onTouch(*entry,
                [entry](TouchPhase, const Touch& touch) { return entry->allVisible() && entry->holds(touch.at); });
    setTick([this](double) { keepSize(); });
}

// The tip has the same size on the screen at every zoom.
void kxForceMapTip::keepSize() { setScale(1 / m_map.zoom()); }

void kxForceMapTip::refresh(const WorldMapPoint& city) {
    setPosition(city.place());
    keepSize();
    auto chapters = kxForceTable.getForceByBigMapId(city.id);
    std::erase_if(chapters, [](const Force* chapter) { return chapter->id > kForceHandler.getCurForceId(); });
    auto slots = getAll("nodeMains");
    // Keeps the end of the list when there are more chapters than slots: of 7 chapters for 5
    // slots, the first 2 go. This must come before the places are looked up, since their name
    // contains the final count.
    if (chapters.size() > slots.size()) chapters.erase(chapters.begin(), chapters.end() - std::ssize(slots));
    auto places = getAll(str("of", chapters.size(), "place"));
    for (std::size_t i = 0; i < slots.size(); ++i) {
        Node& slot = *slots[i];
        slot.setVisible(i < chapters.size());
        if (!slot.visible()) continue;
        slot.setPosition(places.at(i)->position());
        setPicture(kx::get<Sprite>(slot, "spriteMains"), chapters[i]->head());
        kx::get<Label>(slot, "lbMains").setText(chapters[i]->name);
        kx::get<Button>(slot, "btnMains").onTap([this, id = chapters[i]->id] { onMains(id); });
    }

    const VisitCity* visit = kxVisitTable.getRecordByMapId(city.id);
    auto info = gameData<VisitInfo>();
    m_visitId = visit ? visit->id : 0;
    m_visit.setVisible(visit && !kxFunHelper::isLockNoTip(EFuncType::Visit));
    // Grey without visit data, or when this visit's id is above the stored VisitId. onVisit()
    // reads the same flag, so the look and the refusal agree.
    m_visit.setGrey(!info || m_visitId > info->VisitId);
}

void kxForceMapTip::onMains(int chapter) {
    showForceLevelWnd(chapter);
    m_map.reset();
}

void kxForceMapTip::onVisit() {
    if (refuse(m_visit.grey(), "此城市寻访未开启")) return;
    send(GS_Visit_Data_Req{.VisitId = m_visitId}, Wish::Window);
    m_map.reset();
}

}  // namespace kx
