#pragma once

#include <string>
#include <vector>

#include "engine/math.h"

namespace qs::sandbox {

struct Game;

// The pictures of the games, as PNG files. tools/draw_pictures draws the emblems.

// Harbour for the game Comet Harbour.
std::string EmblemOf(const Game& game);
// Throws if there is no such emblem.
const std::string& EmblemFile(const std::string& emblem);

struct Writing {
  std::string Words;  // capital letters, digits, commas and spaces
  Vector2 Center;
  float Size = 0;  // of each letter
};

// The game's emblem on a patterned ground, and words upon it. All places and sizes are in pixels, from the bottom left.
std::string DrawGamePicture(const Game& game, int width, int height, Vector2 center, float side,
                            const std::vector<Writing>& writings = {});

}  // namespace qs::sandbox
