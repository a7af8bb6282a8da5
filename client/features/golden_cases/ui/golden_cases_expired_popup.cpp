/*
 * Closes the notice that the chase is over and, if it is still open, the game's screen with it.
 */
#include "client/features/golden_cases/ui/golden_cases_expired_popup.h"

#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::golden_cases {

using views::ViewDefinitions;

void GoldenCasesExpiredPopupPresenter::Initialize() {
  IgnoreBackButton = true;
  View().CloseClicked += {this, &GoldenCasesExpiredPopupPresenter::OnOkButtonClicked};
}

// The game's screen goes with the popup.
void GoldenCasesExpiredPopupPresenter::OnOkButtonClicked() {
  CloseView();
  const auto& screen = ViewDefinitions::GoldenCasesMainView;
  // The closing call takes a layer and not a view, so it is made only while the game's screen is
  // open.
  if (_viewManager.IsViewOpen(*screen)) _viewManager.CloseCurrentViewOnLayer(screen->LayerId);
}

}  // namespace qs::golden_cases
