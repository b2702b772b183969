// The talents that each rank opens: bonuses for all heroes of the line-up.
#include "gamebase/fill_text.h"
#include "gamecore/player/holdings.h"
#include "gamelogic/peerage/openers.h"
#include "gamelogic/peerage/peerage_parts.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_peerage.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// The player's own rank counts as unlocked; only higher ones are locked.
bool isLocked(const PeerageTalent& talent) { return talent.peerageId > kPeerageHandler.getPeerageId(); }
// True means that the caller must stop, because the points do not cover the cost.
bool shortOfPoints(int cost) { return refuse(!kMoneyHandler.enough(EMoneyType::Talent, cost), "天赋点不足"); }

// Activates and upgrades talents. Each rank that has talents has a tab.
class kxPeerageTalentWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/peerage/peeragetalent", .fullScreen = true, .name = "wndPeerageTalent"};

    kxPeerageTalentWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Prestige, EMoneyType::Talent});
        get<Button>("btnActive").onTap([this] { onActive(); });
        get<Button>("btnUp").onTap([this] { onUp(); });
        for (Node* node : m_nodes) node->setCascadeAll(true);

        std::vector<Tab> tabs;
        // The tab's functions keep a reference to this row, so the table must stay in place as
        // long as the window lives.
        for (const Peerage& rank : kxPeerageTable) {
            // Ranks without talents get no tab. RankPage::refresh depends on this, as it takes the
            // first talent without checking for an empty list.
            if (kPeerageHandler.getTalentListById(rank.id).empty()) continue;
            tabs.push_back(
                {.key = str("rank", rank.id),
                 .page = [this, &rank](Node&, Button&) { return std::make_unique<RankPage>(*this, rank.id); },
                 .dot = [&rank] { return kPeerageHandler.havePeerageTalenUpOrActiveByPeerageId(rank.id); },
                 .title = rank.name});
        }
        initTab(std::move(tabs));
        registerEvent(*this, Event_Peerage_Data_Ack, [this] { onData(); });
    }
    void refresh() { onData(); }

private:
    // All ranks share the window's six nodes.
    struct RankPage : TabPage {
        RankPage(kxPeerageTalentWnd& owner, int id) : wnd(owner), rank(id) {}
        void refresh() override { wnd.select(kPeerageHandler.getTalentListById(rank).front()); }
        // New data keeps the selected talent. A talent must have been selected before, since
        // m_talent starts as null and is not checked here.
        void onData() override { wnd.select(*wnd.m_talent); }
        kxPeerageTalentWnd& wnd;
        int rank;
    };

    void select(const PeerageTalent& talent) {
        // Set before anything is drawn: drawNode compares against it to mark the selection, and
        // isAtTop reads the level of this talent.
        m_talent = &talent;
        auto talents = kPeerageHandler.getTalentListById(talent.peerageId);
        for (std::size_t i = 0; i < m_nodes.size(); ++i) {
            m_nodes[i]->setVisible(i < talents.size());
            if (i < talents.size()) drawNode(*m_nodes[i], talents[i]);
        }
        get<Label>("rankName").setText(getPeerageName(talent.peerageId));
        refreshBottomInfo(talent);

        auto info = kPeerageHandler.info();
        // The summary covers the held talents of all ranks, not just those on the open tab.
        std::vector<AttrBonus> bonuses;
        for (const PeerageTalentHeld& held : info->TalentList) bonuses.push_back(held.Attr);
        m_summary.refresh(bonuses);
    }

    void drawNode(Node& node, const PeerageTalent& talent) {
        bool locked = isLocked(talent);
        // A locked talent is treated as not held, so its level reads 0.
        auto held = locked ? std::nullopt : kPeerageHandler.getTalentDetail(talent.id);
        setPicture(kx::get<Sprite>(node, "icon"), talent.icon);
        kx::get<Label>(node, "name").setText(talent.name);
        kx::get<Label>(node, "level").setText(str(held ? held->Level : 0, '/', talent.maxLvl));
        kx::get(node, "lock").setVisible(locked);
        kx::get(node, "inactive").setVisible(!locked && !held);
        // Compares addresses, so the talent list must hand out the same lasting rows each time,
        // not copies. The tap handler below keeps such an address as well.
        kx::get(node, "selected").setVisible(&talent == m_talent);
        node.setGrey(locked);
        auto& button = kx::get<Button>(node, "btnTouch");
        setDot(button, kPeerageHandler.canRaiseTalent(talent));
        button.onTap([this, &talent] { select(talent); });
    }

    void refreshBottomInfo(const PeerageTalent& talent) {
        bool locked = isLocked(talent);
        auto held = locked ? std::nullopt : kPeerageHandler.getTalentDetail(talent.id);
        auto effect = [&](auto value) { return fillText(talent.desc, value); };
        // These are the lines for a talent that is unlocked but not active: the base effect and an
        // empty second line. The other two cases overwrite them.
        std::string first = str("激活效果：", effect(talent.attrBase)), second;
        if (locked) {
            first = str("未解锁：", effect(talent.attrBase));
            second = str("解锁条件：爵位达到", getPeerageName(talent.peerageId));
        } else if (held) {
            first = str("当前效果：", effect(held->Attr.value));
            // At level 3 the value for level 4 is shown. A negative level is treated as 0, so the
            // next one is 1. At the maximum there is no next value to work out.
            second = str("下一级：", isAtTop() ? "已满级" : effect(talentValue(talent, std::max(held->Level, 0) + 1)));
        }
        setPicture(get<Sprite>("detailIcon"), talent.icon);
        get<Label>("detailName").setText(talent.name);
        get<Label>("firstLine").setText(first);
        get<Label>("secondLine").setText(second);
        get("price").setVisible(!locked);
        // Activation has one fixed price, while upgrades cost what the talent's row says. onActive
        // and onUp check the points against the same two amounts.
        get<Label>("cost").setText(str(held ? talent.cost : kTalentActivation));
        get("btnActive").setVisible(!locked && !held);
        get("btnUp").setVisible(held.has_value());
    }

    // A talent that is not held is not at the top, whatever its maximum.
    bool isAtTop() const {
        auto held = kPeerageHandler.getTalentDetail(m_talent->id);
        return held && held->Level >= m_talent->maxLvl;
    }

    void onActive() {
        // Nothing is sent before a talent is selected or when the points fall short. The view
        // changes only once the answer brings new data.
        if (m_talent && !shortOfPoints(kTalentActivation)) send(GS_Peerage_TalentActive_Req{m_talent->id});
    }

    void onUp() {
        // The order decides which refusal the player gets: a talent at its maximum is refused for
        // its level, even if the points are short too. The first refusal ends the check.
        if (!m_talent || refuse(isAtTop(), "已达到最大等级") || shortOfPoints(m_talent->cost)) return;
        send(GS_Peerage_TalentUpgrade_Req{m_talent->id});
    }

    std::vector<Node*> m_nodes = getAll("talent");
    BonusSummary m_summary{*this};
    const PeerageTalent* m_talent = nullptr;
};

}  // namespace

void showPeerageTalentWnd() { open<kxPeerageTalentWnd>(); }

}  // namespace kx
