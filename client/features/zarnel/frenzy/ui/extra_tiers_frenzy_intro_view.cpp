/*
 * Breaks the ticket on a tap or after TimeToRedeem seconds, whichever comes first. Both ways set
 * the same trigger, and the event at the end of the animation calls Redeem, which raises
 * TicketRedeemed once.
 */
#include "client/features/zarnel/frenzy/ui/extra_tiers_frenzy_intro_view.h"

#include <utility>

#include "engine/waits.h"

namespace qs::zarnel {
namespace {

// Runs before main and scripts the end of the break 0.5 seconds after its trigger.
const bool kTicketBreaksWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(ExtraTiersFrenzyIntroView::BreakTrigger),
                      ExtraTiersFrenzyIntroView::BreakAnimationProperty, 0.5f);
  return true;
}();

}  // namespace

void ExtraTiersFrenzyIntroView::Initialize() {
  RootView::Initialize();
  RedeemButton->Clicked += {this, &ExtraTiersFrenzyIntroView::Break};
  TicketAnimator->AddListener(BreakAnimationProperty, {this, &ExtraTiersFrenzyIntroView::Redeem});
  Spawn(BreakLater());
}

Task<> ExtraTiersFrenzyIntroView::BreakLater() {
  // Closing the view cancels the wait.
  co_await Delay(TimeSpan::FromSeconds(TimeToRedeem), ViewCancellationToken());
  Break();
}

void ExtraTiersFrenzyIntroView::Break() {
  if (!_isTicketRedeemed) TicketAnimator->SetTrigger(BreakTrigger);
}

// A second tap during the animation can make it run twice.
void ExtraTiersFrenzyIntroView::Redeem() {
  if (!std::exchange(_isTicketRedeemed, true)) TicketRedeemed();
}

}  // namespace qs::zarnel
