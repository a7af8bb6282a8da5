/*
 * Adapts the maintenance popup's template to its view and writes the remaining time as a short
 * text.
 */
#include "client/features/preloader/ui/maintenance_mode_view.h"

#include "base/format.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::preloader {
namespace {

const bool kHasOneButton = AmendSkeleton<MaintenaceModeView>("_closeButton", {.StaysEmpty = true});
// The restart button takes the close button's place, so its click arrives as CloseClicked. The
// text moves under Timer so that SetTimerActive hides both.
const bool kFinished = FinishSkeleton<MaintenaceModeView>([](MaintenaceModeView& view) {
  view.CloseButton = view.RestartButton.Get();
  view.TimerText->Owner().SetParent(view.Timer.Get());
});

// 90 seconds give "1m 30s" and 3600 give "1h 0m". A negative span, as on the tick that ends the
// countdown, gives an empty text.
std::string CountdownText(TimeSpan span) {
  if (span < TimeSpan()) return "";
  if (span.Days() >= 1) return Format("{0}d {1}h", span.Days(), span.Hours());
  if (span.Hours() >= 1) return Format("{0}h {1}m", span.Hours(), span.Minutes());
  if (span.Minutes() >= 1) return Format("{0}m {1}s", span.Minutes(), span.Seconds());
  return Format("{0}s", span.Seconds());
}

}  // namespace

void MaintenaceModeView::UpdateTimer(TimeSpan remaining) { TimerText->SetText(CountdownText(remaining)); }

}  // namespace qs::preloader
