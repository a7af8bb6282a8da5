#pragma once

#include "engine/scene/fields.h"
#include "engine/scene/operation.h"

namespace qs::effects {

// Gives a tile's layout element a size that follows from the height of its parent.
class UITileAutoSizer final : public Component {
 public:
  enum class TileSize { Small = 1, Tall, Huge, Wide };

  // Fractions of the parent's height.
  Setting<float> DefaultSmallHeightRatio{"DefaultSmallHeightRatio", 0.45f};
  Setting<float> DefaultTallHeightRatio{"DefaultTallHeightRatio", 1};
  Setting<float> DefaultHugeHeightRatio{"DefaultHugeHeightRatio", 1};
  Setting<float> DefaultWideHeightRatio{"DefaultWideHeightRatio", 0.45f};

  // Height over width.
  Setting<float> SmallAspectRatio{"SmallAspectRatio", 0.939f};
  Setting<float> TallAspectRatio{"TallApsectRatio", 2.095f};  // templates use this spelling
  Setting<float> HugeAspectRatio{"HugeAspectRatio", 0.976f};
  Setting<float> WideAspectRatio{"WideAspectRatio", 0.477f};

  // Throws for an unknown size, or if the object has no layout element or no parent.
  void Resize(TileSize size);

 private:
  Operation _resize{"Resize", &UITileAutoSizer::Resize};
};

}  // namespace qs::effects
