/*
 * Moves one cash-out badge from the character's position back to the start of the trail while it
 * fades. Initialize starts the slide, and ResetItem ends it early and prepares the badge for its
 * next use.
 */
#include "client/features/crash/players/ui/crash_game_cashed_out_player_item_view.h"

#include <utility>

#include "base/format.h"
#include "engine/engine.h"

namespace qs::crash {
namespace {

constexpr AnimatorHash kIsEnabled = "IsEnabled";

}  // namespace

void CrashGameCashedOutPlayerItemView::Initialize(float multiplier, float relativePosition) {
  Multiplier->SetText(Format("x{0:F2}", multiplier));
  Animation->SetBool(kIsEnabled, true);
  // The exchange stores the new slide and returns the old one to be stopped, so two never move the
  // same badge.
  StopRoutine(std::exchange(_slide, StartRoutine(Slide(relativePosition))));
}

Routine CrashGameCashedOutPlayerItemView::Slide(float from) {
  for (float elapsed = 0; elapsed < ItemMovementAnimationDuration; elapsed += Engine::Current().Time().Delta) {
    const float share = Clamp01(Easing->Evaluate(elapsed / ItemMovementAnimationDuration));
    Group->SetAlpha(1 - share);
    Follower->SetRelativePosition(from * (1 - share));
    co_yield Wait::NextFrame();
  }
  // The loop can end short of a share of 1, which would leave a faint badge.
  Group->SetAlpha(0);
}

void CrashGameCashedOutPlayerItemView::ResetItem() {
  StopRoutine(std::exchange(_slide, nullptr));
  Group->SetAlpha(0);
  Animation->SetBool(kIsEnabled, false);
  Follower->Reset();
}

}  // namespace qs::crash
