/*
 * Maps clamped progress onto the fill range: with FromMin 0.1 and FromMax 0.7, progress 0.5 fills
 * 0.4.
 */
#include "client/gui/widgets/progress_bar_with_fill.h"

template class qs::KnownComponent<qs::widgets::ProgressBarWithFill>;

namespace qs::widgets {

void ProgressBarWithFill::SetProgress(float progress) {
  _progress = Clamp01(progress);
  Bar->Owner().SetActive(_progress > 0);
  ImageToFill->FillAmount = Lerp(FromMin, FromMax, _progress);
}

}  // namespace qs::widgets
