#include "client/features/tutorials/raised_canvas.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/engine.h"
#include "engine/scene/game_object.h"
#include "engine/ui/canvas.h"

namespace qs::tutorials {
namespace {

// The canvases that are removed at the end of this frame. The next step of a tutorial can raise their objects again
// before that, and then needs new ones.
struct LeavingCanvases {
  explicit LeavingCanvases(Engine&) {}

  std::vector<Handle<Canvas>> All;
};

}  // namespace

void RaisedCanvas::Raise(GameObject& object, std::string sortingLayer, bool catchesTouches) {
  const auto& leaving = Engine::Current().Get<LeavingCanvases>().All;
  _canvas = object.Get<Canvas>();
  _isAdded = !_canvas || std::ranges::count(leaving, _canvas) > 0;
  if (_isAdded) {
    _canvas = &object.Add<Canvas>();
    if (catchesTouches) _addedRaycaster = &object.Add<GraphicRaycaster>();
  }
  _formerOverride = _canvas->OverrideSorting;
  _formerLayer = *_canvas->SortingLayer;
  _canvas->OverrideSorting = true;
  _canvas->SortingLayer = std::move(sortingLayer);
}

void RaisedCanvas::Restore() {
  const auto canvas = std::exchange(_canvas, nullptr);
  if (!canvas) return;
  if (!_isAdded) {
    canvas->OverrideSorting = _formerOverride;
    canvas->SortingLayer = _formerLayer;
    return;
  }
  if (_addedRaycaster) Destroy(*_addedRaycaster);
  Destroy(*canvas);
  auto& leaving = Engine::Current().Get<LeavingCanvases>().All;
  std::erase_if(leaving, [](const auto& each) { return !each; });
  leaving.push_back(canvas);
}

}  // namespace qs::tutorials
