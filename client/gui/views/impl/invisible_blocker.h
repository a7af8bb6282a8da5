#pragma once

namespace qs {
class GameObject;
}

namespace qs::views {

// Adds an inactive child that catches every touch on the layer while it is active. It extends past the layer's edges.
GameObject& AddInvisibleBlocker(GameObject& layer);

}  // namespace qs::views
