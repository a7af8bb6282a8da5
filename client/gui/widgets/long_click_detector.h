#pragma once

#include "base/event.h"
#include "base/task.h"
#include "base/token_source_utils.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// Distinguishes a long press from a tap. A long press is reported while the finger is still down. It ends if the finger
// slides away.
class LongClickDetector final : public Component,
                                public IPointerDownHandler,
                                public IPointerUpHandler,
                                public IPointerExitHandler,
                                public IPointerClickHandler {
 public:
  Event<> OnSingleClick;
  Event<> OnLongClick;
  Setting<float> HoldDuration{"_holdDuration"};  // seconds of game time

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent&) override { TokenSourceUtils::Destroy(_hold); }
  void OnPointerExit(PointerEvent&) override { TokenSourceUtils::Destroy(_hold); }
  void OnPointerClick(PointerEvent& event) override;

 private:
  void OnDisabled() override { TokenSourceUtils::Destroy(_hold); }
  Task<> Hold(CancellationToken released);

  TokenSourceUtils::Source _hold;
  bool _suppressClickAfterLongPress = false;
};

}  // namespace qs::widgets
