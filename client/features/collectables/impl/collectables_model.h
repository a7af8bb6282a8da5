/*
 * Declares the feature model that publishes availability, remembers the current set and lends out
 * the card store read-only through Data. Startup begins a load without waiting for it, while
 * Refresh can be awaited. The cards themselves live in the injected CollectablesManager, which
 * other models work on as well.
 */
#pragma once

#include <memory>

#include "api/collectables/forward.h"
#include "base/cancellation.h"
#include "client/core/app/base_feature_model.h"
#include "client/features/collectables/collectables_model.h"

namespace qs::account {
class IUserService;
}
namespace qs::api::collectables {
class ICollectablesApi;
}
namespace qs::app {
class IRestartManager;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
}

namespace qs::collectables {

class ICollectablesSeasonalAssetsDownloadManager;
class ICollectablesSeasonEndModel;

class CollectablesModel final : public app::BaseFeatureModel<ICollectablesModel> {
 public:
  CollectablesModel() : BaseFeatureModel("feature_collectables") {}

  void Initialize() override;
  void Reset() override;

  void Startup() override;
  Task<> Refresh() override;
  // The value is not null at any time: the property begins with a default object, and
  // SetAvailability puts in a new one on each call. CardCollection relies on this and reads
  // through it without a check.
  collections::IBindableProperty<std::shared_ptr<const CollectablesAvailability>>& Availability() override {
    return _availability;
  }
  const CollectablesManager& Data() const override { return _store; }

  // 0 until a response has named a set, and again after a change of user; Reset leaves it alone.
  int CurrentSetId() const override { return _currentSetId; }
  int CurrentSetReplay() const override { return _currentSetReplay; }
  bool IsSetReplayable(int setId) const override;
  // Asks the flags on each call, so the answer can change while the model lives.
  bool IsPrestigeEnabled() const override { return _flags.IsFeatureEnabled("collectables_prestige_set"); }
  bool IsTradeReworkEnabled() const override { return _flags.IsFeatureEnabled("trade_rework_buttons"); }

 private:
  // Catches every failure, since Startup does not await it and nobody else would see one.
  Task<> Start(CancellationToken token);
  Task<> LoadWithAssets(CancellationToken token);
  // Returns whether there is a season.
  Task<bool> Load(CancellationToken token);
  // Returns only a response that arrived while no album change was running.
  Task<std::shared_ptr<api::collectables::ICollectablesResponse>> FetchCards(CancellationToken token);
  void ReadCurrentSet(const api::collectables::ICollectablesResponse& response);
  void SetAvailability(CollectablesAvailability availability);
  void SynchroniseAvailability(bool isReady);
  // Withdraws availability but leaves the store as it is.
  void OnSeasonEnd() { SetAvailability({}); }
  void OnUserChanged();
  void OnRewardsUpdated();

  api::collectables::ICollectablesApi& _api = Inject<api::collectables::ICollectablesApi>();
  CollectablesManager& _store = Inject<CollectablesManager>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  ICollectablesSeasonEndModel& _seasonEnd = Inject<ICollectablesSeasonEndModel>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  account::IUserService& _user = Inject<account::IUserService>();

  collections::MutableBindableProperty<std::shared_ptr<const CollectablesAvailability>> _availability{
      std::make_shared<CollectablesAvailability>()};
  CancellationSource _starts;  // of every Startup since the last Reset
  int _currentSetId = 0;
  int _currentSetReplay = 0;
};

}  // namespace qs::collectables
