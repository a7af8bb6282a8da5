/*
 * Creates the tooltips up front, keyed by character state, and then turns each update of the charm
 * into showing, prolonging or hiding one of them. An update has to pass the skip check first, and
 * only those that pass are remembered for comparison with later ones. OnCreated must have run
 * before a tooltip can be found.
 */
#include "client/features/charms/in_game/ui/charm_in_game_tool_tip_manager.h"

#include "engine/scene/game_object.h"

namespace qs::charms {

using enum CharmInGameCharacterState;

void CharmInGameToolTipManager::OnCreated() {
  for (const auto& each : TemplateProvider->Tooltips) {
    CharmCharacterTooltip& tooltip = each.Create(&*TooltipRoot);
    tooltip.InitializeTooltip();
    tooltip.TooltipClosed += {this, [this, &tooltip] {
                                // A tooltip that closes after another has taken its place must not
                                // clear the newer one.
                                if (_currentTooltip == &tooltip) Reset();
                              }};
    _tooltips[tooltip.TooltipType] = &tooltip;
  }
}

CharmCharacterTooltip* CharmInGameToolTipManager::FindTooltip(CharmInGameCharacterState state) const {
  const auto found = _tooltips.find(state);
  return found == _tooltips.end() ? nullptr : found->second.Get();
}

void CharmInGameToolTipManager::UpdateCharmInGameCharacter(const CharmInGameCharacterData& data) {
  if (IsTooltipSkippable(data)) return;
  _previousState = data.CharacterState;
  _previousChargeProgress = data.ChargingProgress;

  CharmCharacterTooltip* const next = FindTooltip(data.CharacterState);
  // A tooltip that is already closing gets no more time; it is hidden and then shown again.
  if (next && _currentTooltip == next && !next->IsClosing()) {
    next->ResetTimeOut();
  } else {
    HideTooltip();
  }
  // Comes after the hiding: if that raises TooltipClosed at once, Reset clears this field.
  _currentTooltip = next;
  ShowTooltip();
  if (next) next->ConfigureTooltip(data);
}

bool CharmInGameToolTipManager::IsTooltipSkippable(const CharmInGameCharacterData& data) const {
  switch (data.CharacterState) {
    case Cooldown:
      return true;
    case KeepSpinning:
      return _keepSpinningTooltipShown;
    case Charging:
      // With 10 segments, progress 0.42 and 0.47 both fall into segment 4, so the second is
      // skipped, while 0.51 falls into segment 5 and passes.
      return _previousState == Charging && SegmentOf(data.ChargingProgress) == SegmentOf(_previousChargeProgress);
    default:
      return false;
  }
}

void CharmInGameToolTipManager::ShowTooltip() {
  if (!_currentTooltip || _areTooltipsBlocked) return;
  _currentTooltip->Show();
  // Noted only when the tooltip is really shown, so one held back by the block can still appear
  // later.
  if (_currentTooltip->TooltipType == KeepSpinning) _keepSpinningTooltipShown = true;
  if (_currentTooltip->TooltipType == MinimumBetLocked) _keepSpinningTooltipShown = false;
}

void CharmInGameToolTipManager::HideTooltip() {
  if (_currentTooltip) _currentTooltip->Hide();
}

void CharmInGameToolTipManager::SetTooltipsBlocked(bool areBlocked) {
  _areTooltipsBlocked = areBlocked;
  // Lifting the block shows nothing by itself; the current tooltip stays remembered for the next
  // ShowTooltip.
  if (areBlocked) HideTooltip();
}

void CharmInGameToolTipManager::ResetTooltipInitialStatus() {
  _previousState = StartingInfo;
  _previousChargeProgress = 0;
  _currentTooltip = FindTooltip(StartingInfo);
}

void CharmInGameToolTipManager::Reset() {
  HideTooltip();
  _currentTooltip = nullptr;
}

}  // namespace qs::charms
