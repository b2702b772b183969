/*
 * Declares a request without fields, so its message id alone says what is asked.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Activity_Online_Req {};
REQUEST(GS_Activity_Online_Req)

}  // namespace kx
