/*
 * Holds back a page request that comes before the start and replays it once the base class has
 * started.
 */
#include "client/features/starscapes/ranks/ui/starscapes_info_popup.h"

#include "base/promise.h"

namespace qs::starscapes {

void StarscapesScrollablePagesView::OnStart() {
  ScrollablePagesMainView::OnStart();
  _hasStarted = true;
  SetPageIndex(_firstPage);
}

void StarscapesScrollablePagesView::SetPageIndex(int index) {
  if (!_hasStarted) {
    _firstPage = index;
    return;
  }
  // With 3 pages, -1 and 3 are dropped, and so is the page that is already the target.
  if (index < 0 || index == NextIndex || index >= std::ssize(PageViews)) return;
  NextIndex = index;
  FinishTransition();
  PageViews[index]->PlayShowAnimation();
  CheckEnableArrows();
  SetCurrentIndicator();
}

}  // namespace qs::starscapes
