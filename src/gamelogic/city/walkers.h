#pragma once
#include "gamelogic/shared/panel.h"

namespace kx {

class Walker;

void setNameTag(Node& tag, const std::string& name);  // the part "name-tag" of a layout

// Lets friends and recommended players walk through the city. A tap on a figure opens that player's card. Names give
// way to the signs above the street.
class kxMainWnd_Earth {
public:
    explicit kxMainWnd_Earth(Panel& city);  // with its buildings
    ~kxMainWnd_Earth();

private:
    void say(const Walker&, const std::string& words);
    void eachSecond();
    void showNames();
    void takeSigns();
    bool isFree(Rect) const;
    void sendIn();

    std::vector<Ref<Walker>> m_friends, m_recommended;
    Ref<Panel> m_words = make<Panel>("layout/city/walker_words");
    std::vector<Walker*> m_nearestFirst;
    std::vector<Node*> m_signs;  // which may hang above the doors, before whoever walks by
    std::vector<Rect> m_taken;   // where another text would cover one
    int m_seconds = 0;
    bool m_first = true;  // No figure has been sent in yet.
};

}  // namespace kx
