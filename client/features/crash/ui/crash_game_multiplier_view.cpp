/*
 * Writes the multiplier at each update, but looks up and plays a label only when none is set or
 * the multiplier has passed the current label's upper bound.
 */
#include "client/features/crash/ui/crash_game_multiplier_view.h"

#include "base/format.h"

namespace qs::crash {

void CrashGameMultiplierView::UpdateMultiplier(float multiplier) {
  MultiplierText->SetText(Format("{0:F2}", multiplier));
  if (_label && multiplier <= _label->MaxMultiplierLevel) return;
  _label = &CrashGameMultiplierConfiguration::ItemFor(multiplier, Configuration->Labels);
  LabelText->SetText(_label->MultiplierLabel);
  LabelAnimation->Owner().SetActive(!_label->MultiplierLabel->empty());
  LabelAnimation->Play();
}

}  // namespace qs::crash
