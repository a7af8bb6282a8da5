/*
 * Steps back and forth through the loaded materials and shows the chosen one on a square that is
 * hidden until the first hit.
 */
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/materials/texture_material.h"
#include "client/features/script_rendering/media/screen_controls.h"
#include "client/features/script_rendering/system_tests/impl/test_surface.h"

namespace qs::script_rendering {

// Shows one texture of the game after the other.
class BasicTextureTest final : public Component {
 private:
  void OnStart() override {
    _surface = TestSurface(*this, "BasicTextureTest");
    _surface.Hide();
    ScreenControls controls(*this);
    controls.AddButton("<", {10, 100, 50, 50}, {this, [this] { Step(-1); }});
    controls.AddButton(">", {60, 100, 50, 50}, {this, [this] { Step(1); }});
  }

  void Step(int direction) {
    // Needs no null check: Next calls this only after it has found the factory, and a key comes
    // only from Next.
    const auto find = [](std::uint32_t key) { return MaterialsFactory::Instance()->GetTextureMaterial(key); };
    const auto key = _steps.Next(direction, [&](std::uint32_t each) {
      const auto texture = find(each);
      return texture && texture->IsReady();
    });
    // If no texture is ready, the last one stays on the square.
    if (key) _surface.Show(find(*key)->EngineTextureMaterial());
  }

  TestSurface _surface;
  MaterialSteps _steps;
};

}  // namespace qs::script_rendering

template class qs::KnownComponent<qs::script_rendering::BasicTextureTest>;
