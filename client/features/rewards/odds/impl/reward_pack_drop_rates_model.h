/*
 * Keeps the odds of the latest fetch in one list, which GetRewardPackDropRates refills and Reset
 * empties.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_model.h"

namespace qs::api::reward_packs {
class IRewardPackDropRatesApi;
}

namespace qs::rewards {

class RewardPackDropRatesModel final : public Model, public IRewardPackDropRatesModel {
 public:
  // Does not raise Updated, unlike a fetch.
  void Reset() override { _dropRates.clear(); }

  // Returns the list itself, not a copy. References into it end with the next fetch, but a
  // shared_ptr copied out of it keeps its pack alive.
  const RewardPackDropRatesList& DropRates() const override { return _dropRates; }
  Task<> GetRewardPackDropRates(std::vector<int> rewardPackIds) override;

 private:
  api::reward_packs::IRewardPackDropRatesApi& _api = Inject<api::reward_packs::IRewardPackDropRatesApi>();
  RewardPackDropRatesList _dropRates;
};

}  // namespace qs::rewards
