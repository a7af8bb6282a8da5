/*
 * Declares a sub-step's panel, whose three optional buttons each have a matching event, so a
 * listener needs no knowledge of which buttons exist.
 */
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::tutorials {

// The panel that explains a sub-step.
class TutorialJourneySubStepView final : public Component {
 public:
  Ref<Button> NextButton{"_nextButton", Presence::Optional};
  Ref<Button> PreviousButton{"_previousButton", Presence::Optional};
  Ref<Button> SkipButton{"_skipButton", Presence::Optional};

  // Raised at each click; the journey view itself stops listening after the first.
  Event<> GoNextSubStep;
  Event<> GoPreviousSubStep;
  Event<> SkipTutorial;

 private:
  void OnCreated() override;
};

}  // namespace qs::tutorials
