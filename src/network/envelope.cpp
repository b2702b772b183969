/*
 * Packs messages into signed envelopes, checks and unpacks received ones, and hides secrets in
 * text meant for the log. Both ways of packing build the same signed fields and differ only in how
 * they write them out. Reading computes the signature again from the received fields and parses
 * the inner data only if it matches.
 */
#include "network/envelope.h"

#include "gamecore/constants.h"
#include "platform/net/http.h"
#include "platform/sys/crypto.h"
#include "platform/text.h"

#include <algorithm>
#include <cctype>

namespace kx {

namespace {

std::string signature(std::string_view cmd, std::string_view seq, std::string_view ver, std::string_view data,
                      std::string_view secret) {
    // The digest depends on the order of the fields and on each separator, so both ends must build
    // this text identically. The secret is part of the hashed text but is never sent.
    return md5(str("cmd=", cmd, "#seq=", seq, "#ver=", ver, "#data=", data, '#', secret));
}

struct Frame {
    std::string cmd, seq, ver, data, sign;

    // Members are initialised in the order of their declaration, so `sign` must stay the last one:
    // it reads the other four. `msg` is inserted as it is and must already be valid JSON.
    Frame(MSG_ID id, std::string_view msg, std::int64_t number, std::string_view secret)
        : cmd(MESSAGE_CMD(id)), seq(str(number)), ver(str(PROTO_VERSION)),
          data(str("{\"MsgID\":", int(id), ",\"Msg\":", msg, '}')), sign(signature(cmd, seq, ver, data, secret)) {}
};

}  // namespace

std::string queryValue(std::string_view text) {
    // The characters for which this returns true stay as they are. "a&b+c" becomes "a%26b%2Bc".
    return percentEncoded(text, [](unsigned char c) { return c != '%' && c != '&' && c != '+'; });
}

std::string packFrame(MSG_ID id, std::string_view msg, std::int64_t seq, std::string_view secret) {
    Frame frame(id, msg, seq, secret);
    std::string out = str("{\"cmd\":\"", frame.cmd, "\",\"seq\":", frame.seq, ",\"ver\":", frame.ver, ",\"data\":");
    // The data was signed before this escaping. The receiver's JSON parser undoes it, so the
    // digest is compared over the same text. In a query, percent encoding likewise comes after
    // signing.
    appendJsonText(out, frame.data);
    return out += str(",\"sign\":\"", frame.sign, "\"}");
}

std::string packQuery(MSG_ID id, std::string_view msg, std::int64_t seq, std::string_view secret) {
    Frame frame(id, msg, seq, secret);
    return str("cmd=", frame.cmd, "&seq=", frame.seq, "&ver=", frame.ver, "&data=", queryValue(frame.data),
               "&sign=", frame.sign);
}

// `out` is written only after all checks have passed, so a refused frame leaves it untouched. A
// missing envelope member counts as a wrong signature, and a missing MsgID gives the id 0.
Refusal readFrame(std::string_view text, std::string_view secret, Message& out) {
    auto frame = JsonDoc::parse(text);
    if (!frame || !frame->root().isObject()) return Refusal::NoFrame;
    auto member = [&](const char* name) { return frame->root()[name].text(); };
    auto cmd = member("cmd"), seq = member("seq"), ver = member("ver"), data = member("data"), sign = member("sign");
    if (!cmd || !seq || !ver || !data || !sign) return Refusal::WrongSign;
    if (*sign != signature(*cmd, *seq, *ver, *data, secret)) return Refusal::WrongSign;
    auto content = JsonDoc::parse(*data);
    if (!content || !content->root().isObject()) return Refusal::NoData;
    out.id = MSG_ID(content->root()["MsgID"].integer().value_or(0));
    out.data = std::move(*content);
    return Refusal::None;
}

std::string masked(std::string_view text) {
    static constexpr std::string_view kSecrets[] = {"password", "old_pass", "new_pass", "token",
                                                    "Token",    "Ticket",   "sms_key",  "check_code"};
    std::string out(text);
    auto follows = [&](std::size_t at, std::string_view what) { return out.compare(at, what.size(), what) == 0; };
    for (std::string_view name : kSecrets) {
        for (std::size_t at = 0; (at = out.find(name, at)) != out.npos;) {
            // A name counts only where a word begins, so "mytoken" is passed over. At the very
            // start of the text '&' stands for the missing character before it.
            char before = at ? out[at - 1] : '&';
            at += name.size();
            if (std::isalnum(static_cast<unsigned char>(before)) || before == '_') continue;
            std::size_t start = at + 1, end;
            if (follows(at, "=")) {  // a form field
                end = out.find('&', start);
            } else {  // a JSON member; its quotes are escaped if the JSON is nested in a string
                // The backslashes after the name show how deeply the JSON is nested. In
                // \"token\":\"abc\" the quote is a backslash and a quotation mark, and the value's
                // own quotes must look the same.
                std::string quote(std::min(out.find_first_not_of('\\', at), out.size()) - at, '\\');
                quote += '"';
                if (!follows(at, quote)) continue;
                std::size_t colon = out.find_first_not_of(' ', at + quote.size());
                if (colon == out.npos || out[colon] != ':') continue;
                start = std::min(out.find_first_not_of(' ', colon + 1), out.size());
                if (follows(start, quote)) {
                    // A quote with one more backslash before it belongs to the value, so the
                    // search for the end goes on behind it. In "a\"b" the whole value is masked,
                    // not just its first letter.
                    start = end = start + quote.size();
                    while ((end = out.find(quote, end)) != out.npos && out[end - 1] == '\\') ++end;
                } else {
                    end = out.find_first_of(",}", start);
                }
            }
            // If no end was found, as in a text that was cut off, everything up to the end is
            // masked. The search continues at the mask, which contains none of the names.
            out.replace(start, std::min(end, out.size()) - start, "***");
            at = start;
        }
    }
    return out;
}

}  // namespace kx
