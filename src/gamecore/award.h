#pragma once
#include "gamecore/enums.h"
#include "platform/record.h"

namespace kx {

// An amount of a resource: an award from a server, a design table's triple {1,2,100}, or a price.
struct Award {
    EResourceType Type{};
    int Id = 0;
    std::int64_t Count = 0;
};
RECORD(Award, Type, Id, Count)

// Adds to the entry of the same resource, or appends one. A count of 0 adds nothing.
void addAward(std::vector<Award>&, const Award&);

}  // namespace kx
