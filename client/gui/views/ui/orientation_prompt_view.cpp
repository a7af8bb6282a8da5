/*
 * Translates both texts again whenever the object is enabled, instead of keeping those from the
 * last time.
 */
#include "client/gui/views/ui/orientation_prompt_view.h"

template class qs::KnownComponent<qs::views::OrientationPromptView>;

namespace qs::views {

void OrientationPromptView::OnEnabled() {
  TopText->TranslateAgain();
  BottomText->TranslateAgain();
}

}  // namespace qs::views
