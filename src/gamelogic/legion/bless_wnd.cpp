/*
 * Lets a guild member buy blessings one level at a time and shows how long each one lasts.
 * Selecting a slot looks up the row of its next level, which gives the price and the guild level
 * needed. After the player confirms, the purchase is sent; its answer starts an effect, and the
 * end of the effect refreshes all slots. Until then the slots show the blessing they stored at
 * their last refresh, while the time on them runs on each second.
 */
#include "gamecore/player/server_time.h"
#include "gamecore/tables/buffs.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/shared/each_second.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// One of the five blessings, with its level and remaining time.
class kxLegionBlessItem : public Panel {
public:
    // `slot` counts from 1 and picks the picture; `buffId` is what the blessing is looked up and
    // bought by.
    kxLegionBlessItem(int slot, int buffId) : Panel("layout/legion/tb_legionbless"), buffId(buffId) {
        setPicture(m_icon, str("image/legion/bless/skill", slot, ".png"));
        eachSecond(*this, [this] { update(); });
    }

    void refresh() {
        // Kept until the next refresh, so update() can count down each second without asking the
        // handler again.
        m_blessing = kLegionHandler.getLegionBless(buffId);
        m_icon.setGrey(!m_blessing);
        get("spriteLock").setVisible(!m_blessing);
        std::vector<std::string> values;
        // Without a blessing, a single 0 is put into the description in place of the real values.
        for (double value : m_blessing ? m_blessing->Params : std::vector{0.0}) values.push_back(str(value));
        const HeroBuff* buff = kxHeroBuffTable.getRecord(buffId);
        std::string effect = buff ? kxUtil::getContentString({buff->description, values}) : "";
        get<Label>("lbEffect").setText(m_blessing ? str("Lv.", m_blessing->Level, ' ', effect) : effect);
        update();
    }

    // The present one, even while an effect still hides it.
    int level() const {
        auto blessing = kLegionHandler.getLegionBless(buffId);
        return blessing ? blessing->Level : 0;
    }
    const int buffId;

private:
    void update() {
        // A missing blessing counts as 0 seconds left, so it gets the same text as one that has
        // run out.
        double left = m_blessing ? m_blessing->EndTm - kTimeHandler.getServerTime() : 0;
        m_time.setText(left > 0 ? kxUtil::SprintfHHMMSSNo24(left) : "未解锁");
    }

    Sprite& m_icon = get<Sprite>("spriteIcon");
    Label& m_time = get<Label>("lbTime");
    std::optional<LegionBlessing> m_blessing;
};

// Sells timed blessings for the member's team, one level at a time.
class kxLegionBlessWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/legion/legion_bless",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndLegionBless"};

    kxLegionBlessWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold});
        const auto& buffs = kLegionBaseTable->bless.buffList;
        auto places = getAll("nodeSlot");
        // Stops at the shorter of the two lists, so a buff without a place in the layout is left
        // out.
        for (std::size_t i = 0; i < std::min(buffs.size(), places.size()); ++i) {
            auto& slot = places[i]->emplace<kxLegionBlessItem>(static_cast<int>(i) + 1, buffs[i]);
            // `i` is also the slot's index in m_slots, as both grow together from 0.
            slot.get<Button>("btnTouch").onTap([this, i] { refreshSelect(i); });
            m_slots.push_back(&slot);
        }
        get<Button>("btnBless").onTap([this] { onBless(); });
        registerEvent(*this, Event_LegionBlessAck, [this] { onBlessAck(); });
        registerEvent(*this, Event_LegionDetailAck, [this] {
            // refresh() hides the effect, so calling it here would cut a running one short.
            if (!running(m_effect)) refresh();  // the effect's end does it
        });
        hideWithoutLegion(*this);
    }

    void refresh() {
        for (kxLegionBlessItem* slot : m_slots) slot->refresh();
        m_effect.setVisible(false);
        // Selects the same slot again, so that the price and the notice move on to its new next
        // level.
        if (!m_slots.empty()) refreshSelect(m_currIndex);
    }

private:
    void refreshSelect(std::size_t index) {
        m_currIndex = index;
        for (kxLegionBlessItem* slot : m_slots) slot->get("nodeSelect").setVisible(slot == m_slots[index]);
        int highest = kxLegionBlessTable.size(), level = std::clamp(m_slots[index]->level(), 0, highest);
        // Rows are looked up by level, from 1 to the table's size. With 20 rows, level 0 leads to
        // row 1 and level 7 to row 8, while level 20 stays at row 20 and gets the notice for the
        // highest level.
        m_record = kxLegionBlessTable.getRecord(std::min(level + 1, highest));
        if (!m_record) return;
        std::string notice = level == highest ? "祈福达到最高等级" : "";
        // This notice replaces the one above. Either of them hides the price.
        if (m_record->legionLvl > kLegionHandler.getMyLegionLevel())
            notice = str("需要", m_record->legionLvl, "级军团等级");
        get<Label>("lbCost").setText(str(m_record->cost));
        get<Label>("lbNotice").setText(notice);
        get("nodeCost").setVisible(notice.empty());
    }

    void onBless() {
        if (!m_record) return;
        // The buff is captured when the question is asked, so selecting another slot meanwhile
        // doesn't change what is bought.
        ask(*this, str("确认花费", m_record->cost, "钻石购买祈福吗?"),
            [buffId = m_slots[m_currIndex]->buffId] { send(GS_LegionAux_Bless_Req{.BuffId = buffId}); });
    }

    void onBlessAck() {
        constexpr double kEffectSeconds = 1;
        m_effect.setVisible(true);
        m_effect.setAnimation("animation", false);
        get("nodeCost").setVisible(false);  // It still shows the price of the level just bought.
        // The refresh at the end hides the effect and shows the new level and the next price.
        play(m_effect, steps().wait(kEffectSeconds).call([this] { refresh(); }));
    }

    kxUIAnimation& m_effect = get<kxUIAnimation>("blessEffect");
    std::vector<kxLegionBlessItem*> m_slots;
    std::size_t m_currIndex = 0;
    const LegionBless* m_record = nullptr;  // the selected slot's next level
};

}  // namespace

void showLegionBless() { open<kxLegionBlessWnd>(); }

}  // namespace kx
