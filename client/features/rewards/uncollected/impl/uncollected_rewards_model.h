/*
 * Holds the uncollected rewards for the other parts of the feature, together with the logs of ids
 * needed to sort out late answers. The rewards reach _rewards through GetUncollectedRewards(); an
 * init response brings the pack limit, not the list.
 */
#pragma once

#include "api/init/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/account/game_account_watch.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"

namespace qs::api::uncollected_rewards {
class IRewardsApi;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::rewards {

class UncollectedRewardsModel final : public Model, public IUncollectedRewardsModel {
 public:
  UncollectedRewardsModel();

  void Reset() override;

  // Tells an empty list from one that has not arrived: true after the first successful fetch, even
  // of no rewards, until Reset().
  bool AnyUncollectedRewardsReceived() const override { return _isReceived; }
  int MaxRewardPacksPerCollect() const override { return _maxRewardPacksPerCollect; }
  // Refers to the live list, which a fetch or a collect changes, so iterators must not be kept
  // across either.
  const std::vector<std::shared_ptr<IUncollectedReward>>& UncollectedRewards() const override { return _rewards; }

  std::shared_ptr<IPromise<>> GetUncollectedRewards() override;
  std::shared_ptr<IPromise<>> CollectReward(std::shared_ptr<IUncollectedReward> reward) override;
  std::shared_ptr<IPromise<>> CollectRewards(Seq<std::int64_t> ids) override;

 private:
  void OnInitResponse(const std::shared_ptr<api::init::IInitData>& data);
  bool IsWaiting(std::int64_t id) const;
  Task<> Fetch();
  Task<> Collect(std::vector<std::int64_t> ids);
  Task<> CollectOneByOne(std::vector<std::int64_t> ids);

  std::vector<std::shared_ptr<IUncollectedReward>> _rewards;
  std::vector<std::int64_t> _collected;  // in the order in which their collects ended
  std::vector<std::int64_t> _refused;    // once for each attempt; kept by a restart, which would offer them again
  account::GameAccountWatch _account;
  bool _isReceived = false;
  // 0 also if the init response has no reward settings.
  int _maxRewardPacksPerCollect = 0;

  api::uncollected_rewards::IRewardsApi& _api = Inject<api::uncollected_rewards::IRewardsApi>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

}  // namespace qs::rewards
