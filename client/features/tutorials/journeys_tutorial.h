#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/journeys/forward.h"
#include "api/shared/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/tutorials/startup_tutorial.h"
#include "client/gui/views/view_definition.h"

namespace qs::account {
class IUserFlagsModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::tutorials {

class IJourneysModel;

// The payload of a step's popup.
struct JourneysTutorialViewModel {
  bool IsTutorialTriggered = false;
  std::int64_t RewardAmount = 0;
};

// A series of popups, one for each step of a journey that the backend keeps. Bind it as IStartupTutorial too, unless
// its feature calls Startup.
class IJourneysTutorial : public IStartupTutorial {
 public:
  // Whether the tutorial is due: the player has not seen it, none of its popups is open, and the feature allows it.
  virtual bool ShouldShowTutorial() const = 0;
  // The same for a tutorial that is due even if the player has seen it.
  virtual bool ShouldShowNoFlagTutorial() const = 0;
  // Whether the journey is unknown or completed.
  virtual bool HasNoActiveJourney() const = 0;

  // Opens the current step's popup. The tutorial then counts as open until the step has ended. Returns false if there
  // is no popup to open.
  virtual bool ShowTutorialStep() = 0;
  // Does not wait for the step to end.
  virtual void ShowAndAdvanceTutorialStep() = 0;
  // Ends the current step. The backend then grants its rewards.
  virtual Task<> Claim() = 0;
  // Marks the tutorial as seen and ends the current step, without waiting for either.
  virtual void EndTutorial() = 0;
};

// The base of these tutorials:
//
//   class DealsTutorial final : public JourneysTutorial {
//    public:
//     DealsTutorial() : JourneysTutorial("deals_journey") {
//       TutorialFlag = "deals_tutorial_seen";
//       TutorialViewDefinitions = {views::ViewDefinitions::DealsTutorialPopup};
//       ShowTutorial = true;
//     }
//   };
class JourneysTutorial : public Model, public virtual IJourneysTutorial {
 public:
  void Reset() override;

  void Startup() override;
  bool ShouldShowTutorial() const override;
  bool ShouldShowNoFlagTutorial() const override { return !_isOpen && ShowTutorial && _journey; }
  bool HasNoActiveJourney() const override;
  bool ShowTutorialStep() override;
  void ShowAndAdvanceTutorialStep() override;
  Task<> Claim() override;
  void EndTutorial() override;

 protected:
  using Rewards = std::vector<std::shared_ptr<api::shared::IReward>>;

  explicit JourneysTutorial(std::string journeyName) : _journeyName(std::move(journeyName)) {}

  // Returns the payload for the popup of the current step, which has these rewards. Nullopt opens it without one.
  virtual std::optional<JourneysTutorialViewModel> TryGetPayloadOfCurrentStep(const Rewards&) const { return {}; }
  void SetFlagWithoutEndingTutorial();
  // The current step's position in the journey's list. -1 if there is none.
  int StepIndex() const { return _stepIndex; }

  std::vector<std::shared_ptr<const views::ViewDefinition>> TutorialViewDefinitions;  // one for each step
  std::string TutorialFlag;   // the user flag of a seen tutorial
  bool ShowTutorial = false;  // whether the feature allows it now

 private:
  const std::string _journeyName;
  std::shared_ptr<api::journeys::IJourney> _journey;
  int _stepIndex = -1;
  bool _isOpen = false;

  IJourneysModel& _journeys = Inject<IJourneysModel>();
  account::IUserFlagsModel& _userFlags = Inject<account::IUserFlagsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::tutorials
