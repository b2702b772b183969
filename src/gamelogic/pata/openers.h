#pragma once

namespace kx {

class kxBaseWnd;

kxBaseWnd& showPataWnd();  // from the stored record; the link key "pata" fetches it first

}  // namespace kx
