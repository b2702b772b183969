#pragma once
#include "platform/node.h"

namespace kx {

class Walker;

// Other players stroll through the city, stop now and then and say a word: friends, and whom the server proposes as
// such. A tap on one opens his card.
class kxMainWnd_Earth {
public:
    explicit kxMainWnd_Earth(Node& street);
    ~kxMainWnd_Earth();

private:
    void eachSecond();
    void sendIn();

    std::vector<Ref<Walker>> m_friends, m_proposed;
    int m_seconds = 0;
    bool m_first = true;  // nobody has come yet
};

}  // namespace kx
