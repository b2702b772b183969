#pragma once
#include "gamebase/colors.h"
#include "platform/draw/label.h"

#include <optional>

namespace kx {

// The screen or panel that a layout file describes, with outlined texts and its own movement started. A screen
// is fitted to this one; panels and cells, which a window places itself, keep the size of their design. Nothing,
// and a line in the log, when the file cannot be read.
Ref<Node> loadLayoutFile(std::string_view path, bool keepDesignSize = false);

// Outlines the texts of which the layout says nothing. Labels with tags from 1000 on keep their look, but
// those from 8000 to 8999 are white and gold.
void translateAndStroke(Node&);
void setTTFStroke(Label&, std::optional<Color> fill = {}, Color outline = TITLE_STROKE_COLOR, double width = 1.1);

}  // namespace kx
