#include "engine/engine.h"
#include "engine/input/input_system.h"

namespace qs::widgets {

// Templates put this on what goes away at the next touch, wherever that is.
class DisableSceneObjectOnClick final : public Component {
  void OnUpdate(float) override {
    if (Engine::Current().Get<InputSystem>().PrimaryPressed()) Owner().SetActive(false);
  }
};

}  // namespace qs::widgets

template class qs::KnownComponent<qs::widgets::DisableSceneObjectOnClick>;
