#include "gamebase/rich_label.h"
#include "gamelogic/chat/chat_wnd.h"
#include "gamelogic/chat/openers.h"
#include "gamelogic/shared/grid.h"
#include "platform/sprite.h"

#include <numeric>

namespace kx {
namespace {

// One face of the picker. A tap appends its code to the chat's input box.
struct kxChatFaceItem : Panel {
    kxChatFaceItem() : Panel("layout/chat/tb_chatface") {}

    void refresh(int face) {
        setPicture(get<Sprite>("face"), facePath(face));
        get<Button>("btnPick").onTap([face] {
            if (auto* chat = found<kxChatWnd>()) chat->addFace('#' + faceCode(face));
        });
    }
};

// The picker of the chat's faces (emoticons). It stays open until a tap outside, so that several can be picked.
class kxChatFaceWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/chat/chatface", .kind = EWinType::Pop_OnlyDark, .name = "wndChatFace"};
    kxChatFaceWnd() {
        closeOutside();
        std::vector<int> faces(kFaceCount);
        std::iota(faces.begin(), faces.end(), 1);
        m_faces.fill(faces, [](kxChatFaceItem& cell, int face) { cell.refresh(face); });
    }

private:
    static constexpr int kPerLine = 12;
    Grid<kxChatFaceItem> m_faces{get("faces"), {.perLine = kPerLine}};
};

}  // namespace

void showChatFaceWnd() { open<kxChatFaceWnd>(); }

}  // namespace kx
