/*
 * Derives the look of each star from the progress of its constellation, and places and colours the
 * lines between stars.
 */
#include "client/features/starscapes/constellation/star_items.h"

#include <cmath>
#include <numbers>
#include <string>

#include "client/features/starscapes/data/constellation.h"

namespace qs::starscapes {

// A star is open if the one before it isn't Incomplete, and the first is open from the start. With
// a Completed star followed by two Incomplete ones, the result is Available, Available, Locked.
// Complete appears only when the whole constellation is completed, and then for all its stars.
std::vector<StarItemStatus> StarStatusesOf(const Constellation& constellation) {
  std::vector<StarItemStatus> statuses;
  bool canPlay = true;
  for (const auto& star : constellation.Stars()) {
    statuses.push_back(constellation.IsCompleted() ? StarItemStatus::Complete
                       : canPlay                   ? StarItemStatus::Available
                                                   : StarItemStatus::Locked);
    canPlay = star->Status() != StarStatus::Incomplete;
  }
  return statuses;
}

void StarLooks::SetStatus(StarItemStatus status) {
  _status = status;
  _locked->SetActive(status == StarItemStatus::Locked);
  _available->SetActive(status == StarItemStatus::Available);
  _complete->SetActive(status == StarItemStatus::Complete);
}

// The angle comes from world positions, but the length from local ones, since the line's size is
// in local units. For stars at (0, 0) and (30, 40) the line is 50 long and turned by about 53
// degrees. The line must have its pivot at its starting end to reach the second star.
void LayOutBetweenStars(RectTransform& line, const RectTransform& from, const RectTransform& to) {
  const Vector3 direction = to.Position() - from.Position();
  line.SetPosition(from.Position());
  line.SetLocalEuler({0, 0, std::atan2(direction.Y, direction.X) * 180 / std::numbers::pi_v<float>});
  const Vector3 distance = to.LocalPosition() - from.LocalPosition();
  line.SetSize(Axis::Horizontal, std::sqrt(Dot(distance, distance)));
}

// Both stars need their position and status before this call, as the line copies them once and
// doesn't follow later changes.
void StarLineItem::Join(const StarItem& from, const StarItem& to) {
  LayOutBetweenStars(Owner().Rect(), from.Owner().Rect(), to.Owner().Rect());
  SetStatus(from.Status() == StarItemStatus::Locked ? StarItemStatus::Locked : to.Status());
}

void StarInProgressItem::Configure(const Star& star) {
  _planetProgressText->SetText(std::to_string(star.CompletedPlanets()) + "/" + std::to_string(star.TotalPlanets()));
}

}  // namespace qs::starscapes
