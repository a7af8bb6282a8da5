/*
 * Quits or hides the app on request, as the feature flags allow. Both services are injected as
 * references when the command is constructed.
 */
#pragma once

#include "base/container.h"
#include "client/gui/views/application_quit_command.h"

namespace qs::app {
class IFeatureFlagsModel;
}

namespace qs::views {

class IQuellstarViewManager;

class ApplicationQuitCommand final : public Object, public IApplicationQuitCommand {
 public:
  void Execute() override;

 private:
  IQuellstarViewManager& _viewManager = Inject<IQuellstarViewManager>();
  app::IFeatureFlagsModel& _featureFlagsModel = Inject<app::IFeatureFlagsModel>();
};

}  // namespace qs::views
