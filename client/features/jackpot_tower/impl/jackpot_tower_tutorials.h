/*
 * Declares the two tutorial managers of the tower, which differ in their tutorial event, their
 * journey name and their logging. The base class reaches the private overrides through virtual
 * calls, so they need not be public. Both managers read the tower model for its feature flag, and
 * the interactive one also holds the analytics model.
 */
#pragma once

#include <string>
#include <vector>

#include "client/features/tutorials/journeys_tutorial_manager_base.h"

namespace qs::jackpot_tower {

class JackpotTowerAnalyticsModel;
class JackpotTowerModel;

// Tells the home screen to open the info popup on the player's first visit.
class JackpotTowerInfoJourneysTutorialManager final : public tutorials::JourneysTutorialManagerBase {
 public:
  using Interfaces = TypeList<JackpotTowerInfoJourneysTutorialManager, tutorials::IJourneysTutorialManagerBase,
                              tutorials::IStartupTutorial>;

  void Startup() override;
  const std::string& TutorialJourneyName() const override { return _name; }

 private:
  // The single event ties this manager to the info step; the interactive manager names its own
  // step, so the two do not overlap.
  std::vector<tutorials::TutorialEvent> TutorialEvents() const override {
    return {tutorials::TutorialEvent::JackpotTowerInfoStep};
  }
  void OpenExpectedTutorial() override;

  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  // A member rather than a literal in the getter, because TutorialJourneyName returns a reference
  // that must outlive the call.
  const std::string _name = "jackpot_tower";
};

// Leads the player to his first door.
class JackpotTowerInteractiveJourneysTutorialManager final : public tutorials::JourneysTutorialManagerBase {
 public:
  using Interfaces = TypeList<JackpotTowerInteractiveJourneysTutorialManager, tutorials::IJourneysTutorialManagerBase,
                              tutorials::IStartupTutorial>;

  void Startup() override;
  const std::string& TutorialJourneyName() const override { return _name; }

 private:
  std::vector<tutorials::TutorialEvent> TutorialEvents() const override {
    return {tutorials::TutorialEvent::JackpotTowerInteractiveStep};
  }
  void OpenExpectedTutorial() override;
  void ExecuteAfterAdvanceStep() override;
  // Has to compare the current event itself, since a skip may concern a tutorial of another
  // manager.
  void LogTutorialSkipped(int subStepIndex) override;

  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  JackpotTowerAnalyticsModel& _analytics = Inject<JackpotTowerAnalyticsModel>();
  const std::string _name = "jackpot_tower_interactive";
};

}  // namespace qs::jackpot_tower
