#pragma once

#include <memory>

#include "api/shared/forward.h"

namespace qs::collectables {

class TrophyData;

// A trophy is a currency whose name has four parts: a marker, the season's position, the season and the rarity.
struct CollectablesTrophiesExtension {
  static bool IsCollectablesTrophy(api::shared::ICurrencyAward& award);
  // Returns null if the currency name is not a trophy name, or the award has no value.
  static std::shared_ptr<TrophyData> ParseTrophyAward(api::shared::ICurrencyAward& award);
};

}  // namespace qs::collectables
