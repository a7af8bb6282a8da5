#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/promise.h"

namespace qs::collectables {

class TrophyData;

// The four trophies of one season, from bronze to prestige.
struct SeasonTrophiesData {
  std::string SeasonName;
  int SortingOrder = 0;
  bool IsActiveSeason = false;
  std::vector<std::shared_ptr<TrophyData>> Trophies;

  // Null for an unknown rarity.
  std::shared_ptr<TrophyData> GetTrophy(const std::string& rarity) const;
  int SeasonCompletionPercentage() const;
};

// The trophies that the player has won with his cards, and those that he can still win this season.
class ICollectablesTrophiesModel {
 public:
  virtual ~ICollectablesTrophiesModel() = default;

  // The active season first, then in their order.
  virtual const std::vector<std::shared_ptr<SeasonTrophiesData>>& TrophiesData() const = 0;
  virtual bool IsTrophiesAvailable() const = 0;  // the last Refresh has succeeded
  virtual bool HasUnseenTrophies() const = 0;
  virtual const std::string& ActiveSeason() const = 0;
  virtual std::shared_ptr<SeasonTrophiesData> GetSeasonTrophiesData(const std::string& seasonName) const = 0;

  virtual std::shared_ptr<IPromise<>> Refresh() = 0;
  // The player has just won this one, and has not seen it on its shelf.
  virtual void UpdateTrophyAsAchieved(const TrophyData& trophy) = 0;
  virtual void MarkAllTrophiesSeen() = 0;
};

}  // namespace qs::collectables
