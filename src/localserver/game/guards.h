#pragma once
#include "gamecore/combat/records.h"
#include "gamecore/tables/line_up.h"

// Enemies of the modes beside the story. They are measured by the story's enemies of their level, so that these modes
// ask for the same growth as the story.
namespace kx {

// Here the strengths of the line-up are shares of the usual strength in the story.
BattleTeam guardTeam(LineUp);

// Generates a team for a mode with more floors than a table could list, by the number of guards before it. The same
// seed always gives the same heroes. The team takes its name and portrait from its leader.
BattleTeam guardTeam(unsigned seed, int passed);

}  // namespace kx
