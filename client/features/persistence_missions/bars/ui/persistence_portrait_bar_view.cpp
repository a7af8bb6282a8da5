#include "client/features/persistence_missions/bars/ui/persistence_portrait_bar_view.h"

template class qs::KnownComponent<qs::persistence_missions::PersistencePortraitBarView>;

namespace qs::persistence_missions {

void PersistencePortraitBarView::Initialize() {
  MilestoneBarView::Initialize();
  // The big bar opens the popup wherever it is tapped.
  BigBar->CollectButtonClicked.Clear();
  BigBar->CollectButtonClicked += {this, &PersistencePortraitBarView::OnBigBarClicked};
  BigBar->BarClick += {this, &PersistencePortraitBarView::OnBigBarClicked};
  BigBar->BarDrag += {this, &PersistencePortraitBarView::SwitchToLittleBar};
  LittleBar->BarClick += {this, [this] {
                            if (!_areButtonsBlocked) SwitchToBigBar();
                          }};
}

void PersistencePortraitBarView::CompleteMission() {
  MilestoneBarView::CompleteMission();
  SwitchToBigBar();
}

void PersistencePortraitBarView::OnTimeLeftChanged(TimeSpan timeLeft) {
  MilestoneBarView::OnTimeLeftChanged(timeLeft);
  BigBar->SetCollectable(_canOpenPopup && !IsTimeUp());
}

void PersistencePortraitBarView::OnCanOpenPopupChanged(bool canOpenPopup) {
  _canOpenPopup = canOpenPopup;
  BigBar->SetCollectable(_canOpenPopup && !IsTimeUp());
}

void PersistencePortraitBarView::SetShown(bool isShown) {
  for (PersistenceBar* each : Bars()) each->PersistenceWidget->SetActive(isShown);
  _isOnBigBar = isShown;
  _secondsToFold.reset();
  if (isShown) _secondsToFold = SwitchBarTime;
}

void PersistencePortraitBarView::OnNewsInToolTip() {
  if (_isOnBigBar) {
    _secondsToFold = SwitchBarTime;
  } else {
    SwitchToBigBar();
  }
}

void PersistencePortraitBarView::SwitchToBigBar() {
  if (_isOnBigBar) return;
  SetShown(true);
  TransitionAnimator->SetTrigger(SmallToBig);
}

void PersistencePortraitBarView::SwitchToLittleBar() {
  if (!_isOnBigBar) return;
  _isOnBigBar = false;
  _secondsToFold.reset();
  BigBar->ToolTip->DismissNotification();
  TransitionAnimator->SetTrigger(BigToSmall);
}

void PersistencePortraitBarView::OnBigBarClicked() {
  if (_areButtonsBlocked) return;
  _secondsToFold.reset();
  if (!IsTimeUp()) CollectButtonClicked();
}

void PersistencePortraitBarView::OnUpdate(float seconds) {
  if (!_secondsToFold) return;
  *_secondsToFold -= seconds;
  if (*_secondsToFold <= 0) SwitchToLittleBar();
}

}  // namespace qs::persistence_missions
