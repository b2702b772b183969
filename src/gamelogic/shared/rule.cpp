// The rules of a feature, as a text to scroll through.
#include "gamecore/tables/table.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"
#include "platform/json.h"
#include "platform/sys/files.h"
#include "platform/ui/scroll_view.h"

#include <ranges>

namespace kx {
namespace {

// One entry of the rule table. Its text may contain placeholders in braces, which `fillSettings`
// replaces by numbers.
struct Rule {
    std::string id, title, text;  // the id is one of RuleType_...
};
RECORD(Rule, id, title, text)

std::string setting(std::string_view file, std::string_view place) {
    // A file that cannot be read is parsed as an empty text. Without a document the lookup starts
    // from an empty view, so the problem shows up as the error at the end.
    auto settings = JsonDoc::parse(readFile(str("config/", file, ".json")).value_or(""));
    JsonView value = settings ? settings->root() : JsonView();
    // Each dot goes one level deeper: "a.b" reads `value["a"]["b"]`.
    for (auto name : std::views::split(place, '.')) value = value[std::string_view(name.begin(), name.end())];
    if (auto number = value.integer()) return str(*number);
    throw TableError(str(file, " has no number ", place));
}

// The numbers come from the settings that the game goes by: "每天有{arena/arenaBaseJson: dailyCombatNum}次".
void fillSettings(Rule& rule) {
    std::string& text = rule.text;
    // In the example above, the part before ": " names the file config/arena/arenaBaseJson.json
    // and the part after it the entry. The search goes on from where the number was inserted,
    // which is no brace, so the loop moves forward.
    for (std::size_t begin = 0; (begin = text.find('{', begin)) != std::string::npos;) {
        std::size_t colon = text.find(": ", begin), end = text.find('}', begin);
        // A missing ": " gives npos, which is greater than any real `end`. The second test catches
        // a brace that is not closed.
        if (colon > end || end == std::string::npos) throw TableError("a { in the text names no setting");
        std::string number =
            setting(text.substr(begin + 1, colon - begin - 1), text.substr(colon + 2, end - colon - 2));
        text.replace(begin, end + 1 - begin, number);
    }
}

// The placeholders are filled as the table's prepare step, so the window can use `text` as it is.
Table<Rule> kxRuleTable{{.file = "config/ruleCsv", .key = by(&Rule::id), .prepare = fillSettings}};

// Shows one rule in a scroll view. Title and text are set first, because the scroll range depends
// on the measured height of the new text.
class kxRuleCommonWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/rule_common",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Keep};

    // An unknown rule type leaves the last text in place.
    void refresh(std::string_view type) {
        if (const Rule* rule = kxRuleTable.getRecord(type)) {
            get<Label>("title").setText(rule->title);
            m_text.setText(rule->text);
        }
        // The content is at least as tall as the view, so that a short text also starts at the
        // top.
        m_view.setContentSize({m_view.size().width, std::max(m_text.textSize().height, m_view.size().height)});
        // The text is placed at the upper edge of the content, and has to move whenever the height
        // changes.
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
