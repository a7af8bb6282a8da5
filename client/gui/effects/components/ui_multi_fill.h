#pragma once

#include "engine/scene/operation.h"
#include "engine/ui/image.h"

namespace qs::effects {

// A bar of segments that fill one after another. A full segment shows its glow.
class UIMultiFill final : public Component {
 public:
  RefList<Image> Fills{"Fills"};
  RefList<GameObject> Glows{"Glows"};  // may be shorter than Fills

  void Fill(float amount);  // 0 to 1, over the whole bar

  static bool IsFull(int index, float amount) { return static_cast<float>(index) < amount; }
  static bool IsEmpty(int index, float amount) { return amount < static_cast<float>(index); }

 private:
  Operation _fill{"Fill", &UIMultiFill::Fill};
};

}  // namespace qs::effects
