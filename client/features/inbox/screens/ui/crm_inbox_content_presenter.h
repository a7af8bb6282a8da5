/*
 * Declares the presenter between the selected item's view and the inbox model. The view's events
 * are plain calls, so the handlers start coroutines with Spawn.
 */
#pragma once

#include "base/task.h"
#include "client/features/inbox/screens/ui/crm_inbox_content_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IAlarmScheduler;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::inbox {

class ICrmInboxModel;
class ICrmInboxPushService;

// Sends the clicks on an item to the backend.
class CrmInboxContentPresenter final : public views::BasePresenter<CrmInboxContentView> {
 public:
  void Initialize() override;

 private:
  void OnCrmClicked(const std::shared_ptr<ICrmInboxItem>& item) { Spawn(Click(item)); }
  // Takes the item by value: the coroutine can outlive the reference that the event handed over.
  Task<> Click(std::shared_ptr<ICrmInboxItem> item);
  Task<> SendClick(std::shared_ptr<ICrmInboxItem> item, CancellationToken token);
  void OnExpiredOkClicked() { Spawn(RefreshExpired()); }
  Task<> RefreshExpired();

  ICrmInboxModel& _inbox = Inject<ICrmInboxModel>();
  ICrmInboxPushService& _channel = Inject<ICrmInboxPushService>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  // Once set it stays set for the life of this presenter.
  bool _isChannelLost = false;  // the later clicks don't wait for it
};

}  // namespace qs::inbox
