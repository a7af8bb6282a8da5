#pragma once

#include <optional>

#include "client/features/persistence_missions/bars/ui/milestone_bar_view.h"

namespace qs::persistence_missions {

// The bar in portrait. It opens for a few seconds, then folds into a little one.
class PersistencePortraitBarView final : public MilestoneBarView {
 public:
  static constexpr float SwitchBarTime = 6;  // seconds
  static constexpr AnimatorHash BigToSmall = "BigToSmall";
  static constexpr AnimatorHash SmallToBig = "SmallToBig";

  Ref<PersistenceLittleBar> LittleBar{"_littleBarReference"};
  Ref<Animator> TransitionAnimator{"_transitionAnimator"};

  void Initialize() override;
  void OnTimeLeftChanged(TimeSpan timeLeft) override;
  void OnCanOpenPopupChanged(bool canOpenPopup) override;

  // While the reels spin, taps do nothing.
  void SetButtonBlockState(bool areBlocked) { _areButtonsBlocked = areBlocked; }
  void SwitchToLittleBar();
  bool IsFolded() const { return _isFolded; }

 private:
  std::vector<PersistenceBar*> Bars() const override { return {BigBar.Get(), LittleBar.Get()}; }
  // Opens a bar that is shown.
  void SetShown(bool isShown) override;
  void OnNewsInToolTip() override { SetShown(true); }
  void OnBigBarClicked() override;
  void OnBetChecked(bool qualifies) override { LittleBar->SetLocked(!qualifies); }
  void OnUpdate(float seconds) override;

  std::optional<float> _secondsToFold;
  bool _isFolded = false;
  bool _areButtonsBlocked = false;
  bool _canOpenPopup = false;
};

}  // namespace qs::persistence_missions
