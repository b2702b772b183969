/*
 * Writes the log line for a number that `limit` is about to cut.
 */
#include "platform/record.h"

#include "platform/log.h"

namespace kx {

void logLimit(std::string_view field, double number, double most) {
    echo(field, " is ", number, " and exceeds the limit of ", most);
}

}  // namespace kx
