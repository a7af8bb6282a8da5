/*
 * Starts a timer on press and cancels it on release; if it runs out first, the long click fires
 * and the click that ends the press is ignored.
 */
#include "client/widgets/long_click_detector.h"

#include "engine/waits.h"

namespace qs::widgets {

void LongClickDetector::OnPointerDown(PointerEvent&) {
  // Otherwise one long press would swallow the clicks after it.
  _suppressClickAfterLongPress = false;
  Spawn(Hold(TokenSourceUtils::Renew(_hold)));
}

Task<> LongClickDetector::Hold(CancellationToken released) {
  co_await Delay(TimeSpan::FromSeconds(HoldDuration), released);
  _suppressClickAfterLongPress = true;
  OnLongClick();
}

void LongClickDetector::OnPointerUp(PointerEvent&) { TokenSourceUtils::Destroy(_hold); }

void LongClickDetector::OnPointerClick(PointerEvent&) {
  if (!_suppressClickAfterLongPress) OnSingleClick();
}

}  // namespace qs::widgets
