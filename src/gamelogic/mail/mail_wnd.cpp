/*
 * Lists the player's mails by level and offers to claim their awards together. A change of the
 * mail list leads to refresh, which picks a tab, and select then redraws the tabs, the rows, the
 * count and the claim button from kMailHandler. A row passes a tap on to readMail and renews its
 * own expiry text each second.
 */
#include "gamecore/event.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/mail/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_mail.h"

namespace kx {
namespace {

// A mail in the list, grey once there is nothing left to do with it.
class kxMailItem : public Panel {
public:
    kxMailItem() : Panel("layout/mail/mail_list_item") {
        get<Button>("btnRead").onTap([this] { readMail(m_mail.MailId); });
        eachSecond(*this, [this] { update(); });
    }

    void refresh(const Mail& mail) {
        // The tap and the timer come later and read this copy.
        m_mail = mail;
        get<Label>("lbTitle").setText(mail.Title);
        get<Label>("lbSender").setText(mail.SenderName);
        auto& award = get<kxItem>("award");
        if (!mail.AwardList.empty()) {
            // Shows just the first award, without its number; a mail with no awards shows the
            // letter instead.
            award.refreshAward(mail.AwardList.front(), {.name = false});
            award.setItemNumber("");
        }
        award.setVisible(!mail.AwardList.empty());
        get("letter").setVisible(mail.AwardList.empty());
        setGrey(!mail.isPending());
        update();
    }

private:
    void update() { m_expiry.setText(expiryText(m_mail)); }

    Mail m_mail;
    Label& m_expiry = get<Label>("lbExpire");
};

// The mailbox, with a tab for common and one for important mail.
class kxMailWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/mail/maillist",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndMail"};
    kxMailWnd() {
        // The level is copied into the handler, because the loop's own variable ends with each
        // pass.
        for (auto [level, tab] : m_tabs) tab->onTap([this, level = level] { select(level); });
        m_getAll.onTap([this] {
            if (!refuse(!kMailHandler.hasAward(mailLevel), "已领取所有奖励邮件")) send(GS_Mail_GetAllAward_Req{});
        });
        registerEvent(*this, Event_Update_MailList, [this] { refresh(); });
    }

    void refresh() {
        // Runs on each Event_Update_MailList too, so the tab the player chose is not kept:
        // important mail comes first while it has an award, otherwise common mail.
        select(kMailHandler.hasAward(EMailLevel::Important) ? EMailLevel::Important : EMailLevel::Common);
    }

private:
    void fetch() override { send(GS_Mail_GetList_Req{}); }
    void select(EMailLevel chosen) {
        mailLevel = chosen;
        for (auto [level, tab] : m_tabs) {
            tab->setSelected(level == chosen);
            // Set for both tabs, so the tab not on view also shows that it has an award.
            setDot(*tab, kMailHandler.hasAward(level));
        }
        std::vector<Mail> mails = kMailHandler.getMailList(chosen);
        m_rows.fill(mails, [](kxMailItem& row, const Mail& mail) { row.refresh(mail); });
        // Unread mails before the total of this level: 3 unread among 12 reads 3/12.
        get<Label>("lbCount").setText(str(kMailHandler.getUnReadCount(chosen), '/', mails.size()));
        // The important tab never offers this button, so its awards are claimed one mail at a
        // time.
        m_getAll.setVisible(chosen == EMailLevel::Common && kMailHandler.hasAward(chosen));
    }

    EMailLevel mailLevel = EMailLevel::Common;
    const std::pair<EMailLevel, Button*> m_tabs[2] = {{EMailLevel::Common, &get<Button>("tabCommon")},
                                                      {EMailLevel::Important, &get<Button>("tabImportant")}};
    Button& m_getAll = get<Button>("btnGetAll");
    Grid<kxMailItem> m_rows{get("list"), {.empty = &get("empty")}};
};

}  // namespace

void showMailWnd() { open<kxMailWnd>(); }

std::string expiryText(const Mail& mail) {
    // A mail past its time counts as 0 left, not as a negative time. The 0.0 has to be a double
    // like the difference, since std::max takes two values of one type.
    return "有效期:" + kxUtil::getExpireTime(std::max(mail.ExpireTime - kTimeHandler.getServerTime(), 0.0));
}

}  // namespace kx
