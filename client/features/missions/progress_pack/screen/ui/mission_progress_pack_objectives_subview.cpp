/*
 * Keeps the row of objective tiles and scrolls it to the one that matters most. Every
 * configuration destroys the old tiles, creates new ones and stores the index of the tile to
 * scroll to. Clicks from the tiles are sorted here into claims and clicks on locked objectives,
 * which the presenter handles separately.
 */
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_objectives_subview.h"

#include <algorithm>
#include <utility>

#include "client/core/utils/scene_object_extensions.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::missions {
namespace {

// Both panels start hidden, until a claim or a completed pack shows them.
[[maybe_unused]] const bool kHasObjectivesSkeleton =
    FinishSkeleton<MissionProgressPackObjectivesSubview>([](MissionProgressPackObjectivesSubview& view) {
      view.LoadingPanel->SetActive(false);
      view.AllRewardsCollected->SetActive(false);
    });

// The first one to claim; otherwise the first one in progress, if the pack is paid for.
int FindMostRelevant(const MissionProgressPackObjectivesSubview::ViewModels& objectives) {
  const auto find = [&](auto fits) { return std::ranges::find_if(objectives, fits); };
  auto found =
      find([](const auto& each) { return each->GetState() == MissionProgressPackObjectiveViewState::Completed; });
  // The second search reads the mission's own status, because GetState reports InProgress for
  // every status but Completed.
  if (found == objectives.end()) {
    found = find([](const auto& each) {
      return each->IsUnlocked && each->MissionObjective->Status == MissionObjectiveStatusType::InProgress;
    });
  }
  // For claimed, in progress, completed the result is 2. For claimed, in progress, in progress it
  // is 1 in a paid pack and 0 in an unpaid one. An empty list also gives 0.
  return found == objectives.end() ? 0 : static_cast<int>(found - objectives.begin());
}

}  // namespace

void MissionProgressPackObjectivesSubview::ConfigureObjectiveListItems(const ViewModels& objectives,
                                                                       bool isRewardsPopupOpen) {
  // The tiles are replaced rather than reused, since each one is bound to a single view model.
  DestroyChildren();
  for (const ViewModel& each : objectives) {
    MissionProgressPackObjectiveListItem& item = ItemTemplate.Create(&ItemsContainer->Owner());
    _items.push_back(&item);
    item.Configure(each);
    item.ObjectiveRewardClaimed += {this, &MissionProgressPackObjectivesSubview::OnObjectiveRewardClaimed};
  }
  _selectedItemIndex = FindMostRelevant(objectives);
  // Under an open popup only the index is stored, and the presenter scrolls once the popup closes.
  if (!isRewardsPopupOpen) ScrollToFirstCompletedItem();
}

void MissionProgressPackObjectivesSubview::SetLoadingPanelActive(bool isActive) {
  if (LoadingPanel) LoadingPanel->SetActive(isActive);
}

void MissionProgressPackObjectivesSubview::ScrollToFirstCompletedItem() {
  if (!Scroll) return;
  // Goes to the index chosen at the last configuration, which need not be a completed item. The
  // template's width stands for that of every tile.
  Scroll->ScrollToFirstCompletedItem(ItemTemplate.Original().Rect().Size().X, static_cast<int>(_items.size()),
                                     _selectedItemIndex);
}

void MissionProgressPackObjectivesSubview::OnObjectiveRewardClaimed(const ViewModel& objective) {
  // A locked objective stops here: the click is only reported by template id, with no loading
  // panel and no trade.
  if (!objective->IsUnlocked) return ObjectiveLockedButtonClicked(objective->MissionObjective->TemplateId);
  // Shown before the event, so that the panel is already up when the presenter starts the trade
  // and later hides it.
  SetLoadingPanelActive(true);
  ObjectiveRewardClaimed(objective);
}

void MissionProgressPackObjectivesSubview::ShowAllRewardsCollected() {
  List->SetActive(false);
  AllRewardsCollected->SetActive(true);
  DestroyChildren();
}

void MissionProgressPackObjectivesSubview::DestroyChildren() {
  // Empties _items before anything is destroyed, so no handle to an old tile stays in the list. A
  // tile that is already gone is skipped.
  for (const auto& each : std::exchange(_items, {})) {
    if (each) utils::SceneObjectExtensions::HideAndDestroy(each->Owner());
  }
}

}  // namespace qs::missions
