#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace kx {

struct HttpReply {
    int status = 0;    // 0: no answer came
    std::string body;  // without an answer: what went wrong
    explicit operator bool() const { return status >= 200 && status < 300; }
};
using OnHttpReply = std::function<void(const HttpReply&)>;

// Requests run asynchronously. Each reply, or its failure, goes to the callback of its own request,
// between two frames. Certificates are checked, and redirections are not followed.

// The address goes out as given; only what would break the request line is encoded: blanks and "#".
void httpGet(const std::string& address, OnHttpReply);
void httpPost(const std::string& address, const std::string& form, OnHttpReply);

// Each byte that is not kept becomes "%" and two digits.
std::string percentEncoded(std::string_view text, bool (*kept)(unsigned char));

}  // namespace kx
