#include "client/views/impl/quellstar_view_layer.h"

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

// What was to be replaced is out of sight by now. It must not stay, keeping others away.
void QuellstarViewLayer::OnViewFailed() {
  if (!Shown() || !Shown()->HasPlayedOut()) return;
  DestroyCurrentView();
  GoOn();
}

}  // namespace qs::views
