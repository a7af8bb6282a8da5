/*
 * Declares the command that collects the player's frenzy ticket and tells whether a collection is
 * under way. The tutorial manager executes it after its journey, and the intro popup handler asks
 * IsRunning so as not to offer the ticket again meanwhile.
 */
#pragma once

#include "base/container.h"
#include "client/features/zarnel/frenzy/collect_frenzy_ticket_command.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::missions {
class IMissionsModel;
}
namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
}
namespace qs::views {
class IInteractionManager;
}

namespace qs::zarnel {

class IExtraTiersFrenzyModel;

class CollectFrenzyTicketCommand final : public Object, public ICollectFrenzyTicketCommand {
 public:
  Task<> Execute(CancellationToken token) override;
  bool IsRunning() const override { return _runningCount > 0; }

 private:
  Task<> FetchMission();

  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  // A count leaves room for overlapping executions: if two run and one ends, 1 remains and
  // IsRunning still holds.
  int _runningCount = 0;
};

}  // namespace qs::zarnel
