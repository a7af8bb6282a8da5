/*
 * Declares the popup for claiming a top-tier jackpot, which leaves the collection itself to
 * whoever handles its click event.
 */
#pragma once

#include <cstdint>

#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::jackpots {

class ClaimTopTierJackpotView final : public views::RootView {
 public:
  Event<> ClaimButtonClicked;  // raised once

  Ref<Text> RewardAmountText{"_rewardAmountText"};
  Ref<Button> ClaimButton{"_claimButton"};

  void Initialize() override;

  // The presenter passes 0 if no win is left.
  void Configure(std::int64_t jackpot);
};

}  // namespace qs::jackpots
