#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace qs {

class Engine;

// The names of the layers that objects belong to and cameras choose from: Engine::Current().Get<RenderLayers>().
struct RenderLayers {
  explicit RenderLayers(Engine&) {}

  std::array<std::string, 32> Names{"Default"};

  // The layer's number, or -1.
  int Find(std::string_view name) const;

  static constexpr std::uint32_t MaskOf(int layer) { return layer < 0 || layer > 31 ? 0 : std::uint32_t{1} << layer; }
};

}  // namespace qs
