/*
 * Holds the state of the current progress pack and answers the questions that screens ask about
 * it. The getters only read fields that three event handlers keep up to date, so they are cheap
 * but can lag behind the backend. The fields fall into three groups, filled in this order: what
 * comes from the mission, what comes from the trade actions, and what follows from the player's
 * items. UpdateRewards and RunningUpdate are not part of the interface; they serve code that must
 * wait until the second group has arrived.
 */
#pragma once

#include <optional>
#include <set>

#include "api/trade/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_model.h"

namespace qs::account {
class IPlayerInfoStorage;
}
namespace qs::app {
class ICatchUp;
class IFeatureFlagsModel;
class IServerTimeProvider;
}  // namespace qs::app
namespace qs::rewards {
class IAllocatedItemsModel;
}

namespace qs::missions {

class MissionProgressPackActionsService;

class MissionProgressPackModel final : public Model, public IMissionProgressPackModel {
 public:
  void Initialize() override;
  void Reset() override;

  // The shared pointer keeps the mission alive for its holder after an update has replaced _pack.
  std::shared_ptr<Mission> CurrentProgressPack() const override { return _pack; }
  bool IsFeatureEnabled() const override;
  bool HasValidProgressPack() const override;
  bool ShouldShowProgressPack() const override;
  bool IsProgressPackCompleted() const override;
  bool HasReminderTime() const override { return ReminderTime().has_value(); }
  bool ShouldShowReminder() const override;
  bool HasPaidForProgressPack() const override { return _isPaid; }
  bool IsVipPlayer() const override;

  int UncollectedRewardsCount() const override { return static_cast<int>(_claimableTokenIds.size()); }
  std::int64_t TotalCoinRewardsAmount() const override { return _totalCoins; }
  RewardsByToken GetRewardsForTradedMissionObjectives() const override;
  bool HasMissionObjectiveAllocatedItem(std::int64_t tokenId) const override;
  bool IsLastRemainingObjectiveRewardToCollect(std::int64_t tokenId) const override;

  bool CanUpdateTimer() const override;
  TimeSpan GetTimeLeft() const override;

  Task<rewards::UncollectedRewardList> TradeObjectiveAllocatedItemForRewards(std::vector<std::int64_t> tokenIds,
                                                                             CancellationToken token) override;
  Task<rewards::UncollectedRewardList> ClaimAllCompletedObjectiveRewards(CancellationToken token) override;
  Task<> UpdateProgressPackAllocatedItems() override;

  // Fetches the pack's trade actions. If that fails, the previous ones stay.
  Task<> UpdateRewards();
  // Ends when the latest UpdateRewards has ended. Never fails.
  Task<> RunningUpdate() const { return _runningUpdate; }

 private:
  using TradeActionsByToken = OrderedMap<std::int64_t, std::shared_ptr<api::trade::ITradeAction>>;

  void OnMissionUpdated();
  void OnObjectivesCompleted(const ObjectiveList& completed);
  void OnAllocatedItemsUpdated();

  // Replaces _pack and all that is derived from the mission alone, without waiting for anything.
  void SetProgressPack();
  std::shared_ptr<Mission> GetActiveProgressPack() const;
  Task<bool> LoadTradeActions();
  // Recomputes _isPaid and _claimableTokenIds from the trades and the items held. It must run
  // after a change to either, or to _spentTokenIds.
  void SetUncollectedRewards();
  // Expects tokens that have an entry in _tradeActions and are already marked in _spentTokenIds.
  Task<rewards::UncollectedRewardList> Trade(std::vector<std::int64_t> tokenIds, CancellationToken caller);

  bool HasValidConfiguration() const;
  std::optional<DateTime> ReminderTime() const;
  // Needs a pack; the callers check for one first.
  DateTime EndTime() const;
  // The server's time, so that a wrong clock on the device does not move the pack's end.
  DateTime Now() const;

  IMissionsModel& _missions = Inject<IMissionsModel>();
  rewards::IAllocatedItemsModel& _allocatedItems = Inject<rewards::IAllocatedItemsModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  MissionProgressPackActionsService& _actions = Inject<MissionProgressPackActionsService>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  account::IPlayerInfoStorage& _playerInfo = Inject<account::IPlayerInfoStorage>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();

  std::shared_ptr<Mission> _pack;
  std::vector<std::int64_t> _tokenIds;  // of the pack's objectives
  bool _wasCompleted = false;           // at the last update of the missions
  bool _hasTargets = false;             // every objective has a target value

  TradeActionsByToken _tradeActions;  // only those that cost one of the tokens
  bool _hasRewards = false;           // every trade action has rewards
  // Sum over all fetched trades, whether or not their tokens have been traded.
  std::int64_t _totalCoins = 0;

  // Finished from the start, so waiting before the first update does not block.
  Task<> _runningUpdate = Task<>::FromResult();
  // Tokens whose trade has a cost, other than the payment, that the player holds.
  std::vector<std::int64_t> _claimableTokenIds;
  std::set<std::int64_t> _spentTokenIds;  // traded or being traded, although the player's items still include them
  // Whether the player holds a payment item that one of the pack's trades costs.
  bool _isPaid = false;
};

}  // namespace qs::missions
