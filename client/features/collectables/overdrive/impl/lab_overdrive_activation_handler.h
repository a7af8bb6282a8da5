#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/gui/popups/handler.h"

namespace qs::views {
class CommandFactory;
}

namespace qs::collectables {

class ICollectablesModel;
class ILabOverdriveModel;

// Tells the player in the lobby that the event can start, and that it is over.
class LabOverdriveActivationHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ILabOverdriveModel& _overdrive = Inject<ILabOverdriveModel>();
  views::CommandFactory& _commands = Inject<views::CommandFactory>();
  Task<> _opening = Task<>::FromResult();
};

}  // namespace qs::collectables
