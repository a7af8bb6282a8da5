#pragma once

#include "engine/motion/animator.h"
#include "engine/scene/fields.h"

namespace qs::seasons {

// A badge of the last season, which can be highlighted.
class SeasonBadge final : public Component {
 public:
  void Highlight();

 private:
  void OnCreated() override;

  Ref<GameObject> _highlight{"_highlight"};
  Setting<float> _largeSizeMultiplier{"_largeSizeMultiplier", 1.1f};
  Sibling<Animator> _animator;
};

}  // namespace qs::seasons
