/*
 * Adds a button that starts the unloading as a task of its own, so the memory is freed some steps
 * after the press.
 */
#include "base/task.h"
#include "client/features/script_rendering/media/screen_controls.h"
#include "engine/assets/assets.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/scene/component.h"

namespace qs::script_rendering {

// Unloads all assets that are not in use.
class ClearMemory final : public Component {
 private:
  void OnStart() override {
    constexpr Vector2 kSize{100, 50};
    // The button ends exactly at the screen's edge. A later change of the screen size does not
    // move it.
    const Vector2 corner = Platform::Get<IScreen>().Size() - kSize;
    ScreenControls(*this).AddButton("Clear", {corner.X, corner.Y, kSize.X, kSize.Y},
                                    [] { Spawn(Assets::Current().UnloadUnused()); });
  }
};

}  // namespace qs::script_rendering

template class qs::KnownComponent<qs::script_rendering::ClearMemory>;
