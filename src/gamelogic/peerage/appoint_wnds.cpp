// Heroes in the posts of the city's buildings: all buildings, one building, and the choice for one post.
#include "gamebase/fill_text.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/peerage/openers.h"
#include "gamelogic/peerage/peerage_parts.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_peerage.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// Posts count from 1, so post 2 reads kNames[1]. A number outside the range gives an empty name
// instead of reading past the array.
std::string_view postName(int post) {
    constexpr std::string_view kNames[kPeeragePosts] = {"主将", "副将", "偏将"};
    return post >= 1 && post <= kPeeragePosts ? kNames[post - 1] : "";
}

std::string buildingName(int id) {
    const PeerageAppoint* row = kxPeerageAppointTable.getRecord(id);
    return row ? row->name : "";
}

// A post that the server has not reported counts as empty.
PeeragePost postOf(int buildingId, int post) {
    return kPeerageHandler.getAppointDetailByIdAndIdx(buildingId, post).value_or(PeeragePost{post});
}

// Fills the cell "hero", or hides it if the player does not own that hero.
void showHero(Node& node, int heroId, bool rarity) {
    auto hero = kHeroHandler.find(heroId);
    auto& item = get<kxItem>(node, "hero");
    if (hero) {
        CellView cell = view(hero->HeroBaseInfo, rarity);
        cell.name = {};
        item.refresh(cell);
    }
    // Set on every call, because the same cell is filled again and would otherwise go on showing
    // the hero of a post that has been emptied.
    item.setVisible(hero != nullptr);
}

// Shows the hero's icon, name and first attributes.
void describeHero(Node& node, const HeldHero& hero) {
    showHero(node, heldKey(hero), false);
    bindHero(node, hero.HeroBaseInfo);
    // The layout decides how many attributes appear. With three labels and two attributes the
    // third label is emptied; with five attributes the last two are left out.
    auto lines = getAll<Label>(node, "attr");
    for (std::size_t i = 0; i < lines.size(); ++i)
        lines[i]->setText(i < hero.AttrList.size() ? bonusText(hero.AttrList[i]) : "");
}

// The nine buildings, and the total bonus of their posts.
class kxPeerageAppointMainWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/peerage/peerage_appointmain", .fullScreen = true};

    // Sets up what comes from the table alone. Whatever depends on the player's rank or on the
    // posts is drawn in refresh, which runs again with each peerage answer.
    kxPeerageAppointMainWnd() {
        createMoneyPanel(kPeerageMoney);
        for (const PeerageAppoint& row : kxPeerageAppointTable) {
            // The table's ids must match the node names of the layout: row 3 needs a button
            // "building3".
            auto& building = get<Button>(str("building", row.id));
            kx::get<Label>(building, "name").setText(row.name);
            setPicture(kx::get<Sprite>(building, "picture"), row.icon);
            kxUIEffect::runFadeToAction(kx::get(building, "add"));
            // The dot and the tap below hold references to the table's row, so the rows must stay
            // where they are while the window lives.
            dot(kx::get(building, "plate"), [&row] { return kPeerageHandler.buildHavePosAppoint(row.id); });
            building.onTap([&row] {
                // A closed building shows the notice and goes no further.
                if (!refuse(!isOpen(row), "暂未开放")) showPeerageAppointBuildWnd(row.id);
            });
        }
        registerEvent(*this, Event_Peerage_Data_Ack, [this] { refresh(); });
    }

    void refresh() {
        std::vector<AttrBonus> bonuses;
        for (const PeerageAppoint& row : kxPeerageAppointTable) {
            Node& building = get(str("building", row.id));
            int firstHero = 0;
            for (int index = 1; index <= kPeeragePosts; ++index) {
                PeeragePost post = postOf(row.id, index);
                // The building shows the hero of its first filled post: holders 0, 7 and 9 give 7.
                // If all are empty it stays 0 and the cell is hidden.
                if (!firstHero) firstHero = post.TemplateId;
                // Every post of every building goes in, filled or not, so the summary covers the
                // whole city and not just the heroes in sight.
                bonuses.push_back(post.Attr);
            }
            kx::get(building, "lock").setVisible(!isOpen(row));
            kx::get(building, "picture").setGrey(!isOpen(row));
            kx::get(building, "add").setVisible(isOpen(row));
            showHero(building, firstHero, false);
        }
        m_summary.refresh(bonuses);
    }

private:
    // Buildings open by rank: one with peerageId 5 is closed at rank 4 and open from rank 5 on.
    static bool isOpen(const PeerageAppoint& row) { return row.peerageId <= kPeerageHandler.getPeerageId(); }

    BonusSummary m_summary{*this};
};

// One building with its three posts.
class kxPeerageAppointBuildWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/peerage/peerage_appointbuild",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close};

    kxPeerageAppointBuildWnd() {
        for (int index = 1; index <= kPeeragePosts; ++index) {
            auto& post = get<Button>(str("post", index));
            kx::get<Label>(post, "postName").setText(std::string(postName(index)));
            kxUIEffect::runFadeToAction(kx::get(post, "add"));
            // The row is read at the tap, not here, where m_row is still null. refresh sets it
            // before the player can reach the button.
            post.onTap([this, index] { showPeerageAppointSetWnd(m_row->id, index); });
        }
        registerEvent(*this, Event_Peerage_Data_Ack, [this] {
            // The event may come before the first refresh, when there is no building to draw.
            if (m_row) refresh(*m_row);
        });
    }

    void refresh(const PeerageAppoint& row) {
        // Keeps the address and not a copy, so the argument must be a row of the table, as
        // showPeerageAppointBuildWnd passes it.
        m_row = &row;
        get<Label>("title").setText(spaced(row.name));
        setPicture(get<Sprite>("picture"), row.icon);
        // The table's lists count from 0 and the posts from 1: i = 0 fills "post1" from attr[0]
        // and asks for post 1.
        for (std::size_t i = 0; i < kPeeragePosts; ++i) {
            Node& node = get(str("post", i + 1));
            PeeragePost post = postOf(row.id, static_cast<int>(i) + 1);
            bool empty = post.TemplateId == 0;
            // The rate is stored as a fraction, so 0.2 is shown as 20%.
            kx::get<Label>(node, "desc")
                .setText(fillText("提供任命武将%s的%s%%作为该位置的最终加成", getItemPropStr(row.attr[i]),
                                  row.addRate[i] * 100));
            // An empty post shows the fixed bonus of the table; a filled one shows the bonus that
            // the server reported for its hero.
            kx::get<Label>(node, "bonus").setText(bonusText(empty ? AttrBonus{row.addAttr[i]} : post.Attr));
            kx::get(node, "add").setVisible(empty);
            showHero(node, post.TemplateId, true);
            // An empty post has a dot in any case, as a call to fill it.
            setDot(node, empty || kPeerageHandler.haveFvHeroAndFree(post.TemplateId));
        }
    }

private:
    const PeerageAppoint* m_row = nullptr;
};

// A hero who can be appointed.
struct kxPeerageAppointHeroItem : Panel {
    kxPeerageAppointHeroItem() : Panel("layout/peerage/tb_appointhero") {}
};

// Chooses the hero for one post, or empties the post.
class kxPeerageAppointSetWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/peerage/peerage_appointset", .kind = EWinType::Pop_OnlyDark};

    kxPeerageAppointSetWnd() {
        get<Button>("btnCancel").onTap([this] {
            hide();
            send(GS_Peerage_AppointCancel_Req{m_building, m_post});
        });
    }

    void refresh(int buildingId, int post) {
        m_building = buildingId;
        m_post = post;
        // The id and the hero are tested apart: the title and the cancel button follow the id,
        // while the holder's panel needs the hero himself and is hidden if he is not found.
        int holder = postOf(buildingId, post).TemplateId;
        auto held = kHeroHandler.find(holder);
        get<Label>("title").setText(str(holder ? "更换" : "任命", postName(post)));
        get<Label>("vacant").setText(holder ? "" : str("未任命", postName(post)));
        get("btnCancel").setVisible(holder != 0);
        get("holder").setVisible(held != nullptr);
        if (held) describeHero(get("holder"), *held);

        // The present holder is left out, since he already has this post. Heroes in other posts
        // stay in the list and carry a mark.
        auto offered = kHeroHandler.ranked([=](const HeldHero& hero) { return heldKey(hero) != holder; },
                                           [](const HeldHero& hero) { return hero.HeroBaseInfo.FV; });
        m_heroes.fill(offered, [this](Panel& row, const auto& hero) {
            // The tap gets the id by value, so it does not depend on the list of heroes, which is
            // gone when refresh ends.
            int id = heldKey(*hero);
            auto current = kPeerageHandler.getAppointSlotByHeroTempId(id);
            describeHero(row, *hero);
            row.get("mark").setVisible(current.has_value());
            if (current) row.get<Label>("markText").setText(std::string(postName(current->Index)));
            row.get<Button>("btnAppoint").onTap([this, id] { onAppointHero(id); });
        });
    }

private:
    void onAppointHero(int heroId) {
        // The request is built now and kept in the closure. If the question stays open while the
        // window turns to another post, the answer still concerns the post that was asked about.
        auto appoint = [this, request = GS_Peerage_Appoint_Req{m_building, m_post, heroId}] {
            hide();
            send(request);
        };
        auto building = kPeerageHandler.getAppointDetailByHeroTempId(heroId);
        // A free hero is appointed at once. One who has a post is moved only after a question,
        // because he loses the old post by it.
        if (!building) return appoint();
        ask(*this,
            fillText("该武将已被任命%s的%s,若更换任命,则该武将将被取消原来的任命,更换为%s的%s?",
                     buildingName(building->AppointId),
                     postName(kPeerageHandler.getAppointSlotByHeroTempId(heroId)->Index), buildingName(m_building),
                     postName(m_post)),
            appoint);
    }

    Grid<kxPeerageAppointHeroItem> m_heroes{get("heroes"), {.perLine = 2}};
    int m_building = 0, m_post = 0;
};

}  // namespace

void showPeerageAppointMainWnd() { open<kxPeerageAppointMainWnd>(); }

void showPeerageAppointBuildWnd(int buildingId) {
    // An id without a table row opens nothing, so the window can rely on having a row.
    if (const PeerageAppoint* row = kxPeerageAppointTable.getRecord(buildingId)) open<kxPeerageAppointBuildWnd>(*row);
}

void showPeerageAppointSetWnd(int buildingId, int post) { open<kxPeerageAppointSetWnd>(buildingId, post); }

}  // namespace kx
