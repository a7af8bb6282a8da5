#pragma once

#include <string>

#include "engine/math.h"

namespace qs::sandbox {

struct Game;

// The pictures of the games, as PNG files. tools/draw_pictures draws the emblems.

// Harbour for the game Comet Harbour.
std::string EmblemOf(const Game& game);
// Throws if there is no such emblem.
const std::string& EmblemFile(const std::string& emblem);

// The game's emblem on a patterned ground. The emblem's centre and side are in pixels, from the bottom left.
std::string DrawGamePicture(const Game& game, int width, int height, Vector2 center, float side);

}  // namespace qs::sandbox
