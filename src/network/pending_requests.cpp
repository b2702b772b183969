/*
 * Keeps the awaited requests in the order they were added, on which both the matching of answers
 * and the time-out check rest. Two requests are the same if their message and their JSON text are
 * equal.
 */
#include "network/pending_requests.h"

#include "gamecore/constants.h"

namespace kx {

bool PendingRequests::add(PendingRequest request) {
    auto isSame = [&](const PendingRequest& other) { return other.id == request.id && other.record == request.record; };
    // Compared separately, since `take` has removed such a request from the list.
    if (m_answered && isSame(*m_answered)) return false;
    auto same = std::ranges::find_if(m_requests, isSame);
    if (same != m_requests.end()) {
        // The wish only ever rises: a Poll repeated as Window becomes Window.
        same->wish = std::max(same->wish, request.wish);
        return false;
    }
    m_requests.push_back(std::move(request));
    return true;
}

std::optional<PendingRequest> PendingRequests::take(MSG_ID id) {
    auto oldest = std::ranges::find(m_requests, id, &PendingRequest::id);
    if (oldest == m_requests.end()) return {};
    PendingRequest request = std::move(*oldest);
    m_requests.erase(oldest);
    return request;
}

bool PendingRequests::contains(MSG_ID id) const { return std::ranges::count(m_requests, id, &PendingRequest::id); }

bool PendingRequests::isOverdue(double now) const {
    return !m_requests.empty() && now - m_requests.front().sentAt > NET_TIMEOUT;
}

}  // namespace kx
