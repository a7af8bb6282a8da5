#pragma once

#include <functional>
#include <memory>

#include "base/container.h"
#include "base/event.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/view_definition.h"
#include "engine/scene/handle.h"

namespace qs {
class GameObject;
}
namespace qs::app {
class MainScene;
}

namespace qs::views {
class ManagedView;
struct ViewData;
}  // namespace qs::views

namespace qs::errors {

// The place of a popup that comes whatever the screens are doing: past the view manager, straight onto its part of the
// main scene. What views need is only looked for when the first one opens, since all of that reports errors itself.
class LayerPopup final : public Object {
 public:
  using Layer = std::function<GameObject&(app::MainScene&)>;
  explicit LayerPopup(Layer layer) : _layer(std::move(layer)) {}

  Event<> PlayedOut;  // it is out of sight, and still to be destroyed
  Event<> Failed;     // it could not be made

  // From the moment that it is asked for.
  bool IsOpen() const { return _request != nullptr; }
  // Replaces the one that is there.
  void Open(std::shared_ptr<views::IViewDefinition> definition,
            std::shared_ptr<views::IPayloadInjector> payload = nullptr);
  void Destroy();

 private:
  void OnMade(const std::shared_ptr<views::ViewData>& request, Handle<views::ManagedView> view);
  void OnFailed(const std::shared_ptr<views::ViewData>& request);
  void OnPlayedOut() { PlayedOut(); }

  const Layer _layer;
  Container& _container = Inject<Container>();
  std::shared_ptr<views::ViewData> _request;
  Handle<views::ManagedView> _view;
};

}  // namespace qs::errors
