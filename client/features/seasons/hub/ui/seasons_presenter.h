/*
 * Connects the seasons screen with the models behind it: season, tiers, boosts, challenges,
 * wallets and star map. BaseClosablePresenter ties it to a SeasonsView, and PayloadKeeper to the
 * payload that carries the state to open. The view raises events and takes finished values, so
 * decisions about what to show belong on this side. The view also expects a fixed order of calls:
 * Configure, then ConfigureSubViews, then OpenState, since each step relies on state that the one
 * before it has set.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "client/core/app/ui_state.h"
#include "client/features/seasons/hub/ui/seasons_view.h"
#include "client/features/wallet/currency_type.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::analytics {
// Forward declarations are enough in this header because the models are held by reference. Code
// that calls them needs their full headers.
class IQsAnalyticsModel;
}
namespace qs::app {
class IApplicationModel;
class ICatchUp;
class ITimeManager;
}  // namespace qs::app
namespace qs::missions {
class IMissionsHubAnalyticsModel;
class IMissionsHubModel;
}  // namespace qs::missions
namespace qs::network {
class IDataRouterService;
}
namespace qs::rewards {
class ITierRewardsModel;
class IZarnelBoostsModel;
struct RewardTier;
}  // namespace qs::rewards
namespace qs::starscapes {
class IStarscapesPreviousLocationModel;
class IStarscapesProviderModel;
class OpenStarscapesSectorCommand;
class ShowPlanetShopCommand;
class ShowTemporalConstellationCommand;
class StarscapesHomeModel;
class StarscapesSeasonalConstellationsModel;
class StarscapesSectorModel;
class StarscapesShopModel;
}  // namespace qs::starscapes
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IWalletsModel;
}
namespace qs::zarnel {
class IFrenzyMissionTutorialManager;
class IOpenZarnelStrikesCommand;
class IZarnelStrikesModel;
class ZarnelTiersAnalyticsModel;
}  // namespace qs::zarnel

namespace qs::seasons {

class ISeasonAssetsDownloadManager;
class ISeasonalChallengesModel;
class ISeasonModel;

// When the player closes the screen, it leads back to where he came from.
class SeasonsPresenter final : public views::BaseClosablePresenter<SeasonsView>,
                               public views::PayloadKeeper<app::OpenStatePayload> {
 public:
  // The references below are bound while the object is constructed, so they can be used from here
  // on.
  void Initialize() override;
  void Dispose() override;

 protected:
  void OnTransitionInFinished() override;
  void CloseView() override;

 private:
  void ListenToView();
  // The view has two layouts for this, and each switches the other off: SetLastTierState for the
  // top tier and SetTierInProgressState while a next tier exists.
  void ShowTier(std::shared_ptr<rewards::RewardTier> current);
  // The balance stays 64 bits wide, the type that GetProgressToNextTier takes, so nothing is cut
  // off on the way to the progress bar.
  void OnDisplayBalanceChanged(wallet::CurrencyType currency, std::int64_t balance);
  // GetTimeLeft has two kinds of result, and the view has a method for each: SetSeasonTimeLeft for
  // a time and SetSeasonTimeLocked for nullopt.
  void ShowTimeLeft(float);
  void ShowBoost();
  void ShowBoostInfo();
  // The view drops the count unless Configure has switched the seasonal challenges on, so a count
  // passed earlier is lost.
  void ShowUnclaimedMilestones();
  void ShowConstellation();
  void ShowUncollectedRewards();
  void OnFrenzyTutorialStarted();

  void OpenSeasonalConstellation();
  // Returns true if that takes this screen's place.
  bool ReturnToPreviousScreen();

  // These references own nothing and cannot be bound again, so the injected objects must outlive
  // the presenter. They are bound in the order of declaration.
  ISeasonAssetsDownloadManager& _assets = Inject<ISeasonAssetsDownloadManager>();
  ISeasonalChallengesModel& _challenges = Inject<ISeasonalChallengesModel>();
  ISeasonModel& _seasons = Inject<ISeasonModel>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  missions::IMissionsHubAnalyticsModel& _hubAnalytics = Inject<missions::IMissionsHubAnalyticsModel>();
  missions::IMissionsHubModel& _hub = Inject<missions::IMissionsHubModel>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  rewards::ITierRewardsModel& _tiers = Inject<rewards::ITierRewardsModel>();
  rewards::IZarnelBoostsModel& _boosts = Inject<rewards::IZarnelBoostsModel>();
  starscapes::IStarscapesPreviousLocationModel& _previousLocation =
      Inject<starscapes::IStarscapesPreviousLocationModel>();
  starscapes::IStarscapesProviderModel& _starscapes = Inject<starscapes::IStarscapesProviderModel>();
  starscapes::OpenStarscapesSectorCommand& _openSector = Inject<starscapes::OpenStarscapesSectorCommand>();
  starscapes::ShowPlanetShopCommand& _showPlanetShop = Inject<starscapes::ShowPlanetShopCommand>();
  starscapes::ShowTemporalConstellationCommand& _showConstellation =
      Inject<starscapes::ShowTemporalConstellationCommand>();
  starscapes::StarscapesHomeModel& _starMap = Inject<starscapes::StarscapesHomeModel>();
  starscapes::StarscapesSeasonalConstellationsModel& _constellations =
      Inject<starscapes::StarscapesSeasonalConstellationsModel>();
  starscapes::StarscapesSectorModel& _sectors = Inject<starscapes::StarscapesSectorModel>();
  starscapes::StarscapesShopModel& _planetShop = Inject<starscapes::StarscapesShopModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  zarnel::IFrenzyMissionTutorialManager& _frenzyTutorial = Inject<zarnel::IFrenzyMissionTutorialManager>();
  zarnel::IOpenZarnelStrikesCommand& _openStrikes = Inject<zarnel::IOpenZarnelStrikesCommand>();
  zarnel::IZarnelStrikesModel& _strikes = Inject<zarnel::IZarnelStrikesModel>();
  zarnel::ZarnelTiersAnalyticsModel& _tiersAnalytics = Inject<zarnel::ZarnelTiersAnalyticsModel>();
};

}  // namespace qs::seasons
