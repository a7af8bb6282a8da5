#pragma once

#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"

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

// Redeems the ticket, which starts the frenzy, and fetches the frenzy's mission.
class CollectFrenzyTicketCommand final : public Object {
 public:
  // Fails if the ticket was not collected; the player has then seen an error popup. Cancelling ends the wait, not the
  // collection.
  Task<> Execute(CancellationToken token = {});
  bool IsRunning() const { return _runningCount > 0; }

 private:
  Task<> FetchMission();

  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  int _runningCount = 0;
};

}  // namespace qs::zarnel
