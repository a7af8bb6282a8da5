#pragma once

namespace qs {
class GameObject;
}

namespace qs::script_rendering {

enum class ObjectType { Sprite, Text, Skeleton, Audio, Untyped };

// An element of the game's scene that has a place in the draw order.
class ITranformable {
 public:
  virtual ~ITranformable() = default;

  // Null once it is destroyed.
  virtual GameObject* EngineRef() const = 0;
  virtual void SetZDepth(float depth) = 0;
  // Applies a mask that has changed, unless a command of this frame did that.
  virtual void CheckMaskUpdates() = 0;
  virtual void FinalizeFrame() = 0;
};

}  // namespace qs::script_rendering
