/*
 * Declares the first tutorial of the frenzy, which runs on a journey and ends with the collection
 * of the ticket. It supplies the journey's name, events and opening view to the base class and
 * takes over again when the journey has finished. From there it works through the collect command,
 * the models to refresh and the two tutorials that may follow.
 */
#pragma once

#include <string>
#include <vector>

#include "client/features/tutorials/journeys_tutorial_manager_base.h"
#include "client/features/zarnel/frenzy/extra_tiers_frenzy_tutorial_manager.h"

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

class FrenzySparkTutorialManager;
class ICollectFrenzyTicketCommand;
class IExtraTiersFrenzyModel;
class IFrenzyMissionTutorialManager;

class ExtraTiersFrenzyTutorialManager final : public tutorials::JourneysTutorialManagerBase,
                                              public IExtraTiersFrenzyTutorialManager {
 public:
  using Interfaces =
      TypeList<IExtraTiersFrenzyTutorialManager, tutorials::IJourneysTutorialManagerBase, tutorials::IStartupTutorial>;

  // FrenzyMissionTutorialManager looks up the same journey by this constant, to wait until it is
  // completed.
  static constexpr const char* JourneyName = "tiers_frenzy_tutorial";

  const std::string& TutorialJourneyName() const override { return _name; }
  bool CanShowFrenzyTutorial() const override;
  // Starts with the second of the two events below. The ticket step is not started here but
  // advanced by TicketSequenceSeen.
  void StartTutorial() override { TryStartTutorial({tutorials::TutorialEvent::FrenzyLRVSequence}); }
  Task<> TicketSequenceSeen() override;

 private:
  std::vector<tutorials::TutorialEvent> TutorialEvents() const override {
    return {tutorials::TutorialEvent::FrenzyTicketSequence, tutorials::TutorialEvent::FrenzyLRVSequence};
  }
  void OpenExpectedTutorial() override;
  void ExecuteAfterJourneyFinished() override;
  Task<> StartFrenzy();

  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  ICollectFrenzyTicketCommand& _collectTicket = Inject<ICollectFrenzyTicketCommand>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  IFrenzyMissionTutorialManager& _missionTutorial = Inject<IFrenzyMissionTutorialManager>();
  FrenzySparkTutorialManager& _sparkTutorial = Inject<FrenzySparkTutorialManager>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  // A member, because TutorialJourneyName returns a reference. A string made from the constant on
  // the spot would be gone when the caller read it.
  const std::string _name = JourneyName;
  // True while StartFrenzy runs, so that a second report of the journey's end does not collect
  // again.
  bool _isStartingFrenzy = false;
};

}  // namespace qs::zarnel
