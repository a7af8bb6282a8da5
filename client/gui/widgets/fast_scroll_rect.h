#pragma once

#include "engine/ui/scroll_view.h"

namespace qs::widgets {

// A scroll view for long strips. It reads the rectangles as they are and never forces a layout pass.
class FastScrollRect : public ScrollView {
 public:
  Event<float> DragOccured;  // at the end of a drag, with the horizontal velocity

  void FocusContent(Vector2 position) { SetContentAnchoredPosition(position); }

  void OnEndDrag(PointerEvent& event) override;

 private:
  void EnsureLayout() const override {}
};

}  // namespace qs::widgets
