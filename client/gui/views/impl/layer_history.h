#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/gui/views/impl/create_view_strategy.h"

namespace qs::views {

// The views to which a layer can go back. Cleared when the layer becomes empty.
class LayerHistory : public Object {
 public:
  explicit LayerHistory(IViewLayer& layer);

  // Removes the shown request from the history, then pops and returns the previous one, or null if there is none.
  std::shared_ptr<ViewData> GetPrevious();
  void Clear() { _history.clear(); }

  // Adds the view that opened last.
  void AddCurrentView() {
    if (_last) Remember(_last);
  }
  void Add(std::shared_ptr<ViewData> view) { _history.push_back(std::move(view)); }

 protected:
  virtual void Remember(std::shared_ptr<ViewData> view) { Add(std::move(view)); }

  std::vector<std::shared_ptr<ViewData>> _history;  // the oldest first

 private:
  void OnViewAdded(std::shared_ptr<ViewData> view);
  void OnRequestReplaced(std::shared_ptr<ViewData> request);
  void OnLayerEmptied();

  std::shared_ptr<ViewData> _last;  // null while the layer is empty
};

// A view that is remembered again keeps its position, with the latest request.
class QuellstarLayerHistory final : public LayerHistory {
 public:
  using LayerHistory::LayerHistory;

 private:
  void Remember(std::shared_ptr<ViewData> view) override;
};

// The histories of all layers. An unknown layer throws KeyNotFoundException.
class IViewLayerHistoryHandler {
 public:
  virtual ~IViewLayerHistoryHandler() = default;
  virtual void SetLayers(const ViewLayers& layers) = 0;
  virtual std::shared_ptr<ViewData> GetPrevious(const ViewDefinition& definition) = 0;
  virtual void Clear(const std::string& layerId) = 0;
};

template <class History>
class ViewLayerHistoryHandler : public Object, public IViewLayerHistoryHandler {
 public:
  void SetLayers(const ViewLayers& layers) override {
    for (const auto& each : layers) {
      if (!_histories.emplace(each->LayerId(), Make<History>(*each)).second) {
        throw ArgumentException("Two layers are named " + each->LayerId());
      }
    }
  }
  std::shared_ptr<ViewData> GetPrevious(const ViewDefinition& definition) override {
    return Of(definition.LayerId).GetPrevious();
  }
  void Clear(const std::string& layerId) override { Of(layerId).Clear(); }

  void AddViewToHistoryOnLayer(const std::string& layerId) { Of(layerId).AddCurrentView(); }
  void AddViewToHistoryOnLayer(const std::string& layerId, std::shared_ptr<ViewData> view) {
    Of(layerId).Add(std::move(view));
  }

 private:
  History& Of(const std::string& layerId) const {
    const auto found = _histories.find(layerId);
    if (found == _histories.end()) throw KeyNotFoundException("There is no history for the layer " + layerId);
    return *found->second;
  }

  std::unordered_map<std::string, std::shared_ptr<History>> _histories;
};

using QuellstarHistoryHandler = ViewLayerHistoryHandler<QuellstarLayerHistory>;

}  // namespace qs::views
