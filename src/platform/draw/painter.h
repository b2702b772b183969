#pragma once
#include "platform/draw_list.h"
#include "platform/texture.h"

#include <memory>

struct SDL_Renderer;

namespace kx {

// Brings what a frame drew onto a screen.
class Painter {
public:
    virtual ~Painter() = default;
    virtual void paint(const DrawList&) = 0;
};

std::unique_ptr<Painter> windowPainter(SDL_Renderer*);

// Without any screen or graphics card. The image has the list's size; it starts transparent.
Image paint(const DrawList&);
// The stage as it stands, on black.
Image screenshot();
bool savePng(const Image&, std::string_view file);

}  // namespace kx
