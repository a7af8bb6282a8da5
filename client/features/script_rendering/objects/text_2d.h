#pragma once

#include <cstdint>

#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/objects/base_poolable.h"

namespace qs::script_rendering {

// A text, which the game has laid out: a quad for each character.
class Text2d final : public BasePoolable {
 public:
  Text2d();

  void Assign(const Text2dCommand& command, GameObject& root);
  void Update(const Text2dCommand& command);
  void ForceMaskingRebuild();

  void CheckMaskUpdates() override;
  void FinalizeFrame() override;
  void Dispose() override;
};

}  // namespace qs::script_rendering
