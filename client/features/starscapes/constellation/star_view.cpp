/*
 * Shows a star's progress through its rings, its type displays and a button that reports the
 * star's id. SetStar sets the id and the rings, then goes through UpdateStar for the rest. Show is
 * the one place that switches the locked and completed looks, so both SetStatus and ShowLocked end
 * there.
 */
#include "client/features/starscapes/constellation/star_view.h"

#include "base/exception.h"
#include "client/features/starscapes/constellation/star_items.h"

template class qs::KnownComponent<qs::starscapes::StarView>;
template class qs::KnownComponent<qs::starscapes::ConstellationLine>;

namespace qs::starscapes {

void StarView::OnCreated() {
  _button->Clicked += {this, [this] {
                         if (IsLive()) StarClicked(_id);
                       }};
}

void StarView::SetStar(const Star& star) {
  _id = star.Id();
  // Rounds up, so that an odd planet still gets its ring: 1 or 2 planets give one ring, 3 give
  // two. Rings beyond those in _ringDisplays aren't shown.
  const std::size_t rings = (star.Planets().size() + 1) / 2;
  for (std::size_t i = 0; i < _ringDisplays.size(); ++i) _ringDisplays[i]->SetActive(i < rings);
  UpdateStar(star.Status(), star.Type());
}

void StarView::UpdateStar(StarStatus status, StarType type) {
  SetStatus(status);
  _starChallengeDisplay->SetActive(type == StarType::Challenge);
  _starPrizeDisplay->SetActive(type == StarType::Prize);
}

void StarView::SetStatus(StarStatus status) {
  // Throws before anything is stored or shown, so that UpdateStar leaves the former status and
  // looks in place.
  if (status == StarStatus::Finalized) throw ArgumentOutOfRangeException("A star's status is out of range");
  _status = status;
  Show(/*isLocked=*/false, status == StarStatus::Completed);
}

// Changes the looks only: Status() still returns what the last update set.
void StarView::ShowLocked() { Show(/*isLocked=*/true, /*isCompleted=*/false); }

void StarView::Show(bool isLocked, bool isCompleted) {
  _lockedDisplay->SetActive(isLocked);
  _completedDisplay->SetActive(isCompleted);
  for (const auto& each : _inactiveRings) each->SetActive(!isCompleted);
  for (const auto& each : _activeRings) each->SetActive(isCompleted);
  _button->Interactable = isCompleted;
}

void ConstellationLine::Join(const StarView& from, const StarView& to) {
  LayOutBetweenStars(Owner().Rect(), from.Owner().Rect(), to.Owner().Rect());
}

}  // namespace qs::starscapes
