/*
 * Stands in for the pack model and its neighbours in tests of the code that uses them. The model
 * fake reports the state the test has put in its public fields, and gives each trade or refresh a
 * pending task that the test completes through Trades or Refreshes. The neighbours fake turns
 * calls into short texts in one list, so a test can check the order of purchases, analytics and
 * navigation together. Nothing is worked out from a trade: after answering one, the test changes
 * HeldTokens or IsCompleted itself.
 */
#pragma once

#include <deque>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "base/completion_source.h"
#include "client/core/errors/error.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/progress_pack/mission_progress_pack_analytics_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_store_model.h"
#include "client/features/missions/progress_pack/open_mission_progress_pack_main_view_command.h"
#include "client/features/rewards/testing/make_rewards.h"

namespace qs::missions {

// A pack whose state the test sets. Requests wait until the test answers them.
class FakeMissionProgressPackModel final : public Object, public IMissionProgressPackModel {
 public:
  using Trade = CompletionSource<rewards::UncollectedRewardList>;

  // Adds an objective whose token the backend trades for the rewards.
  void AddObjective(std::int64_t token, MissionObjectiveStatusType status,
                    std::vector<std::shared_ptr<rewards::IReward>> rewards) {
    // The token's id is text inside the reward but a number as the key of Rewards, so both are
    // made from the same value.
    api::shared::AllocatedItem item;
    item.AllocatedItemId = std::to_string(token);
    auto objective = std::make_shared<Objective>();
    objective->InstanceId = "objective" + std::to_string(token);
    // A template id that differs from the token, such as 40 for token 4, shows up when a caller
    // mixes the two.
    objective->TemplateId = token * 10;
    objective->Name = "Spin " + std::to_string(token);
    objective->Status = status;
    objective->Rewards = {rewards::samples::Item(std::move(item))};
    Pack->Objectives.push_back(std::move(objective));
    // Adding an objective does not hand the player its token. The test puts that in HeldTokens
    // when it should be collectable.
    Rewards[token] = std::move(rewards);
  }

  std::shared_ptr<Mission> CurrentProgressPack() const override { return Pack; }
  bool IsFeatureEnabled() const override { return true; }
  bool HasValidProgressPack() const override { return Pack != nullptr; }
  // A completed pack stays valid but is no longer shown.
  bool ShouldShowProgressPack() const override { return HasValidProgressPack() && !IsCompleted; }
  bool IsProgressPackCompleted() const override { return IsCompleted; }
  bool HasReminderTime() const override { return false; }
  bool ShouldShowReminder() const override { return false; }
  bool HasPaidForProgressPack() const override { return IsPaid; }
  bool IsVipPlayer() const override { return IsVip; }
  int UncollectedRewardsCount() const override { return static_cast<int>(HeldTokens.size()); }
  std::int64_t TotalCoinRewardsAmount() const override { return TotalCoins; }
  RewardsByToken GetRewardsForTradedMissionObjectives() const override { return Rewards; }
  bool HasMissionObjectiveAllocatedItem(std::int64_t tokenId) const override { return HeldTokens.contains(tokenId); }
  bool IsLastRemainingObjectiveRewardToCollect(std::int64_t tokenId) const override {
    if (!Pack) throw InvalidOperationException("There is no pack");
    // True when this token is the one held and no other is. With 4 and 5 held it is false for
    // both, and with none held it is false for any id.
    return HeldTokens == std::set{tokenId};
  }
  bool CanUpdateTimer() const override {
    // Like the other queries that need a pack, this throws without one, so callers have to check
    // HasValidProgressPack first.
    if (!Pack) throw InvalidOperationException("There is no pack");
    return IsTimerRunning;
  }
  TimeSpan GetTimeLeft() const override {
    if (!Pack) throw InvalidOperationException("There is no pack");
    return TimeLeft;
  }

  Task<rewards::UncollectedRewardList> TradeObjectiveAllocatedItemForRewards(std::vector<std::int64_t> tokenIds,
                                                                             CancellationToken token) override {
    Traded.push_back(std::move(tokenIds));
    // A deque keeps references to its elements valid when it grows at the end, so a test may hold
    // on to one trade while more are requested.
    const Trade& trade = Trades.emplace_back();
    // The callback holds its own copy of the source and so does not depend on the reference into
    // Trades. The registration is stored so that it lives as long as the fake.
    _cancellations.push_back(token.Register([trade] { trade.TrySetCancelled(); }));
    return trade.GetTask();
  }
  Task<rewards::UncollectedRewardList> ClaimAllCompletedObjectiveRewards(CancellationToken token) override {
    // Recorded in Traded like any other trade. The set is sorted, so the ids come in ascending
    // order, for example 4 before 9.
    return TradeObjectiveAllocatedItemForRewards({HeldTokens.begin(), HeldTokens.end()}, std::move(token));
  }
  // Each call gets its own source, so the test can answer refreshes separately and in any order.
  Task<> UpdateProgressPackAllocatedItems() override { return Refreshes.emplace_back().GetTask(); }

  std::shared_ptr<Mission> Pack = std::make_shared<Mission>();  // null once the backend has removed it
  RewardsByToken Rewards;
  std::set<std::int64_t> HeldTokens;
  bool IsCompleted = false;
  bool IsPaid = false;
  bool IsVip = false;
  bool IsTimerRunning = true;
  TimeSpan TimeLeft = TimeSpan::FromSeconds(3600);
  std::int64_t TotalCoins = 0;

  std::vector<std::vector<std::int64_t>> Traded;
  std::deque<Trade> Trades;
  std::deque<CompletionSource<>> Refreshes;

 private:
  std::vector<CancellationRegistration> _cancellations;
};

// The store, the analytics and the way to the pack's screen. Records what was asked of them.
class FakeProgressPackNeighbours final : public Object,
                                         public IMissionProgressPackStoreModel,
                                         public IMissionProgressPackAnalyticsModel,
                                         public IOpenMissionProgressPackMainViewCommand {
 public:
  using Interfaces = TypeList<IMissionProgressPackStoreModel, IMissionProgressPackAnalyticsModel,
                              IOpenMissionProgressPackMainViewCommand>;

  bool IsProductInitialized() const override { return true; }
  std::string ProductPrice() const override { return "$9.99"; }
  Task<> ReloadCatalog() override { return Task<>::FromResult(); }
  void LoadProductFromCatalog() override {}
  void PurchaseProduct(std::function<void(std::shared_ptr<const store::TransactionResult>)> onSuccess,
                       std::function<void(const errors::Error&)> onFailed, std::function<void()> onCancelled) override {
    // Nothing is bought yet. The test decides the outcome by calling Succeed, Fail or Cancel, and
    // a second purchase replaces all three.
    Calls.push_back("purchase");
    Succeed = std::move(onSuccess);
    Fail = std::move(onFailed);
    Cancel = std::move(onCancelled);
  }

  void LogProgressPackFeatureOpen(int missionId, const std::string& location) override {
    // Mission 7 opened from "crm" is recorded as "open 7 from crm".
    Log("open " + std::to_string(missionId) + " from " + location);
  }
  void LogProgressPackFeatureClose(int missionId) override { Log("close " + std::to_string(missionId)); }
  void LogProgressPackPaymentTileClick() override { Log("buy"); }
  void LogProgressPackClaimAllClick(bool isAllCollected) override { Log("claim all", isAllCollected); }
  void LogProgressPackClaimRewardClick(std::int64_t objectiveId, bool isAllCollected) override {
    Log("claim " + std::to_string(objectiveId), isAllCollected);
  }
  void LogProgressPackClaimIntentClick(std::int64_t objectiveId) override {
    Log("locked " + std::to_string(objectiveId));
  }
  void LogProgressPackExpiredPopupShown() override { Log("expired"); }
  void LogProgressPackNearlyExpiredPopupShown() override { Log("expires soon"); }

  void Execute(std::string location) override { Calls.push_back("show pack" + location); }

  std::vector<std::string> Calls;
  // The latest purchase's functions.
  std::function<void(std::shared_ptr<const store::TransactionResult>)> Succeed;
  std::function<void(const errors::Error&)> Fail;
  std::function<void()> Cancel;

 private:
  // The flag adds a suffix, so claiming objective 40 as the last one is recorded as "claim 40, the
  // last".
  void Log(std::string event, bool isLast = false) { Calls.push_back(std::move(event) + (isLast ? ", the last" : "")); }
};

}  // namespace qs::missions
