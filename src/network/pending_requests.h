#pragma once
#include "network/message_id.h"

#include <algorithm>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace kx {

// Says whether the answer should show a window or only update the data. For a poll, which the player does not know of,
// he need not wait.
enum class Wish { Poll, Data, Window };

struct PendingRequest {
    MSG_ID id{};
    std::string record;  // as JSON
    Wish wish = Wish::Data;
    double sentAt = 0;
};

// The requests to the game server that await their answer, oldest first. The answer, a refusal or the end of the
// connection removes them.
class PendingRequests {
public:
    // False if the same request is awaited already, or is the one whose answer is being handled. A wish for a window
    // passes to the awaited one.
    bool add(PendingRequest);
    // The oldest request of this message.
    std::optional<PendingRequest> take(MSG_ID request);
    void clear() { m_requests.clear(); }
    // The request whose answer is being handled; null afterwards. A window that the answer opens need not ask again.
    void setAnswered(const PendingRequest* request) { m_answered = request; }

    bool contains(MSG_ID request) const;
    bool empty() const { return m_requests.empty(); }
    template<class Test> bool holdsAny(Test test) const {
        return std::ranges::any_of(m_requests, test, &PendingRequest::id);
    }
    // Whether one has waited longer than any answer takes: then the connection cannot be relied on.
    bool isOverdue(double now) const;

private:
    std::vector<PendingRequest> m_requests;
    const PendingRequest* m_answered = nullptr;
};
inline PendingRequests g_PendingRequests;

}  // namespace kx
