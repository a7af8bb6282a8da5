#pragma once

#include "client/core/assets/asset_groups.h"

namespace qs::tutorials {

// The bundle with the templates of the first-time experience.
struct FtueNextGenBundle {
  static constexpr const char* Group = assets::AssetGroups::Ftue;
  static constexpr const char* Name = "ftue_next_gen";
};

}  // namespace qs::tutorials
