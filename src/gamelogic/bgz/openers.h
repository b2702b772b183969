#pragma once

namespace kx {

class kxBaseWnd;

kxBaseWnd& showBgzWnd();         // from the stored record; the link key "bgz" fetches it first
kxBaseWnd& showBgzXiansuoWnd();  // the clue window

}  // namespace kx
