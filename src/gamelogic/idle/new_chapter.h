#pragma once

namespace kx {

// At the first level of an idle chapter, announces the chapter and then plays its talk, each once on this device.
void presentNewIdleChapter();

}  // namespace kx
