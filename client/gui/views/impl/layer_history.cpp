#include "client/gui/views/impl/layer_history.h"

#include <algorithm>

namespace qs::views {

LayerHistory::LayerHistory(IViewLayer& layer) {
  layer.ViewAdded += {this, &LayerHistory::OnViewAdded};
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

std::shared_ptr<ViewData> LayerHistory::GetPrevious() {
  const auto shown = std::find(_history.begin(), _history.end(), _last);
  if (shown != _history.end()) _history.erase(shown);
  if (_history.empty()) return nullptr;
  const auto previous = _history.back();
  _history.pop_back();
  return previous;
}

void QuellstarLayerHistory::AddCurrentView() {
  if (!Last()) return;
  const auto same = std::find_if(_history.begin(), _history.end(), [this](const auto& each) {
    return each->Definition->ViewId == Last()->Definition->ViewId;
  });
  if (same == _history.end()) {
    Add(Last());
  } else {
    *same = Last();
  }
}

}  // namespace qs::views
