/*
 * Declares the command that swaps an open slot game for the lobby. Execute() is the one public
 * entry, and the work is split into two private coroutines: one for the change of screen and one
 * for the models that playing may have left out of date. The collaborators are references
 * initialised by Inject() while the command is constructed, so they must be available by then and
 * cannot be replaced later.
 */
#pragma once

#include "base/container.h"
#include "client/core/network/meridial_service.h"
#include "client/features/lobby/lobby_preload_command.h"

namespace qs::analytics {
// Forward declarations are enough here because the class holds only references to these types.
// Code that calls their methods needs the full headers.
class IInteractionAnalyticsModel;
class ILoadingFunnelInsightsModel;
}  // namespace qs::analytics
namespace qs::app {
class IBackgroundRestartManager;
class ICatchUp;
class IRestartManager;
}  // namespace qs::app
namespace qs::collectables {
class ICollectablesModel;
}
namespace qs::jackpots {
class IJackpotUpdateService;
}
namespace qs::marketing {
class IRewardedAdsService;
}
namespace qs::missions {
class IMissionsModel;
}
namespace qs::persistence_missions {
class IPersistenceModel;
}
namespace qs::rewards {
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
}
namespace qs::slots {
class ISlotGameService;
class ISlotMetaProvider;
class IUnifiedPlayer;
}  // namespace qs::slots
namespace qs::views {
class IRootViewManager;
}

namespace qs::lobby {

class LobbyPreloadCommand final : public Object, public ILobbyPreloadCommand {
 public:
  Task<> Execute(bool withoutPreloader) override;

 private:
  // The flag is taken by value, so the coroutine keeps its own copy across suspensions.
  Task<> ReplaceGameWithLobby(bool withoutPreloader);
  // A member coroutine that reaches the fields through this. The refresh may outlast Execute(), so
  // the command must stay alive until the refresh has finished too.
  Task<> RefreshModels();

  Container& _container = Inject<Container>();
  network::IMeridialService& _meridialService = Inject<network::IMeridialService>();
  slots::IUnifiedPlayer& _unifiedPlayer = Inject<slots::IUnifiedPlayer>();
  missions::IMissionsModel& _missionsModel = Inject<missions::IMissionsModel>();
  views::IRootViewManager& _viewManager = Inject<views::IRootViewManager>();
  slots::ISlotMetaProvider& _slotMetaProvider = Inject<slots::ISlotMetaProvider>();
  slots::ISlotGameService& _slotGameService = Inject<slots::ISlotGameService>();
  persistence_missions::IPersistenceModel& _persistenceModel = Inject<persistence_missions::IPersistenceModel>();
  collectables::ICollectablesModel& _collectablesModel = Inject<collectables::ICollectablesModel>();
  marketing::IRewardedAdsService& _rewardedAdsService = Inject<marketing::IRewardedAdsService>();
  jackpots::IJackpotUpdateService& _jackpotUpdateService = Inject<jackpots::IJackpotUpdateService>();
  app::IBackgroundRestartManager& _backgroundRestartManager = Inject<app::IBackgroundRestartManager>();
  analytics::IInteractionAnalyticsModel& _interactionAnalyticsModel = Inject<analytics::IInteractionAnalyticsModel>();
  analytics::ILoadingFunnelInsightsModel& _loadingFunnelInsightsModel =
      Inject<analytics::ILoadingFunnelInsightsModel>();
  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& _refreshUncollectedRewardsAndOrbBalanceCommand =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
};

}  // namespace qs::lobby
