/*
 * Shows a star as a button with one display per status, and reports its id when pressed.
 */
#include "client/features/starscapes/constellation/starscapes_star_view.h"

template class qs::KnownComponent<qs::starscapes::StarscapesStarView>;

namespace qs::starscapes {

void StarscapesStarView::OnCreated() {
  _button->Clicked += {this, [this] {
                         if (IsLive()) StarClicked(_id);
                       }};
}

void StarscapesStarView::SetStar(const Star& star) {
  _id = star.Id();
  UpdateStar(star.Status());
}

// Handles all three statuses, with Incomplete shown as locked. The button works for Completed and
// Finalized stars alike, and at most one display is active at a time.
void StarscapesStarView::UpdateStar(StarStatus status) {
  _status = status;
  _lockedDisplay->SetActive(status == StarStatus::Incomplete);
  _unlockedDisplay->SetActive(false);
  _completedDisplay->SetActive(status == StarStatus::Completed);
  _finalizedDisplay->SetActive(status == StarStatus::Finalized);
  _button->Interactable = status != StarStatus::Incomplete;
}

}  // namespace qs::starscapes
