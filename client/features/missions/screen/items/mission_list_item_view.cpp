/*
 * Fills a single-game daily item and decides which game its button plays. The choice is made once,
 * when SetCallToActionButton runs, and the click handler keeps the chosen id, so repeated clicks
 * lead to the same game until the item is set up again.
 */
#include "client/features/missions/screen/items/mission_list_item_view.h"

#include <algorithm>

#include "client/features/missions/mission_reward_multiplier.h"
#include "engine/device/random.h"
#include "engine/platform.h"

namespace qs::missions {
namespace {

// Null if all games are locked.
const GameInfo* ChooseGame(const ActiveObjective& objective) {
  const auto current = std::ranges::find_if(objective.Games, &GameInfo::IsCurrentGame);
  if (current != objective.Games.end()) return current->get();

  std::vector<const GameInfo*> unlocked;
  for (const auto& each : objective.Games) {
    if (!each->IsLocked) unlocked.push_back(each.get());
  }
  if (unlocked.empty()) return nullptr;
  const int count = static_cast<int>(unlocked.size());
  // The upper bound is exclusive, so three games give an index from 0 to 2. A single game needs no
  // random number.
  return unlocked[static_cast<std::size_t>(count > 1 ? Platform::Get<IRandom>().Integer(0, count) : 0)];
}

}  // namespace

void MissionListItemView::Initialize(const std::shared_ptr<ActiveObjective>& objective,
                                     const std::shared_ptr<const MissionRewardMultiplier>& multiplier,
                                     const TemplateRef<GameObject>&, bool) {
  SetObjective(*objective);
  RewardsScrollView->SetRewards(rewards::WrappedRewardExtension::ToWrappedRewards(objective->Objective->Rewards),
                                multiplier);
  ObjectiveProgress->SetProgress(objective->Progress);
  CallToActionButton->Owner().SetActive(!AreAllGamesLocked(*objective));
  SetCallToActionButton(*objective, *CallToActionButton);
}

void MissionListItemView::SetCallToActionButton(const ActiveObjective& objective, Button& button) {
  if (const GameInfo* game = ChooseGame(objective)) {
    // Clearing first leaves one handler after a repeated setup, so a click isn't reported twice.
    button.Clicked.Clear();
    button.Clicked += {this, [this, id = game->GameId] { OnGameSelected(id); }};
  }
  // Cleared even if no points follow, so no tooltip of an earlier objective remains.
  LockedButton->Clicked.Clear();
  if (const auto points = ZarnelToUnlock(objective)) {
    LockedButton->Clicked += {this, [this, points] { ShowZarnelLockedTooltip(*points, LockedButton->Rect()); }};
  }
}

}  // namespace qs::missions
