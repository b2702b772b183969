#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/player/formation.h"
#include "gamecore/tables/formations.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/formation/tech_change_item.h"
#include "gamelogic/formation/tech_parts.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_fight.h"
#include "platform/ui/button.h"
#include "platform/ui/circle_view.h"

namespace kx {
namespace {

// All formations on a carousel. The one in front can be looked into and, if it is activated, taken into use.
class kxTechChangeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/formation/techChange", .kind = EWinType::Pop_OnlyDark, .name = "wndTechChange"};

    kxTechChangeWnd() {
        std::vector<Ref<Node>> cards;
        for (const Formation& row : kxFormationCsvTable) {
            m_formations.push_back(&row);
            cards.push_back(make<kxTechChangeItem>(row.id));
        }
        Node& area = get("carousel");
        m_carousel = &area.emplace<kxCircleScrollView>(std::move(cards), area.size());
        m_carousel->onRolling = m_carousel->onRest = [this] { refreCurItem(); };
        m_carousel->onClick = [this] { touchOnItem(); };
        get<Button>("btnLeft").onTap([this] { turn(-1); });
        get<Button>("btnRight").onTap([this] { turn(1); });
        get<Button>("btnSure").onTap([this] { onSure(); });
        registerEvent(*this, Event_Update_Formation, [this] { refreCurItem(); });
    }

    void refreCurItem() {
        if (const Formation* formation = inFront()) refreshGodEquip(*formation);
    }

private:
    void onShow() override {
        auto inUse = std::ranges::find(m_formations, formationInUse(), &Formation::id);
        if (inUse != m_formations.end()) m_carousel->jumpTo(static_cast<int>(inUse - m_formations.begin()));
    }

    const Formation* inFront() const {
        return m_formations.empty() ? nullptr : m_formations[static_cast<std::size_t>(m_carousel->centre())];
    }

    void refreshGodEquip(const Formation& formation) {
        get<Label>("name").setText(formation.name);
        get<Label>("descShort").setText(formation.descShort);
        get<Label>("desc").setText(formation.desc);

        bool activated = kFormation.isTechOpen(formation.id), inUse = formation.id == formationInUse();
        get<Label>("obtain").setText(fillText("爵位达到%s获得", peerageNeeded(formation)));
        get("obtain").setVisible(!activated);
        get("btnSure").setVisible(activated && !inUse);
        get("inUse").setVisible(activated && inUse);
    }

    void turn(int by) {
        auto count = static_cast<int>(m_formations.size());
        if (count) m_carousel->setCentre((m_carousel->centre() + by + count) % count);
    }
    void touchOnItem() {
        if (const Formation* formation = inFront()) showTechDetailWnd(*formation);
    }
    void onSure() {
        if (const Formation* formation = inFront()) send(GS_Formation_SetFormation_Req{.FormationId = formation->id});
    }

    std::vector<const Formation*> m_formations;  // as their cards follow each other
    kxCircleScrollView* m_carousel;
};

}  // namespace

void showTechChangeWnd() { open<kxTechChangeWnd>().refreCurItem(); }

}  // namespace kx
