#pragma once

#include "client/gui/views/impl/view_layer.h"

namespace qs::views {

// Keeps a view that has played out until the next one is created, unless both are of the same kind. The layer is never
// empty during a replacement, so it keeps its focus and its history.
class QuellstarViewLayer final : public ViewLayer {
 public:
  using ViewLayer::ViewLayer;

  // A third view replaces the waiting second one, and does not wait for the first to play out.
  void CreateView(std::shared_ptr<ViewData> data) override;

 private:
  void OnViewClosed() override;
  void OnReplacementFailed() override;
};

}  // namespace qs::views
