/*
 * Declares the command that opens the wheel. Execute returns at once and leaves the work to the
 * Open coroutine, which in turn uses LoadCatalog to prepare the shop.
 */
#pragma once

#include "base/cancellation.h"
#include "base/task.h"
#include "client/core/app/disposable_command.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::zarnel {

class ZarnelWheelBonusModel;
class ZarnelWheelModel;
class ZarnelWheelStoreModel;

// Leads to the spin if the player has one, otherwise to the shop that sells it.
class OpenZarnelWheelCommand final : public app::DisposableCommand, public IOpenZarnelWheelCommand {
 public:
  void Execute(std::string bonusSubType, std::string sourceLocation, bool isRetriggered) override;

 private:
  // The strings are taken by value because a coroutine keeps its parameters in its own frame.
  // References could dangle, as Execute returns while Open is still suspended.
  Task<> Open(std::string bonusSubType, std::string sourceLocation, bool isRetriggered, CancellationToken token);
  Task<> LoadCatalog(std::string bonusSubType, CancellationToken token);

  // The wheel model answers what is available, the bonus model supplies the catalogue tags, and
  // the store model loads the products.
  ZarnelWheelModel& _wheel = Inject<ZarnelWheelModel>();
  ZarnelWheelBonusModel& _bonuses = Inject<ZarnelWheelBonusModel>();
  ZarnelWheelStoreModel& _store = Inject<ZarnelWheelStoreModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::zarnel
