#pragma once

#include <memory>

#include "base/task.h"
#include "client/features/missions/game_info.h"
#include "engine/ui/image.h"

namespace qs::missions {

// Shows a spinner until the game's icon has loaded, then the icon, or a marker if it failed. Each of these may be null,
// and so may the game, which counts as a failure.
Task<> LoadGameIcon(std::shared_ptr<GameInfo> game, Handle<Image> icon, Handle<GameObject> spinner,
                    Handle<GameObject> failureMarker);

}  // namespace qs::missions
