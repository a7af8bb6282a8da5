/*
 * Turns a constellation into a progress bar and a click event: each Init overload works out the
 * progress in its own way and hands it to Show, or hides the content when it gets null.
 */
#include "client/features/starscapes/home/seasonal_constellation_button.h"

#include <utility>

#include "client/features/starscapes/starscapes_extensions.h"

template class qs::KnownComponent<qs::starscapes::SeasonalConstellationButton>;

namespace qs::starscapes {

void SeasonalConstellationButton::OnCreated() {
  // Reads the member at the time of the click, so a later Init needs no new subscription.
  _button->Clicked += {this, [this] { ClickEvent(_constellation); }};
}

void SeasonalConstellationButton::Init(std::shared_ptr<Constellation> constellation) {
  if (!constellation) return _content->SetActive(false);
  _constellation = std::move(constellation);
  Show(StarscapesExtensions::GetCompletionPercentage(*_constellation));
}

void SeasonalConstellationButton::Init(const std::shared_ptr<TemporalConstellation>& constellation) {
  if (!constellation) return _content->SetActive(false);
  Show(StarscapesExtensions::GetPlanetProgress(*constellation));
}

void SeasonalConstellationButton::Show(float progress) {
  _content->SetActive(true);
  // Showing progress clears the mark, so a caller that wants it sets it after Init.
  SetActiveExclamationMark(false);
  _baseProgressBar->SetProgress(progress);
}

}  // namespace qs::starscapes
