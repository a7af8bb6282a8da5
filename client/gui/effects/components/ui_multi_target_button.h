#pragma once

#include <vector>

#include "engine/ui/button.h"

namespace qs::effects {

// A button that tints every graphic under the parent of its target graphic. It does not support animated transitions.
class UIMultiTargetButton final : public Button {
  void OnStateTransition(SelectionState state, bool isInstant) override;

  void TintAll(SelectionState state, bool isInstant);
  Color ColorFor(SelectionState state) const;
  const std::vector<Handle<Graphic>>& Graphics();
  Routine CrossFade(Color to, float seconds);

  std::vector<Handle<Graphic>> _graphics;
  RoutineHandle _crossFade;
};

}  // namespace qs::effects
