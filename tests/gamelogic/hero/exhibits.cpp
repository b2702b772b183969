#include "../gallery.h"
#include "gamelogic/hero/openers.h"

namespace kx {
namespace {

const Exhibit kExhibits[] = {
    {"hero_picker", [] { pickHeroToReset([](auto) {}); }},
    {"hero_swap",
     [] { showHeroSwapWnd(heldKey(**kHeroHandler.all().begin()), heldKey(*kHeroHandler.all().begin()[1])); }},
    {"hero_preview", [] { showHeroPreview(ECountryType::Shu, 2002); }},
};

}  // namespace
}  // namespace kx
