/*
 * Drives a notification that opens, closes and collapses through an animator, whose events call
 * back into Dismiss and OnClosed. The public setters choose text and lock state and then go
 * through SetToolTipVisibility, which decides whether to open now or after the current closing.
 * The mission, its current objective and the animation flags are shared by all these steps. A
 * mission has to be set before an objective can be shown, since texts and icons are looked up in
 * it.
 */
#include "client/features/persistence_missions/bars/ui/persistence_notification_tooltip_view.h"

#include <utility>

#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/scene_object_extensions.h"
#include "client/features/missions/persistence_extensions.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceNotificationTooltipView>;

namespace qs::persistence_missions {

using missions::PersistenceExtensions;

void PersistenceNotificationTooltipView::Initialise() {
  DescriptionDisplay->Owner().SetActive(true);
  NotificationViewAnimator->AddListener(OnMilestoneToggled, {this, &PersistenceNotificationTooltipView::Dismiss});
  NotificationViewAnimator->AddListener(OnCloseAnimationFinished,
                                        {this, &PersistenceNotificationTooltipView::OnClosed});
  DismissButton->Clicked += {this, &PersistenceNotificationTooltipView::Dismiss};
  CollectBarButton->Clicked += {this, [this] { CollectBarButtonClicked(); }};
  NotificationViewAnimator->Play(RegularMilestone);
}

void PersistenceNotificationTooltipView::SetCurrentMission(std::shared_ptr<missions::Mission> mission) {
  _mission = std::move(mission);
  // The objective changes at once here, while UpdateMission leaves the old one in place until
  // OnClosed.
  _objective = PersistenceExtensions::GetCurrentObjectiveFromMission(_mission);
}

void PersistenceNotificationTooltipView::SetIsInteractable(bool isInteractable) {
  DismissButton->Interactable = isInteractable;
  CollectBarButton->Interactable = isInteractable;
}

// Mission, objective and icon survive a reset; only the animator, the texts and the flags return
// to their start.
void PersistenceNotificationTooltipView::Reset() {
  NotificationViewAnimator->Rebind();
  ShowDescription();
  _qualifiesForBet.reset();  // the animator has forgotten the lock
  _isAnimating = false;
  _mustOpenAgain = false;
}

void PersistenceNotificationTooltipView::SetToolTipVisibility(bool isVisible) {
  // Read before the parameter is changed below: the notification is closing if it was opened, has
  // not finished, and was already told to collapse.
  const bool isClosing = _isAnimating && NotificationViewAnimator->GetBool(Milestone);
  if (isVisible) {
    // An icon in view is not swapped in the middle of an animation; OnClosed makes the new one for
    // a notification that opens again.
    if (!_isAnimating) UpdateIcon();
    NotificationToToolTipShown();
  }
  // Worked out afresh on each call, so a request to hide also cancels an earlier request to open
  // again.
  _mustOpenAgain = isVisible && _isAnimating;
  // Hiding does not clear the flag, because the closing animation still has to play. It must be
  // set after the line above, which needs the old value: on a first opening that gives false, so
  // nothing is left waiting.
  _isAnimating |= isVisible;
  // A notification that closes opens only afterwards, with its new icon.
  if (!isClosing) NotificationViewAnimator->SetBool(Milestone, !isVisible);
}

void PersistenceNotificationTooltipView::OnClosed() {
  // Catches up with a mission that UpdateMission replaced meanwhile. It has to come before
  // UpdateIcon, which draws the objective.
  _objective = PersistenceExtensions::GetCurrentObjectiveFromMission(_mission);
  if (_mustOpenAgain) {
    UpdateIcon();
    // The completed event is left out when the notification opens again, so
    // PersistenceProgressTooltip, which shows on that event, does not flash up in between.
    NotificationToToolTipShown();
  } else {
    NotificationToToolTipCompleted();
  }
  ShowDescription();
  _isAnimating = false;
  // Reads the request and clears it in one step. A waiting request gives false, which opens the
  // notification; otherwise true keeps it collapsed.
  NotificationViewAnimator->SetBool(Milestone, !std::exchange(_mustOpenAgain, false));
}

void PersistenceNotificationTooltipView::ShowDescription() {
  DescriptionDisplay->Owner().SetActive(true);
  HeaderText->Owner().SetActive(false);
  MovingForwardText->SetActive(false);
  RewardAvailableText->SetActive(false);
}

void PersistenceNotificationTooltipView::SetObjectiveCompletedNotificationTooltip() {
  if (!_objective) return;
  const bool isFinal = PersistenceExtensions::IsFinalObjective(_mission, _objective);
  HeaderText->Translate(isFinal ? FinalMilestoneCompletedTranslationKey : MilestoneCompletedTranslationKey);
  const auto rewards = PersistenceExtensions::GetPersistenceMissionObjectiveRewards(_mission, _objective->InstanceId);
  // Exactly one of the two lines shows under the header, depending on whether the objective has
  // rewards.
  RewardAvailableText->SetActive(!rewards->empty());
  MovingForwardText->SetActive(rewards->empty());
  HeaderText->Owner().SetActive(true);
  DescriptionDisplay->Owner().SetActive(false);
  SetToolTipVisibility(true);
}

void PersistenceNotificationTooltipView::SetObjectiveNotificationToolTip(const ObjectiveNotification& notification) {
  // With too low a bet the old description stays in place, and the minimum bet text is shown as
  // well.
  if (notification.QualifiesForBet) DescriptionDisplay->SetText(notification.Description, notification.GameName);
  ShowMinimumBet(notification);
  NotificationViewAnimator->SetBool(Locked, !notification.QualifiesForBet);
  SetToolTipVisibility(true);
  // Remembered so that a following SetNotificationToolTip with the same answer only refreshes the
  // texts.
  _qualifiesForBet = notification.QualifiesForBet;
}

void PersistenceNotificationTooltipView::SetNotificationToolTip(const ObjectiveNotification& notification) {
  DescriptionDisplay->SetText(notification.Description, notification.GameName);
  ShowMinimumBet(notification);
  // An empty optional differs from both true and false, so the first notification after a reset
  // counts as a change. For example, false, false, true after a reset gives a change, no change, a
  // change.
  if (_qualifiesForBet != notification.QualifiesForBet) {
    NotificationViewAnimator->SetBool(Locked, !notification.QualifiesForBet);
    ShowDescription();
    SetToolTipVisibility(true);
  }
  _mustOpenAgain = false;
  _qualifiesForBet = notification.QualifiesForBet;
}

void PersistenceNotificationTooltipView::ShowMinimumBet(const ObjectiveNotification& notification) {
  LockedDescriptionText->Owner().SetActive(!notification.QualifiesForBet);
  if (notification.QualifiesForBet) return;
  LockedDescriptionText->SetText(_localisation.Translate(LocalisedMinBetKey) +
                                 utils::CurrencyFormatUtil::Format(notification.MinimumBet, false));
}

void PersistenceNotificationTooltipView::UpdateIcon() {
  // The old icon goes first, and without an objective none takes its place.
  if (_icon) utils::SceneObjectExtensions::HideAndDestroy(*_icon);
  _icon = _objective ? &CreateIcon() : nullptr;
}

GameObject& PersistenceNotificationTooltipView::CreateIcon() const {
  const auto& templates = Templates->GetProviderForMission(*_mission);
  // Tested before the rewards, so the last objective gets its own picture whether or not it pays
  // anything. The objective must not be null here, which UpdateIcon checks before the call.
  if (PersistenceExtensions::IsFinalObjective(_mission, _objective)) {
    return templates.FinalMilestoneReward.Create(IconParent.Get());
  }
  const auto rewards = PersistenceExtensions::GetPersistenceMissionObjectiveRewards(_mission, _objective->InstanceId);
  if (rewards->empty()) {
    return (_isObjectiveCompleted ? templates.NonRewardCompletedMilestone : templates.NonRewardNotCompletedMilestone)
        .Create(IconParent.Get());
  }
  auto& list = (_isObjectiveCompleted ? templates.CompletedMilestoneRewards : templates.NotCompletedMilestoneRewards)
                   .Create(IconParent.Get());
  list.SetRewards(rewards);
  return list.Owner();
}

}  // namespace qs::persistence_missions
