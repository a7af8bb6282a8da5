/*
 * Keeps a large and a little bar in step with one fold flag and one countdown. Showing the bar
 * unfolds it and starts the countdown, and OnUpdate folds it when the time is over. Dragging folds
 * it at once.
 */
#include "client/features/persistence_missions/bars/ui/persistence_portrait_bar_view.h"

#include <utility>

template class qs::KnownComponent<qs::persistence_missions::PersistencePortraitBarView>;

namespace qs::persistence_missions {

void PersistencePortraitBarView::Initialize() {
  MilestoneBarView::Initialize();
  BigBar->BarClick += {this, &PersistencePortraitBarView::OnBigBarClicked};
  BigBar->BarDrag += {this, &PersistencePortraitBarView::SwitchToLittleBar};
  LittleBar->BarClick += {this, [this] {
                            if (!_areButtonsBlocked) SetShown(true);
                          }};
}

void PersistencePortraitBarView::OnTimeLeftChanged(TimeSpan timeLeft) {
  MilestoneBarView::OnTimeLeftChanged(timeLeft);
  // Both this and OnCanOpenPopupChanged apply the same condition, so the order in which time and
  // permission arrive does not matter.
  BigBar->SetCollectable(_canOpenPopup && !IsTimeUp());
}

void PersistencePortraitBarView::OnCanOpenPopupChanged(bool canOpenPopup) {
  _canOpenPopup = canOpenPopup;
  BigBar->SetCollectable(_canOpenPopup && !IsTimeUp());
}

void PersistencePortraitBarView::SetShown(bool isShown) {
  for (PersistenceBar* each : Bars()) each->PersistenceWidget->SetActive(isShown);
  _secondsToFold.reset();
  if (!isShown) return;
  // Showing an open bar again restarts the full 6 seconds, but the trigger below fires only if it
  // was folded.
  _secondsToFold = SwitchBarTime;
  if (std::exchange(_isFolded, false)) TransitionAnimator->SetTrigger(SmallToBig);
}

void PersistencePortraitBarView::SwitchToLittleBar() {
  if (_isFolded || !BigBar->PersistenceWidget->IsActive()) return;
  _isFolded = true;
  _secondsToFold.reset();
  BigBar->ToolTip->DismissNotification();
  TransitionAnimator->SetTrigger(BigToSmall);
}

void PersistencePortraitBarView::OnBigBarClicked() {
  if (_areButtonsBlocked) return;
  // A tap stops the countdown even when the time is up, so the bar no longer folds by itself until
  // it is shown again.
  _secondsToFold.reset();
  if (!IsTimeUp()) CollectButtonClicked();
}

void PersistencePortraitBarView::OnUpdate(float seconds) {
  if (!_secondsToFold) return;
  *_secondsToFold -= seconds;
  if (*_secondsToFold <= 0) SwitchToLittleBar();
}

}  // namespace qs::persistence_missions
