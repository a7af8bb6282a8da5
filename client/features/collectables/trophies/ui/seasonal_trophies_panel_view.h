#pragma once

#include <memory>

#include "base/event.h"
#include "engine/scene/fields.h"

namespace qs::collectables {

struct SeasonTrophiesData;
class TrophyData;

// The shelf with the trophies of one season. It comes with the season's pictures.
class SeasonalTrophiesPanelView final : public Component {
 public:
  Event<std::shared_ptr<TrophyData>> TrophyButtonClicked;

  RefList<GameObject> TrophyContainers{"_trophyContainers"};  // from bronze to prestige
  Ref<GameObject> ActiveSeasonIndicator{"_activeSeasonIndicator"};

  void SetupView(const SeasonTrophiesData& season);
};

}  // namespace qs::collectables
