#pragma once

#include <string>

#include "base/completion_source.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"

namespace qs::marketing {

// An ad that a popup shows. It reports how the ad ended, or cancels the response if it closes before.
struct AdRequest {
  std::string PlacementName;
  CompletionSource<WatchAdResponse> Response;
};

}  // namespace qs::marketing
