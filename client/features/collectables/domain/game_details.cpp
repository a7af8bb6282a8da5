/*
 * Turns the backend's list of game details into a map by game id, and translates box categories
 * from the wire into the shared ones. Both the default category of an entry and those of its bet
 * brackets pass through ToBoxModifierCategory.
 */
#include "client/features/collectables/domain/game_details.h"

#include "api/collectables/records.h"
#include "api/shared/records.h"
#include "base/exception.h"

namespace qs::collectables {

using api::collectables::BoxModCategory;
using api::collectables::IGameDetails;
using api::shared::BoxModifierCategory;

CollectablesGameDetails::CollectablesGameDetails(const std::vector<std::shared_ptr<IGameDetails>>& details) {
  for (const auto& each : details) {
    if (!each || !each->GameIds) return;
    const auto detail = std::make_shared<GameDetail>();
    detail->DefaultBoxModifier = ToBoxModifierCategory(each->DefaultBoxModCategory);
    detail->DefaultPercentageChance = each->DefaultPercentageChance;
    for (const auto& bracket : each->BetUpBrackets) {
      detail->BetUpDetails.push_back({.BetLowerLimit = bracket->BetLowerLimit,
                                      .BetUpperLimit = bracket->BetUpperLimit,
                                      .PercentageChance = bracket->PercentageChance,
                                      .BoxModCategory = ToBoxModifierCategory(bracket->BoxModCategory)});
    }
    // The games of one entry share a single GameDetail: ids 10 and 11 become two keys with the
    // same pointer. An empty list of ids adds nothing, and the loop goes on.
    for (const int gameId : *each->GameIds) {
      // emplace does not overwrite, so a repeated id is noticed even within one entry.
      if (!_details.emplace(gameId, detail).second) {
        throw InvalidOperationException("GameId already has GameDetails assigned.");
      }
    }
  }
}

// The caller shares ownership, so the detail outlives a Reset.
std::shared_ptr<const GameDetail> CollectablesGameDetails::Find(int gameId) const {
  const auto detail = _details.find(gameId);
  return detail == _details.end() ? nullptr : detail->second;
}

BoxModifierCategory ToBoxModifierCategory(std::optional<BoxModCategory> category) {
  if (!category) return BoxModifierCategory::None;
  switch (*category) {
    case BoxModCategory::BoxModified:
      return BoxModifierCategory::BoxModified;
    case BoxModCategory::SpecialItemChance:
      return BoxModifierCategory::SpecialItemChance;
    case BoxModCategory::DefiniteSpecialItem:
      return BoxModifierCategory::DefiniteSpecialItem;
    case BoxModCategory::BundleBox:
      return BoxModifierCategory::BundleBox;
  }
  // Reached only by a value outside the cases above.
  return BoxModifierCategory::None;
}

}  // namespace qs::collectables
