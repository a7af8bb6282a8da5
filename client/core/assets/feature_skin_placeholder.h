#pragma once

#include <string>

#include "engine/scene/fields.h"

namespace qs::assets {

// Marks where in a template a part of a feature's skin goes.
class FeatureSkinPlaceholder : public Component {
 public:
  Setting<std::string> FeatureName{"FeatureName"};
  Setting<std::string> ComponentName{"ComponentName"};

  std::string UniqueName() const { return *FeatureName + "_" + *ComponentName; }
};

}  // namespace qs::assets
