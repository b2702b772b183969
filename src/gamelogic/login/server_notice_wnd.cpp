#include "gamebase/rich_label.h"
#include "gamebase/text_util.h"
#include "gamelogic/login/login_wnd.h"
#include "gamelogic/login/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/list_frame.h"
#include "network/login.h"
#include "platform/ui/scroll_view.h"

#include <cmath>
#include <ranges>

namespace kx {
namespace {

struct NoticeTab : Panel {
    NoticeTab() : Panel("layout/login/tb_servernotictypeitem") {}
    Button& tab = get<Button>("tab");
    Label& longTitle = get<Label>("longTitle");  // wraps onto two lines

    void refresh(const Notice& notice, bool selected) {
        constexpr std::size_t kLong = 30;  // bytes
        bool isLong = notice.SubTitle.size() >= kLong;
        tab.setSelected(selected);
        tab.setTitle(isLong ? "" : notice.SubTitle);
        longTitle.setText(isLong ? notice.SubTitle : "");
        longTitle.setStyle(tab.title().style());
    }
};

// The operator's notices: their titles, and the text of the selected one.
class kxServerNoticeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/login/servernotice", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    void refresh();

private:
    void onShow() override;
    void onHide() override;
    void refreshDetail();
    void fitFrames(double textHeight);

    const Point m_place = panel().position();
    int m_selected = 1;  // the SortId of a notice
    Grid<NoticeTab> m_tabs{get("notices")};
    ScrollView& m_view = get<ScrollView>("view");
    ListFrame m_frame{get("frame"), get("notices"), &get("herald")};
    ListFrame m_paper{get("paper"), m_view, &get("landscape")};
};

// On the login scene, the login window hides its controls while this window is open.
void kxServerNoticeWnd::onShow() {
    if (!g_Login.noticeData.empty()) m_selected = g_Login.noticeData.front().SortId;
    if (auto* login = found<kxLoginWnd>()) login->setNodeVisible(false);
}
void kxServerNoticeWnd::onHide() {
    if (auto* login = found<kxLoginWnd>()) login->setNodeVisible(true);
}

void kxServerNoticeWnd::refresh() {
    if (g_Login.noticeData.empty()) return;
    m_tabs.fill(g_Login.noticeData, [this](NoticeTab& cell, const Notice& notice) {
        cell.refresh(notice, notice.SortId == m_selected);
        cell.tab.onTap([this, id = notice.SortId] {
            m_selected = id;
            refreshDetail();
        });
    });
    refreshDetail();
}

void kxServerNoticeWnd::refreshDetail() {
    constexpr double kWidth = 880, kLine = 32, kTop = 10, kBelow = 20, kSize = 20, kLetters = kSize + 5;
    constexpr double kRoom = 100 * kLine;  // the greatest height of a paragraph
    constexpr Color kInk{94, 57, 24};
    // If several notices share a SortId, the last one wins.
    auto latest = g_Login.noticeData | std::views::reverse;
    auto notice = std::ranges::find(latest, m_selected, &Notice::SortId);
    if (notice == latest.end()) return;

    Node& text = m_view.content();
    text.removeChildren();
    double height = kTop;
    for (const std::string& paragraph : kxUtil::stringSplit(notice->Content)) {
        auto& label = text.emplace<RichLabel>(Size(kWidth, kRoom), kSize, getLanguageFontName(), kInk, false);
        label.setRichString(paragraph);
        label.setPosition({0, -height - kRoom});  // Moved up below, once the total height is known.
        height += kLine * std::max(1.0, std::ceil(label.textSize().height / kLetters));
    }
    fitFrames(height + kBelow);
    m_tabs.redraw();
    height = std::max<double>(m_view.size().height, height + kBelow);
    for (auto& label : text.children()) label->setPosition(label->position() + Point{0, height});
    m_view.setContentSize({m_view.size().width, height});
    m_view.showStart();
}

// Makes the window as tall as the titles or the text need, and tall enough for the landscape picture. It stays in the
// middle of the screen.
void kxServerNoticeWnd::fitFrames(double textHeight) {
    constexpr double kTitle = 74, kLeast = 3 * kTitle, kMargins = 36;  // the paper's, above and below the text
    double height = std::max({kLeast, kTitle * static_cast<double>(g_Login.noticeData.size()), textHeight + kMargins});
    m_frame.fit(height);
    m_paper.fit(height - kMargins);
    panel().setPosition(m_place - Point(0, (panel().size().height - get("frame").size().height) / 2));
}

}  // namespace

void showServerNotice() { open<kxServerNoticeWnd>(); }

}  // namespace kx
