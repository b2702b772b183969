/*
 * Declares a request without fields that asks for the mail list.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Mail_GetList_Req {};
REQUEST(GS_Mail_GetList_Req)

}  // namespace kx
