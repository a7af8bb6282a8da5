/*
 * Declares the presenter that sits between the starscapes models and StarscapesHomeView.
 * Initialize and Dispose are the public methods it declares; the rest runs from view events, clock
 * ticks and spawned tasks. Load leads to ShowMap, which hands over to the methods for the
 * constellations and the icons. Little state lasts between those calls: two end times, the revive
 * countdown and a flag for icon failures.
 */
#pragma once

#include <exception>
#include <memory>
#include <optional>

#include "base/container.h"
#include "base/task.h"
#include "client/features/starscapes/home/ui/starscapes_home_view.h"
#include "client/features/starscapes/map_screen_presenter.h"

namespace qs::account {
// The services are held by reference, so these declarations are enough and the header need not
// include the definitions.
class IUserFlagsModel;
}
namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::rewards {
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
}
namespace qs::seasons {
class IOpenSeasonsViewCommand;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::starscapes {

class OpenStarscapesOnBoardingCommand;
class OpenStarscapesSectorCommand;
class ShowTemporalConstellationCommand;
class StarscapesAssetDownloadManager;
class StarscapesHomeModel;
class StarscapesIconAsset;
class StarscapesSeasonalConstellationsModel;
class StarscapesTemporalConstellationsModel;
class StarscapesThemedConstellationsModel;
class StarscapesV2AnalyticsModel;

class StarscapesHomePresenter final : public MapScreenPresenter<StarscapesHomeView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void ListenToView();
  Task<> Load();

  void ShowMap();
  // Does nothing without a current seasonal constellation. The revived satellite depends on that
  // too, and on a completed home sector.
  void ShowSeasonalConstellation(HomeSectorProgress home);
  // Runs from ShowMap and again from OnTimeChanged when a themed constellation ends, so it must
  // also cope with a place that is already filled.
  void ShowThemedConstellation(HomeSectorProgress home);
  void ShowConstellation(std::shared_ptr<TemporalConstellation> constellation, HomeSectorProgress home);
  void ShowRevivedSatellite();
  bool ShouldIntroducePastConstellations(const TemporalConstellation& revived) const;
  void OnReviveEnded();

  Task<> ShowSectorIcon(std::shared_ptr<Sector> sector);
  Task<> ShowConstellationIcon(std::shared_ptr<TemporalConstellation> constellation);
  // Returns null if the player has left, or if the download failed. He is told of a failure.
  Task<std::shared_ptr<const Sprite>> WaitForIcon(Task<std::shared_ptr<StarscapesIconAsset>> download);
  void OnIconFailed(const std::exception_ptr& failure);

  void OnTimeChanged(float);
  // Returns true at the moment when the constellation ends.
  bool UpdateCountdown(std::optional<DateTime>& end, StarscapesTemporalConstellationsModel& model,
                       TemporalConstellationType type);
  // Server time. The checks against end times in this class go through here, so they agree on one
  // clock.
  DateTime Now() const;

  void OpenConstellation(std::shared_ptr<TemporalConstellation> constellation);
  void OnCloseClicked();

  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();
  StarscapesSeasonalConstellationsModel& _seasonal = Inject<StarscapesSeasonalConstellationsModel>();
  StarscapesThemedConstellationsModel& _themed = Inject<StarscapesThemedConstellationsModel>();
  StarscapesAssetDownloadManager& _assets = Inject<StarscapesAssetDownloadManager>();
  StarscapesV2AnalyticsModel& _analytics = Inject<StarscapesV2AnalyticsModel>();
  OpenStarscapesOnBoardingCommand& _openOnBoarding = Inject<OpenStarscapesOnBoardingCommand>();
  OpenStarscapesSectorCommand& _openSector = Inject<OpenStarscapesSectorCommand>();
  ShowTemporalConstellationCommand& _openConstellation = Inject<ShowTemporalConstellationCommand>();
  account::IUserFlagsModel& _userFlags = Inject<account::IUserFlagsModel>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& _refreshRewards =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  // Empty while nothing counts down: before the map is shown, without a constellation, or after
  // its end. UpdateCountdown empties it, and ShowConstellation fills it with a future end.
  std::optional<DateTime> _seasonalEnd;
  std::optional<DateTime> _themedEnd;
  // Null until a revived satellite is shown. The view shares it, but Dispose of the presenter is
  // what ends it.
  std::shared_ptr<widgets::ITimerViewModel> _reviveCountdown;
  bool _hasIconFailed = false;  // one popup is enough for all of them
};

}  // namespace qs::starscapes
