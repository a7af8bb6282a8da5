/*
 * Starts the trip from a game to its bonus and lets it go on by itself. Run leaves the game under
 * a loading state, and OpenBonus then picks the view by whether the extra tiers are enabled.
 */
#pragma once

#include "base/task.h"
#include "client/core/app/disposable_command.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::slots {
class ISlotGameLoader;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views
namespace qs::zarnel {
class IExtraTiersV2Model;
}

namespace qs::offers {

// Leaves the game and opens the hold-and-spin bonus that is ready in the lobby.
class OpenBonusReadyFromSlotCommand final : public app::DisposableCommand {
 public:
  // Does not wait for the lobby; the caller learns neither success nor failure.
  void Execute() { Spawn(Run()); }

 private:
  Task<> Run();
  void OpenBonus();

  zarnel::IExtraTiersV2Model& _extraTiers = Inject<zarnel::IExtraTiersV2Model>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  slots::ISlotGameLoader& _gameLoader = Inject<slots::ISlotGameLoader>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
};

}  // namespace qs::offers
