/*
 * Switches one place of the carousel between the future image, a loading spinner and a drawing.
 * The status chooses which of two sets of objects is used, and Show then leaves one of the three
 * visible.
 */
#include "client/features/starscapes/timed/ui/seasonal_constellation_element.h"

namespace qs::starscapes {

void SeasonalConstellationElement::SetConstellationType(TemporalConstellationStatus status) {
  _status = status;
  // The roots are switched together, so the set that is not in use stays hidden whatever its own
  // children's state.
  _defaultDisplayElements->RootObject->SetActive(status != TemporalConstellationStatus::Past);
  _pastConstellationDisplayElements->RootObject->SetActive(status == TemporalConstellationStatus::Past);
}

const ConstellationDisplayElementsProperties& SeasonalConstellationElement::Elements() const {
  return _status == TemporalConstellationStatus::Past ? *_pastConstellationDisplayElements : *_defaultDisplayElements;
}

// Expects one of the three objects below; with any other pointer all three would be hidden.
void SeasonalConstellationElement::Show(const GameObject* shown) {
  Owner().SetActive(true);
  for (GameObject* each : {_futureConstellationImage.Get(), Elements().LoadingSpinnerObject.Get(),
                           &Elements().ConstellationView->Owner()}) {
    each->SetActive(each == shown);
  }
}

void SeasonalConstellationElement::DisplayConstellation(
    const TemporalConstellation& constellation,
    const std::shared_ptr<StarscapesConstellationConfiguration>& configuration) {
  const auto& elements = Elements();
  const bool isPresent = _status == TemporalConstellationStatus::Present;
  Show(&elements.ConstellationView->Owner());
  // Away from the centre, only a present constellation keeps its stars and lines.
  elements.Stars->SetActive(_isCenterElement || isPresent);
  elements.Lines->SetActive(_isCenterElement || isPresent);
  // Completion counts only while the constellation is present: a past or revived one is drawn as
  // Locked even if the player completed it.
  elements.ConstellationView->UpdateConstellationView(constellation, configuration,
                                                      !isPresent ? ConstellationItemStatus::Locked
                                                      : constellation.IsCompleted()
                                                          ? ConstellationItemStatus::Complete
                                                          : ConstellationItemStatus::Available);
}

}  // namespace qs::starscapes
