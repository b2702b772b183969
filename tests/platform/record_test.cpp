/*
 * Reads records from JSON and writes them back, comparing whole texts, so field order and number
 * format count as well. RECORD names the fields of a struct; what the JSON leaves out keeps the
 * value from the struct's own initialiser. The later tests feed numbers that are too large and a
 * broken text.
 */
#include "platform/record.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

struct Price {
    int Type = 0, Id = 0;
    std::int64_t Count = 0;
};
RECORD(Price, Type, Id, Count)

struct Goods {
    std::string Name = "unnamed";
    double Ratio = 1;
    // Without a value it is left out of the written text, unlike the empty Costs and Notes.
    std::optional<int> Limit;
    std::vector<Price> Costs;
    std::map<int, std::string> Notes;
};
RECORD(Goods, Name, Ratio, Limit, Costs, Notes)

TEST(Record, ReadsLooselyTypedJson) {
    // Null or a value of the wrong shape keeps the default, digit strings become numbers, and
    // unknown keys such as More are dropped. A row like [1,2,9007199254740] fills Type, Id and
    // Count by position, and a null row gives a Price of defaults.
    struct Case {
        const char* text;
        const char* same;
    } cases[] = {
        {R"({})", R"({"Name":"unnamed","Ratio":1,"Costs":[],"Notes":{}})"},
        {R"({"Name":null,"Ratio":"0.5","Limit":"7","More":[1]})",
         R"({"Name":"unnamed","Ratio":0.5,"Limit":7,"Costs":[],"Notes":{}})"},
        {R"({"Costs":{},"Notes":[]})", R"({"Name":"unnamed","Ratio":1,"Costs":[],"Notes":{}})"},
        {R"({"Costs":[[1,2,9007199254740],{"Count":"3"},null]})",
         R"({"Name":"unnamed","Ratio":1,"Costs":[{"Type":1,"Id":2,"Count":9007199254740},{"Type":0,"Id":0,"Count":3},{"Type":0,"Id":0,"Count":0}],"Notes":{}})"},
        {R"({"Name":5,"Ratio":[],"Notes":{"12":"a \"b\""}})",
         R"({"Name":"5","Ratio":1,"Costs":[],"Notes":{"12":"a \"b\""}})"},
    };
    for (auto& c : cases) {
        auto goods = fromJson<Goods>(c.text);
        ASSERT_TRUE(goods) << c.text;
        EXPECT_EQ(toJson(*goods), c.same);
    }
}

struct Amounts {
    std::int64_t RoleId = 0, Count = 0;
    int Level = 0;
    std::string Name;
    double Time = 0;
    std::vector<std::int64_t> Friends;
    std::vector<std::vector<double>> Rows;
};
RECORD(Amounts, RoleId, Count, Level, Name, Time, Friends, Rows)

TEST(Record, TakesNoNumberThatLeavesNoRoomForSums) {
    // Ids, alone or in a list, keep every digit. The 64-bit and floating amounts stop at 1e13, the
    // int at ten million, with the sign kept.
    auto amounts = fromJson<Amounts>(R"({"RoleId":9007199254740993,"Count":"9000000000000000000","Level":-2147483648,
        "Name":"99999999999999999","Time":1e300,"Friends":[9007199254740993],"Rows":[[5,-1e300]]})");
    EXPECT_EQ(toJson(*amounts), R"({"RoleId":9007199254740993,"Count":10000000000000,"Level":-10000000,)"
                                R"("Name":"99999999999999999","Time":1e+13,"Friends":[9007199254740993],)"
                                R"("Rows":[[5,-1e+13]]})");
}

TEST(Record, SaysWhereATextIsBroken) {
    std::string error;
    EXPECT_FALSE(fromJson<Goods>("{\n\"Name\": 1,\n oops }", &error));
    EXPECT_EQ(error.substr(0, 7), "line 3:") << error;
}

}  // namespace
}  // namespace kx
