/*
 * Shows one mail with its text, its attachments and its remaining time, and sends the requests to
 * claim or delete it. The window works on its own copy of the mail, which refresh fills. Later
 * changes of the mail list update just the claim state of that copy, and a timer rewrites the
 * expiry line each second.
 */
#include "gamecore/event.h"
#include "gamelogic/mail/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_mail.h"
#include "platform/ui/table_view.h"

namespace kx {
namespace {

// Writes a mail's text into a list on paper, one paragraph a row.
void showText(kxTableViewHelper& list, const kxUtil::ServerText& content) {
    constexpr double kFontSize = 24, kParagraphGap = 10;
    list.removeAll();
    for (const std::string& paragraph : kxUtil::stringSplit(kxUtil::getContentString(content))) {
        auto row = make<Node>();
        auto& words = row->emplace<kxAttributeLine>(kFontSize, list.size().width);
        words.setOnPaper();
        words.refresh(paragraph);
        words.setPosition({0, kParagraphGap});
        // The font size is the least height of the words, so an empty paragraph still takes 24 +
        // 10 = 34.
        row->setSize({list.size().width, std::max<double>(words.size().height, kFontSize) + kParagraphGap});
        list.add(row);
    }
    // Runs once all rows are in, and before the list is moved to its start.
    list.layout();
    list.showStart();
}

// Shows the text of one mail, and below it the attachments if there are any.
class kxMailDetailWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/mail/mail_content",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndMailDetail"};
    kxMailDetailWnd() {
        m_claim.onTap([this] {
            // Tests the copy at the time of the tap, so it sees a claim state that arrived after
            // the window opened.
            if (!refuse(!mailInfo.isUnclaimed(), "附件已领取")) send(GS_Mail_GetAward_Req{.MailId = mailInfo.MailId});
        });
        // Each layer has its own delete button, and refresh shows one layer at a time, so both
        // need the handler. The kx:: is needed because the member get hides the free function.
        for (Node* layer : {&m_withAwards, &m_textOnly})
            kx::get<Button>(*layer, "btnDelete").onTap([this] {
                if (!refuse(mailInfo.isUnclaimed(), "请先领取附件再删除"))
                    send(GS_Mail_Delete_Req{.IdList = {mailInfo.MailId}});
            });
        registerEvent(*this, Event_Update_MailList, [this] {
            // A mail that has left the list is not found, and the window then keeps the state it
            // had.
            if (auto newer = kMailHandler.find(mailInfo.MailId)) refreshClaim(newer->AwardState);
        });
        eachSecond(*this, [this] { refreshExpiry(); });
    }

    void refresh(const Mail& mail) {
        // Copied first, because the buttons, the timer and both refresh helpers below read
        // mailInfo and not the argument.
        mailInfo = mail;
        bool attached = !mail.AwardList.empty();
        m_withAwards.setVisible(attached);
        m_textOnly.setVisible(!attached);
        showText(kx::get<kxTableViewHelper>(attached ? m_withAwards : m_textOnly, "text"), mail.Content);
        fillAwards(get("awards"), mail.AwardList, {.name = false});
        refreshClaim(mail.AwardState);
        refreshExpiry();
    }

    void onClose() override {
        hide();
        sendEvent(Event_Update_MailList);  // so that the mailbox chooses its tab anew
    }

private:
    void refreshClaim(int state) {
        // Must come before the grey test, which asks mailInfo.
        mailInfo.AwardState = state;
        m_claim.setGrey(!mailInfo.isUnclaimed());
    }
    void refreshExpiry() { get<Label>("lbExpire").setText(expiryText(mailInfo)); }

    Mail mailInfo;
    Node &m_withAwards = get("layerAward"), &m_textOnly = get("layerSystem");
    Button& m_claim = get<Button>("btnGet");
};

}  // namespace

void showMailContentWnd(const Mail& mail) { open<kxMailDetailWnd>(mail); }
void hideMailContentWnd() { hide<kxMailDetailWnd>(); }

}  // namespace kx
