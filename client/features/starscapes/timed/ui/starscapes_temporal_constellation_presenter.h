/*
 * Declares a presenter that works on positions in a time-sorted list of constellations, and two
 * variants that differ in the model they pass to it. Initialize returns while the load may still
 * be running, and OnLoaded then fills in the list and the positions. A payload has to be set
 * before that, because it is read once, at the end of the load. From then on, view events and
 * clock ticks move the positions and redraw what depends on them.
 */
#pragma once

#include <exception>
#include <memory>

#include "base/container.h"
#include "base/task.h"
#include "client/features/starscapes/map_screen_presenter.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"
#include "client/features/starscapes/timed/ui/starscapes_temporal_constellation_view.h"
#include "client/gui/views/payload.h"

namespace qs::seasons {
// Forward declarations are enough here and below, because the presenter holds these types by
// reference.
class IOpenSeasonsViewCommand;
}
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::zarnel {
class IExtraTiersV2Model;
}

namespace qs::starscapes {

class ShowPlanetShopCommand;
class StarscapesAssetDownloadManager;
class StarscapesHomeModel;
class StarscapesV2AnalyticsModel;

class StarscapesTemporalConstellationPresenter
    : public MapScreenPresenter<StarscapesTemporalConstellationView>,
      public views::IPayloadReceiver<std::shared_ptr<TemporalConstellation>> {
 public:
  // The model is kept as a reference and must outlive the presenter.
  explicit StarscapesTemporalConstellationPresenter(StarscapesTemporalConstellationsModel& model) : _model(model) {}

  // The constellation that the player wants to see first.
  void SetPayload(std::shared_ptr<TemporalConstellation> constellation) override { _wanted = std::move(constellation); }
  void Initialize() override;

 private:
  // At turns this into null, so a missing position and one past the end are handled alike.
  static constexpr int kNowhere = -1;  // in the list of constellations

  void ListenToView();
  Task<> Load();
  void OnLoaded();
  void StartReviveCountdown();

  // Null outside the list.
  std::shared_ptr<TemporalConstellation> At(int index) const;
  int IndexOf(const std::shared_ptr<TemporalConstellation>& constellation) const;
  // Not const, because it also refreshes _isCurrentOver.
  int FindCurrent();
  TemporalConstellationStatus StatusOf(const std::shared_ptr<TemporalConstellation>& constellation) const;
  DateTime Now() const;

  void ShowAll();
  void ShowActive();
  void UpdateScrollLimits();
  void UpdateNavigationButtons();
  void FillCarousel();
  // The constellation is taken by value, so that the coroutine keeps it alive across its await
  // even if the list changes.
  Task<> ShowDrawing(std::size_t slot, std::shared_ptr<TemporalConstellation> constellation, int filling);
  void OnDrawingFailed();

  void OnScroll(int direction);
  void OnScrollEnded();
  void FadeTo(int index);
  void OnFadeOutEnded();
  void OnFadeInEnded();
  void OnNavigateToRevived();

  void OnCurrentCompleted(const Constellation&);
  // Redraws the panel and stays there, whereas completing the current constellation also leads on
  // to the next one.
  void OnRevivedCompleted(const Constellation&) { ShowActive(); }
  void ShowNext();

  void OnTimeChanged(float);
  // May leave _current at kNowhere, so FindCurrent has to follow and assign it again, as
  // OnTimeChanged does.
  void EndCurrentIfOver();

  void BuyPlanets(const std::shared_ptr<TemporalConstellation>& constellation);
  void OnCloseClicked();
  void LeaveForHome();

  StarscapesTemporalConstellationsModel& _model;
  ShowPlanetShopCommand& _showPlanetShop = Inject<ShowPlanetShopCommand>();
  StarscapesAssetDownloadManager& _assets = Inject<StarscapesAssetDownloadManager>();
  StarscapesHomeModel& _home = Inject<StarscapesHomeModel>();
  StarscapesV2AnalyticsModel& _analytics = Inject<StarscapesV2AnalyticsModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  zarnel::IExtraTiersV2Model& _extraTiers = Inject<zarnel::IExtraTiersV2Model>();

  // If this is null or not in the loaded list, the current constellation is shown first.
  std::shared_ptr<TemporalConstellation> _wanted;
  TemporalConstellationList _constellations;  // in the order of their times
  int _current = kNowhere;
  // Set once after the load, while _current is looked up again on clock ticks.
  int _revived = kNowhere;
  int _active = kNowhere;  // the one that the player looks at
  // How the panel shows it.
  TemporalConstellationStatus _shownStatus = TemporalConstellationStatus::Past;
  // The current constellation was over before the player came, so its end must not lead him away from what he sees.
  bool _isCurrentOver = false;
  int _filling = 0;  // counts how often the carousel was filled, so that a late drawing is left out
};

// The model is injected here and handed down, so the base needs no knowledge of the kind it shows.
class StarscapesSeasonalConstellationPresenter final : public StarscapesTemporalConstellationPresenter {
 public:
  StarscapesSeasonalConstellationPresenter()
      : StarscapesTemporalConstellationPresenter(Inject<StarscapesSeasonalConstellationsModel>()) {}
};

class StarscapesThemedConstellationPresenter final : public StarscapesTemporalConstellationPresenter {
 public:
  StarscapesThemedConstellationPresenter()
      : StarscapesTemporalConstellationPresenter(Inject<StarscapesThemedConstellationsModel>()) {}
};

}  // namespace qs::starscapes
