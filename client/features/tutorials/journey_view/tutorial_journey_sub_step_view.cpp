/*
 * Turns clicks on the panel's buttons into its own events, connecting them once on creation and
 * skipping any button that the panel does not have.
 */
#include "client/features/tutorials/journey_view/tutorial_journey_sub_step_view.h"

#include "engine/ui/button.h"

template class qs::KnownComponent<qs::tutorials::TutorialJourneySubStepView>;

namespace qs::tutorials {

void TutorialJourneySubStepView::OnCreated() {
  if (NextButton) NextButton->Clicked += {this, [this] { GoNextSubStep(); }};
  if (PreviousButton) PreviousButton->Clicked += {this, [this] { GoPreviousSubStep(); }};
  if (SkipButton) SkipButton->Clicked += {this, [this] { SkipTutorial(); }};
}

}  // namespace qs::tutorials
