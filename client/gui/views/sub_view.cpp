/*
 * Creates a part's cancellation source when a token is first asked for, and leaves nested parts to
 * the root view.
 */
#include "client/gui/views/sub_view.h"

#include "client/gui/views/root_view.h"

namespace qs::views {

CancellationToken ISubView::ViewCancellationToken() {
  if (!_cancellation) _cancellation.emplace();
  return _cancellation->Token();
}

void SubView::AddSubView(SubView& part) { _root->AddSubView(part); }
void SubView::RemoveSubView(SubView& part) { _root->RemoveSubView(part); }

}  // namespace qs::views
