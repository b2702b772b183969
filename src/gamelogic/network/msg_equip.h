/*
 * Declares one composing request, which names what to compose by TemplateId alone.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Equip_Compose_Req {
    int TemplateId = 0;
};
REQUEST(GS_Equip_Compose_Req, TemplateId)

}  // namespace kx
