/*
 * Compares the clip lengths and bone positions stored in config/combat/clips.json with those of
 * the skeletons that the figures are dressed in. A second test looks at the large forms of a
 * figure, which need clips of their own and a picture in each slot. Both go through the list of
 * figures and name the failing one by its id.
 */
#include "gamebase/art/skeletons.h"

#include "gamebase/art/figures.h"
#include "platform/rig/skeleton.h"
#include "platform/sys/data_file.h"

#include <gtest/gtest.h>

#include <set>

using namespace kx;

TEST(ArtSkeletons, BattlesKnowTheLengthsOfAllClips) {
    JsonDoc file = readJsonFile("config/combat/clips.json");
    // Together with the look-up by id below, equal sizes mean that the file has no entry left over
    // for a figure that is gone.
    ASSERT_EQ(file.root().size(), figures().size());
    std::set<std::string, std::less<>> moves;  // play at the length of the clip in whose place they are shown
    for (const Figure& figure : figures())
        for (auto& [clip, move] : figure.moves)
            if (!move.starts_with("skill")) moves.insert(move);
    for (const Figure& figure : figures()) {
        auto data = figure.dressed();
        JsonView known = file.root()[figure.id], clips = known["clips"];
        for (std::size_t i = 0; i < clips.size(); ++i) {
            // An entry in slowClips takes the place of the length that the skeleton itself gives.
            auto slow = figure.slowClips.find(clips.name(i));
            double length = slow == figure.slowClips.end() ? data->clipLength(clips.name(i)) : slow->second;
            // Compared without a tolerance, so the file must hold the very same number.
            EXPECT_EQ(length, clips.at(i).real()) << figure.id << ' ' << clips.name(i);
        }
        // Comparing clip numbers instead of names lets a clip pass if the file lists it under one
        // of its names.
        std::set<int> all, listed;  // a clip may have several names
        for (auto& [name, clip] : data->rig().clips()) {
            if (moves.contains(name)) continue;
            all.insert(clip);
            if (clips[name]) listed.insert(clip);
        }
        EXPECT_EQ(listed, all) << figure.id;
        auto skeleton = make<Skeleton>(data);
        for (const char* bone : {"fxdummy_behit", "root"}) {
            // No clip has been played on this new skeleton, so the bone is where it rests.
            Point rests = *skeleton->bone(bone);
            EXPECT_NEAR(rests.x, known["bones"][bone].at(0).real().value(), 0.1) << figure.id;
            EXPECT_NEAR(rests.y, known["bones"][bone].at(1).real().value(), 0.1) << figure.id;
        }
    }
}

TEST(ArtSkeletons, ShownLargeAHeroHasABearingAndAMomentOfHisOwn) {
    for (const Figure& figure : figures()) {
        if (!figure.hasBearing) continue;
        auto small = figure.dressed(), large = figure.posing();
        EXPECT_GT(large->clipLength("idle"), 2 * small->clipLength("idle")) << figure.id;
        EXPECT_GT(large->clipLength("show"), 0) << figure.id;
        auto moment = figure.inMoment();
        EXPECT_GT(moment->clipLength("moment"), 1) << figure.id;
        // As many pieces as slots means that no slot of the rig is left empty.
        for (auto& shown : {large, moment})
            EXPECT_EQ(shown->pieces().size(), shown->rig().slots().size())
                << figure.id << " holds a thing without a picture";
    }
}
