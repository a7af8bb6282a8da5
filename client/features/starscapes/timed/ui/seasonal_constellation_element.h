/*
 * Declares a place of the carousel and the two sets of objects it can draw with.
 * SetConstellationType picks the set, and the Display methods then work on that set alone, which
 * is why the type must be set first whenever the status changes.
 */
#pragma once

#include <memory>

#include "client/features/starscapes/constellation/starscapes_constellation_view.h"
#include "client/features/starscapes/timed/ui/temporal_constellation_status.h"

namespace qs::starscapes {

struct ConstellationDisplayElementsProperties {
  Ref<GameObject> RootObject{"RootObject"};
  Ref<StarscapesConstellationView> ConstellationView{"ConstellationView"};
  Ref<GameObject> LoadingSpinnerObject{"LoadingSpinnerObject"};
  Ref<GameObject> Stars{"Stars"};
  Ref<GameObject> Lines{"Lines"};
};

// A place of the carousel. It draws past constellations in their own way.
class SeasonalConstellationElement final : public Component {
 public:
  // Call it before the others.
  void SetConstellationType(TemporalConstellationStatus status);
  // The future image belongs to neither set, but the spinner and drawing of the current set are
  // hidden along with it.
  void DisplayFutureConstellation() { Show(_futureConstellationImage.Get()); }
  void DisplayLoadingState() { Show(Elements().LoadingSpinnerObject.Get()); }
  void DisplayConstellation(const TemporalConstellation& constellation,
                            const std::shared_ptr<StarscapesConstellationConfiguration>& configuration);

 private:
  // The past set for Past, the default set for every other status, Revived included.
  const ConstellationDisplayElementsProperties& Elements() const;
  void Show(const GameObject* shown);

  Setting<bool> _isCenterElement{"_isCenterElement"};
  Ref<GameObject> _futureConstellationImage{"_futureConstellationImage"};
  Record<ConstellationDisplayElementsProperties> _defaultDisplayElements{"_defaultDisplayElements"};
  Record<ConstellationDisplayElementsProperties> _pastConstellationDisplayElements{"_pastConstellationDisplayElements"};

  // Matches the default set, which Elements returns until a status is given.
  TemporalConstellationStatus _status = TemporalConstellationStatus::Present;
};

}  // namespace qs::starscapes
