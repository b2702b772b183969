/*
 * Checks how messages are wrapped on their way to and from the server. A sign is the md5 of the
 * members, joined in a fixed order with the secret at the end, so the expected ones are built here
 * from plain text. Frames altered after signing must be refused, secrets must be masked in logs,
 * and account forms follow a similar rule with sorted fields.
 */
#include "network/account_post.h"
#include "network/envelope.h"
#include "platform/sys/crypto.h"
#include "platform/text.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

constexpr std::string_view kSecret = "00112233445566778899aabbccddeeff";

TEST(Envelope, IsSignedOverItsMembersAndTheSecret) {
    std::string frame = packFrame(MSG_ID::US_User_Login_Req, R"({"Token":"1;\"x\""})", 2, kSecret);
    // The frame carries this as a string, with its quotes escaped once more; the sign is made over
    // the text before that.
    std::string data = R"({"MsgID":1101,"Msg":{"Token":"1;\"x\""}})";
    std::string sign =
        md5(str("cmd=us.user.login#seq=2#ver=20190222#data=", data, "#00112233445566778899aabbccddeeff"));
    auto doc = JsonDoc::parse(frame);
    ASSERT_TRUE(doc);
    EXPECT_EQ(doc->root()["data"].text(), data);
    EXPECT_EQ(doc->root()["sign"].text(), sign);
    // In a query, '+', '&' and '%' of the data are encoded, while '=' and spaces stay. The place
    // where the data is found must equal the length of what precedes it, so one comparison checks
    // both.
    EXPECT_EQ(packQuery(MSG_ID::HB_HeartBeat_Req, R"({"a":"1+1=2 & 100%"})", 3, kSecret)
                  .find("&data={\"MsgID\":1601,\"Msg\":{\"a\":\"1%2B1=2 %26 100%25\"}}&sign="),
              std::string_view("cmd=hb.heartbeat&seq=3&ver=20190222").size());
}

TEST(Envelope, TakesOnlyWhatIsWholeAndSigned) {
    // Signs first and alters afterwards, so the sign fits the text before the change. An empty
    // change is found at 0 and replaced by nothing, which leaves the frame whole.
    auto frame = [](std::string_view data, std::string_view change, std::string_view into) {
        std::string out = "{\"cmd\":\"c\",\"seq\":\"7\",\"ver\":1,\"data\":";
        appendJsonText(out, data);
        out += str(",\"sign\":\"", md5(str("cmd=c#seq=7#ver=1#data=", data, '#', kSecret)), "\"}");
        std::size_t at = out.find(change);
        return at == out.npos ? out : out.replace(at, change.size(), into);
    };
    struct {
        std::string text;
        Refusal refusal;
    } cases[] = {
        {frame(R"({"MsgID":1602,"Msg":{"x":5}})", "", ""), Refusal::None},
        {frame(R"({"MsgID":1602,"Msg":{"x":5}})", "x\\\":5", "x\\\":6"), Refusal::WrongSign},
        {frame(R"({"MsgID":1602})", "\"ver\":1,", ""), Refusal::WrongSign},
        {frame(R"({"MsgID":1602})", "\"ver\":1", "\"ver\":[1]"), Refusal::WrongSign},
        {frame(R"({"MsgID":1602})", "\"sign\"", "\"sing\""), Refusal::WrongSign},
        {frame("[1602]", "", ""), Refusal::NoData},
        {frame("no JSON", "", ""), Refusal::NoData},
        {"[]", Refusal::NoFrame},
        {"", Refusal::NoFrame},
    };
    for (const auto& [text, refusal] : cases) {
        Message message;
        EXPECT_EQ(readFrame(text, kSecret, message), refusal) << text;
        // A refused frame must leave the message empty, so its x reads as 0.
        EXPECT_EQ(message.msg()["x"].integer().value_or(0), refusal == Refusal::None ? 5 : 0) << text;
    }
}

TEST(Envelope, LogsWithoutSecrets) {
    // Names match whole and in either case: "token" is masked, "mytoken" and "tokens" are not. A
    // value that is cut off is masked to its end.
    std::pair<const char*, const char*> cases[] = {
        {R"({"Token":"a\"b","Guid":1})", R"({"Token":"***","Guid":1})"},
        {R"({"data":"{\"Ticket\":\"a\\\"b,c\",\"x\":1}"})", R"({"data":"{\"Ticket\":\"***\",\"x\":1}"})"},
        {R"({"data": {"token" : 123, "userid": "7"}})", R"({"data": {"token" : ***, "userid": "7"}})"},
        {"account=a&password=b%26c&sms_key=d", "account=a&password=***&sms_key=***"},
        {"mytoken=a&tokens=b", "mytoken=a&tokens=b"},
        {R"({"Token":"cut in ha)", R"({"Token":"***)"},
    };
    for (auto [text, safe] : cases) EXPECT_EQ(masked(text), safe);
}

TEST(AccountPost, FormIsSortedEncodedAndSigned) {
    // The fields are given out of order and come out sorted. By default the sign covers the
    // encoded values; with Values::Plain it covers the raw ones, and only what would break the
    // form, here '&', is encoded.
    EXPECT_EQ(getPostData({{"b", "x y"}, {"a", "1"}}, "s"), "a=1&b=x%20y&sign=" + md5("a=1#b=x%20y#s"));
    EXPECT_EQ(getPostData({{"b", "x y"}, {"a", "1&2"}}, "s", Values::Plain),
              "a=1%262&b=x y&sign=" + md5("a=1&2#b=x y#s"));
}

}  // namespace
}  // namespace kx
