#pragma once

#include "client/gui/views/impl/create_view_strategy.h"

namespace qs::views {

// Gives the focus to the topmost layer that has a view. A layer gets it as soon as its view is being loaded, and keeps
// it while that is replaced.
class ViewLayerFocusHandler final : public Object {
 public:
  void SetLayers(const ViewLayers& layers);

 private:
  void Refresh();

  ViewLayers _layers;
};

}  // namespace qs::views
