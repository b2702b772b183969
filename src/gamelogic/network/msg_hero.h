/*
 * Declares one composing request, whose only field is the TemplateId.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Hero_Compose_Req {
    int TemplateId = 0;
};
REQUEST(GS_Hero_Compose_Req, TemplateId)

}  // namespace kx
