/*
 * Fills and updates the tile of one objective. Configure stores the view model, draws its
 * progress, texts and rewards, and then listens for clicks and state changes. After that only the
 * animator's parameters follow the view model, through SetViewState. A click is passed on as
 * ObjectiveRewardClaimed, and the listener decides what it means for a locked pack.
 */
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_objective_list_item.h"

#include <utility>

#include "client/core/utils/percentage_utils.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_utils.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::missions {
namespace {

// The constant exists for the call that initializes it. The tooltip starts hidden, until a click
// on a locked tile shows it.
[[maybe_unused]] const bool kHasObjectiveItemSkeleton = FinishSkeleton<MissionProgressPackObjectiveListItem>(
    [](MissionProgressPackObjectiveListItem& item) { item.LockedTooltip->SetActive(false); });

constexpr AnimatorHash kIsLockedProperty = "isLocked";
constexpr AnimatorHash kProgressStateProperty = "progressState";

}  // namespace

// Meant for one call per item, because each call subscribes again; the list creates a new item for
// every objective.
void MissionProgressPackObjectiveListItem::Configure(ViewModel objective) {
  _objective = std::move(objective);
  const auto& mission = _objective->MissionObjective;
  const float progress = MissionExtensions::CalculateMissionItemProgress(mission);
  ProgressRing->SetProgress(progress);
  Percentage->SetText(utils::FloatExtensions::AsPercentage(progress));
  Description->SetText(mission->Name);
  MissionsUtils::SetBetElegilityLevels(mission, *MinimumBet);
  ConfigureRewards();
  SetViewState();
  // Subscribed last, when _objective is set, since both handlers read it.
  ClaimButton->Clicked += {this, &MissionProgressPackObjectiveListItem::OnClaimButtonClicked};
  _objective->StateUpdated += {this, &MissionProgressPackObjectiveListItem::SetViewState};
}

void MissionProgressPackObjectiveListItem::ConfigureRewards() {
  const auto& groups = _objective->GroupedRewards;
  bool hasRewardPack = false;
  for (std::size_t i = 0; i < RewardPanels.size(); ++i) {
    GameObject& panel = RewardPanels[i]->Owner();
    // Panels and groups are matched by index: with three panels and two groups, panels 0 and 1 are
    // shown and panel 2 is hidden.
    panel.SetActive(i < groups.size());
    if (i >= groups.size()) continue;
    std::vector<std::shared_ptr<rewards::IReward>> rewards;
    for (const auto& each : groups[i]) rewards.push_back(each);
    // Looking at the first reward is enough, as a group holds rewards of one key. The group must
    // not be empty.
    hasRewardPack |= rewards::TypeOf(rewards.front()) == rewards::RewardType::RewardPack;
    rewards::IRewardView* view = RewardViews->GetRewardInstance(rewards.front(), panel);
    if (view) view->ConfigureWithTotalAmount(rewards, nullptr, nullptr);
  }
  // The first group has its place elsewhere, so the bottom container is needed from two groups on.
  BottomRewards->SetActive(groups.size() > 1);
  InfoButton->SetActive(hasRewardPack);
}

void MissionProgressPackObjectiveListItem::SetViewState() {
  TileAnimator->SetBool(kIsLockedProperty, !_objective->IsUnlocked);
  // The animator gets the enum's number: 0 in progress, 1 completed, 2 claimed. Reordering the
  // enum would change the tile's look.
  TileAnimator->SetInteger(kProgressStateProperty, static_cast<int>(_objective->GetState()));
}

void MissionProgressPackObjectiveListItem::OnClaimButtonClicked() {
  if (_objective->IsUnlocked) {
    // Blocks a second click while the claim is under way.
    ClaimButton->Interactable = false;
  } else {
    LockedTooltip->SetActive(true);
  }
  ObjectiveRewardClaimed(_objective);
}

}  // namespace qs::missions
