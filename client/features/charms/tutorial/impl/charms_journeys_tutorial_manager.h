/*
 * Declares the manager that ties the charms tutorial to its journey. The overrides fill in what
 * the journeys base class leaves open, and CanTakeStep() is this class's own condition for
 * starting.
 */
#pragma once

#include <string>
#include <vector>

#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"

namespace qs::app {
class IServerTimeProvider;
}

namespace qs::charms {

// Declared only, as references need no more; the .cpp file includes the definitions.
class CharmsAnalyticsModel;
class CharmsModel;
class CharmsSelectedModel;
class ShardsTradeModel;

class CharmsJourneysTutorialManager final : public tutorials::JourneysTutorialManagerBase,
                                            public ICharmsJourneysTutorialManager {
 public:
  using Interfaces =
      TypeList<ICharmsJourneysTutorialManager, tutorials::IJourneysTutorialManagerBase, tutorials::IStartupTutorial>;

  void Startup() override;
  bool TryStartTutorial(const std::vector<tutorials::TutorialEvent>& acceptable) override;
  const std::string& TutorialJourneyName() const override { return _name; }
  bool ShouldOpenResumptionPopup() const override;
  void OpenResumptionPopup() override;

 private:
  std::vector<tutorials::TutorialEvent> TutorialEvents() const override;
  void OpenExpectedTutorial() override;
  bool CanTakeStep() const;
  void OpenWelcomePopup();
  void ExecuteAfterAdvanceStep() override;
  void LogTutorialCompleted(const std::string& stepName) override;

  // The manager doesn't own these objects, so they have to outlive it.
  CharmsModel& _charms = Inject<CharmsModel>();
  CharmsSelectedModel& _selected = Inject<CharmsSelectedModel>();
  ShardsTradeModel& _trades = Inject<ShardsTradeModel>();
  CharmsAnalyticsModel& _analytics = Inject<CharmsAnalyticsModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  // Has to equal the journey's internal name at the backend. TutorialJourneyName() returns a
  // reference to it, valid as long as the manager lives.
  const std::string _name = "charms_tutorial_journey";
};

}  // namespace qs::charms
