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
  // Throws KeyNotFoundException when there is none of that name.
  virtual IViewLayer& GetLayer(const std::string& layerId) const = 0;

  virtual std::shared_ptr<ViewListener> OpenView(std::shared_ptr<IViewDefinition> definition,
                                                 std::shared_ptr<IPayloadInjector> payload = nullptr) = 0;

  // The view that shows this definition's ViewId, or none.
  virtual IManagedView* GetView(const ViewDefinition& definition) const = 0;
  virtual IManagedView* GetViewInFocus() const = 0;
  bool IsViewOpened(const ViewDefinition& definition) const { return GetView(definition) != nullptr; }

  // Goes back to the view that was on the layer before. Where there was none, it only closes the view, and returns
  // none.
  virtual std::shared_ptr<ViewListener> OpenPreviousView() = 0;  // on the layer in focus
  virtual std::shared_ptr<ViewListener> OpenPreviousView(IManagedView& view) = 0;
  virtual void ClearHistoryLayer(const std::string& layerId) = 0;
};

}  // namespace qs::views
