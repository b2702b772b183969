#pragma once
#include "gamecore/enums.h"

#include <optional>

namespace kx {

void openTrial();                                   // fetches the record first, if there is none yet
void showTrialWnd(std::optional<ETrialType> = {});  // without a type, selects the first open trial

}  // namespace kx
