/*
 * Hands each view request to the layer that its definition names. One strategy does so at once;
 * the other first closes the views above that layer, continuing from callback to callback while
 * its fields hold the request. Both return the request's listener, which the second may do before
 * the view is created.
 */
#include "client/gui/views/impl/create_view_strategy.h"

#include <algorithm>

namespace qs::views {
namespace {

std::size_t FindLayer(const ViewData& request, const ViewLayers& layers) {
  const std::string& id = request.Definition->LayerId;
  const auto found =
      std::find_if(layers.begin(), layers.end(), [&](const auto& each) { return each->LayerId() == id; });
  if (found == layers.end()) throw KeyNotFoundException("Layer " + id + " not found!");
  return static_cast<std::size_t>(found - layers.begin());
}

}  // namespace

std::shared_ptr<ViewListener> DefaultCreateViewStrategy::CreateView(std::shared_ptr<ViewData> request,
                                                                    const ViewLayers& layers) {
  const auto listener = request->Listener;
  // The layer is looked up before the request is moved, because the expression before a call's
  // arguments is evaluated first.
  layers[FindLayer(*request, layers)]->CreateView(std::move(request));
  return listener;
}

std::shared_ptr<ViewListener> CloseTopCreateViewStrategy::CreateView(std::shared_ptr<ViewData> request,
                                                                     const ViewLayers& layers) {
  if (_isInProgress) throw InvalidOperationException("View creation process is still executed !");
  // Done before _isInProgress is set, so an unknown layer throws without leaving the strategy
  // busy.
  _target = FindLayer(*request, layers);
  _layers = layers;
  _request = std::move(request);
  _isInProgress = true;
  // Copied first, because CheckLayer empties _request at once if there is nothing to close.
  const auto listener = _request->Listener;
  CheckLayer(layers.size() - 1);
  return listener;
}

void CloseTopCreateViewStrategy::CheckLayer(std::size_t index) {
  // With four layers and target 1, index 3 is checked, then 2. A view on 3 is closed first, and
  // its callback goes on with 2.
  for (; index > _target; --index) {
    IManagedView* view = _layers[index]->CurrentView();
    if (!view) continue;
    view->CloseView({this, [this, index] {
                       _layers[index]->ClearLayer();
                       CheckLayer(index - 1);
                     }});
    return;
  }
  // Reset before opening, so a request made while the view is being created is not refused.
  _isInProgress = false;
  OpenOn(*_layers[_target]);
}

void CloseTopCreateViewStrategy::OpenOn(IMutableViewLayer& layer) {
  const IManagedView* shown = layer.CurrentView();
  const auto request = std::exchange(_request, nullptr);
  // If the target layer already shows the same view, it stays and the request is dropped.
  if (shown && shown->ViewDef()->ViewId == request->Definition->ViewId) return;
  layer.CreateView(request);
}

}  // namespace qs::views
