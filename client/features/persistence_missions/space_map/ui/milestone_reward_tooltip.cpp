#include "client/features/persistence_missions/space_map/ui/milestone_reward_tooltip.h"

#include <utility>

#include "client/core/utils/timing/timer.h"
#include "engine/scene/game_object.h"
#include "engine/ui/layout.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceSpaceMapMilestoneRewardTooltip>;

namespace qs::persistence_missions {

using Tooltip = PersistenceSpaceMapMilestoneRewardTooltip;

void Tooltip::OnCreated() {
  Container->SetActive(false);
  SelectableTooltip->Deselected += {this, &Tooltip::OnDeselected};
  ShowTooltipButton->Clicked += {this, &Tooltip::ShowTooltip};
  TooltipAnimator->AddListener(DisableTooltip, {this, &Tooltip::DeactivateTooltip});
}

// A closed tooltip stays selected until the next touch, which may be the one that opens it again.
void Tooltip::OnDeselected() {
  if (Container->IsActive()) TooltipAnimator->SetTrigger(Out);
}

void Tooltip::SetState(bool hasUncollectedRewards, bool isObjectiveComplete) {
  _hasUncollectedRewards = hasUncollectedRewards;
  _isObjectiveComplete = isObjectiveComplete;
}

void Tooltip::ShowTooltip() {
  Opening();
  CollectRewardsButton->SetActive(_hasUncollectedRewards);
  CompletedText->SetActive(_isObjectiveComplete && !_hasUncollectedRewards);
  Container->SetActive(true);
  StopTimer();
  if (!_hasUncollectedRewards) {
    SelectableTooltip->SetAsSelected();
    _timer = utils::SetTimeout(*this, {this, [this] { TooltipAnimator->SetTrigger(TimeOut); }}, DisplaySeconds);
  }
  RebuildLayout(*Container);
}

void Tooltip::DeactivateTooltip() {
  Container->SetActive(false);
  StopTimer();
}

void Tooltip::StopTimer() {
  if (const auto timer = std::exchange(_timer, nullptr)) timer->Destroy();
}

}  // namespace qs::persistence_missions
