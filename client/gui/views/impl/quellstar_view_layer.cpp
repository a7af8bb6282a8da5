#include "client/gui/views/impl/quellstar_view_layer.h"

namespace qs::views {

void QuellstarViewLayer::CreateView(std::shared_ptr<ViewData> data) {
  if (CurrentView() && !NextView()) {
    CloseCurrentViewFor(std::move(data));
  } else {
    InstantiateView(std::move(data), /*isReplacement=*/CurrentView() != nullptr);
  }
}

// A view of the same kind begins only after the former one has ended, because both switch the same UI state.
void QuellstarViewLayer::OnViewClosed() {
  const auto& next = NextView();
  if (next && next->Definition->ViewId != Shown()->ViewDef()->ViewId) return OpenNextView();
  DestroyCurrentView();
  if (NextView()) return OpenNextView();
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
