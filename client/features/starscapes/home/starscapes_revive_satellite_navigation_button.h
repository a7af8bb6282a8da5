#pragma once

#include <memory>

#include "client/features/starscapes/constellation/badge_notification_widget.h"
#include "client/features/starscapes/data/temporal_constellation.h"
#include "client/features/starscapes/home/starscapes_revived_satellite.h"
#include "client/gui/widgets/expirable_timer_view.h"
#include "engine/ui/button.h"

namespace qs::starscapes {

enum class RevivedNavigationButtonState { Revived, Expired, Completed, Hidden };

// Leads to the revived constellation while the player looks at another one.
class StarscapesReviveSatelliteNavigationButton final : public Component {
 public:
  Ref<qs::Button> Button{"_revivedButton"};

  // Call it once.
  void Configure(std::shared_ptr<TemporalConstellation> revived, std::shared_ptr<widgets::ITimerViewModel> countdown);
  // Hidden doesn't replace the state that the button shows when it returns.
  void UpdateWidget(RevivedNavigationButtonState state);
  void DisableNavigation() { UpdateWidget(RevivedNavigationButtonState::Hidden); }
  // With the id of the constellation that the player looks at.
  void UpdateNavigationButtonsVisibility(int constellationId);

 private:
  void OnTimerExpired() { UpdateWidget(RevivedNavigationButtonState::Expired); }
  void OnConstellationCompleted(const Constellation&) { UpdateWidget(RevivedNavigationButtonState::Completed); }
  void OnGemsSufficientUpdated(const Constellation&);

  Ref<widgets::ExpirableTimerView> _expirableTimerView{"_expirableTimerView"};
  Ref<BadgeNotificationWidget> _badge{"_badge"};
  Ref<StarscapesRevivedSatellite> _revivedSatellite{"_revivedSatellite"};

  RevivedNavigationButtonState _state = RevivedNavigationButtonState::Revived;
  std::shared_ptr<TemporalConstellation> _revivedConstellation;
  std::shared_ptr<widgets::ITimerViewModel> _countdown;
};

}  // namespace qs::starscapes
