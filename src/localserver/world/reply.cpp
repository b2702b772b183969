/*
 * Appends fields to the text of a JSON object, which `json` closes on a copy.
 */
#include "localserver/world/reply.h"

#include "platform/text.h"

namespace kx {

Reply& Reply::addJson(std::string_view name, std::string_view json) {
    // The text starts as one brace, so a greater length means a comma is due.
    m_fields += str(m_fields.size() > 1 ? "," : "", '"', name, "\":", json);
    return *this;
}

}  // namespace kx
