/*
 * Declares the command that loads the journeys and starts the startup tutorials, with a flag that
 * carries a failed fetch from Execute over to CatchUp.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/container.h"
#include "client/features/tutorials/initialise_tutorials_command.h"

namespace qs::errors {
class IErrorReporter;
}

namespace qs::tutorials {

class IJourneysModel;
class IStartupTutorial;

class InitialiseTutorialsCommand final : public Object, public IInitialiseTutorialsCommand {
 public:
  Task<> Execute() override;
  Task<> CatchUp() override;

 private:
  void StartTutorials();

  bool _areJourneysMissing = false;
  // Collected once, at construction, so a tutorial registered later is not among them.
  const std::vector<std::shared_ptr<IStartupTutorial>> _tutorials = Inject<Container>().All<IStartupTutorial>();
  IJourneysModel& _journeys = Inject<IJourneysModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
};

}  // namespace qs::tutorials
