#pragma once

#include <vector>

#include "client/features/tutorials/journey_view/tutorial_element.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::tutorials {

struct TutorialEventSubSteps {
  Setting<tutorials::TutorialEvent> TutorialEvent{"TutorialEvent"};
  Setting<std::vector<int>> SubSteps{"SubSteps"};

  bool Lists(int subStep) const;
};

// The base of the components that make an object of a screen a tutorial element.
class TutorialElement : public Component, public virtual ITutorialElement {
 public:
  bool ShouldAdvanceOnClear() const override { return _shouldAdvanceOnClear; }
  int OrderOfExecutions() const override { return 0; }

  void Initialize(TutorialEvent event, int subStep) override;
  bool IsTutorialEventValid(TutorialEvent event) const override;
  bool IsStepValid(TutorialEvent event, int subStep) const override;

  // An element that is listed for consecutive sub-steps changes at the first of them, and changes back when the last
  // one is left.
  void ActivateBehaviour(TutorialEvent event, int subStep) override;
  void Reset(TutorialEvent event, int subStep) override;
  void ForceReset() override;

 protected:
  virtual void Apply() = 0;
  // May be called without Apply, and must then leave the object as it is.
  virtual void Undo() = 0;

 private:
  const TutorialEventSubSteps* FindFirst(TutorialEvent event) const;

  Setting<bool> _shouldAdvanceOnClear{"_shouldAdvanceOnClear"};
  RecordList<TutorialEventSubSteps> _tutorialEventSubSteps{"_tutorialEventSubSteps"};
  bool _isActivated = false;
};

}  // namespace qs::tutorials
