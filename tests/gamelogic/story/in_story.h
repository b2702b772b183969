#pragma once
#include "../in_game.h"
#include "gamecore/bubble.h"
#include "gamelogic/shared/input_block.h"
#include "gamelogic/story/openers.h"
#include "platform/draw/label.h"
#include "platform/sys/store.h"
#include "story_state.h"

namespace kx::story {

// The story's windows without a server, in the middle of the third chapter.
struct InStory : InGame {
    InStory() {
        for (const auto& [key, value] : Store::Entries(store().all())) store().set(key, "");
        g_Bubble.show = [this](const std::string& text, auto&&...) { toast = text; };
        setState();
    }
    ~InStory() override { g_Bubble = m_bubble; }

    // Taps and returns the request that was sent, if any. The client does not wait for an answer.
    std::string tap(std::string_view control, double seconds = 0.3) {
        sent = toast = "";
        driver.tap(control);
        pass(seconds);
        return sent;
    }
    void pass(double seconds) {
        for (int frames = static_cast<int>(seconds * 30 + 0.5); frames > 0; --frames) {
            g_WsMsgHandler.start();
            driver.frame();
        }
    }
    std::string text(std::string_view label) {
        auto* found = dynamic_cast<Label*>(driver.find(label));
        return found ? found->text() : "not shown";
    }
    static bool blocked() { return shown<kxModelWnd>(); }

    std::string toast;

private:
    kxBubble m_bubble = g_Bubble;
};

}  // namespace kx::story
