/*
 * Reports landscape to whoever asks and completes each request to enter, leave, open or close
 * without turning anything. BindViewStack falls back on it when no other orientation manager is
 * bound.
 */
#pragma once

#include "client/views/orientation_manager.h"

namespace qs::views {

// For a screen that always stays in landscape.
class StillScreen final : public Object, public IQuellstarOrientationManager {
 public:
  bool IsPortrait() const override { return false; }
  bool IsInPortraitGame() const override { return false; }

  // The tokens are not looked at, so even a cancelled one lets these finish normally.
  Task<> EnterGame(bool, CancellationToken) override { co_return; }
  Task<> ExitGame(CancellationToken) override { co_return; }
  Task<> OpenView(std::shared_ptr<IViewDefinition>, CancellationToken) override { co_return; }
  Task<> CloseView(std::string, CancellationToken) override { co_return; }
  void CloseViewWithoutOrientationChange(const std::string&) override {}
  Task<> SetOrientationOnAppStart(CancellationToken) override { co_return; }
};

}  // namespace qs::views
