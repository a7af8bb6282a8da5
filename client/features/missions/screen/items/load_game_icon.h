#pragma once

#include <memory>

#include "base/task.h"
#include "engine/ui/image.h"

namespace qs::missions {

// Shows a spinner until a game's icon has loaded, then the icon, or a marker if it failed. Each place may be null.
// Takes the loading task, not the game: waiting for an icon that never loads would keep the game alive for ever.
Task<> LoadGameIcon(Task<std::shared_ptr<Sprite>> load, Handle<Image> icon, Handle<GameObject> spinner,
                    Handle<GameObject> failureMarker);

}  // namespace qs::missions
