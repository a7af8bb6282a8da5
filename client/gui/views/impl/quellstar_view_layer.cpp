#include "client/gui/views/impl/quellstar_view_layer.h"

namespace qs::views {

void QuellstarViewLayer::CreateView(std::shared_ptr<ViewData> data) {
  if (CurrentView() && !HasNextView()) {
    CloseCurrentViewFor(std::move(data));
  } else {
    InstantiateView(std::move(data));
  }
}

void QuellstarViewLayer::OnViewClosed() {
  if (HasNextView()) return OpenNextView();
  DestroyCurrentView();
  GoOn();
}

// The replacement failed to load, so remove the hidden old view; otherwise it would block the layer. A view that is
// still playing out is removed when its transition ends.
void QuellstarViewLayer::OnReplacementFailed() {
  if (Shown() && !Shown()->HasPlayedOut()) return;
  if (Shown()) DestroyCurrentView();
  GoOn();
}

}  // namespace qs::views
