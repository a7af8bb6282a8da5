#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/gui/popups/handler.h"

namespace qs::views {
class CommandFactory;
}

namespace qs::collectables {

class ICollectablesModel;

// Tells the player in the lobby that the event can start, and that it is over. If the popup cannot be loaded, he sees
// an error, and the next visit to the lobby tries again.
class LabOverdriveActivationHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ILabOverdriveModel& _overdrive = Inject<ILabOverdriveModel>();
  views::CommandFactory& _commands = Inject<views::CommandFactory>();
  Task<> _opening = Task<>::FromResult();
  LabOverdriveState _lastState = LabOverdriveState::Inactive;
};

}  // namespace qs::collectables
