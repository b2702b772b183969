// The rules of a feature, as a text to scroll through.
#include "gamecore/tables/table.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"
#include "platform/ui/scroll_view.h"

namespace kx {
namespace {

struct Rule {
    std::string id, title, text;  // the id is one of RuleType_...
};
RECORD(Rule, id, title, text)
Table<Rule> kxRuleTable{{.file = "config/ruleCsv", .key = by(&Rule::id)}};

class kxRuleCommonWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/shared/rule_common", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};

    // An unknown rule type leaves the last text in place.
    void refresh(std::string_view type) {
        if (const Rule* rule = kxRuleTable.getRecord(type)) {
            get<Label>("title").setText(rule->title);
            m_text.setText(rule->text);
        }
        m_view.setContentSize({m_view.size().width, std::max(m_text.textSize().height, m_view.size().height)});
        m_text.setPosition({m_text.position().x, m_view.contentSize().height});
        m_view.showStart();
    }

private:
    ScrollView& m_view = get<ScrollView>("view");
    Label& m_text = get<Label>("text");
};

}  // namespace

void showRuleWnd(std::string_view rule) { open<kxRuleCommonWnd>(rule); }

}  // namespace kx
