#pragma once

#include "client/features/rewards/item_views/currency_reward_view.h"

namespace qs::charms {

// An amount of fragments of one charm, with their picture.
class CharmFragmentRewardView final : public rewards::CurrencyRewardView {
 public:
  void Configure(std::shared_ptr<rewards::IReward> reward, ViewModel viewModel) override;
  // Takes fragments of the same charm.
  void ConfigureWithTotalAmount(rewards::RewardSeq rewards, ViewModel viewModel, Multiplier multiplier) override;

 private:
  void DrawIcon(const std::shared_ptr<rewards::IReward>& reward, const ViewModel& viewModel);
};

}  // namespace qs::charms
