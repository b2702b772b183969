#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// Previews the contents of a chest that cannot be claimed now.
class kxOnlineAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/shared/online_award", .kind = EWinType::Pop_OnlyDark, .onNewData = OnNewData::Keep};
    void refresh(const std::vector<Award>& awards) { fillAwards(get("awards"), awards); }
};

void showOnlineAwardWnd(const std::vector<Award>& awards) { open<kxOnlineAwardWnd>(awards); }

}  // namespace kx
