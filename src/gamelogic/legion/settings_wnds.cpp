/*
 * Edits how the guild presents itself and who may join it. One window holds three tabs for name,
 * emblem and notice; the other sets the level and approval needed to join. Each form fills its
 * fields from LegionDetail in refresh, if that is at hand, and sends a request of its own when its
 * button is tapped. Text and level are checked before they are sent, and a refusal ends the
 * attempt with a message.
 */
#include "gamebase/text_check.h"
#include "gamecore/constants.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/legion/forms.h"
#include "gamelogic/shared/layout_page.h"

namespace kx {
namespace {

// The tab that renames the guild for diamonds.
class kxLegionChange_Name : public LayoutPage {
public:
    explicit kxLegionChange_Name(Node& layer) : LayoutPage(layer, "layout/legion/change_name") {
        get<Button>("btnChange").onTap([this] { onChange(); });
    }

    void refresh() override {
        // Without the guild's detail the box keeps its text, but the price is still shown.
        if (auto guild = gameData<LegionDetail>()) m_box.setText(guild->LegionBaseInfo.LegionName);
        get<Label>("lbCost").setText(str(kLegionBaseTable->nameChangeDiamond));
    }

private:
    void onChange() {
        auto guild = gameData<LegionDetail>();
        // Stops a request for the name the guild already has. The test of guild comes first,
        // because the comparison reads through it; without a detail nothing is compared.
        if (refuse(guild && m_box.text() == guild->LegionBaseInfo.LegionName, "请先修改军团名字")) return;
        // An empty result means that the name was not accepted, and nothing is sent.
        if (auto name = checkedLegionName(m_box)) send(GS_Legion_NameChange_Req{.LegionName = *name});
    }

    EditBox& m_box = get<EditBox>("editName");
};

// The tab that changes the emblem for diamonds.
class kxLegionChange_Icon : public LayoutPage {
public:
    explicit kxLegionChange_Icon(Node& layer) : LayoutPage(layer, "layout/legion/change_icon") {
        get<Button>("btnChange").onTap([this] { send(GS_Legion_IconChange_Req{.Icon = m_emblems.selIconId()}); });
    }

    void refresh() override {
        if (auto guild = gameData<LegionDetail>()) m_emblems.refreshLegionIcons(guild->LegionBaseInfo.Icon);
        get<Label>("lbCost").setText(str(kLegionBaseTable->iconChangeDiamond));
    }

private:
    LegionEmblemChoice m_emblems{get("layerContent")};
};

// The tab that edits the notice, free of charge.
class kxLegionChange_Notice : public LayoutPage {
public:
    explicit kxLegionChange_Notice(Node& layer) : LayoutPage(layer, "layout/legion/change_notice") {
        get<Button>("btnChange").onTap([this] { onChange(); });
    }

    void refresh() override {
        if (auto guild = gameData<LegionDetail>()) {
            std::string_view notice = guild->LegionSetInfo.LegionSign;
            // A guild without a notice gets the text of kNoLegionNotice in the box.
            m_box.setText(notice.empty() ? kNoLegionNotice : notice);
        }
        get("btnChange").setVisible(kLegionHandler.isOfficer());
    }

private:
    void onChange() {
        auto guild = gameData<LegionDetail>();
        std::string notice = kxUtil::trimmed(m_box.text());
        // The first refusal skips the remaining checks, so a tap brings up one message at most. A
        // notice of blanks alone is trimmed to nothing and counts as empty.
        if (refuse(guild && m_box.text() == guild->LegionSetInfo.LegionSign, "请先修改军团公告") ||
            refuse(notice.empty(), "军团公告不能为空") || refuse(!kxUtil::isValidText(notice), "含有非法字符"))
            return;
        send(GS_Legion_SignChange_Req{.LegionSign = notice});
    }

    EditBox& m_box = get<EditBox>("editNotice");
};

// Changes the guild's name, emblem and notice.
class kxLegionChangeWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc = legionPopUp("layout/legion/legion_change", "wndLegionChange");

    kxLegionChangeWnd() {
        // The notice tab has no check, so that members without an office can open it and read; the
        // page hides its button from them.
        initTab({{keyOf(ELegionChangeTab::Name), makeLegionPage<kxLegionChange_Name>, switchTabCheck},
                 {keyOf(ELegionChangeTab::Icon), makeLegionPage<kxLegionChange_Icon>, switchTabCheck},
                 {keyOf(ELegionChangeTab::Notice), makeLegionPage<kxLegionChange_Notice>}});
        hideWithoutLegion(*this);
    }

    void refresh(std::optional<ELegionChangeTab> tab) {
        if (tab) selectTab(keyOf(*tab));
    }

private:
    // Registering and selecting a tab both take the key from here, so that the two agree: the
    // value 2 gives btnTab2.
    static std::string keyOf(ELegionChangeTab tab) { return str("btnTab", static_cast<int>(tab)); }
    // True lets the switch go on. For an officer the condition is false, refuse returns false, and
    // the negation makes that true.
    static bool switchTabCheck() { return !refuse(!kLegionHandler.isOfficer(), "仅军团长或军师可操作"); }
};

// Changes who may join the guild.
class kxLegionLimitedWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc = legionPopUp("layout/legion/legionlimitset", "wndLegionLimitSet");

    kxLegionLimitedWnd() {
        get<Button>("btnSure").onTap([this] { doConfirmLimited(); });
        // The window waits for the answer before it hides, so the entries stay on screen until
        // then.
        registerEvent(*this, Event_LegionJoinSetAck, [this] { hide(); });
        hideWithoutLegion(*this);
    }

    void refresh() {
        if (auto guild = gameData<LegionDetail>())
            m_rule.set(guild->LegionBaseInfo.JoinLvl, guild->LegionBaseInfo.Confirm);
    }

private:
    void doConfirmLimited() {
        int level = m_rule.readLevel();
        // Both ends are valid: 0 and MAX_ROLE_LEVEL pass, while -1 and MAX_ROLE_LEVEL + 1 are
        // refused.
        if (refuse(level < 0 || level > MAX_ROLE_LEVEL, "等级限制不合法")) return;
        send(GS_Legion_JoinSet_Req{.JoinLvl = level, .Confirm = m_rule.needConfirm()});
    }

    LegionJoinRuleForm m_rule{*this};
};

}  // namespace

void showLegionChangeWnd(std::optional<ELegionChangeTab> tab) { open<kxLegionChangeWnd>(tab); }
void showLegionLimitSetWnd() { open<kxLegionLimitedWnd>(); }

}  // namespace kx
