// Choosing the heroes of a dispatch: the window that starts it, and its picker.
#include "gamecore/player/icons.h"
#include "gamelogic/peerage/openers.h"
#include "gamelogic/peerage/peerage_parts.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/text_color.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_peerage.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// The picks live in the handler, not in a window, so the setup window and the picker edit one list
// through this reference. Its order matters: slot i shows entry i.
std::vector<int>& chosen() { return kPeerageHandler.wndTaskHeroSelList; }

std::vector<kxHeroHandler::Held> eligible(const PeerageDailyTask& task) {
    return kPeerageHandler.getTaskHeroList(task.heroCountry, task.heroStar);
}

// Fills "layout/peerage/demands". Returns whether the chosen heroes meet them.
bool showDemands(Node& controls, const PeerageDailyTask& task) {
    // Writes the count, colours it and hands back the verdict. Two heroes where three are needed
    // give "(2/3)" in the "bad" colour and false.
    auto count = [&](std::string_view name, std::ptrdiff_t has, int needs) {
        auto& label = get<Label>(controls, name);
        label.setText(str('(', has, '/', needs, ')'));
        setTextColor(label, has >= needs ? "good" : "bad");
        return has >= needs;
    };
    // An id that the hero handler does not find is left out here, though it still counts towards
    // "countryCount" below.
    auto starred = std::ranges::count_if(chosen(), [&](int id) {
        auto hero = kHeroHandler.find(id);
        return hero && hero->HeroBaseInfo.Star >= task.heroStar;
    });
    get<Label>(controls, "heroStar").setText(str(task.heroStar));
    setPicture(get<Sprite>(controls, "countryTag"), kxIconHelper::getHeroCountryBgAndText(task.heroCountry).tag);
    // Kept in a variable so that both labels are filled. Joined directly by &&, a false star count
    // would skip the country label. The country count itself takes every pick, because the picks
    // come from eligible(), which already asks for the country.
    bool stars = count("starCount", starred, task.heroStarNum);
    return count("countryCount", std::ssize(chosen()), task.heroNum) && stars;
}

CellView faceOf(const HeldHero& hero) {
    CellView cell = view(hero.HeroBaseInfo);
    cell.name = {};
    return cell;
}

// A hero's cell in the picker.
struct kxPeerageTaskHeroItem : Panel {
    kxPeerageTaskHeroItem() : Panel("layout/peerage/tb_peeragetaskhero") {}
};

// Lets the player pick from the heroes who qualify for a dispatch.
class kxPeerageTaskHeroWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/peerage/peerage_taskhero",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndPeerageTaskHero"};

    kxPeerageTaskHeroWnd() {
        closeOutside();
        get<Button>("btnExplore").onTap([this] { hide(); });
    }

    // Keeps the address of the task, so the row must outlive the window. It has to be set before
    // the grid is filled, since drawCell reads the country and the hero limit from it.
    void refresh(const PeerageDailyTask& task) {
        m_task = &task;
        showDemands(*this, task);
        m_heroes.fill(eligible(task), [this](Panel& cell, const auto& hero) { drawCell(cell, *hero); });
    }

private:
    bool isFull() const { return std::ssize(chosen()) >= m_task->heroNum; }

    void drawCell(Panel& cell, const HeldHero& hero) {
        int id = heldKey(hero);
        bool isChosen = std::ranges::count(chosen(), id) > 0;
        CellView face = faceOf(hero);
        // At the limit only the heroes not yet chosen turn grey. The chosen ones stay bright
        // because a tap can still release them.
        face.grey = isFull() && !isChosen;
        auto& item = cell.get<kxItem>("hero");
        item.refresh(face);
        // The handler takes the id, not the hero, so it does not depend on how long the held
        // record lives.
        item.onTap([this, id] { onTouch(id); });
        setPicture(cell.get<Sprite>("country"), kxIconHelper::getHeroCountryBgAndText(m_task->heroCountry).tag);
        cell.get("tick").setVisible(isChosen);
    }

    // A tap toggles. erase returns how many entries it removed: 0 means that the hero was not
    // chosen, so he is added if there is room. Releasing a hero works even when the list is full,
    // and a refusal leaves the list as it was.
    void onTouch(int heroId) {
        if (std::erase(chosen(), heroId) == 0) {
            if (refuse(isFull(), "上阵英雄数量已满")) return;
            chosen().push_back(heroId);
        }
        showDemands(*this, *m_task);
        // One pick can reach or leave the limit, which changes the grey of other cells too, so the
        // whole grid is redrawn.
        m_heroes.redraw();
    }

    const PeerageDailyTask* m_task = nullptr;
    Grid<kxPeerageTaskHeroItem> m_heroes{get("heroes"), {.perLine = 7, .step = {130, 130}, .empty = &get("nobody")}};
};

// Shows a dispatch with its chosen heroes, and starts it.
class kxPeerageTaskSetWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/peerage/peerage_taskset",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndPeerageTaskSet"};

    kxPeerageTaskSetWnd() {
        closeOutside();
        for (Node* slot : m_slots) {
            kx::get<Button>(*slot, "btnSlot").onTap([this] { onTouch(); });
            kxUIEffect::runFadeToAction(kx::get(*slot, "add"));
        }
        get<Button>("btnFast").onTap([this] { onFast(); });
        m_explore.onTap([this] {
            send(GS_Peerage_TaskStart_Req{m_index, m_task->id, chosen()});
            hide();
        });
    }

    void refresh(int index, const PeerageDailyTask& task) {
        m_index = index;
        m_task = &task;
        get<Label>("name").setText(task.name);
        get<Label>("desc").setText(task.desc);
        for (int i = 0; Node * slot : m_slots) slot->setVisible(i++ < task.heroNum);
        arrange(get("slots"));
        // The list outlasts this window, so the picks for an earlier dispatch would show up here.
        // It must be emptied before refreshSelHero reads it.
        chosen().clear();
        refreshSelHero();
    }

private:
    void refreshSelHero() {
        for (std::size_t i = 0; i < m_slots.size(); ++i) {
            // A slot past the last pick and a pick that is no longer found both give null, and the
            // slot's hero is hidden.
            auto hero = i < chosen().size() ? kHeroHandler.find(chosen()[i]) : nullptr;
            auto& item = kx::get<kxItem>(*m_slots[i], "hero");
            if (hero) item.refresh(faceOf(*hero));
            item.setVisible(hero != nullptr);
        }
        // showDemands fills the labels and also decides whether the start button can be used.
        m_explore.setEnabled(showDemands(*this, *m_task));
    }

    // Replaces the current picks with the first heroes that the handler lists, up to the number
    // needed. If too few qualify, they are still placed, but the start button stays disabled.
    void onFast() {
        chosen().clear();
        for (const auto& hero : eligible(*m_task))
            if (std::ssize(chosen()) < m_task->heroNum) chosen().push_back(heldKey(*hero));
        refreshSelHero();
    }

    // Picks take effect at once, so the slots are redrawn however the picker closes.
    void onTouch() {
        auto& picker = open<kxPeerageTaskHeroWnd>(*m_task);
        picker.setPrevWnd(this);
        // The weak handle lets the picker close after this window has gone; the callback then does
        // nothing.
        picker.setHideCallback([self = Weak<kxPeerageTaskSetWnd>(this)] {
            if (self) self->refreshSelHero();
        });
    }

    std::vector<Node*> m_slots = getAll("slot");
    Button& m_explore = get<Button>("btnExplore");
    const PeerageDailyTask* m_task = nullptr;
    int m_index = 0;
};

}  // namespace

// A task id without a table row opens nothing. Both windows keep the address of the row passed on
// here.
void showPeerageTaskSetWnd(const PeerageDispatch& task) {
    if (const auto* row = kxPeerageDailyTaskTable.getRecord(task.TaskId)) open<kxPeerageTaskSetWnd>(task.Index, *row);
}

}  // namespace kx
