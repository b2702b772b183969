#include "platform/sprite.h"
#include "platform/ui/layout.h"
#include "platform/ui/table_view.h"

namespace kx {
namespace {

// A faint landscape at the foot of a list that may be short. It is left out when the rows reach it, or it would show
// only in the gaps between them.
class Wash : public Sprite {
public:
    using Sprite::Sprite;

protected:
    void draw(DrawList& drawList, const Look& look) override {
        if (!m_list || !m_list->allVisible()) m_list = shownList();  // Another page may have opened.
        if (!m_list || m_list->size().height - m_list->contentSize().height > kLeastRoom * size().height)
            Sprite::draw(drawList, look);
    }

private:
    static constexpr double kLeastRoom = 0.7;

    kxTableViewHelper* shownList() {
        const Point middle = screenPoint({size().width / 2, size().height / 2});
        kxTableViewHelper* found = nullptr;
        std::function<void(Node&)> search = [&](Node& node) {
            if (!node.visible()) return;
            auto* list = dynamic_cast<kxTableViewHelper*>(&node);
            if (list && list->direction() == Direction::Vertical && list->holds(middle)) found = list;
            for (auto& child : node.children())
                if (!found) search(*child);
        };
        constexpr int kLevels = 3;
        Node* above = parent();
        for (int i = 0; i < kLevels && above && !found; ++i, above = above->parent()) search(*above);
        return found;
    }

    Weak<kxTableViewHelper> m_list;
};

const bool kWashElement = registerElement("wash", [](const Element& e) {
    auto node = make<Wash>(e.picture("src"));
    node->setSize(e.size(node->size(), true));
    return node;
});

}  // namespace
}  // namespace kx
