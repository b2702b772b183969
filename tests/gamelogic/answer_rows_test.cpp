/*
 * Expands messages.def into a list of message ids and requires an answer row for each one whose
 * name does not end in _Req.
 */
#include "network/answer.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

TEST(AnswerRows, EveryAnswerAndNoticeOfTheProtocolIsHandled) {
    constexpr MSG_ID kMessages[] = {
#define MESSAGE(name, id, command) MSG_ID::name,
#include "network/messages.def"
#undef MESSAGE
    };
    for (MSG_ID id : kMessages) EXPECT_TRUE(hasAnswerRow(id) || messageName(id).ends_with("_Req")) << messageName(id);
}

}  // namespace
}  // namespace kx
