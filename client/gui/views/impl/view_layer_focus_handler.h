#pragma once

#include "client/gui/views/impl/create_view_strategy.h"

namespace qs::views {

// Gives the focus to the topmost layer that has a view. A layer gets the focus as soon as its view starts loading, and
// keeps it while the view is replaced.
class ViewLayerFocusHandler final : public Object {
 public:
  void SetLayers(const ViewLayers& layers);

 private:
  void Refresh();

  ViewLayers _layers;
};

}  // namespace qs::views
