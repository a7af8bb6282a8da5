#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/math.h"

namespace qs {
class Json;
}

namespace qs::script_rendering {

class DeserializerAttributePack;
struct ImageSequenceAsset;

// A flip-book: the texture of each frame, and the part of it that is shown.
struct ImageSequence {
  std::uint32_t Hash = 0;
  std::uint32_t Frames = 0;
  std::vector<std::uint32_t> Sequence;
  std::vector<Rectangle> SequenceRects;

  static std::shared_ptr<ImageSequence> Create(const DeserializerAttributePack& node);
  static std::shared_ptr<ImageSequence> Create(const Json& manifestEntry);
  static std::shared_ptr<ImageSequence> Create(const ImageSequenceAsset& asset);
};

}  // namespace qs::script_rendering
