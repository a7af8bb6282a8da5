#pragma once

namespace qs::effects {

// A part of a lobby tile that follows the tile's size animation. The tile finds its parts with GetAllInChildren.
class IAnimatedGameTilePart {
 public:
  virtual ~IAnimatedGameTilePart() = default;

  // Applies the factors that the tile's animation has set.
  virtual void UpdateAnimation() = 0;
};

}  // namespace qs::effects
