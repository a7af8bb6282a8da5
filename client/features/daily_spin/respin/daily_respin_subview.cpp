/*
 * Opens and dismisses the tooltip of the respin offer. Showing it also takes the selection, and
 * losing that selection is what hides it again.
 */
#include "client/features/daily_spin/respin/daily_respin_subview.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::daily_spin {
namespace {

constexpr AnimatorHash kIsShown = "IsShown";

[[maybe_unused]] const bool kHasRespinSkeleton = FinishSkeleton<DailyRespinSubview>([](DailyRespinSubview& view) {
  // ToggleVisibility switches only the root, so the button, the count and the timer must be its
  // children.
  view.SpeechBubbleButton->Owner().SetParent(view.Root.Get());
  view.RespinsLeft->Owner().SetParent(view.Root.Get());
  view.CountdownTimer->Owner().SetParent(view.Root.Get());
});

}  // namespace

void DailyRespinSubview::Initialize() {
  SpeechBubbleButton->Clicked += {this, &DailyRespinSubview::ShowAndSelectTooltip};
  Selection->OnViewDeselected += {this, &DailyRespinSubview::DismissTooltip};
}

void DailyRespinSubview::ShowAndSelectTooltip() {
  TooltipAnimator->SetBool(kIsShown, true);
  // Without the selection, no deselect event would come to close the tooltip.
  Selection->SetAsSelectedSceneObject();
}

void DailyRespinSubview::DismissTooltip() { TooltipAnimator->SetBool(kIsShown, false); }

}  // namespace qs::daily_spin
