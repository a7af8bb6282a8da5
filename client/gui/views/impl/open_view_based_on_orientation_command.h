/*
 * Declares the command that puts a question before an action while the screen is in portrait.
 */
#pragma once

#include "base/container.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"

namespace qs::device {
class IOrientationManager;
}

namespace qs::views {

class IQuellstarViewManager;

class OpenViewBasedOnOrientationCommand final : public Object, public IOpenViewBasedOnOrientationCommand {
 public:
  // The flag matters only in portrait, where it is handed to the popup with the action.
  void Execute(Action proceedAction, bool shouldCloseConfirmPopup) override;

 private:
  IQuellstarViewManager& _viewManager = Inject<IQuellstarViewManager>();
  device::IOrientationManager& _orientationManager = Inject<device::IOrientationManager>();
};

}  // namespace qs::views
