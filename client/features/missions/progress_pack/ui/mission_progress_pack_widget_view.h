#pragma once

#include "client/features/missions/progress_pack/ui/mission_progress_pack_button.h"
#include "client/gui/views/sub_view.h"

namespace qs::missions {

// The way into the progress pack. Any screen's template can contain it.
class MissionProgressPackWidgetView final : public views::SubView {
 public:
  Event<> ButtonClicked;

  void Initialize() override;

  void Configure(const MissionProgressPackViewModel& model);  // also shows the widget
  // Hiding also disables the button, and showing does not enable it again.
  void SetVisible(bool isVisible);
  void ChangeEnabledState(bool isEnabled) { PackButton->ChangeEnabledState(isEnabled); }
  void ProcessUpdateOnComplete(float nextPercent) { PackButton->ProcessUpdateOnComplete(nextPercent); }
  void UpdateTime(TimeSpan timeLeft) { PackButton->UpdateTime(timeLeft); }

  Ref<Animator> ControllerAnimator{"_controllerAnimator"};
  Ref<Animator> BadgeAnimator{"_badgeAnimator"};
  Ref<GameObject> Badge{"_badge"};
  Ref<MissionProgressPackButton> PackButton{"_progressPackButton"};
  Ref<Text> BadgeText{"_badgeText"};

 private:
  void OnClicked() { ButtonClicked(); }
  void SetUncollectedRewards(int count);

  bool _isVisible = false;
};

}  // namespace qs::missions
