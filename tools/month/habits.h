#pragma once
#include "player.h"

// The routines that a diligent, non-paying player runs in each session. Each continues until a request is refused or a
// fight is lost.
namespace kx::month {

// ---- Fights ----
bool advanceStory(Player&);     // returns whether a new level was passed
void tryOtherLineUps(Player&);  // every formation in every position, until one wins the next story level
void sweepStory(Player&);
void spendStamina(Player&);  // on elite stages and on sweeping the story
void playIdle(Player&);
void playChallenges(Player&);  // tower, trials, floors, visits and the world boss
void playContests(Player&);    // arena and ranked race
void playCampaign(Player&);
void playFriendsAndGuild(Player&);  // friends and guild

// ---- Gains ----
void claimAwards(Player&);
void joinEvents(Player&);
void playPeerage(Player&);
void goShopping(Player&);
void recruitHeroes(Player&);
void openBoxes(Player&);

// ---- Growth ----
void grow(Player&);  // claims, draws and all three kinds of growth
void growHeroes(Player&);
void growEquipment(Player&);
void growFormations(Player&);

// Repeats `step` for each subject in turn, until it fails for all. Taking turns keeps one subject from using up the
// materials that all need.
template<class Subject, class Step> void inTurns(std::vector<Subject> subjects, Step step) {
    while (!subjects.empty()) std::erase_if(subjects, [&](const Subject& subject) { return !step(subject); });
}

}  // namespace kx::month
