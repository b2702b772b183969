// The two pop-ups with check boxes: the level for composing all gems, and the rarities for adding hero fragments.
#include "gamecore/config_keys.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/smelt.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/smelt/openers.h"
#include "network/msg_smelt.h"
#include "platform/sys/store.h"
#include "platform/ui/button.h"

namespace kx {

namespace {

// The base of both pop-ups. Its layout has "choice1", "choice2" and so on, each with a "tick", and two buttons.
class ChoicesWnd : public kxBaseWnd {
protected:
    ChoicesWnd() {
        for (int number = 1; Button * choice : m_choices) choice->onTap([this, own = number++] { onCheck(own); });
        get<Button>("btnSure").onTap([this] { onSure(); });
        get<Button>("btnCancel").onTap([this] { hide(); });
    }
    virtual void onCheck(int choice) = 0;
    virtual void onSure() = 0;

    void showTicks(const std::vector<int>& ticked) {
        for (int number = 1; Button * choice : m_choices)
            kx::get(*choice, "tick").setVisible(std::ranges::count(ticked, number++));
    }

private:
    std::vector<Button*> m_choices = getAll<Button>("choice");
};

// Composes all gems up to the chosen level, which is stored on this device.
class kxDecomposeGemSetWnd : public ChoicesWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/smelt/gemsdecomposeset",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndDecomposeGemSet"};

    void refresh() {
        double stored = store().number(CONFIG_KEY_DECOMPOSE_GEM_NOTIFY);
        onCheck(stored >= 1 && stored <= static_cast<int>(EGemType::Level4) ? static_cast<int>(stored) : 1);
    }

private:
    void onCheck(int level) override {
        m_level = level;
        store().set(CONFIG_KEY_DECOMPOSE_GEM_NOTIFY, str(level));
        showTicks({level});
    }

    void onSure() override {
        auto lowest = fiveLowestGems();
        if (refuse(lowest.empty() || kxItemTable.getRecord(lowest.front()->Id)->subType > m_level,
                   "没有宝石可一键合成"))
            return;
        hide();
        send(GS_Smelt_GemFastCompose_Req{.Level = m_level});
    }

    int m_level = 1;
};

// Adds the smallest stacks of the ticked rarities, each whole.
class kxDecomposeHeroSetWnd : public ChoicesWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/smelt/herodecomposeset",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndDecomposeHeroSet"};

    void refresh(const FragmentsPicked& picked) {
        m_picked = picked;
        showTicks(m_rarities);
    }

private:
    void onCheck(int rarity) override {
        if (!std::erase(m_rarities, rarity)) m_rarities.push_back(rarity);
        showTicks(m_rarities);
    }

    void onSure() override {
        hide();
        std::vector<HeldCount> stacks = heroFragmentsOf(m_rarities);
        if (refuse(stacks.empty(), "没有适合条件的碎片")) return;
        stacks.resize(std::min<std::size_t>(stacks.size(), MAX_MAT_NUM_HERO));
        m_picked(stacks);
    }

    std::vector<int> m_rarities{1};
    FragmentsPicked m_picked;
};

}  // namespace

void showDecomposeGemSetWnd() { open<kxDecomposeGemSetWnd>(); }
void showDecomposeHeroSetWnd(FragmentsPicked picked) { open<kxDecomposeHeroSetWnd>(picked); }

}  // namespace kx
