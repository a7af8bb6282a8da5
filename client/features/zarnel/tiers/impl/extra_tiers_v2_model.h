/*
 * Declares the model that joins the feature flags, the persistent store and the player records.
 * Initialize connects it to the flags and the records, and nothing reacts to either before that.
 */
#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/container.h"
#include "client/core/account/game_account_watch.h"
#include "client/core/wiring/model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"

namespace qs::app {
class IFeatureFlagsModel;
class IPersistentStoreModel;
}  // namespace qs::app
namespace qs::network {
class IDataRouterService;
}

namespace qs::zarnel {

// Stores whether the player has seen the intro. A change of the game account forgets it.
class ExtraTiersV2Model final : public Model, public IExtraTiersV2Model {
 public:
  void Initialize() override;

  // True from the first call of OnFlagsChanged, which may come before the flags themselves.
  bool IsInitialized() const override { return _isInitialized; }
  // Asks the flags on each call, so the answer can change after a restart.
  bool IsFeatureEnabled() const override;
  bool IsIntroAnimationViewed() const override;
  void SetIntroAnimationViewed() override;
  void ResetIntroAnimationViewed() override;

 private:
  void OnFlagsChanged();
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);

  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  // Keeps the account between player records, so that OnPlayer can notice a change.
  account::GameAccountWatch _account;
  bool _isInitialized = false;
};

}  // namespace qs::zarnel
