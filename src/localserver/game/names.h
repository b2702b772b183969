#pragma once
#include "gamebase/text_check.h"
#include "gamecore/constants.h"
#include "localserver/world/reply.h"
#include "platform/text.h"

namespace kx {

// The rule for names that players give to roles and guilds. Others receive them with every list and message. A box may
// take fewer characters than this allows; its handler then refuses longer names.
inline void requireName(const std::string& name, EErrorCode otherwise = EErrorCode::BadName) {
    require(!name.empty() && std::ssize(characters(name)) <= MAX_ROLENAME_LEN && !filter_spec_chars(name).second &&
                kxUtil::isValidText(name),
            otherwise);
}

}  // namespace kx
