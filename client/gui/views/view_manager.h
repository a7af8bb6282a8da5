#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/gui/views/view_layer.h"

namespace qs::views {

// The stack of layers. Features open their views through IQuellstarViewManager, which also turns the screen.
class IViewManager {
 public:
  virtual ~IViewManager() = default;

  // From the bottom to the top.
  virtual const std::vector<IViewLayer*>& Layers() const = 0;
  // Throws KeyNotFoundException if no layer has that id.
  virtual IViewLayer& GetLayer(const std::string& layerId) const = 0;

  virtual std::shared_ptr<ViewListener> OpenView(std::shared_ptr<const ViewDefinition> definition,
                                                 std::shared_ptr<IPayloadInjector> payload = nullptr) = 0;

  // Returns the open view with this definition's ViewId, or null.
  virtual IManagedView* GetView(const ViewDefinition& definition) const = 0;
  virtual IManagedView* GetViewInFocus() const = 0;
  bool IsViewOpened(const ViewDefinition& definition) const { return GetView(definition) != nullptr; }

  // Returns to the layer's previous view. If there is none, it only closes the view and returns null.
  virtual std::shared_ptr<ViewListener> OpenPreviousView() = 0;  // on the layer in focus
  virtual std::shared_ptr<ViewListener> OpenPreviousView(IManagedView& view) = 0;
  virtual void ClearHistoryLayer(const std::string& layerId) = 0;
};

}  // namespace qs::views
