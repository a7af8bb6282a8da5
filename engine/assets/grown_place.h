#pragma once

#include <vector>

#include "engine/scene/fields.h"

namespace qs {

class Engine;

// Spreads out the parts of a generated tree so that all can be seen and touched: in rows of ten on the canvas, 100 by
// 100 each. Every instance takes free rows when it is created; rows beyond the screen's edge can be touched as well.
class GrownPlace final : public Component {
 public:
  Setting<int> Rows{"Rows"};
  Setting<bool> FillsParent{"FillsParent"};

  // Positions the tree's parts relative to each other. A root that fills its parent takes no cell itself.
  static void Arrange(GameObject& root, bool fillsParent);

  void OnCreated() override;
  void OnDestroyed() override;
};

// Marks a template's place for a generated part. A generated tree created directly below it is scaled to fit its
// rectangle and takes no rows, so that it does not cover the rest of the template.
class GrownArea final : public Component {};

// Which rows are taken.
class GrownRows {
 public:
  explicit GrownRows(Engine&) {}
  int Take(const GrownPlace& by, int count);
  void Free(const GrownPlace& by);

 private:
  std::vector<const GrownPlace*> _takenBy;
};

}  // namespace qs
