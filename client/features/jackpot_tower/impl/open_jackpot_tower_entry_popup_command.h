#pragma once

#include <string>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"

namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::jackpot_tower {

class JackpotTowerModel;

// Shows the popup in which the player starts a run, free or paid. It is bound as transient.
class OpenJackpotTowerEntryPopupCommand final : public Object {
 public:
  // Returns false if it opened nothing: the wait was cancelled, or there is no run to start. Throws if the tower has to
  // be fetched again and that fails.
  Task<bool> Execute(CancellationToken token = {}, std::string location = {});

 private:
  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::jackpot_tower
