/*
 * Adds a percentage, a cursor or an amount text to the plain bar. Each SetProgress override calls
 * its base first, because the label and the cursor are derived from the bar's updated state.
 */
#include "client/gui/widgets/progress_bar_with_text.h"

#include "client/core/utils/percentage_utils.h"
#include "client/core/utils/screen/rect_transform_extensions.h"

template class qs::KnownComponent<qs::widgets::ProgressBarWithText>;
template class qs::KnownComponent<qs::widgets::ProgressBarWithCursor>;
template class qs::KnownComponent<qs::widgets::ProgressBarWithSumAmountText>;

namespace qs::widgets {

void ProgressBarWithText::SetProgress(float progress) {
  ProgressBar::SetProgress(progress);
  // Progress() is the clamped value, so an argument of 1.3 is shown as 1.
  PercentText->SetText(utils::FloatExtensions::AsPercentage(Progress()));
}

void ProgressBarWithCursor::SetProgress(float progress) {
  ProgressBarWithText::SetProgress(progress);
  PlaceCursor();
}

void ProgressBarWithCursor::PlaceCursor() {
  if (!Cursor) return;
  const float x = utils::RectTransformExtensions::GetRelativePosition(*Bar, *Cursor, 1).X;
  const Vector3 position = Cursor->LocalPosition();
  // Runs in every late update, so an unchanged x is not written again. The height is kept and the
  // depth is set to 0.
  if (position.X != x) Cursor->SetLocalPosition({x, position.Y, 0});
}

void ProgressBarWithSumAmountText::SetProgressText(std::int64_t current, std::int64_t total) {
  SetProgressText(std::to_string(current), std::to_string(total));
}

void ProgressBarWithSumAmountText::SetProgressText(const std::string& current, const std::string& total) {
  ProgressText->SetText(current + " / " + total);
}

}  // namespace qs::widgets
