/*
 * Declares the second tutorial of the frenzy, built on the same journey base class as the first.
 * It has a single event, which both starts it and makes up its list. Its conditions come from the
 * frenzy model and the journeys, and its end may start the spark tutorial.
 */
#pragma once

#include <string>
#include <vector>

#include "client/features/tutorials/journeys_tutorial_manager_base.h"
#include "client/features/zarnel/frenzy/frenzy_mission_tutorial_manager.h"

namespace qs::seasons {
class IOpenSeasonsViewCommand;
}

namespace qs::zarnel {

class FrenzySparkTutorialManager;
class IExtraTiersFrenzyModel;

class FrenzyMissionTutorialManager final : public tutorials::JourneysTutorialManagerBase,
                                           public IFrenzyMissionTutorialManager {
 public:
  using Interfaces =
      TypeList<IFrenzyMissionTutorialManager, tutorials::IJourneysTutorialManagerBase, tutorials::IStartupTutorial>;

  const std::string& TutorialJourneyName() const override { return _name; }
  // Stays false until the journey of the first frenzy tutorial is completed.
  bool CanShowFrenzyMissionTutorial() const override;
  void StartTutorial() override { TryStartTutorial({tutorials::TutorialEvent::FrenzyMissionInfo}); }

 private:
  std::vector<tutorials::TutorialEvent> TutorialEvents() const override {
    return {tutorials::TutorialEvent::FrenzyMissionInfo};
  }
  void OpenExpectedTutorial() override;
  void ExecuteAfterJourneyFinished() override;

  tutorials::IJourneysModel& _journeys = Inject<tutorials::IJourneysModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  FrenzySparkTutorialManager& _sparkTutorial = Inject<FrenzySparkTutorialManager>();
  // Serves both as the name given to the base class and as the key for looking up this tutorial's
  // own journey.
  const std::string _name = "tiers_frenzy_mission_tutorial";
};

}  // namespace qs::zarnel
