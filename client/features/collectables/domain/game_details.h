#pragma once

#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "api/collectables/forward.h"
#include "api/shared/forward.h"

namespace qs::collectables {

// The chance of a better box for bets in this range.
struct BetUpDetail {
  int BetLowerLimit = 0;
  int BetUpperLimit = 0;
  float PercentageChance = 0;
  api::shared::BoxModifierCategory BoxModCategory{};
};

struct GameDetail {
  api::shared::BoxModifierCategory DefaultBoxModifier{};
  float DefaultPercentageChance = 0;
  std::vector<BetUpDetail> BetUpDetails;
};

// The boxes that each slot game gives.
class CollectablesGameDetails final {
 public:
  CollectablesGameDetails() = default;
  // Stops at the first entry without games. Throws InvalidOperationException if a game is listed twice.
  explicit CollectablesGameDetails(const std::vector<std::shared_ptr<api::collectables::IGameDetails>>& details);

  // Null if there are none for that game.
  std::shared_ptr<const GameDetail> Find(int gameId) const;
  bool Contains(int gameId) const { return _details.contains(gameId); }
  void Reset() { _details.clear(); }

 private:
  std::unordered_map<int, std::shared_ptr<const GameDetail>> _details;
};

// An ordinary box has no category on the wire.
api::shared::BoxModifierCategory ToBoxModifierCategory(std::optional<api::collectables::BoxModCategory> category);

}  // namespace qs::collectables
