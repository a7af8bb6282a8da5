#pragma once

#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/deselect_handler.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::daily_spin {

// Tells that the wheel can be spun again for diamonds, and how often. It has a presenter of its own.
class DailyRespinSubview final : public views::SubView {
 public:
  Ref<GameObject> Root{"_root"};
  Ref<Animator> TooltipAnimator{"_animator"};
  Ref<widgets::DeselectHandler> Selection{"_deselectHandler"};
  Ref<Button> SpeechBubbleButton{"_speechBubbleButton"};
  Ref<Text> RespinsLeft{"_respinsLeftText"};
  Ref<widgets::VerboseTimer> CountdownTimer{"_countdownTimer"};  // to the next free spin

  void Initialize() override;

  void ToggleVisibility(bool isVisible) { Root->SetActive(isVisible); }
  void Configure(int respinsLeft) { RespinsLeft->SetText(std::to_string(respinsLeft)); }
  void UpdateTime(TimeSpan time) { CountdownTimer->SetTime(time); }
  // The tooltip stays until the player touches something else.
  void ShowAndSelectTooltip();

 private:
  void DismissTooltip();
};

}  // namespace qs::daily_spin
