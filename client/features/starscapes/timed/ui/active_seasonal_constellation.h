/*
 * Declares the panel that describes one constellation of the carousel, and the buy button inside
 * it. A click travels from the engine's button through BuyPlanetsButton to the panel, which adds
 * the constellation and passes it on to its own subscribers. The panel doesn't work out the status
 * when time passes: its owner sets it, except when the countdown of a revival expires.
 */
#pragma once

#include <memory>

#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/features/starscapes/constellation/badge_notification_widget.h"
#include "client/features/starscapes/timed/ui/temporal_constellation_status.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "client/gui/widgets/expirable_timer_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"

namespace qs::starscapes {

class BuyPlanetsButton final : public Component {
 public:
  Event<> Clicked;

 private:
  void OnCreated() override {
    _button->Clicked += {this, [this] { Clicked(); }};
  }

  Ref<Button> _button{"_button"};
};

// Describes the constellation that the player looks at.
class ActiveSeasonalConstellation final : public Component {
 public:
  // Carries the constellation last given to SetConstellation.
  Event<std::shared_ptr<TemporalConstellation>> BuyPlanetsClicked;

  // The constellation must not be null, as it is read at once. The status is taken as given and
  // not checked against the constellation's dates.
  void SetConstellation(std::shared_ptr<TemporalConstellation> constellation, TemporalConstellationStatus status);
  // Does nothing unless the constellation is present and not yet completed, so it can be called
  // whatever is shown.
  void UpdateTime(DateTime now);
  // A revived constellation becomes a past one when the countdown expires.
  void SetReviveTimer(std::shared_ptr<widgets::ITimerViewModel> countdown);
  void SetSeasonResetLocalisationString();

 private:
  void OnCreated() override;
  // Needs a constellation to be set. It decides on every part anew, so it can follow any earlier
  // state.
  void ShowParts();
  void OnReviveTimeExpired();

  Ref<Text> _name{"_name"};
  Ref<rewards::RewardsListView> _rewardsListView{"_rewardsListView"};
  Ref<BuyPlanetsButton> _buyPlanetsButton{"_buyPlanetsButton"};
  Ref<BadgeNotificationWidget> _notificationBadge{"_notificationBadge"};
  Ref<widgets::VerboseTimer> _timer{"_timer"};
  Ref<GameObject> _timerObject{"_timerObject"};
  Ref<widgets::Localizable> _timerPrefix{"_timerPrefix"};
  Ref<widgets::ExpirableTimerView> _revivedExpirableTimerView{"_revivedExpirableTimerView"};
  Ref<GameObject> _revivedTimerObject{"_revivedTimerObject"};
  Ref<GameObject> _completedText{"_completedText"};
  Ref<GameObject> _completedGlow{"_completedGlow"};
  Ref<GameObject> _expiredText{"_expiredText"};
  Ref<GameObject> _progressBarObject{"_progressBarObject"};
  Ref<widgets::BaseProgressBar> _progressBar{"_progressBar"};
  Ref<Text> _progressBarText{"_progressBarText"};
  Ref<GameObject> _nextSeasonTextObject{"_nextSeasonTextObject"};
  Ref<GameObject> _futureThemedConstellationTextObject{"_futureThemedConstellationTextObject"};

  std::shared_ptr<TemporalConstellation> _constellation;
  // Starting as Past lets UpdateTime and OnReviveTimeExpired return before they touch the
  // constellation, which is null until the first SetConstellation.
  TemporalConstellationStatus _status = TemporalConstellationStatus::Past;
};

}  // namespace qs::starscapes
