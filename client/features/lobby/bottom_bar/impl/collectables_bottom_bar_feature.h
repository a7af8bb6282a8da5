/*
 * Adds an album, an overdrive timer and a click log to the common bottom bar feature. The object
 * outlives its buttons, so the album and its subscriptions stay from one build of the bar to the
 * next, while the countdown is ended with the button in ClearView. The refresh methods can run at
 * any time, with or without a button.
 */
#pragma once

#include <memory>

#include "client/features/collectables/collectables_model.h"
#include "client/features/lobby/bottom_bar/impl/bottom_bar_feature.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_buttons.h"

namespace qs::app {
class IAlarm;
class IAlarmScheduler;
}  // namespace qs::app
namespace qs::collectables {
class CollectablesAnalyticsModel;
class Album;
class ILabOverdriveModel;
class IOpenCollectablesCommand;
class IWildcardsModel;
}  // namespace qs::collectables
namespace qs::localisation {
class ILocalizationManager;
}

namespace qs::lobby {

class CollectablesBottomBarFeature final
    : public BottomBarFeature<BottomBarFeatureType::Collectables, CollectablesBottomBarFeatureButton> {
 public:
  void ClearView() override;

 private:
  void Init() override;
  // Reads the value afresh on each call and needs it to be set, as the pointer is not checked.
  bool GetButtonActiveState() const override { return _collectables.Availability().Value()->IsAvailable(); }
  void UpdateBadgeVisibility() override;
  void Click(const std::string& sourceLocation) override;

  void OnAvailabilityChanged(std::shared_ptr<const collectables::CollectablesAvailability> availability);
  void RefreshWidget();
  void SetUpAlbum();
  void RefreshBadge();
  void RefreshBody();
  void RefreshCountdown();
  void CancelCountdown();

  collectables::ICollectablesModel& _collectables = Inject<collectables::ICollectablesModel>();
  collectables::CollectablesAnalyticsModel& _analytics = Inject<collectables::CollectablesAnalyticsModel>();
  collectables::IOpenCollectablesCommand& _openCollectables = Inject<collectables::IOpenCollectablesCommand>();
  collectables::IWildcardsModel& _wildcards = Inject<collectables::IWildcardsModel>();
  collectables::ILabOverdriveModel& _overdrive = Inject<collectables::ILabOverdriveModel>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  localisation::ILocalizationManager& _texts = Inject<localisation::ILocalizationManager>();
  // The album now subscribed to, kept so that SetUpAlbum can unsubscribe from it; null if there is
  // none.
  std::shared_ptr<const collectables::Album> _album;
  // Null before the first overdrive and after a cancel.
  std::shared_ptr<app::IAlarm> _countdown;
};

}  // namespace qs::lobby
