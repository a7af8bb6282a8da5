/*
 * Shows how much a locked mission needs and hides the message after three seconds or at the next
 * press. Show starts the countdown, OnUpdate runs it down, and Hide only starts the closing
 * animation, whose final event deactivates the object.
 */
#include "client/features/missions/screen/locked_tooltip.h"

#include "client/core/utils/currency_format_util.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"

namespace qs::missions {

constexpr float kAutoDismissSeconds = 3;
constexpr AnimatorHash kIsTooltipShown = "IsShown";
constexpr AnimatorHash kShowTooltipState = "MissionTooltipShow";
constexpr AnimatorHash kHideTooltipFinished = "HideAnimationFinished";

void LockedTooltip::OnCreated() {
  TooltipAnimator->AddListener(kHideTooltipFinished, {this, [this] { Owner().SetActive(false); }});
}

void LockedTooltip::Show(std::int64_t amount, effects::CollectionItemType type) {
  Owner().SetActive(true);
  Message->Translate(*Message->TranslationKey, {utils::CurrencyFormatUtil::Format(amount, type, false, false)});
  TooltipAnimator->SetBool(kIsTooltipShown, true);
  TooltipAnimator->Play(kShowTooltipState);
  _isShown = true;
  // Showing the tooltip again while it is visible starts the three seconds anew.
  _secondsLeft = kAutoDismissSeconds;
}

void LockedTooltip::OnUpdate(float seconds) {
  // Once hiding has begun, further presses must not start it again.
  if (!_isShown) return;
  _secondsLeft -= seconds;
  if (_secondsLeft <= 0 || Engine::Current().Get<InputSystem>().PrimaryPressed()) Hide();
}

void LockedTooltip::Hide() {
  TooltipAnimator->SetBool(kIsTooltipShown, false);
  _isShown = false;
}

}  // namespace qs::missions
