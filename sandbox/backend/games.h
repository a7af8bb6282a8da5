#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/math.h"

namespace qs::sandbox {

// The sandbox's slot games and tile groups. They never change, so other features read them without the backend.

// The bets of each game.
inline constexpr std::int64_t kBetLadder[] = {1'000,  2'000,   5'000,   10'000,  25'000,
                                              50'000, 100'000, 250'000, 500'000, 1'000'000};

struct GameGroup {
  int Id = 0;
  std::string AssetId;
  std::string Name;
  int FirstGame = 0;
  int LastGame = 0;
  int FilledUpTo = 0;  // the number of tiles of a refillable group, otherwise 0
};

struct Game {
  int Id = 0;        // from 1, in lobby order
  std::string Name;  // "Comet Harbour"

  // The game's id in the player's game set, and the id of its tile. Loading a game names this id.
  int SetGameId() const { return 100 + Id; }
  // "comet_harbour". Also the name of its sprite sheet.
  std::string InternalName() const;
  // A native game runs in sandbox/libraries/android_host_extension, and any other in a page: see
  // sandbox/games/reels_game.h.
  bool IsNative() const;
  std::string Provider() const;
  bool IsPortrait() const { return Id % 4 == 0; }
  // The game's colour. The hues of neighbours are a golden angle apart, so that they look different.
  Color Shade(float brightness) const;
  // Null if the game is in no group.
  const GameGroup* Group() const;
};

// Without the crash game.
const std::vector<Game>& AllGames();
const std::vector<GameGroup>& AllGameGroups();
// Not a slot game. It has a button in the lobby instead of a tile.
const Game& CrashGame();
// Returns null if there is no such game.
const Game* FindGameBySetId(int setGameId);

}  // namespace qs::sandbox
