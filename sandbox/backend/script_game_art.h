#pragma once

#include <cstdint>
#include <string>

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

// The bytes of the scene file that holds them all, in the game's colour.
std::string DrawScriptGameArt(const Game& game);

}  // namespace qs::sandbox
