#pragma once

namespace kx {

// At the first level of an idle chapter: its name, then its talk, each once on this device.
void presentNewIdleChapter();

}  // namespace kx
