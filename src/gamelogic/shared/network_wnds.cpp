// The reconnect prompt, the waiting circle and the dialog that reports an uncaught error.
#include "gamecore/error_report.h"
#include "gamecore/game_part.h"
#include "gamelogic/shared/overlay.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/network_windows.h"
#include "network/ws_msg_handler.h"
#include "platform/draw/label.h"
#include "platform/stage.h"
#include "platform/ui/button.h"
#include "platform/ui/modal_layer.h"
#include "platform/ui/scroll_view.h"

namespace kx {
namespace {

// Asks whether to retry or to return to the login after the connection was lost.
class kxWsConnectWait : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/wsconnectwait",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onTop = true,
                                  .onNewData = OnNewData::Keep};
    kxWsConnectWait() {
        get("close").setVisible(false);  // The player must choose.
        get<Button>("retry").onTap([this] {
            hide();
            // Comes after hide(), so that if the retry brought the prompt up again at once, the
            // new one would not be closed.
            g_WsMsgHandler.retry();
        });
        get<Button>("back").onTap([this] {
            hide();
            g_GameStateMachine.setStateImmediate(GameState_Login);
        });
    }
    // Sets both texts each time, so a window that is open already can change from one message to
    // the other.
    void refresh(bool kicked = false) {
        get("lost").setVisible(!kicked);
        get("kicked").setVisible(kicked);
    }
};

Ref<Panel> g_spinner;
const GamePart kSpinner({.name = "waiting circle",
                         .start =
                             [] {
                                 g_spinner = overlayPanel("layout/shared/waiting", Overlay::Spinner);
                                 // Uses g_spinner without a check, so this function may only be in
                                 // place while the panel exists.
                                 kxNetTipConnecting::spinner = [](bool turns) { g_spinner->setVisible(turns); };
                                 g_NetworkWindows.showReconnect = [] { open<kxWsConnectWait>(); };
                                 g_NetworkWindows.sayKicked = [] { open<kxWsConnectWait>(true); };
                             },
                         .end =
                             [] {
                                 // Put in before the panel goes. An empty function rather than
                                 // none lets callers go on calling it.
                                 kxNetTipConnecting::spinner = [](bool) {};
                                 // The global is null before remove() runs, while the temporary
                                 // Ref keeps the panel alive until the call is over.
                                 std::exchange(g_spinner, nullptr)->remove();
                             }});

Ref<Panel> g_dialog;
Ref<ModalLayer> g_dialogLayer;

void showReport(std::string_view report) {
    auto& content = g_dialog->get<Label>("content");
    std::string text(report);
    std::ranges::replace(text, '\t', ' ');  // The font has no glyph for a tab.
    content.setText(std::move(text));
    auto& view = g_dialog->get<ScrollView>("view");
    // The content is at least as high as the view. In a view of 300, a text of 1200 makes it 1200
    // and a text of 100 leaves it at 300, so a short report still starts at the top. The text has
    // to be set before, since its height is used here.
    view.setContentSize({view.size().width, std::max(content.size().height, view.size().height)});
    content.setPosition({0, view.contentSize().height});
    // Each report begins at its first line, even if the player had scrolled down in the one
    // before.
    view.showStart();
    g_dialog->setVisible(true);
}

const GamePart kDialog({.name = "g_ErrorDialog",
                        .start =
                            [] {
                                g_dialog = overlayPanel("layout/shared/error_dialog", Overlay::ErrorDialog);
                                g_dialogLayer = make<ModalLayer>();
                                g_dialogLayer->bindChild(g_dialog);
                                g_dialogLayer->doModel(stage().overlay(), static_cast<int>(Overlay::ErrorDialog));
                                // Both buttons just hide the panel, which stays ready for the next
                                // report.
                                for (std::string_view name : {"exitBtn", "close"})
                                    g_dialog->get<Button>(name).onTap([] { g_dialog->setVisible(false); });
                                // Set last, because showReport needs the panel to exist.
                                g_ErrorDialog = showReport;
                            },
                        .end =
                            [] {
                                // Taken away first, so that no report can reach showReport once
                                // g_dialog is null.
                                g_ErrorDialog = {};
                                std::exchange(g_dialogLayer, nullptr)->remove();
                                g_dialog = nullptr;
                            }});

}  // namespace
}  // namespace kx
