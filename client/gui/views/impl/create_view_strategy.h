#pragma once

#include <memory>
#include <vector>

#include "client/gui/views/impl/view_layer.h"

namespace qs::views {

using ViewLayers = std::vector<std::shared_ptr<IMutableViewLayer>>;  // from the bottom to the top

// Decides which layer gets a request, and what happens to the views on the other layers.
class ICreateViewStrategy {
 public:
  virtual ~ICreateViewStrategy() = default;
  // Throws KeyNotFoundException when no layer has the request's id.
  virtual std::shared_ptr<ViewListener> CreateView(std::shared_ptr<ViewData> request, const ViewLayers& layers) = 0;
};

// Leaves the other layers alone.
class DefaultCreateViewStrategy final : public Object, public ICreateViewStrategy {
 public:
  std::shared_ptr<ViewListener> CreateView(std::shared_ptr<ViewData> request, const ViewLayers& layers) override;
};

// First closes the views on the layers above, one by one. Handles one request at a time.
class CloseTopCreateViewStrategy final : public Object, public ICreateViewStrategy {
 public:
  std::shared_ptr<ViewListener> CreateView(std::shared_ptr<ViewData> request, const ViewLayers& layers) override;

 private:
  void CheckLayer(std::size_t index);
  void OpenOn(IMutableViewLayer& layer);

  ViewLayers _layers;
  std::size_t _target = 0;
  std::shared_ptr<ViewData> _request;
  bool _isInProgress = false;
};

}  // namespace qs::views
