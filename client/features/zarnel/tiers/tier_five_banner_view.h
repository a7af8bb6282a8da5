#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::zarnel {

// Leads from the tier ladder to the leaderboard.
class TierFiveBannerView final : public Component {
 public:
  Event<> LeaderboardButtonClicked;

  Ref<Button> LeaderboardButton{"_leaderboardButton"};

  void Configure(bool isActive);

 private:
  void OnCreated() override;
};

}  // namespace qs::zarnel
