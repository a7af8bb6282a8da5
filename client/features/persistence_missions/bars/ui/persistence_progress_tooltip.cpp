/*
 * Shows what the current objective pays while the notification is collapsed, taking turns with it
 * through its two events. Rewards and bet state arrive separately, and each refreshes all the
 * containers, so either may come first.
 */
#include "client/features/persistence_missions/bars/ui/persistence_progress_tooltip.h"

#include <utility>

#include "client/core/utils/scene_object_extensions.h"
#include "engine/scene/rect_transform.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceProgressTooltip>;

namespace qs::persistence_missions {

void PersistenceProgressTooltip::OnCreated() {
  NotificationTooltip->NotificationToToolTipCompleted += {this, [this] {
                                                            // Moved before it shows, so that it does not appear
                                                            // at an outdated height.
                                                            UpdatePosition();
                                                            SetActive(true);
                                                          }};
  NotificationTooltip->NotificationToToolTipShown += {this, [this] { SetActive(false); }};
}

void PersistenceProgressTooltip::SetIsFinalObjective(bool isFinal) {
  _isFinalObjective = isFinal;
  // Returning to an objective that is not final does not show the tooltip by itself; that waits
  // for another SetActive(true), such as the one on the completed event.
  if (isFinal) SetActive(false);
}

void PersistenceProgressTooltip::SetQualifyForBet(bool qualifies) {
  _qualifiesForBet = qualifies;
  UpdateTooltip();
}

void PersistenceProgressTooltip::SetRewards(std::shared_ptr<const rewards::RewardList> rewards) {
  _rewards = std::move(rewards);
  UpdateTooltip();
}

void PersistenceProgressTooltip::SetPlatformTemplate(const TemplateRef<GameObject>& platform) {
  if (_platform) utils::SceneObjectExtensions::HideAndDestroy(*_platform);
  _platform = &platform.Create(PlatformParent.Get());
}

void PersistenceProgressTooltip::UpdatePosition() {
  Vector3 position = Rect().Position();
  // Only the height follows the target; X and Z stay as they are.
  position.Y = (ProgressBar->IsActive() ? ProgressBarPosition : InitialPosition)->Position().Y;
  Rect().SetPosition(position);
}

void PersistenceProgressTooltip::UpdateTooltip() {
  const bool hasRewards = _rewards && !_rewards->empty();
  // Exactly one container shows. A bet that does not qualify shows the locked one whatever the
  // rewards, and a null list counts as empty.
  RewardsContainer->SetActive(hasRewards && _qualifiesForBet);
  NonRewardsContainer->SetActive(!hasRewards && _qualifiesForBet);
  LockedContainer->SetActive(!_qualifiesForBet);
  RewardsView->SetRewards(_rewards);
}

}  // namespace qs::persistence_missions
