#pragma once

#include <memory>

#include "base/task.h"
#include "engine/ui/image.h"

namespace qs::missions {

// Shows a spinner until a game's icon has loaded, then the icon, or a marker if it failed. Each place may be null.
// Takes only the loading task, because holding the game would keep one whose icon never loads alive for ever.
Task<> LoadGameIcon(Task<std::shared_ptr<Sprite>> load, Handle<Image> icon, Handle<GameObject> spinner,
                    Handle<GameObject> failureMarker);

}  // namespace qs::missions
