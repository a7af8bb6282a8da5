#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"
#include "client/gui/views/view_definition.h"

namespace qs::views {

// Rotates the screen as the open game and views require. Each task completes when the screen has rotated, or at once if
// no rotation is needed.
class IQuellstarOrientationManager {
 public:
  virtual ~IQuellstarOrientationManager() = default;

  Event<bool> OrientationChanged;  // whether it is portrait now

  virtual bool IsPortrait() const = 0;
  virtual bool IsInPortraitGame() const = 0;

  virtual Task<> EnterGame(bool isPortrait, CancellationToken token = {}) = 0;
  virtual Task<> ExitGame(CancellationToken token = {}) = 0;
  virtual Task<> OpenView(std::shared_ptr<const ViewDefinition> view, CancellationToken token = {}) = 0;
  virtual Task<> CloseView(std::string layerId, CancellationToken token = {}) = 0;
  // Marks the layer as no longer needing landscape, but does not rotate the screen yet.
  virtual void CloseViewWithoutOrientationChange(const std::string& layerId) = 0;
  virtual Task<> SetOrientationOnAppStart(CancellationToken token = {}) = 0;
};

}  // namespace qs::views
