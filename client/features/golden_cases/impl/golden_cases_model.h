#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "api/reward_chase/client.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/golden_cases/golden_cases_model.h"
#include "client/features/golden_cases/impl/golden_cases_board.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/reward_types.h"
#include "engine/math.h"

namespace qs::account {
class IUserService;
}
namespace qs::app {
class IFeatureFlagsModel;
class IRestartManager;
class IServerTimeProvider;
}  // namespace qs::app
namespace qs::assets {
class IAssetBundlesProviderModel;
}
namespace qs::errors {
class CataloguedError;
class IErrorReporter;
}  // namespace qs::errors
namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
class IUncollectedRewardsModel;
}  // namespace qs::rewards

namespace qs::golden_cases {

// The player's chase on the backend. He buys a stage, picks one of its cases and wins its prize; the backend decides
// which. An unclaimed prize outlasts the chase.
class GoldenCasesModel final : public Model, public IGoldenCasesModel {
 public:
  static constexpr const char* kBundle = "goldencases";  // holds the templates of all screens

  void Initialize() override;
  void Reset() override;
  void Startup();

  bool IsFeatureEnabled() const override;
  bool CanOpenFromBanner() const override;
  // The client treats the chase as over some time before it ends, so that a bought stage can still be played.
  bool IsExpired() const;
  TimeSpan FeatureCountdown() const;

  bool CaseSelectionPending() const { return _isCaseSelectionPending; }  // a stage is bought, but not played
  // A prize is won, but not claimed. The backend may have ended the chase since.
  bool CaseRevealPending() const { return _pendingReward && IsFeatureEnabled(); }
  bool ResumptionPending() const { return CaseSelectionPending() || CaseRevealPending(); }
  // Ask once in each visit to the lobby. True for the first one after two failures: the player must be able to reach
  // the other games.
  bool TakeLeftOutVisit() { return _failures >= 2 && std::exchange(_failures, 0); }
  // The last board, even if there is no chase any more. Nullopt before the first one.
  const std::optional<GoldenCasesDto>& GoldenCasesData() const { return _board; }
  Prize PendingReward() const { return _pendingReward; }
  // The item that pays for the current stage. Empty if there is none.
  std::string CurrentAllocatedItemId() const;

  Task<> LoadAssets(CancellationToken token);
  Task<> RefreshRewardChase(CancellationToken token = {});
  Task<> RefreshGoldenCasesAllocatedItem(CancellationToken token = {});
  // Plays the stage. The player has paid for it, so this can't be cancelled. Null if it fails, which is reported.
  Task<Prize> CollectRewardChase(int chaseId, int stage);
  // Credits the prize, which flies from the button. Never fails, because it reports failures itself.
  Task<> CollectRewardChaseRewards(Prize prize, Vector3 buttonPosition, CancellationToken token);
  // Shows the error, which restarts the client, and counts it for TakeLeftOutVisit.
  void Report(const errors::CataloguedError& error, std::exception_ptr failure);

 private:
  using Chase = std::shared_ptr<api::reward_chase::IChaseReward>;

  void SetChase(Chase chase);
  void OnItemsUpdated();
  void OnRewardsUpdated();

  account::IUserService& _user = Inject<account::IUserService>();
  api::reward_chase::IRewardChaseApi& _api = Inject<api::reward_chase::IRewardChaseApi>();
  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();

  Chase _chase;
  DateTime _endTime;
  std::optional<GoldenCasesDto> _board;
  Prize _pendingReward;
  bool _isCaseSelectionPending = false;
  int _failures = 0;  // since the player's last success or the last visit left out; a restart keeps them
};

}  // namespace qs::golden_cases
