/*
 * Checks how table and settings files are read into records, what an unusable file reports and how
 * each kind of key finds rows. The fixture writes small files into a scratch folder that lives as
 * long as one test, and the tests load them through Table or Settings objects over a sample
 * record. Failures must arrive as a TableError whose text begins with the file and the place in
 * it. Each write replaces the previous file, so a table has to be loaded before the next write.
 */
#include "gamecore/tables/game_common.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "gamecore/tables/settings.h"
#include "platform/log.h"
#include "platform/sys/files.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace kx {
namespace {

// The defaults matter to the tests: an empty rate cell leaves 1, and an empty limit stays unset,
// which is different from 0.
struct Goods {
    int id = 0, shelf = 0;
    std::string name;
    double rate = 1;
    std::vector<Award> price;
    std::optional<int> limit;
};
RECORD(Goods, id, shelf, name, rate, price, limit)

class TableTest : public testing::Test {
protected:
    // The folder name is initialised before this body runs, although it is declared at the end of
    // the class.
    TableTest() { std::filesystem::create_directories(m_folder); }
    ~TableTest() override { std::filesystem::remove_all(m_folder); }

    // A table object over a file with this text; its ending is left out.
    std::string write(std::string_view text) {
        std::string file = m_folder + "goodsCsv";
        EXPECT_TRUE(writeFile(file + ".csv", text));
        return file;
    }
    std::string m_folder = writableFolder() + "/tables/";
};

TEST_F(TableTest, ReadsWhatDesignersWrite) {
    // The text mixes a byte order mark, both line endings, columns in another order than the
    // fields, the unknown column note, a quoted cell with a comma, quotes and a line break, and a
    // last row without a line end.
    std::string file = write("\xEF\xBB\xBFname,note,id,price,rate,shelf,limit\r\n"
                             "\"a \"\"b\"\",\nc\",x,7,\"{{1,2,300},{3, 4030201, 5}}\",0.5,2,\r\n"
                             "刀,,8,[],,1,0");
    Table<Goods> table{{.file = file, .key = by(&Goods::id)}};
    table.load();
    ASSERT_EQ(table.size(), 2);
    EXPECT_EQ(toJson(*table.getRecord(7)),
              R"({"id":7,"shelf":2,"name":"a \"b\",\nc","rate":0.5,)"
              R"("price":[{"Type":1,"Id":2,"Count":300},{"Type":3,"Id":4030201,"Count":5}]})");
    // The empty rate became 1 and the limit of 0 is kept, while the unset limit of row 7 is left
    // out of its JSON.
    EXPECT_EQ(toJson(*table.getRecord(8)), R"({"id":8,"shelf":1,"name":"刀","rate":1,"price":[],"limit":0})");
}

TEST_F(TableTest, ABrokenFileIsNamedInOneLine) {
    // Rows are counted from the header as row 1, so the second data row is row 3. The id
    // 9999999999 is refused because it does not fit an int.
    struct Case {
        const char* text;
        const char* error;
    } cases[] = {
        {"id,shelf,name,rate,price\n", ", row 1: the column limit is missing"},
        {"id,shelf,name,rate,price,limit\n1,2,a,1,{},\n2,x,a,1,{},\n", ", row 3, column shelf: found \"x\""},
        {"id,shelf,name,rate,price,limit\n1,2,a,1,\"{{1,2}}\",\n", ", row 2, column price: found \"{{1,2}}\""},
        {"id,shelf,name,rate,price,limit\n1,2,a,1,\"{{1,2,3}\",\n", ", row 2, column price: found \"{{1,2,3}\""},
        {"id,shelf,name,rate,price,limit\n9999999999,2,a,1,{},\n", ", row 2, column id: found \"9999999999\""},
        {"id,shelf,name,rate,price,limit\n1,2,a\n", ", row 2: 3 cells under 6 columns"},
        {"id,shelf,name,rate,price,limit\n1,2,\"a,1,{},\n", ", row 2: a quote is never closed"},
        {"id,shelf,name,rate,price,limit\n5,2,a,1,{},\n4,2,a,1,{},\n5,1,a,1,{},\n",
         ", row 2, column id: row 4 has 5 too"},
    };
    for (auto& c : cases) {
        // In the last case ordering by shelf moves the row 5,1 to the front, yet the message must
        // still name file rows 2 and 4.
        std::string file = write(c.text);
        // Sorted by another column: the line still names the place in the file.
        Table<Goods> table{{.file = file, .key = by(&Goods::id), .order = ascending(&Goods::shelf)}};
        // A load that succeeds reaches ADD_FAILURE; the expected exception skips it.
        try {
            table.load();
            ADD_FAILURE() << c.text;
        } catch (const TableError& e) {
            EXPECT_EQ(e.what(), file + c.error);
        }
    }
}

TEST_F(TableTest, SettingsAreWholeOrNamedInOneLine) {
    // Missing fields are errors, except for the optional limit. List entries are counted from 1 in
    // messages, so the second price is price[2].
    struct Case {
        const char* text;
        const char* error;
    } cases[] = {
        {R"({"id": 1, "name": "a", "rate": 1})", ", shelf: it is missing"},
        {R"({"id": 1, "shelf": "x", "name": "a", "rate": 1, "price": []})", ", shelf: found \"x\""},
        {R"({"id": 1, "shelf": 2, "name": "a", "rate": 1, "price": [[1, 2, 3], [1, {}, 3]]})",
         ", price[2].Id: found {}"},
        {R"({"id": 1, "shelf": 2)", ", "},
    };
    std::string file = m_folder + "goodsJson";
    Settings<Goods> goods{file};
    for (auto& c : cases) {
        // Stops the test if writing fails, since load would otherwise read the previous case.
        ASSERT_TRUE(writeFile(file + ".json", c.text));
        try {
            goods.load();
            ADD_FAILURE() << c.text;
        } catch (const TableError& e) {
            // Just the beginning is compared, because the truncated JSON adds details of its own
            // after the comma.
            EXPECT_TRUE(std::string_view(e.what()).starts_with(file + c.error)) << e.what();
        }
    }
    // The same object must load a good file after four failed attempts.
    ASSERT_TRUE(writeFile(file + ".json", R"({"id": 1, "shelf": 2, "name": "a", "rate": 1, "price": [[1, 2, 3]]})"));
    goods.load();
    EXPECT_EQ(goods->price.at(0).Count, 3);
}

TEST_F(TableTest, FindsRowsInEveryWay) {
    std::string file = write("id,shelf,name,rate,price,limit\n30,2,c,1,{},\n10,1,a,1,{},\n20,2,b,1,{},\n");
    // The arguments of getRecord follow the order of the key fields, so (2, 20) finds a row and
    // (20, 2) does not.
    Table<Goods> both{{.file = file, .key = by(&Goods::shelf, &Goods::id)}};
    // Positions start at 1. With lastBeyond a position past the end gives the last row, but 0
    // still gives none.
    Table<Goods> place{{.file = file, .key = position(), .lastBeyond = true}};
    Table<Goods> name{{.file = file, .key = by(&Goods::name), .warning = "goods", .fallback = "b"}};
    Table<Goods> shelf{{.file = file, .key = grouped(&Goods::shelf, &Goods::id)}};
    // upTo takes the first id not below the number asked for, so 11 finds 20 and 31 finds none.
    // from takes the last id not above it, so 29 finds 20 and 9 finds none.
    Table<Goods> last{{.file = file, .key = upTo(&Goods::id)}};
    Table<Goods> first{{.file = file, .key = from(&Goods::id)}};
    for (DesignFile* table : std::initializer_list<DesignFile*>{&both, &place, &name, &shelf, &last, &first})
        table->load();

    auto nameOf = [](const Goods* row) { return row ? row->name : "none"; };
    EXPECT_EQ(nameOf(both.getRecord(2, 20)), "b");
    EXPECT_EQ(nameOf(both.getRecord(20, 2)), "none");
    EXPECT_EQ(nameOf(place.getRecord(1)), "c");
    EXPECT_EQ(nameOf(place.getRecord(9)), "b");
    EXPECT_EQ(nameOf(place.getRecord(0)), "none");
    EXPECT_EQ(nameOf(last.getRecord(11)) + nameOf(last.getRecord(20)) + nameOf(last.getRecord(31)), "bbnone");
    EXPECT_EQ(nameOf(first.getRecord(9)) + nameOf(first.getRecord(29)) + nameOf(first.getRecord(99)), "nonebc");
    std::string names;
    // The group is ordered by id, so b with 20 comes before c with 30, although the file has them
    // the other way round.
    for (auto& row : shelf.getRecords(2)) names += row.name;
    EXPECT_EQ(names, "bc");
    EXPECT_TRUE(shelf.getRecords(3).empty());

    std::vector<std::string> log;
    setLogListener([&](LogLevel, std::string_view line) { log.emplace_back(line); });
    // The unknown d gives the fallback row b and one warning; the known a gives none.
    EXPECT_EQ(nameOf(name.getRecord("a")) + nameOf(name.getRecord("d")), "ab");
    setLogListener({});
    EXPECT_EQ(log, std::vector<std::string>{"warning: can not find goods: d"});
}

}  // namespace
}  // namespace kx
