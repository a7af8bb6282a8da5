#pragma once

#include <string>
#include <vector>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The themes of the init answer. A theme's skin is the folder with its code in bundles/featureskins/.
class Skins final : public Feature {
 public:
  explicit Skins(Backend& backend);

  std::vector<std::string> ThemeCodes = _backend.GetOptions().Skins;
};

}  // namespace qs::sandbox
