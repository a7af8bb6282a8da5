/*
 * Switches the character and its background between stages by setting animator parameters and
 * starting timeouts. A mood is a short pulse on the current stage's animator. The two upgrades run
 * for a set duration and then raise Upgraded, which lets the owner play one after the other.
 */
#include "client/features/minigames/snowy_adventure/ui/character_view.h"

#include <algorithm>

#include "client/core/utils/timing/timer.h"
#include "engine/scene/game_object.h"

namespace qs::snowy_adventure {
namespace {

constexpr float kMoodSeconds = 0.1f;

}  // namespace

void CharacterView::SetStage(int stage) {
  const int last = static_cast<int>(StageObjects.size()) - 1;
  // A stage beyond the last look keeps that look: with three looks, stage 5 becomes 2. Play uses
  // the same index for StageAnimators, so both lists need the same order.
  _stage = std::min(stage, last);
  for (int i = 0; i <= last; ++i) StageObjects[i]->SetActive(i == _stage);
}

// SetStage must come first, because the animation plays on the animator of the current stage.
void CharacterView::Upgrade() {
  SetDrawOrder(SortingOrderUpgrade);
  UpgradeEffect->SetActive(true);
  Play("uplevel");
  const auto end = [this] {
    UpgradeEffect->SetActive(false);
    SetDrawOrder(SortingOrderDefault);
    Upgraded();
  };
  utils::SetTimeout(*this, {this, end}, UpgradeAnimationDuration);
}

void CharacterView::SetDrawOrder(int order) {
  if (DrawOrder) DrawOrder->SortingOrder = order;
}

void CharacterView::Play(AnimatorHash mood) {
  StageAnimators[_stage]->SetBool(mood, true);
  utils::SetTimeout(*this, {this, &CharacterView::CalmDown}, kMoodSeconds);
}

void CharacterView::CalmDown() {
  // The timeout doesn't know which mood it ends, so it clears all three.
  for (const AnimatorHash each : {"happy", "sad", "uplevel"}) StageAnimators[_stage]->SetBool(each, false);
}

void BackstageView::Upgrade(int stage) {
  StageAnimator->SetInteger("show", stage);
  utils::SetTimeout(*this, {this, [this] { Upgraded(); }}, AnimationDuration);
}

void BackstageView::ResetBackstage() {
  for (const AnimatorHash each : {"loop", "show", "reset"}) StageAnimator->SetInteger(each, 0);
}

}  // namespace qs::snowy_adventure
