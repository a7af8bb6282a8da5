#pragma once

#include <cstdint>
#include <string>

#include "engine/math.h"

namespace qs::sandbox {

struct Game;

// The pictures and sounds of the sandbox's script games. A game draws and plays them by these hashes.
enum ScriptGameArt : std::uint32_t {
  kBackground = 1,
  kReel,
  kGlow,
  kPanel,
  kSpinSound,
  kWinSound,
  kSymbol = 10,  // and the symbol's digit, from 1 to 9
  kLetter = 100  // and the character: a capital letter, a digit or a comma
};

// How much ink a capital letter, a digit or a comma leaves at a point, from 0 to 1. Its picture is a square. The point
// is in shares of the square, from the top left, and the side in pixels.
float InkOfLetter(char character, Vector2 point, float side);

// The bytes of the scene file that holds them all, in the game's colour.
std::string DrawScriptGameArt(const Game& game);

}  // namespace qs::sandbox
