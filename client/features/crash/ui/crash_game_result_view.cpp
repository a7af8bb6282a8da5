/*
 * Sets a result's width, and scales it by _widthFactor while a clip runs: a desired 200 at a
 * factor of 0.5 gives 100. The end of the fade-in restores the full width.
 */
#include "client/features/crash/ui/crash_game_result_view.h"

namespace qs::crash {

void CrashGameResultView::SetDesiredWidth(float width) {
  _desiredWidth = width;
  Panel->SetSize(Axis::Horizontal, width);
  Rect().SetSize(Axis::Horizontal, width);
}

void CrashGameResultView::Animate() {
  _isAnimating = true;
  Animation->Play();
}

void CrashGameResultView::OnFadeInFinished() {
  _isAnimating = false;
  SetDesiredWidth(_desiredWidth);
}

void CrashGameResultView::OnAnimated() {
  if (_isAnimating) Rect().SetSize(Axis::Horizontal, _desiredWidth * _widthFactor);
}

}  // namespace qs::crash
