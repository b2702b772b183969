#pragma once

namespace kx {

// Makes the world's other players, the weakest first and spread over all levels. Features add to them with ON_NEW_BOT.
void generateBots(int count);

}  // namespace kx
