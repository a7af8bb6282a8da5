#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>

#include "engine/graphics/mesh_renderer.h"
#include "engine/scene/handle.h"

namespace qs::script_rendering {

// A large square, on which a tool shows the textures of the running game.
class TestSurface {
 public:
  TestSurface() = default;
  TestSurface(const Component& tool, const char* name);

  // The area is the visible part of the texture.
  void Show(std::shared_ptr<Material> material, const Rectangle& area = {0, 0, 1, 1});
  void Hide();

 private:
  Handle<MeshRenderer> _renderer;
};

// Goes through the keys of the game's materials. Returns the next one that fits, or nullopt if there is none.
class MaterialSteps {
 public:
  std::optional<std::uint32_t> Next(int direction, const std::function<bool(std::uint32_t)>& fits);

 private:
  std::size_t _index = 0;
};

}  // namespace qs::script_rendering
