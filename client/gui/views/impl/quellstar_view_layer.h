#pragma once

#include "client/gui/views/impl/view_layer.h"

namespace qs::views {

// Keeps a view that has played out until the next one is there, so that a replacement never leaves the layer empty: its
// focus and its history stay.
class QuellstarViewLayer final : public ViewLayer {
 public:
  using ViewLayer::ViewLayer;

  // A third view doesn't wait for the first to play out, and takes the place of the second.
  void CreateView(std::shared_ptr<ViewData> data) override;

 private:
  void OnViewClosed() override;
  void OnReplacementFailed() override;
};

}  // namespace qs::views
