/*
 * Declares the presenter that connects the inbox button to the inbox model, the top bar and the
 * view manager. The injected references are bound while the presenter is constructed, so they can
 * be used from Initialize onwards and cannot be rebound later.
 */
#pragma once

#include "client/features/inbox/screens/ui/crm_inbox_widget_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class ITopbarModel;
}
namespace qs::views {
class IOpenViewBasedOnOrientationCommand;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::inbox {

class ICrmInboxModel;

class CrmInboxWidgetPresenter final : public views::BasePresenter<CrmInboxWidgetView> {
 public:
  void Initialize() override;

 private:
  void UpdateAvailability();
  void OpenInbox();

  ICrmInboxModel& _inbox = Inject<ICrmInboxModel>();
  app::ITopbarModel& _topbar = Inject<app::ITopbarModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  views::IOpenViewBasedOnOrientationCommand& _openInLandscape = Inject<views::IOpenViewBasedOnOrientationCommand>();
};

}  // namespace qs::inbox
