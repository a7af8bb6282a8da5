#include "client/gui/widgets/long_click_detector.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/waits.h"

template class qs::KnownComponent<qs::widgets::LongClickDetector>;

namespace qs::widgets {

// A skeleton needs a hold duration; with zero, every tap would be a long press.
const bool kGrownOneKnowsTaps =
    FinishSkeleton<LongClickDetector>([](LongClickDetector& detector) { detector.HoldDuration = 0.5f; });

void LongClickDetector::OnPointerDown(PointerEvent&) {
  _suppressClickAfterLongPress = false;
  Spawn(Hold(TokenSourceUtils::Renew(_hold)));
}

Task<> LongClickDetector::Hold(CancellationToken released) {
  co_await Delay(TimeSpan::FromSeconds(HoldDuration), released);
  _suppressClickAfterLongPress = true;
  OnLongClick();
}

void LongClickDetector::OnPointerClick(PointerEvent&) {
  if (!_suppressClickAfterLongPress) OnSingleClick();
}

}  // namespace qs::widgets
