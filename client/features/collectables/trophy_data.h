#pragma once

#include <string>
#include <utility>

#include "base/event.h"
#include "base/object.h"

namespace qs::collectables {

// A trophy of one season in one rarity. A trophy that is already achieved when first read counts as seen.
class TrophyData final : public Object {
 public:
  TrophyData(std::string seasonId, std::string rarity, bool isAchieved)
      : SeasonId(std::move(seasonId)), Rarity(std::move(rarity)), IsAchieved(isAchieved), IsSeen(isAchieved) {}

  Event<TrophyData&> TrophySeen;

  void MarkTrophyAsAchieved() { IsAchieved = true; }
  void MarkTrophyAsSeen() {
    IsSeen = true;
    TrophySeen(*this);
  }

  const std::string SeasonId;
  const std::string Rarity;
  bool IsAchieved;
  bool IsSeen;
};

}  // namespace qs::collectables
