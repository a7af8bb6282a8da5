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

// What was to be replaced must not stay out of sight, keeping others away. One that still plays out leaves by itself.
void QuellstarViewLayer::OnReplacementFailed() {
  if (Shown() && !Shown()->HasPlayedOut()) return;
  if (Shown()) DestroyCurrentView();
  GoOn();
}

}  // namespace qs::views
