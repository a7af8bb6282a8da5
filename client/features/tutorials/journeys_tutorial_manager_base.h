#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/journeys/forward.h"
#include "base/collections/bindable_property.h"
#include "base/container.h"
#include "base/promise.h"
#include "client/core/wiring/model.h"
#include "client/features/tutorials/startup_tutorial.h"
#include "client/features/tutorials/tutorial_event.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::views {
class CataloguedView;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::tutorials {

class IJourneysModel;

// A tutorial whose progress the backend keeps as a journey. Each step of the journey is one tutorial event. A screen
// offers the events that it can show:
//
//   if (_charmsTutorial.TryStartTutorial({TutorialEvent::CharmsWelcomePopup})) return;
//
// Bind each tutorial to this interface too, and to IStartupTutorial.
class IJourneysTutorialManagerBase {
 public:
  virtual ~IJourneysTutorialManagerBase() = default;

  Event<> StepFinished;

  // Whether any tutorial is on screen, or this one isn't completed.
  virtual bool IsTutorialActive() const = 0;
  // The event of the step that was opened last.
  virtual collections::IBindableProperty<TutorialEvent>& CurrentTutorialEvent() = 0;
  // Opens the current step. Returns false if the tutorial is over, or if its step is none of these.
  virtual bool TryStartTutorial(const std::vector<TutorialEvent>& acceptable) = 0;
  virtual std::shared_ptr<IPromise<>> AdvanceNextJourneyStep() = 0;
  virtual std::shared_ptr<IPromise<>> FinishTutorial() = 0;
  virtual bool IsTutorialStepActive(TutorialEvent step) const = 0;
  virtual const std::string& TutorialJourneyName() const = 0;
};

// The base of these tutorials:
//
//   class WildCardTutorial final : public JourneysTutorialManagerBase, public IWildCardTutorial {
//    public:
//     using Interfaces = TypeList<IWildCardTutorial, IJourneysTutorialManagerBase, IStartupTutorial>;
//     const std::string& TutorialJourneyName() const override { return _name; }
//
//    private:
//     std::vector<TutorialEvent> TutorialEvents() const override { return {TutorialEvent::WildCardObtained}; }
//     void OpenExpectedTutorial() override { ShowJourneyView(); }
//   };
//
// A tutorial whose feature is switched off does not pass Startup on to the base. It then never starts.
class JourneysTutorialManagerBase : public Model, public virtual IJourneysTutorialManagerBase, public IStartupTutorial {
 public:
  void Initialize() override;
  void Reset() override;

  void Startup() override;
  bool IsTutorialActive() const override;
  collections::IBindableProperty<TutorialEvent>& CurrentTutorialEvent() override { return _currentEvent; }
  bool TryStartTutorial(const std::vector<TutorialEvent>& acceptable) override;
  std::shared_ptr<IPromise<>> AdvanceNextJourneyStep() override;
  std::shared_ptr<IPromise<>> FinishTutorial() override;
  bool IsTutorialStepActive(TutorialEvent step) const override;

 protected:
  // One for each step of the journey. A journey that is beyond them does not start the tutorial.
  virtual std::vector<TutorialEvent> TutorialEvents() const = 0;
  // Shows the step of CurrentTutorialEvent.
  virtual void OpenExpectedTutorial() = 0;

  virtual bool CanBeShown() const { return true; }

  // Called when the journey has moved. FinishTutorial calls the last two again, after the journey's end.
  virtual void ExecuteAfterAdvanceStep() {}
  virtual void LogTutorialCompleted(const std::string& stepName) {}
  virtual void ExecuteAfterJourneyFinished() {}
  // Called when the player skips any tutorial, not only this one.
  virtual void LogTutorialSkipped(int subStepIndex) {}

  // Null before Startup, or if the player has no such journey.
  const std::shared_ptr<api::journeys::IJourney>& CurrentJourney() const { return _journey; }
  // Shows the step of CurrentTutorialEvent in the view that tutorials share.
  void ShowJourneyView();
  // Shows a step in a view of the tutorial's own.
  void OpenJourneyView(const views::CataloguedView& view, TutorialEvent step);

 private:
  std::shared_ptr<api::journeys::IJourney> UnfinishedJourney() const;
  void ReadJourney();
  void OnJourneyAdvanced(const std::string& journeyName);
  void OnFinished(const std::string& lastStep);

  IJourneysModel& _journeys = Inject<IJourneysModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  std::vector<TutorialEvent> _events;
  std::shared_ptr<api::journeys::IJourney> _journey;
  collections::MutableBindableProperty<TutorialEvent> _currentEvent;
};

}  // namespace qs::tutorials
