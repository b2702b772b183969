/*
 * Lists the heroes in two sections beside a pane that details one of them. fill takes both lists
 * from the handlers, drops the heroes of other countries, settles which hero the pane shows and
 * passes the entries to the sections. Data events only set m_outdated, and onFrameUpdate does the
 * refill later, besides drawing the cards that still wait. m_shown links list and pane: the marked
 * card and the pane's content both follow it.
 */
#include "gamecore/player/fragments.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/hero_card.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/table_view.h"

#include <deque>

namespace kx {
namespace {

// One section of the roster's list: a title and lines of cards. Lines and cards are created on demand and reused.
class Section {
public:
    Section(std::string_view cardName, std::function<void(int)> open) : m_cardName(cardName), m_open(std::move(open)) {}

    // The title and the lines are the same nodes at every call, so the list must have been emptied
    // before, as fill does. Each entry is drawn by draw(card, entry).
    template<class Entries, class Draw>
    void addTo(kxTableViewHelper& list, const std::string& title, const Entries& entries, Draw draw) {
        m_title->get<Label>("lbTotal").setText(title);
        list.add(m_title);
        // Read before new cards are added, because cards that already exist are redrawn at once
        // and only new ones wait. A first call with 20 entries draws cards 0 to 5 now and leaves
        // 14 waiting, which takes three more frames. A refill with the same 20 draws them all now.
        std::size_t drawnAtOnce = std::max(m_cards.size(), kPerLine);
        // Draws left from the last call would put outdated entries on cards that are redrawn
        // below.
        m_waiting.clear();
        while (m_cards.size() < entries.size()) addCard();
        for (std::size_t i = 0; i < m_cards.size(); ++i) {
            // Surplus cards are hidden and kept for a longer list later.
            m_cards[i]->setVisible(i < entries.size());
            if (i >= entries.size()) continue;
            // A line joins the list with its first used card, so 8 entries take two lines and the
            // other lines stay out.
            if (i % kPerLine == 0) list.add(m_lines[i / kPerLine]);
            // A postponed draw holds its own copy of the entry, because the caller's list may be
            // gone by the time it runs.
            if (i < drawnAtOnce) draw(*m_cards[i], entries[i]);
            else m_waiting.push_back([draw, card = m_cards[i], entry = entries[i]] { draw(*card, entry); });
        }
    }

    // Building all heroes' portraits takes longer than a frame, so new cards are filled one line per frame.
    void drawNextLine() {
        for (std::size_t i = 0; i < kPerLine && !m_waiting.empty(); ++i) {
            m_waiting.front()();
            m_waiting.pop_front();
        }
    }

private:
    static constexpr std::size_t kPerLine = 6;

    void addCard() {
        auto card = make<kxHeroCard>();
        card->setName(std::string(m_cardName));
        // The tag is read at the tap and not here, because a card shows different heroes over
        // time.
        card->btnTouch.onTap([this, &card = *card] { m_open(card.tag()); });
        Size size = card->size();
        std::size_t place = m_cards.size() % kPerLine;
        // Every sixth card opens a line: card 6 gets place 0 in the second line, and card 7 stands
        // one card's width to its right.
        if (place == 0) m_lines.push_back(make<Node>(Size{size.width * kPerLine, size.height}));
        card->setPosition({size.width * static_cast<float>(place), 0});
        m_lines.back()->add(card);
        m_cards.push_back(card.get());
    }

    // Only a view, so the text must outlive the section. The roster passes literals.
    std::string_view m_cardName;
    std::function<void(int)> m_open;
    Ref<Panel> m_title = make<Panel>("layout/hero/tb_hero_section");
    std::vector<Ref<Node>> m_lines;
    // Plain pointers in the order of the entries. The lines that the cards were added to keep them
    // alive.
    std::vector<kxHeroCard*> m_cards;
    std::deque<std::function<void()>> m_waiting;
};

// The roster, which lists the owned heroes and then those not yet owned, filtered by country. The pane shows one of
// them.
class kxHeroListWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/hero/herolist",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndHeroListWnd"};

    kxHeroListWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::HeroSoul});
        // While the window is not shown, a choice only records the country. fill keeps the scroll
        // position, so a change of tab has to move the list to its start itself.
        initTab(countryTabs(WithAll::Yes, [this](ECountryType country) {
            m_country = country;
            if (!isShow()) return;
            fill();
            m_list.showStart();
        }));
        get<Button>("btnHandbook").onTap([this] { showHeroHandbookWnd().setPrevWnd(this); });
        // Several events before the next frame lead to a single refill.
        for (GameEvent event : {Event_Update_Hero, Event_Update_FragHero, Event_Update_Item, Event_Update_Equip})
            registerEvent(*this, event, [this] { m_outdated = true; });
    }

    void refresh() { selectTab(countryTabKey({})); }

    // The list is not refilled while a full-screen window covers it, which would slow down every upgrade made there.
    void onFrameUpdate(double) override {
        m_owned.drawNextLine();
        m_missing.drawNextLine();
        if (!m_outdated) return;
        const auto& shown = kxWndScene::current().shown();
        // The search begins just past this window, which is full-screen itself and would otherwise
        // count as its own cover. A window that is fading out no longer counts. While the roster
        // is covered, m_outdated stays set, so the refill follows later.
        auto above = std::ranges::find(shown, this) + 1;
        if (std::none_of(above, shown.end(), [](kxBaseWnd* wnd) { return wnd->desc().fullScreen && !wnd->isFading(); }))
            fill();
    }

private:
    void fill() {
        m_outdated = false;
        // Heroes without a table row are dropped on every tab, and showPane relies on that when it
        // dereferences the row.
        auto isOfAnotherTab = [this](int heroId) {
            const Hero* row = heroRow(heroId);
            return !row || (m_country != ECountryType{} && row->country != m_country);
        };
        auto owned = kHeroHandler.getHeroByCountry();
        auto missing = kHeroFragHandler.getSortedHeroFragsByType();
        std::erase_if(owned, [&](const auto& hero) { return isOfAnotherTab(heldKey(*hero)); });
        std::erase_if(missing, [&](const HeldCount& fragments) { return isOfAnotherTab(fragments.Id); });

        auto isListed = [&](int heroId) {
            return std::ranges::any_of(owned, [=](const auto& hero) { return heldKey(*hero) == heroId; }) ||
                   std::ranges::count(missing, heroId, &HeldCount::Id);
        };
        bool none = owned.empty() && missing.empty();
        // The pane keeps its hero across refills while that hero is still listed. Otherwise it
        // takes the first owned hero, or the first missing one if none is owned.
        if (!none && !isListed(m_shown)) m_shown = owned.empty() ? missing.front().Id : heldKey(*owned.front());

        // The distance from the top is kept, not the offset, which changes its meaning with the
        // content's height. With a height of 1000 and an offset of -600 it is 400; if the content
        // grows to 1200, the new offset is -800 and the same lines stay in view. It must be read
        // before the list is emptied.
        double fromTop = m_list.contentSize().height + m_list.offset().y;
        m_list.removeAll();
        m_owned.addTo(m_list, str("已收集：", owned.size()), owned, [this](kxHeroCard& card, const auto& hero) {
            card.refresh(*hero);
            select(card, heldKey(*hero) == m_shown);
        });
        if (!missing.empty())
            m_missing.addTo(m_list, "未获得", missing, [this](kxHeroCard& card, const HeldCount& fragments) {
                card.refreshFrag(fragments);
                select(card, fragments.Id == m_shown);
            });
        m_list.layout();
        m_list.setOffset({0, fromTop - m_list.contentSize().height});

        get("pane").setVisible(!none);
        if (!none) showPane();
    }

    static void select(Node& card, bool on) { kx::get(card, "select").setVisible(on); }

    // The hero opened last stays marked in the list, and in the pane beside it.
    void onOpen(int heroId) {
        // Only the two marks change here, without a refill. A hero that has no card in the list is
        // passed over.
        if (Node* before = m_list.child(m_shown)) select(*before, false);
        m_shown = heroId;
        if (Node* now = m_list.child(m_shown)) select(*now, true);
        showPane();
        openHero(heroId);
    }

    void showPane() {
        auto owned = kHeroHandler.find(m_shown);
        const Hero& row = *kxHeroTable.getRecord(m_shown);
        // A hero not yet owned is shown as a new one built from the table row.
        HeroBaseInfo hero = owned ? owned->HeroBaseInfo : newHeroInfo(row);
        auto& figure = get<kxHeroAvatar>("heroAvatar");
        // Refills come here with the same hero too, so the figure is loaded only when the hero
        // differs from the last one loaded.
        if (std::exchange(m_figure, m_shown) != m_shown) figure.refresh(m_shown);
        figure.setAwake(hero.Awake > 0);
        bindHero(get("pane"), hero);
        get<Label>("lbDesc").setText(row.desc1);
        get("lbPowerTitle").setVisible(owned != nullptr);
        get<Label>("lbPower").setText(owned                                  ? str(hero.FV)
                                      : kHeroFragHandler.canCompose(m_shown) ? "可合成"
                                                                             : "未获得");
        arrange(get("power"));
    }

    kxTableViewHelper& m_list = get<kxTableViewHelper>("list");
    Section m_owned{"itemsHero", [this](int hero) { onOpen(hero); }},
        m_missing{"itemsFrag", [this](int hero) { onOpen(hero); }};
    ECountryType m_country{};
    int m_shown = 0, m_figure = 0;  // the hero in the pane; whose figure has been loaded
    bool m_outdated = false;
};

}  // namespace

void showHeroListWnd() { open<kxHeroListWnd>(); }

}  // namespace kx
