/*
 * Looks up layers and views by id and turns each opening into a ViewData for the strategy that
 * places it on a layer. Going back asks the history for an earlier request and opens that in the
 * same way.
 */
#include "client/gui/views/impl/view_manager.h"

namespace qs::views {

ViewManager::ViewManager(ViewLayers layers) : _layers(std::move(layers)) {
  for (const auto& each : _layers) _seenLayers.push_back(each.get());
  // The order matters: an empty layer must clear its history before the focus moves.
  _history.SetLayers(_layers);
  Inject<ViewLayerFocusHandler>().SetLayers(_layers);
}

IViewLayer& ViewManager::GetLayer(const std::string& layerId) const {
  for (IViewLayer* each : _seenLayers) {
    if (each->LayerId() == layerId) return *each;
  }
  throw KeyNotFoundException("Layer with id: " + layerId + " not found");
}

std::shared_ptr<ViewListener> ViewManager::OpenView(std::shared_ptr<const ViewDefinition> definition,
                                                    std::shared_ptr<IPayloadInjector> payload) {
  return CreateView(std::make_shared<ViewData>(std::move(definition), std::move(payload)));
}

IManagedView* ViewManager::GetView(const ViewDefinition& definition) const {
  for (const IViewLayer* each : _seenLayers) {
    IManagedView* view = each->CurrentView();
    // Compares ids, so a different definition object with the same id finds the view too.
    if (view && view->ViewDef()->ViewId == definition.ViewId) return view;
  }
  return nullptr;
}

IManagedView* ViewManager::GetViewInFocus() const {
  for (const IViewLayer* each : _seenLayers) {
    // The result can be null although a layer has the focus, because a layer gets it while its
    // view is still loading. OpenPreviousView() throws in that case.
    if (each->HasFocus()) return each->CurrentView();
  }
  return nullptr;
}

std::shared_ptr<ViewListener> ViewManager::OpenPreviousView() {
  IManagedView* view = GetViewInFocus();
  if (!view) throw Exception("No any views on the layer");
  return OpenPreviousView(*view);
}

std::shared_ptr<ViewListener> ViewManager::OpenPreviousView(IManagedView& view) {
  if (const auto previous = _history.GetPrevious(*view.ViewDef())) return CreateView(previous);
  // Without an earlier view, going back just closes this one, and the null result tells the caller
  // that nothing was opened.
  view.CloseView();
  return nullptr;
}

}  // namespace qs::views
