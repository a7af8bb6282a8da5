/*
 * Declares the central access to a fixed set of layers: opening a view, finding one and going
 * back. The injected strategy decides how a request reaches its layer, and the injected history
 * supplies the requests to go back to.
 */
#pragma once

#include "base/container.h"
#include "client/gui/views/impl/create_view_strategy.h"
#include "client/gui/views/impl/layer_history.h"
#include "client/gui/views/impl/view_layer_focus_handler.h"
#include "client/gui/views/view_manager.h"

namespace qs::views {

class ViewManager final : public Object, public IViewManager {
 public:
  explicit ViewManager(ViewLayers layers);

  const std::vector<IViewLayer*>& Layers() const override { return _seenLayers; }
  IViewLayer& GetLayer(const std::string& layerId) const override;

  std::shared_ptr<ViewListener> OpenView(std::shared_ptr<const ViewDefinition> definition,
                                         std::shared_ptr<IPayloadInjector> payload) override;

  IManagedView* GetView(const ViewDefinition& definition) const override;
  IManagedView* GetViewInFocus() const override;

  std::shared_ptr<ViewListener> OpenPreviousView() override;
  std::shared_ptr<ViewListener> OpenPreviousView(IManagedView& view) override;
  void ClearHistoryLayer(const std::string& layerId) override { _history.Clear(layerId); }

 private:
  // New requests and those from the history both pass through here, so going back follows the same
  // strategy as a first opening.
  std::shared_ptr<ViewListener> CreateView(std::shared_ptr<ViewData> data) {
    return _createViewStrategy.CreateView(std::move(data), _layers);
  }

  const ViewLayers _layers;
  // The same layers in the same order, as plain pointers to what _layers holds, for callers that
  // need only the IViewLayer interface.
  std::vector<IViewLayer*> _seenLayers;
  ICreateViewStrategy& _createViewStrategy = Inject<ICreateViewStrategy>();
  IViewLayerHistoryHandler& _history = Inject<IViewLayerHistoryHandler>();
};

}  // namespace qs::views
