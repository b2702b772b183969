#pragma once
#include "platform/draw_list.h"
#include "platform/texture.h"

#include <memory>
#include <string_view>

struct SDL_Renderer;

namespace kx {

class Node;

// Paints a frame's draw list on a screen.
class Painter {
public:
    virtual ~Painter() = default;
    virtual void paint(DrawList&) = 0;
};

std::unique_ptr<Painter> windowPainter(SDL_Renderer*);

// Without any screen or graphics card: the same pixels, on a transparent ground as large as the list's.
Image paint(DrawList&);
// The stage as it stands.
Image screenshot();
// A node as one picture, of its own size and from its lower left corner; what it covers elsewhere is cut off.
Ref<Texture> snapshot(Node&);
// Has the pictures of a node printed in the background, those beyond the screen's edge too, so that the node is
// complete when it appears.
void prepare(Node&);
bool isPreparing();  // some prints are not made yet
bool savePng(const Image&, std::string_view file);

}  // namespace kx
