/*
 * Shows the stages as points with labels, and passes taps on to the home screen. States and
 * amounts are matched to stages by position in the list.
 */
#include "client/features/minigames/whack_a_mole/ui/map_progress_view.h"

#include "client/features/minigames/whack_a_mole/amount_text.h"

namespace qs::whack_a_mole {

void MapProgressPoint::SetState(MapPointState state) {
  // Just the active point can be tapped, which is why PointClicked needs no stage number.
  TapArea->SetEnabled(state == MapPointState::Active);
  // Any state other than Passed or Active falls through to "Unavailable".
  PointAnimator->SetTrigger(state == MapPointState::Passed   ? "Pass"
                            : state == MapPointState::Active ? "Active"
                                                             : "Unavailable");
}

void MapProgressView::OnCreated() {
  for (const auto& each : Stages) each->Point->TapArea->Clicked += {this, [this] { PointClicked(); }};
}

void MapProgressView::SetAmounts(const std::vector<std::int64_t>& amounts) {
  // A list of another length would pair values with the wrong stages or run past the end of
  // Stages.
  if (amounts.size() != Stages.size()) return;
  for (std::size_t i = 0; i < amounts.size(); ++i) Stages[i].Label->Amount->SetText(AmountText(amounts[i]));
}

void MapProgressView::SetStates(const std::vector<MapPointState>& states) {
  if (states.size() != Stages.size()) return;
  for (std::size_t i = 0; i < states.size(); ++i) {
    Stages[i].Point->SetState(states[i]);
    // The point gets a trigger but the label a flag, which is also set to false for stages that
    // are no longer active.
    Stages[i].Label->LabelAnimator->SetBool("IsActive", states[i] == MapPointState::Active);
  }
}

}  // namespace qs::whack_a_mole
