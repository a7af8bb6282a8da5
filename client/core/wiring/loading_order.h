#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "base/container.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/core/wiring/slot_table.h"

namespace qs::preloader {

// What a feature does while the client loads, at the start and after every soft restart. The loading waits for the
// task, and a failure ends it with an error popup. Only the lobby's downloads get a sink for their progress.
using LoadingWork = std::function<Task<>(Container&, ProgressSink)>;
using LoadingSlots = SlotTable<LoadingWork>;

// The order in which the client loads. It names a slot for every feature, built or not; PreloaderPresenter walks them
// from the top, and moves the bar between them.
struct LoadingOrder {
  // Before the loading screen opens.
  LoadingSlots LoadingScreenSkin{"PreloaderFeatureSkinBundle"};

  // The backend has answered.
  LoadingSlots Analytics{"AnalyticsEventService"};
  LoadingSlots Connections{"WistleModel", "MessagingService"};
  LoadingSlots DeviceInfo{"DeviceInfoService"};  // not waited for
  LoadingSlots LocaleAssets{"LocalisationAssetsModel"};
  LoadingSlots FixedJackpotTickers{"JackpotTickersProvider"};  // not waited for; a failure is only a warning
  LoadingSlots PlayerNotices{"ProcessPlayerNoticesCommand"};   // also all that a blocked account gets
  LoadingSlots GdprStatus{"CheckGdprStatusCommand"};
  LoadingSlots IdfaStatus{"IdfaModel"};                                  // on iOS
  LoadingSlots CloudAuthentication{"AssetSourceAuthenticationManager"};  // where bundles come from the cloud storage
  LoadingSlots Services{"AppChargeDeepLinkValidator", "StartupServicesCommand"};

  // None of these is waited for.
  LoadingSlots StartupModels{
      "UserFlagsModel",
      "RewardedAdsService",
      "WalletsModel",
      "TierRewardsModel",
      "RefreshUncollectedRewardsAndOrbBalanceCommand",
      "StoreModel",
      "MilestoneNotificationModel",
      "LeaderboardModel",
      "DripPackageModel",
      "CollectablesModel",
      "PiggyBankModel",
      "DiamondTradeModel",
      "LobbyBottomBarModel",
      "MissionProgressPackJourneyModel",
      "GoldenCasesModel",
      "JackpotTowerModel",      // and its trade, where the tower's flag is on
      "DailySupremeSpinModel",  // where the daily spin is available
      "StarscapesHomeModel",    // where the feature is on, in its second version
      "CharmsModel",            // and the trade of shards, where the feature is on
      "MissionsModel",          // tells monitoring silently of QsError::GetMissionsFailed
      "StashesModel",
  };
  LoadingSlots Tutorials{"InitialiseTutorialsCommand"};
  // Launched twice, before and after the games. What one throws is dropped, and skips the next.
  LoadingSlots AssetDownloads{"DialADealModel", "PaymentReceiptModel"};
  LoadingSlots Games{"SlotGameService"};
  LoadingSlots Jackpots{"JackpotsManager"};

  // Side by side, each with a quarter of their stretch of the bar. Monitoring knows them by these names.
  LoadingSlots LobbyDownloads{
      "DownloadLobbyAssets",  // the bundle "main": from the package, or for Etc2 from the group "lobbyassets"
      "DownloadSeasonAssets",
      "DownloadCelebrationAssets",
      "DownloadFtueNextGenAssets",
  };
  LoadingSlots AfterLobbyDownloads{
      "PiggyBankAssetsModel",
      "TutorialModel",
      "TutorialV3Model",  // this and the next only while IFtueNextGenModel is off
      "TutorialManager",
  };
  LoadingSlots FeatureSkins{"FeatureSkinsModel"};  // loads the cached ones that block, and launches the downloads
  LoadingSlots GameTileGroups{"LoadGameTileGroupsConfigurationCommand"};
  LoadingSlots LobbyTiles{"LobbyTilesProvider"};  // after the offer to sign in

  std::vector<LoadingSlots*> Tables();
  // Throws when there is no such slot, or somebody else has it.
  void Fill(std::string_view slot, LoadingWork work);

  // As the features have filled it.
  static LoadingOrder& OfAllFeatures();
};

// Fills a slot when the program is loaded. A feature declares its own in the .cpp of its installer. An unknown or
// filled slot ends the program with its name.
//
//   const preloader::LoadingStep kLoadingSteps[] = {
//       {"LeaderboardModel", preloader::With<ILeaderboardModel>(&ILeaderboardModel::Startup)},
//       {"DownloadSeasonAssets", preloader::With<ISeasonAssets>([](ISeasonAssets& assets, ProgressSink progress) {
//          return assets.Download(std::move(progress));
//        })},
//   };
class LoadingStep {
 public:
  LoadingStep(std::string_view slot, LoadingWork work) { LoadingOrder::OfAllFeatures().Fill(slot, std::move(work)); }
};

namespace detail {

template <class Use, class... Args>
Task<> TaskOf(const Use& use, Args&&... args) {
  if constexpr (std::is_same_v<std::invoke_result_t<const Use&, Args...>, Task<>>) {
    return std::invoke(use, std::forward<Args>(args)...);
  } else {
    static_assert(std::is_void_v<std::invoke_result_t<const Use&, Args...>>, "work returns Task<> or nothing");
    std::invoke(use, std::forward<Args>(args)...);
    return Task<>::FromResult();
  }
}

}  // namespace detail

// Work that calls `use` on the object bound to the contract, and fails if there is none. `use` is a method of the
// object or a function that takes it. It may also take the progress sink, and returns a Task<> or nothing.
template <class Contract, class Use>
LoadingWork With(Use use) {
  return [use](Container& container, ProgressSink progress) {
    const std::shared_ptr<Contract> bound = container.Resolve<Contract>();
    if constexpr (std::is_invocable_v<const Use&, Contract&, ProgressSink>) {
      return detail::TaskOf(use, *bound, std::move(progress));
    } else {
      return detail::TaskOf(use, *bound);
    }
  };
}

// Like With, but does nothing while the contract is unbound. Only for steps that wait for an unbuilt feature: change
// each to With when its feature arrives, and delete this function with the last one.
template <class Contract, class Use>
LoadingWork WithIfBound(Use use) {
  return [work = With<Contract>(std::move(use))](Container& container, ProgressSink progress) {
    return container.IsBound<Contract>() ? work(container, std::move(progress)) : Task<>::FromResult();
  };
}

}  // namespace qs::preloader
