/*
 * Declares the command that opens the rolling offer from a given place in the client. Execute
 * starts the Open coroutine, which goes through Load and CheckCards and stops at the first that
 * returns false. Callers get no result.
 */
#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/features/offers/open_rolling_offer_command.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::missions {
class IMissionsModel;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::offers {

class RollingOfferModel;
class RollingOfferStoreModel;

class OpenRollingOfferCommand final : public Object, public IOpenRollingOfferCommand {
 public:
  // The string is moved into a by-value parameter, so the coroutine owns it after the caller has
  // gone on.
  void Execute(std::string sourceLocation) override { Spawn(Open(std::move(sourceLocation))); }

 private:
  Task<> Open(std::string sourceLocation);
  // These return false once the player was told what is wrong.
  Task<bool> Load();
  bool CheckCards();

  // Has no bool to return: it throws, and Load turns the exception into a report.
  Task<> LoadCatalog();

  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IUncollectedRewardsModel& _uncollected = Inject<rewards::IUncollectedRewardsModel>();
  RollingOfferStoreModel& _store = Inject<RollingOfferStoreModel>();
  RollingOfferModel& _offer = Inject<RollingOfferModel>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
};

}  // namespace qs::offers
