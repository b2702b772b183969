#pragma once

namespace kx {

// Creates the generated players ("bots"), spread over all levels, the weakest first. Features add their own records to
// each with ON_NEW_BOT.
void generateBots(int count);

// A random level for something that a bot could have raised to `level`. It is most of the way there.
int botReach(int level);

}  // namespace kx
