/*
 * Stores the pack ids that arrive as the payload, returns them through GetRewardPackIds, and
 * passes the base presenter's list of drop rates to the view in Configure. Until SetPayload has
 * run, the list of ids is empty.
 */
#pragma once

#include "client/features/rewards/odds/reward_pack_drop_rates_presenter.h"
#include "client/features/rewards/odds/ui/orb_odds_information_view.h"
#include "client/gui/views/payload.h"

namespace qs::rewards {

// Shows the odds of the packs with these ids.
class OrbOddsInformationPresenter final : public RewardPackDropRatesPresenter<OrbOddsInformationView>,
                                          public views::IPayloadReceiver<std::vector<int>> {
 public:
  void SetPayload(std::vector<int> rewardPackIds) override { _rewardPackIds = std::move(rewardPackIds); }

 private:
  std::vector<int> GetRewardPackIds() const override { return _rewardPackIds; }
  void Configure() override { View().SetupView(RewardPackRewardDropRatesList()); }

  std::vector<int> _rewardPackIds;
};

}  // namespace qs::rewards
