#pragma once

#include <vector>

#include "engine/scene/fields.h"

namespace qs {

class Engine;

// Keeps what grew without a template apart, so that all of it can be seen and touched: in rows of ten parts on the
// canvas, 100 by 100 each. Every copy looks for free rows of its own when it is created; those beyond the screen's edge
// can be touched as well.
class GrownPlace final : public Component {
 public:
  Setting<int> Rows{"Rows"};
  Setting<bool> FillsParent{"FillsParent"};

  // Puts all parts of the tree in their places to each other. A tree that fills its parent shows only its parts.
  static void Arrange(GameObject& root, bool fillsParent);

  void OnCreated() override;
  void OnDestroyed() override;
};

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
