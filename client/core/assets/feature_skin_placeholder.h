#pragma once

#include <string>

#include "engine/scene/fields.h"

namespace qs::assets {

// Marks the place in a template where a part of a feature's skin is inserted.
class FeatureSkinPlaceholder : public Component {
 public:
  Setting<std::string> FeatureName{"FeatureName"};
  Setting<std::string> ComponentName{"ComponentName"};

  std::string UniqueName() const { return *FeatureName + "_" + *ComponentName; }
};

}  // namespace qs::assets
