#pragma once

#include <memory>
#include <string_view>

namespace qs {
class GameObject;
}

namespace qs::assets {

// Generates what replaces a template that neither the application nor a bundle has. The application binds it, because
// the view catalogue is in a higher layer.
struct SkeletonSource {
  // Returns null if the location has no skeleton.
  std::shared_ptr<GameObject> (*Grow)(std::string_view location);
};

}  // namespace qs::assets
