/*
 * Checks the campaigns' hex maps and the star rating of enemies against the game's own tables, and
 * how loading copes with damaged files. The fixture loads the global tables, which most tests
 * read; the last one builds a CampaignTable of its own over a copied folder.
 */
#include "gamecore/tables/campaign.h"
#include "gamecore/tables/data_config.h"
#include "platform/log.h"
#include "platform/sys/files.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace kx {
namespace {

struct CampaignMaps : testing::Test {
    CampaignMaps() { g_DataConfig.init(); }
};

TEST_F(CampaignMaps, CellsStandInStaggeredRows) {
    EXPECT_EQ((HexCell{2, 3}.point()), Point(350, -309));
    EXPECT_EQ(HexCell::at({350, -300}), (HexCell{2, 3}));
    EXPECT_EQ(HexCell::at({300, -210}), (HexCell{2, 2}));

    const CampaignMapSet& set = kxCampaignTable.getMapSet(101);
    // Cells are numbered from 1, 19 to a row: 14 * 19 + 3 + 1 = 270. Cells at the border have
    // fewer neighbours.
    EXPECT_EQ(set.calMIndex({3, 14}), 270);
    EXPECT_EQ(set.getObjectMindex(kCampaignBirth), 270);
    EXPECT_EQ(set.getAroundId(1), (std::vector{20, 2}));
    EXPECT_EQ(set.getAroundId(38), (std::vector{19, 57, 37}));
    int ferry = set.getObjectMindex("duchuan1");
    EXPECT_TRUE(set.isCanMove(ferry, ECampaignRoleState::Boat));
    EXPECT_FALSE(set.isCanMove(ferry, ECampaignRoleState::Init));
}

TEST_F(CampaignMaps, AClosedCampaignsMapSetIsSoundButNotLoaded) {
    EXPECT_TRUE(kxCampaignTable.getMapSet(102).empty());
    // Read straight from the folder, past the table that leaves this set empty.
    const CampaignMapSet set("config/campaign", 102);
    EXPECT_EQ(set.getBoxMaxNum(), (CampaignBoxes{.big = 3, .small = 4, .secret = 1}));
    // 0 means no such object, which is free because cells start at 1.
    for (const CampaignEventRow& row : set.events()) EXPECT_NE(set.getObjectMindex(row.eventName), 0) << row.eventName;
}

TEST_F(CampaignMaps, GroundWithoutAKindCannotBeEntered) {
    const CampaignMapSet& set = kxCampaignTable.getMapSet(104);
    int kindless = 0;
    for (int cell = 1; cell <= set.cells(); ++cell) {
        if (set.getTile(cell)->type) continue;
        ++kindless;
        EXPECT_FALSE(set.isCanMove(cell, ECampaignRoleState::Init) || set.isCanMove(cell, ECampaignRoleState::Boat));
    }
    // Without such a cell the loop would pass and prove nothing.
    EXPECT_GT(kindless, 0);
}

TEST_F(CampaignMaps, EnemiesHaveTheStarsOfTheThresholdBelowTheirStrength) {
    // 3.72 and 3.73 lie on the two sides of one threshold.
    for (auto [strength, stars] : {std::pair{0.5, 1}, {1, 2}, {1.06, 3}, {3.72, 7}, {3.73, 8}})
        EXPECT_EQ(kxNpcShowTable.getStar(5, strength), stars) << strength;
    EXPECT_EQ(kxNpcShowTable.getStar(0, 9), 1);
}

TEST_F(CampaignMaps, ADamagedSetIsOneLineInTheLogAndTheOthersLoad) {
    namespace fs = std::filesystem;
    const std::string folder = writableFolder() + "/damaged_campaigns";
    // No content means that the file is missing; otherwise the text replaces it. The third map
    // claims 2 by 2 cells but brings one.
    const std::pair<std::string, std::optional<std::string>> cases[] = {
        {"map100Json.json", std::nullopt},
        {"map100Json.json", "{\"width\":26,"},
        {"map100Json.json", R"({"width":2,"height":2,"layers":[{"data":[1]}]})"},
        {"earth100Json.json", "[]"},
        {"event100Csv.csv", "eventName\nchusheng\n"},
        {"trigger100Csv.csv", std::nullopt},
    };
    for (auto& [file, content] : cases) {
        // A fresh copy each round, so that damages do not add up.
        fs::remove_all(folder);
        fs::create_directories(folder);
        fs::copy(filePath("config/campaign"), folder, fs::copy_options::recursive);
        fs::remove(folder + "/100/" + file);
        if (content) writeFile(folder + "/100/" + file, *content);

        std::vector<std::string> lines;
        setLogListener([&](LogLevel, std::string_view line) { lines.emplace_back(line); });
        CampaignTable table({.file = folder + "/campaignCsv", .key = by(&Campaign::id)});
        table.load();
        // The listener refers to lines and must be gone before lines is.
        setLogListener({});
        // Stops here on failure, as lines[0] is read next.
        ASSERT_EQ(lines.size(), 1u) << file;
        EXPECT_NE(lines[0].find(file.substr(0, file.find('.'))), std::string::npos) << lines[0];
        EXPECT_TRUE(table.getMapSet(100).empty());
        EXPECT_FALSE(table.getMapSet(106).empty());
    }
}

}  // namespace
}  // namespace kx
