#pragma once

#include <vector>

#include "client/features/rewards/odds/reward_pack_drop_rates_presenter.h"
#include "client/features/rewards/reward_types.h"
#include "client/gui/views/payload.h"

namespace qs::piggybank {

// The class that the popup's template names.
class PiggyBankBonusRewardPackDropRatesItemView final : public rewards::RewardPackDropRatesItemView {};

// Lists what the orbs of a full card of stamps can contain.
class PiggyBankBonusRewardPackDropRatesView final : public rewards::RewardPackDropRatesView {
 public:
  void SetupView(const rewards::RewardPackDropRatesList& packs);
};

class PiggyBankBonusRewardPackDropRatesPresenter final
    : public rewards::RewardPackDropRatesPresenter<PiggyBankBonusRewardPackDropRatesView>,
      public views::IPayloadReceiver<rewards::RewardSeq> {
 public:
  void SetPayload(rewards::RewardSeq rewards) override;

 private:
  std::vector<int> GetRewardPackIds() const override { return _rewardPackIds; }
  void Configure() override { View().SetupView(RewardPackRewardDropRatesList()); }

  std::vector<int> _rewardPackIds;
};

}  // namespace qs::piggybank
