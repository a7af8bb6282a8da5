/*
 * Follows a layer's events to know which views it can go back to. _last tracks the view added
 * latest, whether or not its definition wants history, and GetPrevious uses it to skip the view on
 * screen.
 */
#include "client/gui/views/impl/layer_history.h"

#include <algorithm>

namespace qs::views {

LayerHistory::LayerHistory(IViewLayer& layer) {
  layer.ViewAdded += {this, &LayerHistory::OnViewAdded};
  layer.RequestReplaced += {this, &LayerHistory::OnRequestReplaced};
  layer.AllViewsRemoved += {this, &LayerHistory::OnLayerEmptied};
}

void LayerHistory::OnLayerEmptied() {
  Clear();
  _last = nullptr;
}

void LayerHistory::OnViewAdded(std::shared_ptr<ViewData> view) {
  _last = std::move(view);
  if (_last->Definition->AddToHistory) AddCurrentView();
}

// Without an animation, the replaced view would have opened for a moment, and the player could go back to it.
void LayerHistory::OnRequestReplaced(std::shared_ptr<ViewData> request) {
  if (request->Definition->AddToHistory) Remember(std::move(request));
}

std::shared_ptr<ViewData> LayerHistory::GetPrevious() {
  // With A and B in the history and B shown, B is erased, and A is popped and returned. If the
  // shown view was never remembered, nothing is erased and B is returned.
  const auto shown = std::find(_history.begin(), _history.end(), _last);
  if (shown != _history.end()) _history.erase(shown);
  if (_history.empty()) return nullptr;
  const auto previous = _history.back();
  _history.pop_back();
  return previous;
}

void QuellstarLayerHistory::Remember(std::shared_ptr<ViewData> view) {
  const auto same = std::find_if(_history.begin(), _history.end(), [&view](const auto& each) {
    // Requests are matched by view id, since each may be a different object.
    return each->Definition->ViewId == view->Definition->ViewId;
  });
  if (same == _history.end()) {
    Add(std::move(view));
  } else {
    *same = std::move(view);
  }
}

}  // namespace qs::views
