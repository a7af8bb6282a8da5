/*
 * Shows the inbox button with the number of unseen items while the inbox is available, and hides
 * it otherwise. Both model events lead to UpdateAvailability, which reads the current state
 * afresh.
 */
#include "client/features/inbox/screens/ui/crm_inbox_widget_presenter.h"

#include "client/core/app/topbar_model.h"
#include "client/features/inbox/crm_inbox_model.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::inbox {

void CrmInboxWidgetPresenter::Initialize() {
  _topbar.IsEnabled().AddListenerAndCallIt({&View(), &CrmInboxWidgetView::SetButtonInteractable});
  _inbox.IsCrmInboxAvailableUpdated += {this, &CrmInboxWidgetPresenter::UpdateAvailability};
  _inbox.UnseenCrmCount().OnChange += {this, [this](int) { UpdateAvailability(); }};
  View().OpenCrmInbox += {this, &CrmInboxWidgetPresenter::OpenInbox};
  // The events report only later changes, so the first state is fetched here.
  UpdateAvailability();
}

void CrmInboxWidgetPresenter::UpdateAvailability() {
  if (_inbox.IsCrmInboxAvailable()) {
    View().Show(_inbox.UnseenCrmCount().Value());
  } else {
    View().Hide();
  }
}

void CrmInboxWidgetPresenter::OpenInbox() {
  auto& viewManager = _viewManager;
  // Captures the view manager and not the presenter, so the callback doesn't depend on the
  // presenter's lifetime.
  _openInLandscape.Execute([&viewManager] { viewManager.OpenView(views::ViewDefinitions::CrmInboxMenuView); }, true);
}

}  // namespace qs::inbox
