/*
 * Recomputes the focus from scratch whenever a layer starts loading or runs empty, going from the
 * last layer to the first.
 */
#include "client/gui/views/impl/view_layer_focus_handler.h"

namespace qs::views {

void ViewLayerFocusHandler::SetLayers(const ViewLayers& layers) {
  _layers = layers;
  for (const auto& each : _layers) {
    each->AddViewStarted += {this, &ViewLayerFocusHandler::Refresh};
    each->AllViewsRemoved += {this, &ViewLayerFocusHandler::Refresh};
  }
  Refresh();
}

void ViewLayerFocusHandler::Refresh() {
  bool isTaken = false;
  for (auto each = _layers.rbegin(); each != _layers.rend(); ++each) {
    IMutableViewLayer& layer = **each;
    if (layer.IsFocusIgnored()) continue;
    const bool hasFocus = !isTaken && layer.HasView();
    // With views on the second and third of three layers, only the third gets the focus.
    isTaken |= hasFocus;
    layer.SetFocus(hasFocus);
  }
}

}  // namespace qs::views
