#pragma once
#include "gamelogic/shared/panel.h"

namespace kx {

class Walker;

// Lets friends and recommended players walk through the city. A tap on a figure opens that player's card.
class kxMainWnd_Earth {
public:
    explicit kxMainWnd_Earth(Node& street);
    ~kxMainWnd_Earth();

private:
    void say(const Walker&, const std::string& words);
    void eachSecond();
    void sendIn();

    std::vector<Ref<Walker>> m_friends, m_recommended;
    Ref<Panel> m_words = make<Panel>("layout/city/walker_words");
    int m_seconds = 0;
    bool m_first = true;  // No figure has been sent in yet.
};

}  // namespace kx
