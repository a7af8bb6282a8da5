/*
 * Redraws the visit count, the milestone rewards and the progress bars when the count changes.
 */
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_return_bonus_subview.h"

#include <string>
#include <utility>

namespace qs::daily_spin {

void DailySupremeSpinReturnBonusSubview::Configure(const ReturnBonusViewModel& model) {
  // The stored count starts at 0, so a first model with 0 visits draws nothing.
  if (std::exchange(_spinCount, model.SpinCount) == model.SpinCount) return;
  SpinCountText->SetText(std::to_string(_spinCount));
  // A list of another length ends the update here, with the count already shown and the bars
  // untouched.
  if (model.RewardPerSpinMilestone.size() != RewardList.size()) return;
  for (std::size_t i = 0; i < RewardList.size(); ++i) {
    RewardList[i]->Configure(model.RewardPerSpinMilestone[i], _spinCount, model.IsInCooldown);
  }
  if (model.ProgressLevel.size() != ProgressBars.size()) return;
  for (std::size_t i = 0; i < ProgressBars.size(); ++i) ProgressBars[i]->SetProgress(model.ProgressLevel[i]);
}

}  // namespace qs::daily_spin
