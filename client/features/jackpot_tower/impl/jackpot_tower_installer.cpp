/*
 * Binds the jackpot tower's API client, models, tutorials and commands in the container, and ties
 * the feature to composition, loading, catch-up and popup handling. The constants at the end carry
 * these ties: each pairs a name or a path with the function to run. Loading goes through
 * StartTower, which sets the tower model going and returns the refresh of the trade actions, while
 * a catch-up refetches the tower and the trades separately.
 */
#include <utility>

#include "api/reward_tower/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_event_end_conversion_handler.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_store_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_trade_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_tutorials.h"
#include "client/features/jackpot_tower/impl/load_jackpot_tower_expired_bundle_command.h"
#include "client/features/jackpot_tower/impl/open_jackpot_tower_command.h"
#include "client/features/jackpot_tower/impl/open_jackpot_tower_entry_popup_command.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::jackpot_tower {
namespace {

class JackpotTowerInstaller final : public Installer {
  void BindCommon() override {
    AllInterfaces<JackpotTowerInfoJourneysTutorialManager>();
    AllInterfaces<JackpotTowerInteractiveJourneysTutorialManager>();
  }
  void BindApi() override { Single<api::reward_tower::IRewardTowerApi, api::reward_tower::RewardTowerApi>(); }
  void BindModels() override {
    Model<IJackpotTowerModel, JackpotTowerModel>();
    GetContainer().Bind<JackpotTowerTradeActionsService>();
    GetContainer().Bind<JackpotTowerTradeModel>().As<IInitialisable, IResettable>();
    GetContainer().Bind<JackpotTowerStoreModel>();
    Single<IJackpotTowerAnalyticsModel, JackpotTowerAnalyticsModel>();
  }
  void BindCommands() override {
    Transient<IOpenJackpotTowerCommand, OpenJackpotTowerCommand>();
    GetContainer().Bind<OpenJackpotTowerEntryPopupCommand>().Transient();
    GetContainer().Bind<LoadJackpotTowerExpiredBundleCommand>().Transient();
  }
};

// Sends no request while the feature flag is off. The flag is read on each call, so the same
// function serves both the loading step and the catch-up.
Task<> RefreshTrades(Container& container, ProgressSink) {
  if (!container.Get<JackpotTowerModel>().FeatureFlagEnabled()) co_return;
  co_await container.Get<JackpotTowerTradeModel>().RefreshTradeActions();
}

// This is a plain function, not a coroutine: the tower's part runs at once, and the task that the
// loading step gets is that of RefreshTrades alone.
Task<> StartTower(Container& container, ProgressSink progress) {
  auto& tower = container.Get<JackpotTowerModel>();
  if (tower.FeatureFlagEnabled()) {
    // Spawned rather than awaited, so the returned task does not include the tower's request.
    // Startup catches its own failures. The tower and the trades may arrive in either order.
    Spawn(tower.Startup());
  } else {
    tower.Status().Set(JackpotTowerStatus::FeatureFlagDisabled);  // a soft restart can bring other flags
  }
  return RefreshTrades(container, std::move(progress));
}

const CompositionStep kTowerStep("JackpotTowerInstaller", Install<JackpotTowerInstaller>);
const preloader::LoadingStep kTowerLoadingStep("JackpotTowerModel", StartTower);
// Both functions check the feature flag themselves, so the table needs no condition.
const app::CatchUpStep kTowerCatchUps[] = {
    {"/reward_tower", preloader::With<JackpotTowerModel>(&JackpotTowerModel::CatchUp)},
    {"/trade/actions", RefreshTrades},
};
const popups::HandlerSlot kTowerHandler("JackpotTowerEventEndConversionHandler",
                                        popups::MakeHandler<JackpotTowerEventEndConversionHandler>);

}  // namespace
}  // namespace qs::jackpot_tower
