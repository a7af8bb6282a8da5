/*
 * Fills the tooltip for the current milestone and runs its way from open to collapsed.
 * SetNotificationToolTip opens it, the dismiss button or an animator event starts the collapse,
 * and the event at the end of the closing animation raises NotificationToToolTipCompleted.
 */
#include "client/features/persistence_missions/bars/ui/persistence_bar_tooltip_view.h"

#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/persistence_missions/bars/ui/milestone_progress.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceBarTooltipView>;

namespace qs::persistence_missions {

void PersistenceBarTooltipView::Initialise() {
  NotificationViewAnimator->AddListener(OnMilestoneToggled, {this, &PersistenceBarTooltipView::DismissNotification});
  NotificationViewAnimator->AddListener(OnCloseAnimationFinished,
                                        {this, &PersistenceBarTooltipView::OnNotificationToToolTipCompleted});
  DismissButton->Clicked += {this, &PersistenceBarTooltipView::DismissNotification};
  NotificationViewAnimator->Play(RegularMilestone);
}

void PersistenceBarTooltipView::Reset() {
  NotificationViewAnimator->Rebind();
  // An empty value differs from both true and false, so the next milestone sets Locked again and
  // opens the tooltip.
  _qualifiesForBet.reset();  // the animator has forgotten the lock
}

void PersistenceBarTooltipView::OnNotificationToToolTipCompleted() {
  // Set before the event goes out, so that listeners find the tooltip already marked as collapsed.
  NotificationViewAnimator->SetBool(Milestone, true);
  NotificationToToolTipCompleted();
}

void PersistenceBarTooltipView::SetNotificationToolTip(const PersistenceMilestoneBar& milestone, bool qualifiesForBet) {
  const auto& objective = milestone.Milestone;
  auto& item = *milestone.MilestoneProperties;

  item.MilestoneReward->SetActive(true);
  ShowTopReward(*item.RewardsView, *item.MoreRewardsIndicator, objective->Rewards);
  ShowTopReward(*RewardsView, *MoreRewardsIndicator, objective->Rewards);

  // Both transitions are pointed at this milestone's item before the animator may be told to open
  // or lock below.
  TransitionToolTip->RewardContainer = item.RewardContainer.Get();
  TransitionToolTip->MilestoneRect = item.MilestoneRect.Get();
  TransitionLocked->RewardContainer = item.LockedRewardContainer.Get();
  TransitionLocked->MilestoneRect = item.LockedMilestoneRect.Get();
  // Calls with true, true, false open the tooltip at the first and the third. The second leaves it
  // alone, so one that the player has dismissed stays collapsed.
  if (_qualifiesForBet != qualifiesForBet) {
    NotificationViewAnimator->SetBool(Locked, !qualifiesForBet);
    AnimateNotificationToolTip(false);
  }
  _qualifiesForBet = qualifiesForBet;

  if (qualifiesForBet) {
    DescriptionText->SetText(objective->Description);
  } else {
    const std::int64_t minimumBet = missions::MissionExtensions::GetMinBet(objective);
    LockedDescriptionText->SetText(_localisation.Translate(LocalisedMinBetKey) +
                                   utils::CurrencyFormatUtil::Format(minimumBet, false));
  }
}

}  // namespace qs::persistence_missions
