#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"
#include "client/gui/views/view_definition.h"

namespace qs::views {

// Turns the screen as the open game and the open views need it. Each task ends once the screen has turned; at once
// where it needn't.
class IQuellstarOrientationManager {
 public:
  virtual ~IQuellstarOrientationManager() = default;

  Event<bool> OrientationChanged;  // whether it is portrait now

  virtual bool IsPortrait() const = 0;
  virtual bool IsInPortraitGame() const = 0;

  virtual Task<> EnterGame(bool isPortrait, CancellationToken token = {}) = 0;
  virtual Task<> ExitGame(CancellationToken token = {}) = 0;
  virtual Task<> OpenView(std::shared_ptr<IViewDefinition> view, CancellationToken token = {}) = 0;
  virtual Task<> CloseView(std::string layerId, CancellationToken token = {}) = 0;
  // The layer needs no landscape any more, but the screen stays as it is for now.
  virtual void CloseViewWithoutOrientationChange(const std::string& layerId) = 0;
  virtual Task<> SetOrientationOnAppStart(CancellationToken token = {}) = 0;
};

}  // namespace qs::views
