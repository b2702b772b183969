/*
 * Compares posed bones with a table of reference places. For each row it loads the rig, poses the
 * joints for a clip and a time, places the bones from those joints and checks one bone's matrix,
 * position and alpha.
 */
#include "platform/rig/rig.h"

#include "platform/csv.h"

#include <gtest/gtest.h>

#include <charconv>
#include <fstream>
#include <sstream>

using namespace kx;

// tools/art/poses.py writes the places, with y pointing down.
TEST(Rig, PutsBonesWhereTheReferencePlayerDoes) {
    std::ifstream file("tests/platform/rig/poses.csv");
    std::stringstream content;
    content << file.rdbuf();
    Csv table(content.str());
    // A missing file gives an empty table, which would otherwise pass without checking anything.
    ASSERT_GT(table.rows(), 100u);
    std::shared_ptr<const Rig> rig;
    for (std::size_t i = 0; i < table.rows(); ++i) {
        const std::string_view* cell = table.row(i);
        auto number = [&](int column) {
            double value = 0;
            std::from_chars(cell[column].data(), cell[column].data() + cell[column].size(), value);
            return value;
        };
        rig = Rig::load(std::string(cell[0]), std::string(cell[1]));
        ASSERT_TRUE(rig) << cell[0];
        std::vector<Joint> joints(rig->boneCount());
        std::vector<Rig::Placed> bones(rig->boneCount());
        rig->pose(rig->clip(cell[2]), number(3), joints);
        rig->place(joints, {}, bones);
        ASSERT_GE(rig->bone(cell[4]), 0);
        auto [p, alpha] = bones[static_cast<std::size_t>(rig->bone(cell[4]))];
        // Turning the y axis round negates b, c and y, while a and d are negated twice and keep
        // their sign.
        double expected[] = {number(5), -number(6), -number(7), number(8), number(9), -number(10), number(11)};
        double got[] = {p.a, p.b, p.c, p.d, p.x, p.y, alpha};
        for (int k = 0; k < 7; ++k)
            EXPECT_NEAR(got[k], expected[k], k < 4 ? 0.002 : 0.02)
                << cell[0] << ' ' << cell[2] << ' ' << cell[4] << ' ' << k;
    }
}
