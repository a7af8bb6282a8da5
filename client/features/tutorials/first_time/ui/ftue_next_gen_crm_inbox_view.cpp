/*
 * Both ways out of the prompt end in CloseView: closing or hiding does just that, while the open
 * button first has the view manager open the inbox menu.
 */
#include "client/features/tutorials/first_time/ui/ftue_next_gen_crm_inbox_view.h"

#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::tutorials {

void FtueNextGenCrmInboxPresenter::Initialize() {
  View().CloseClicked += {this, &FtueNextGenCrmInboxPresenter::CloseView};
  View().HideButton->Clicked += {this, &FtueNextGenCrmInboxPresenter::CloseView};
  View().OpenInboxButton->Clicked += {this, &FtueNextGenCrmInboxPresenter::OpenInbox};
}

void FtueNextGenCrmInboxPresenter::OpenInbox() {
  _viewManager.OpenView(views::ViewDefinitions::CrmInboxMenuView);
  CloseView();
}

}  // namespace qs::tutorials
