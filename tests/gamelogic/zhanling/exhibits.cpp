/*
 * Opens the windows of the passes for the gallery, over a state with everything filled in or, for
 * the last exhibit, over an empty one.
 */
#include "../activity/activity_state.h"
#include "../gallery.h"
#include "gamelogic/activity/openers.h"
#include "gamelogic/zhanling/openers.h"

namespace kx {
namespace {

using namespace activityState;

// Shown is deduced from the window's opener and What from the value, so the value may be converted
// when show is called.
template<class Shown, class What> std::function<void()> withPasses(void (*show)(Shown), What what) {
    return [=] {
        setState(everything());
        show(what);
    };
}

const Exhibit kExhibits[] = {
    {"zhanling_level", withPasses(showActivityWnd, EActivityTab::ZhanlingLevel)},
    {"zhanling_force", withPasses(showActivityWnd, EActivityTab::ZhanlingForce)},
    {"zhanling_pata", withPasses(showActivityWnd, EActivityTab::ZhanlingPata)},
    {"zhanling_welfare", withPasses(showZhanlingWelfareWnd, EFuncType::RoleLevel)},
    {"zhanling_award", withPasses(showZhanlingAwardWnd, EFuncType::RoleLevel)},
    {"zhanling_welfare_no_record",
     [] {
         setState(ActivityInfo());
         showZhanlingWelfareWnd(EFuncType::Pata);
     }},
};

}  // namespace
}  // namespace kx
