/*
 * Loads a game's icon into a completion source and gives the art reference back on disposal.
 */
#include "client/features/missions/game_info.h"

#include <utility>

#include "client/features/lobby/game_tiles_asset_loader.h"

namespace qs::missions {

void GameInfo::LoadAssets() {
  if (!SpriteSheetName.empty()) Spawn(LoadIcon());
}

Task<> GameInfo::LoadIcon() {
  // Set before the wait, so that Dispose also releases the reference while the load is running or
  // after it failed.
  _holdsReference = true;
  try {
    _icon.TrySetResult(co_await _loader.LoadMissionIcon(SpriteSheetName));
  } catch (...) {
    _icon.TrySetException(std::current_exception());
  }
}

void GameInfo::Dispose() {
  if (SpriteSheetName.empty()) return;
  // Releasing twice would unload art that another screen still shows.
  if (std::exchange(_holdsReference, false)) _loader.RemoveReference(SpriteSheetName);
  _icon.TrySetCancelled();
}

}  // namespace qs::missions
