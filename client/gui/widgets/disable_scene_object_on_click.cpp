#include "engine/engine.h"
#include "engine/input/input_system.h"

namespace qs::widgets {

// Used in templates: deactivates its object on the next touch anywhere on the screen.
class DisableSceneObjectOnClick final : public Component {
  void OnUpdate(float) override {
    if (Engine::Current().Get<InputSystem>().PrimaryPressed()) Owner().SetActive(false);
  }
};

}  // namespace qs::widgets

template class qs::KnownComponent<qs::widgets::DisableSceneObjectOnClick>;
