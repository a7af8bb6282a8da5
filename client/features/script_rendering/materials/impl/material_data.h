#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string>

namespace qs::script_rendering {

struct MaskMaterial;

// Reads the materials that a load message of the page announces.
struct MaterialData {
  enum class EAssetType : std::uint32_t {
    Texture = 4096,
    Font,
    VideoTexture,
    ImageSequence,
    MaskMaterial,
    AudioClip,
    ComplexMaskMaterial,
    SkeletonMaterial,
  };

  // The enumerator's name, or the number if there is none.
  static std::string NameOf(std::uint32_t type);

  // Moves `offset` past the material. Returns null, and moves it past the type only, if it is no mask material. Throws
  // FormatException if the message is cut off.
  static std::shared_ptr<MaskMaterial> CreateMaterial(std::span<const std::uint32_t> words, std::size_t& offset);
};

}  // namespace qs::script_rendering
