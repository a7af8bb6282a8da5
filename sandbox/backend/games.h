#pragma once

#include <string>
#include <vector>

namespace qs::sandbox {

// The sandbox's slot games and tile groups. They never change, so other features read them without the backend.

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
  // The native games run in sandbox/libraries/android_host_extension, and the script games in a page: see
  // sandbox/games/reels_game.h. The other games have no provider in the client, so the sandbox adds one to it.
  bool IsNative() const;
  bool IsScript() const;
  std::string Provider() const { return IsNative() ? "tolvar" : IsScript() ? "pellacor" : "dovrel"; }
  bool IsPortrait() const { return Id % 4 == 0; }
  // Null if the game is in no group.
  const GameGroup* Group() const;
};

const std::vector<Game>& AllGames();
const std::vector<GameGroup>& AllGameGroups();
// Returns null if there is no such game.
const Game* FindGameBySetId(int setGameId);

}  // namespace qs::sandbox
