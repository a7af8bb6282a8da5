/*
 * Lets a test choose the active step, while requests to start, advance or finish a tutorial are
 * turned down.
 */
#pragma once

#include <optional>

#include "base/promise_utils.h"
#include "client/features/tutorials/journeys_tutorial_manager_base.h"

namespace qs::tutorials {

// The test sets the active step. Never opens anything.
class FakeTutorialManager : public virtual IJourneysTutorialManagerBase {
 public:
  // Empty means that no tutorial is active. Setting it does not change CurrentTutorialEvent, which
  // is a property of its own.
  std::optional<TutorialEvent> ActiveStep;

  bool IsTutorialActive() const override { return ActiveStep.has_value(); }
  collections::IBindableProperty<TutorialEvent>& CurrentTutorialEvent() override { return _current; }
  bool TryStartTutorial(const std::vector<TutorialEvent>&) override { return false; }
  std::shared_ptr<IPromise<>> AdvanceNextJourneyStep() override { return FailedPromise("no journey"); }
  std::shared_ptr<IPromise<>> FinishTutorial() override { return FailedPromise("no journey"); }
  // An empty ActiveStep equals no step, so this needs no check of its own.
  bool IsTutorialStepActive(TutorialEvent step) const override { return ActiveStep == step; }
  const std::string& TutorialJourneyName() const override { return _name; }

 private:
  collections::MutableBindableProperty<TutorialEvent> _current;
  const std::string _name;
};

}  // namespace qs::tutorials
