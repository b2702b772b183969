#pragma once
#include "../story/story_end_to_end.h"
#include "gamecore/player/holdings.h"
#include "localserver/world/holdings.h"
#include "platform/draw/label.h"

namespace kx {

// A player for whom all challenge modes are open, whose heroes have levels in place of the usual upgrades.
struct ChallengeEndToEnd : StoryEndToEnd {
    void beginAsVeteran(int heroLevel = 100) {
        beginAnew();
        std::int64_t id = g_Self.getPlayerId();
        end();
        commands::setLevel(id, 41);  // neither this level nor this chapter announces a new function
        commands::setChapter(id, 7);
        commands::edit(id, [heroLevel](Role& role) {
            role.record<RoleBaseInfo>().VipLevel = 3;
            Holdings holdings(role);
            for (const auto& held : HeroList(role.read<HeroList>())) {
                HeldHero hero = *held;
                hero.HeroBaseInfo.Level = heroLevel;
                holdings.put(hero);
            }
            holdings.give({money(EMoneyType::Gold, 500'000), money(EMoneyType::Visit, 20)});
            holdings.settle();
        });
        comeBack();
    }
    std::string text(std::string_view label) {
        auto* found = dynamic_cast<Label*>(driver->find(label));
        return found ? found->text() : "not shown";
    }
    void enterChallenge(std::string_view mode) {
        tapAndWait("challenges");
        tapAndWait(mode, 2);
    }
};

}  // namespace kx
