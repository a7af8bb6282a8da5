/*
 * Declares a passive view and the presenter that fills it. The presenter takes the stack count and
 * the remaining time from the bonus model and hands them to the view, and the view sends back
 * nothing but the click on its play button.
 */
#pragma once

#include <cstdint>

#include "client/features/starscapes/minigame_available_notification.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "engine/ui/button.h"

namespace qs::app {
class ITimeManager;
}
namespace qs::bonuses {
class IZarnelBonusModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::starscapes {

// Leads to the hold-and-spin bonus, or shows when the next one is ready.
class MiniGameView final : public views::SubView {
 public:
  // Raised by the play button. The view doesn't open the bonus itself.
  Event<> MinigamePlayClicked;

  void Initialize() override;

  void SetBonusesCount(std::int64_t count);
  void SetMinigameTimeRemaining(TimeSpan remaining) { _timer->SetTime(remaining); }

 private:
  Ref<Button> _playButton{"_playButton"};
  Ref<widgets::BaseDisplayTimer> _timer{"_baseDisplayTimer"};
  Ref<GameObject> _buttonPanel{"_buttonPanel"};
  Ref<GameObject> _timerPanel{"_timerPanel"};
  Ref<MinigameAvailableNotification> _notification{"_minigameAvailableNotification"};
};

class MiniGamePresenter final : public views::BasePresenter<MiniGameView> {
 public:
  void Initialize() override;

 private:
  void ShowTimeRemaining();
  // Ignores the passed value and asks the bonus model for the remaining time again, so the timer
  // can't drift away from the model.
  void OnTimeChanged(float) { ShowTimeRemaining(); }
  void OnStackCountChanged(std::int64_t count) { View().SetBonusesCount(count); }
  void OnPlayClicked();

  app::ITimeManager& _time = Inject<app::ITimeManager>();
  bonuses::IZarnelBonusModel& _bonus = Inject<bonuses::IZarnelBonusModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::starscapes
