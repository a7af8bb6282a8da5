/*
 * Shows the state that an objective's games share: locked, current, and the points needed.
 * SetObjective adds the artwork to what SetObjectiveTexts sets, so an item without a single
 * artwork can use the latter alone. The icon is that of the first game, whichever game is current.
 */
#include "client/features/missions/screen/items/mission_list_item_properties.h"

#include <algorithm>

#include "client/core/utils/currency_format_util.h"
#include "client/features/missions/screen/items/load_game_icon.h"

namespace qs::missions {
namespace {

Task<std::shared_ptr<Sprite>> IconOf(const ActiveObjective& objective) {
  if (!objective.Games.empty()) return objective.Games.front()->GameIcon();
  // A failed task instead of a throw lets LoadGameIcon handle a missing game like a failed load,
  // with its marker and a warning.
  return Task<std::shared_ptr<Sprite>>::FromFailure(
      std::make_exception_ptr(InvalidOperationException("the objective has no game")));
}

}  // namespace

void MissionListItemProperties::SetObjective(const ActiveObjective& objective) {
  SetObjectiveTexts(objective);
  Spawn(LoadGameIcon(IconOf(objective), MissionArtwork, MissionArtworkSpinner, MissionArtworkLoadFailed));
}

void MissionListItemProperties::SetObjectiveTexts(const ActiveObjective& objective) {
  const bool isLocked = AreAllGamesLocked(objective);
  ObjectiveNameText->SetText(objective.Objective->Description);
  ContentCanvasGroup->SetAlpha(isLocked ? *DisabledAlpha : 1);
  const bool isCurrent = std::ranges::any_of(objective.Games, &GameInfo::IsCurrentGame);
  for (const auto& each : CurrentGameHighlightedObjects) each->SetActive(isCurrent);
  ObjectiveDetailPanel->SetActive(objective.Objective->Status != MissionObjectiveStatusType::Completed);
  ObjectiveLockedPanel->SetActive(isLocked);
  // An objective without games is locked but has no points, so the text stays as it was. Locked
  // games that need 500 and 200 points show 200.
  if (const auto points = ZarnelToUnlock(objective); isLocked && points) {
    TargetValue->SetText(utils::CurrencyFormatUtil::Format(*points, false));
  }
}

bool MissionListItemProperties::AreAllGamesLocked(const ActiveObjective& objective) {
  return std::ranges::all_of(objective.Games, &GameInfo::IsLocked);
}

std::optional<int> MissionListItemProperties::ZarnelToUnlock(const ActiveObjective& objective) {
  // The end iterator means that there are no games and must not be dereferenced.
  const auto found = std::ranges::min_element(objective.Games, {}, &GameInfo::ZarnelRequired);
  return found == objective.Games.end() ? std::nullopt : std::optional((*found)->ZarnelRequired);
}

}  // namespace qs::missions
