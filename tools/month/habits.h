#pragma once
#include "player.h"

// What a diligent player who pays nothing does whenever he sits down. Each goes on until it is refused or beaten.
namespace kx::month {

// ---- Fights ----
bool advanceStory(Player&);     // whether he has come further
void tryOtherLineUps(Player&);  // every formation in every position, until one wins the next story level
void sweepStory(Player&);
void spendStamina(Player&);  // on elite stages and on sweeping the story
void playIdle(Player&);
void playChallenges(Player&);  // tower, trials, floors, visits and the world boss
void playContests(Player&);    // arena and ranked race
void playCampaign(Player&);
void keepCompany(Player&);  // friends and guild

// ---- Gains ----
void claimAwards(Player&);
void joinEvents(Player&);
void servePeerage(Player&);
void goShopping(Player&);
void recruitHeroes(Player&);
void openBoxes(Player&);

// ---- Growth ----
void grow(Player&);  // claims, draws and all three kinds of growth
void growHeroes(Player&);
void growEquipment(Player&);
void growFormations(Player&);

// Takes the steps in turn for each of the subjects, so that none uses up what all need, until none is granted.
template<class Subject, class Step> void inTurns(std::vector<Subject> subjects, Step step) {
    while (!subjects.empty()) std::erase_if(subjects, [&](const Subject& subject) { return !step(subject); });
}

}  // namespace kx::month
