/*
 * Opens the hub's info popup through the view manager when the info button is clicked.
 */
#include "client/features/charms/hub/ui/charms_hub_top_bar.h"

#include "client/gui/views/view_definitions.h"

namespace qs::charms {

void CharmsHubTopBarPresenter::OnInfoButtonClicked() {
  _viewManager.OpenView(views::ViewDefinitions::CharmsHubInfoPopupView);
}

}  // namespace qs::charms
