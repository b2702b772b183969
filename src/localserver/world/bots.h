#pragma once

namespace kx {

// Makes the world's other players, the weakest first and spread over all levels. Features add to them with ON_NEW_BOT.
void generateBots(int count);

// How far a bot has raised something that could have reached this level: most of the way, by chance.
int botReach(int level);

}  // namespace kx
