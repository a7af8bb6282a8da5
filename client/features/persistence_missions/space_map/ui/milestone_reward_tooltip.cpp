/*
 * Opens and closes the tooltip of a milestone. SetState only stores what to show, and the next
 * ShowTooltip applies it. Closing by timer or by deselection starts an animation, whose
 * DisableTooltip event then hides the container; DeactivateTooltip can also be called directly to
 * hide it at once.
 */
#include "client/features/persistence_missions/space_map/ui/milestone_reward_tooltip.h"

#include <utility>

#include "client/core/utils/timing/timer.h"
#include "engine/scene/game_object.h"
#include "engine/ui/layout.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceSpaceMapMilestoneRewardTooltip>;

namespace qs::persistence_missions {

void PersistenceSpaceMapMilestoneRewardTooltip::OnCreated() {
  Container->SetActive(false);
  SelectableTooltip->Deselected += {this, &PersistenceSpaceMapMilestoneRewardTooltip::OnDeselected};
  ShowTooltipButton->Clicked += {this, &PersistenceSpaceMapMilestoneRewardTooltip::ShowTooltip};
  TooltipAnimator->AddListener(DisableTooltip, {this, &PersistenceSpaceMapMilestoneRewardTooltip::DeactivateTooltip});
}

// A closed tooltip stays selected until the next touch, which may be the one that opens it again.
void PersistenceSpaceMapMilestoneRewardTooltip::OnDeselected() {
  if (Container->IsActive()) TooltipAnimator->SetTrigger(Out);
}

void PersistenceSpaceMapMilestoneRewardTooltip::SetState(bool hasUncollectedRewards, bool isObjectiveComplete) {
  _hasUncollectedRewards = hasUncollectedRewards;
  _isObjectiveComplete = isObjectiveComplete;
}

void PersistenceSpaceMapMilestoneRewardTooltip::ShowTooltip() {
  // Raised first, so that a listener that closes all tooltips, this one included, can't undo the
  // opening below.
  Opening();
  CollectRewardsButton->SetActive(_hasUncollectedRewards);
  CompletedText->SetActive(_isObjectiveComplete && !_hasUncollectedRewards);
  Container->SetActive(true);
  // A timer left from an earlier opening would close this one too soon: opened at 0 and again at 2
  // seconds, it would close at 3 instead of 5.
  StopTimer();
  if (!_hasUncollectedRewards) {
    SelectableTooltip->SetAsSelected();
    _timer = utils::SetTimeout(*this, {this, [this] { TooltipAnimator->SetTrigger(TimeOut); }}, DisplaySeconds);
  }
  // Comes last, as the button and the text switched above change the content.
  RebuildLayout(*Container);
}

void PersistenceSpaceMapMilestoneRewardTooltip::DeactivateTooltip() {
  Container->SetActive(false);
  StopTimer();
}

void PersistenceSpaceMapMilestoneRewardTooltip::StopTimer() {
  // Empties the field before destroying the timer, so a second call does nothing.
  if (const auto timer = std::exchange(_timer, nullptr)) timer->Destroy();
}

}  // namespace qs::persistence_missions
