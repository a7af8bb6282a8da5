/*
 * Connects the orbs of an offer to the drop rates popup. The presenter keeps the ids from its
 * payload, returns them to the base class through GetRewardPackIds, and gives the base class's
 * list of drop rates to the view in Configure.
 */
#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "api/payments/forward.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::store {

struct UpsaleOrbsInfoPopupPayload {
  std::vector<std::shared_ptr<api::payments::IUpsaleAward>> UpsaleAwards;
  std::vector<int> RewardPackIds;
};

// Lists what each of an offer's orbs can contain.
class UpsaleOrbsRatesInfoPopupView final : public rewards::RewardPackDropRatesView {
 public:
  void SetupView(const rewards::RewardPackDropRatesList& packs);
};

class UpsaleOrbsInfoPopupPresenter final : public rewards::RewardPackDropRatesPresenter<UpsaleOrbsRatesInfoPopupView>,
                                           public views::IPayloadReceiver<UpsaleOrbsInfoPopupPayload> {
 public:
  // The payload is taken by value, so the ids can be moved out of it.
  void SetPayload(UpsaleOrbsInfoPopupPayload payload) override { _rewardPackIds = std::move(payload.RewardPackIds); }

 private:
  std::vector<int> GetRewardPackIds() const override { return _rewardPackIds; }
  void Configure() override { View().SetupView(RewardPackRewardDropRatesList()); }

  // Empty until SetPayload has run.
  std::vector<int> _rewardPackIds;
};

}  // namespace qs::store
