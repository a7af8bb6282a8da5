#pragma once

#include "client/gui/views/root_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::zarnel {

// A ticket that breaks when the player taps it, or by itself after a while.
class ExtraTiersFrenzyIntroView final : public views::RootView {
 public:
  static constexpr AnimatorHash BreakTrigger = "Break";
  static constexpr AnimatorHash BreakAnimationProperty = "FrenzyTicketBreakEnded";

  Event<> TicketRedeemed;

  Setting<float> TimeToRedeem{"_timeToRedeem", 5};  // in seconds
  Ref<Animator> TicketAnimator{"_animator"};
  Ref<Button> RedeemButton{"_redeemButton"};
  Ref<widgets::BaseDisplayTimer> Timer{"_timer"};

  void Initialize() override;
  void SetTicketDurationTime(TimeSpan time) { Timer->SetTime(time); }

 private:
  Task<> BreakLater();
  void Break();
  void Redeem();

  bool _isTicketRedeemed = false;
};

}  // namespace qs::zarnel
