#pragma once

#include <string>
#include <vector>

#include "base/task.h"
#include "client/features/tutorials/journeys_tutorial_manager_base.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::missions {
class IMissionsModel;
}
namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::seasons {
class IOpenSeasonsViewCommand;
}

namespace qs::zarnel {

class CollectFrenzyTicketCommand;
class FrenzySparkTutorialManager;
class IExtraTiersFrenzyModel;
class IFrenzyMissionTutorialManager;

// Explains the player's first frenzy before it starts. Its ticket is collected when the tutorial is over.
class ExtraTiersFrenzyTutorialManager final : public tutorials::JourneysTutorialManagerBase {
 public:
  using Interfaces = TypeList<tutorials::IJourneysTutorialManagerBase, tutorials::IStartupTutorial>;

  static constexpr const char* JourneyName = "tiers_frenzy_tutorial";

  const std::string& TutorialJourneyName() const override { return _name; }
  bool CanShowFrenzyTutorial() const;
  void StartTutorial() { TryStartTutorial({tutorials::TutorialEvent::FrenzyLRVSequence}); }
  // The player has redeemed a ticket, which is the journey's first step.
  Task<> TicketSequenceSeen();

 private:
  std::vector<tutorials::TutorialEvent> TutorialEvents() const override {
    return {tutorials::TutorialEvent::FrenzyTicketSequence, tutorials::TutorialEvent::FrenzyLRVSequence};
  }
  void OpenExpectedTutorial() override;
  void ExecuteAfterJourneyFinished() override;
  Task<> StartFrenzy();

  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  CollectFrenzyTicketCommand& _collectTicket = Inject<CollectFrenzyTicketCommand>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  IFrenzyMissionTutorialManager& _missionTutorial = Inject<IFrenzyMissionTutorialManager>();
  FrenzySparkTutorialManager& _sparkTutorial = Inject<FrenzySparkTutorialManager>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  const std::string _name = JourneyName;
  bool _isStartingFrenzy = false;
};

}  // namespace qs::zarnel
