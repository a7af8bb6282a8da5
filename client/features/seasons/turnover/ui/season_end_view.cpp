/*
 * Holds the accept button back for a countdown and then passes on a single press.
 */
#include "client/features/seasons/turnover/ui/season_end_view.h"

#include "client/core/utils/timing/timer.h"

namespace qs::seasons {

void SeasonEndView::Initialize() {
  AcceptButton->Clicked += {this, &SeasonEndView::OnAccepted};
  AcceptButton->Interactable = false;
}

void SeasonEndView::Configure(const std::string& lastTierName, int delayInSeconds) {
  ReachedTierLabel->Translate({}, {lastTierName});
  _secondsLeft = delayInSeconds;
  AcceptButtonText->Translate("POPUP:SEASON_END_DELAY_TIMER", {_secondsLeft});
  // Ticks once a second. A delay of 3 shows 3 at once, then 2 and 1, and the third tick enables
  // the button.
  utils::SetInterval(*this, {this, &SeasonEndView::CountDown}, 1, delayInSeconds);
}

void SeasonEndView::CountDown() {
  if (--_secondsLeft > 0) return AcceptButtonText->Translate("POPUP:SEASON_END_DELAY_TIMER", {_secondsLeft});
  AcceptButtonText->Translate("POPUP:SEASON_END_CONFIRM_BUTTON");
  AcceptButton->Interactable = true;
}

void SeasonEndView::OnAccepted() {
  // Locked before the event goes out, so that a second press can't start the season update twice.
  AcceptButton->Interactable = false;
  AcceptButtonClicked();
}

}  // namespace qs::seasons
