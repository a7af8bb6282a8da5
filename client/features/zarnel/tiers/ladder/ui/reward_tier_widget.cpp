/*
 * Opens a tooltip when a perk's icon is tapped, and tells the shared payload to stop and resume
 * the animations around it. The tooltip is created on the first tap and reused until the widget is
 * disabled.
 */
#include "client/features/zarnel/tiers/ladder/ui/reward_tier_widget.h"

#include <utility>

template class qs::KnownComponent<qs::zarnel::RewardTierWidget>;

namespace qs::zarnel {

void RewardTierWidget::OnCreated() { Button->Clicked += {this, &RewardTierWidget::DisplayTooltip}; }

void RewardTierWidget::Configure(int tierLevel, std::string description,
                                 std::shared_ptr<AnimationSynchronizePayload> payload) {
  _tierLevel = tierLevel;
  _description = std::move(description);
  _payload = std::move(payload);
}

void RewardTierWidget::DisplayTooltip() {
  // The texts and handlers are set once per tooltip, so a later Configure does not change one that
  // already exists.
  if (!_tooltip) {
    _tooltip = &TooltipTemplate.Create(&Owner());
    _tooltip->SetTexts(_tierLevel, _description);
    _tooltip->OnTooltipShown += {this, [this] { SetPaused(true); }};
    _tooltip->OnTooltipDismissed += {this, [this] { SetPaused(false); }};
  }
  _tooltip->ShowToolTip();
}

// Raises each event once: a tooltip reports its end again if it is dismissed while hidden.
void RewardTierWidget::SetPaused(bool isPaused) {
  if (!_payload || std::exchange(_isPaused, isPaused) == isPaused) return;
  (isPaused ? _payload->OnStopAnimation : _payload->OnPlayAnimation)();
}

void RewardTierWidget::OnDisabled() {
  if (_tooltip) Destroy(_tooltip->Owner());
  _tooltip = nullptr;
  // Resumes the animations here, without relying on the destroyed tooltip to report its end.
  SetPaused(false);
}

}  // namespace qs::zarnel
