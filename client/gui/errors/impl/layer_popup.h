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

// Shows a popup directly in the main scene, bypassing the view manager, so it appears whatever the screens are doing.
// The view services are resolved only in Open, because they depend on error reporting themselves.
class LayerPopup final : public Object {
 public:
  using Layer = std::function<GameObject&(app::MainScene&)>;
  explicit LayerPopup(Layer layer) : _layer(std::move(layer)) {}

  Event<> PlayedOut;  // the popup is hidden but not yet destroyed
  Event<> Failed;     // the popup could not be created

  // True from the call to Open, even while the popup is still loading.
  bool IsOpen() const { return _request != nullptr; }
  // Replaces the current popup.
  void Open(std::shared_ptr<const views::ViewDefinition> definition,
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
