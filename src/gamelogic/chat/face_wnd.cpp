#include "gamebase/rich_label.h"
#include "gamelogic/chat/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

#include <numeric>

namespace kx {
namespace {

// One face of the picker.
struct kxChatFaceItem : Panel {
    kxChatFaceItem() : Panel("layout/chat/tb_chatface") {}
};

// The picker of the chat's faces (emoticons). It stays open until a tap outside, so that several can be picked.
class kxChatFaceWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/chat/chatface",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndChatFace"};
    kxChatFaceWnd() {
        closeOutside();
        std::vector<int> faces(kFaceCount);
        std::iota(faces.begin(), faces.end(), 1);
        m_faces.fill(faces, [this](kxChatFaceItem& cell, int face) {
            setPicture(cell.get<Sprite>("face"), facePath(face));
            cell.get<Button>("btnPick").onTap([this, face] { m_pick('#' + faceCode(face)); });
        });
    }

    void refresh(const std::function<void(std::string_view)>& pick) { m_pick = pick; }

private:
    static constexpr int kPerLine = 12;
    std::function<void(std::string_view code)> m_pick;
    Grid<kxChatFaceItem> m_faces{get("faces"), {.perLine = kPerLine}};
};

}  // namespace

void showChatFaceWnd(std::function<void(std::string_view code)> pick) { open<kxChatFaceWnd>(pick); }

}  // namespace kx
