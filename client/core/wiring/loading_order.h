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

// A feature's work during loading, which runs at the start and after every soft restart. Loading awaits the task; if
// the task fails, loading stops with an error popup. Only the LobbyDownloads steps get a progress sink.
using LoadingWork = std::function<Task<>(Container&, ProgressSink)>;
using LoadingSlots = SlotTable<LoadingWork>;

// The order in which the client loads. PreloaderPresenter runs all tables but the first, from top to bottom, and
// advances the progress bar between them. An empty slot stops the start.
struct LoadingOrder {
  // Before the loading screen opens.
  LoadingSlots LoadingScreenSkin{"PreloaderFeatureSkinBundle"};

  // After the response to the init request.
  LoadingSlots Analytics{"AnalyticsEventService"};
  LoadingSlots Connections{"WistleModel", "MessagingService"};
  LoadingSlots DeviceInfo{"DeviceInfoService"};  // not awaited
  LoadingSlots LocaleAssets{"LocalisationAssetsModel"};
  LoadingSlots FixedJackpotTickers{"JackpotTickersProvider"};  // not awaited; a failure only logs a warning
  LoadingSlots PlayerNotices{"ProcessPlayerNoticesCommand"};   // also runs for a blocked account
  LoadingSlots GdprStatus{"CheckGdprStatusCommand"};
  LoadingSlots IdfaStatus{"IdfaModel"};                                  // on iOS
  LoadingSlots CloudAuthentication{"AssetSourceAuthenticationManager"};  // if bundles come from cloud storage
  LoadingSlots Services{"AppChargeDeepLinkValidator", "StartupServicesCommand"};

  // None of these is awaited.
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
      "JackpotTowerModel",      // also starts its trade model, if the tower's flag is on
      "DailySupremeSpinModel",  // if the daily spin is available
      "StarscapesHomeModel",    // if version 2 of the feature is on
      "CharmsModel",            // also starts the shards trade model, if the feature is on
      "MissionsModel",          // reports a failure as QsError::GetMissionsFailed, without a popup
      "StashesModel",
  };
  LoadingSlots Tutorials{"InitialiseTutorialsCommand"};
  // Started twice, before and after Games. If a step throws, the exception is dropped and the later steps are skipped.
  LoadingSlots AssetDownloads{"DialADealModel", "PaymentReceiptModel"};
  LoadingSlots Games{"SlotGameService"};
  LoadingSlots Jackpots{"JackpotsManager"};

  // Run in parallel, each with a quarter of the downloads' range of the progress bar. Monitoring uses these names.
  LoadingSlots LobbyDownloads{
      "DownloadLobbyAssets",  // the bundle "main": from the package, or for Etc2 from the group "lobbyassets"
      "DownloadSeasonAssets",
      "DownloadCelebrationAssets",
      "DownloadFtueNextGenAssets",
  };
  LoadingSlots AfterLobbyDownloads{
      "PiggyBankAssetsModel",
      "TutorialModel",
      "TutorialV3Model",  // this step and the next run only if IFtueNextGenModel is off
      "TutorialManager",
  };
  LoadingSlots FeatureSkins{"FeatureSkinsModel"};  // loads cached blocking skins, starts the downloads
  LoadingSlots GameTileGroups{"LoadGameTileGroupsConfigurationCommand"};
  LoadingSlots LobbyTiles{"LobbyTilesProvider"};  // after the offer to sign in

  std::vector<LoadingSlots*> Tables();
  // Throws if the slot is unknown or already filled.
  void Fill(std::string_view slot, LoadingWork work);

  // The shared order that every LoadingStep fills.
  static LoadingOrder& OfAllFeatures();
};

// Fills a slot at program load. A feature defines its steps in its installer's .cpp. An unknown or already filled slot
// aborts the program with the slot's name.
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

}  // namespace qs::preloader
