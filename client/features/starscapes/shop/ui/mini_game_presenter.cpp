/*
 * Connects the bonus model to a panel that has either a play button or a timer. Changes of the
 * stack count switch the panels, time changes refresh the timer, and a click on play opens the
 * bonus.
 */
#include "client/features/starscapes/shop/ui/mini_game_presenter.h"

#include "client/core/app/time_manager.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {

void MiniGameView::Initialize() {
  _playButton->Clicked += {this, [this] { MinigamePlayClicked(); }};
}

void MiniGameView::SetBonusesCount(std::int64_t count) {
  _buttonPanel->SetActive(count > 0);
  // Exactly one panel is active: 0 shows the timer, 2 the button.
  _timerPanel->SetActive(count < 1);
  _notification->SetQuantityOfPlays(count);
}

void MiniGamePresenter::Initialize() {
  ShowTimeRemaining();
  // The immediate call sets the panels for the current count, before it ever changes.
  _bonus.StackCount().AddListenerAndCallIt({this, &MiniGamePresenter::OnStackCountChanged});
  _time.TimeChanged += {this, &MiniGamePresenter::OnTimeChanged};
  View().MinigamePlayClicked += {this, &MiniGamePresenter::OnPlayClicked};
}

void MiniGamePresenter::ShowTimeRemaining() { View().SetMinigameTimeRemaining(_bonus.TimeToNextReward()); }

void MiniGamePresenter::OnPlayClicked() { _viewManager.OpenView(views::ViewDefinitions::HoldAndSpinBonusView); }

}  // namespace qs::starscapes
