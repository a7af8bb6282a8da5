/*
 * Declares the presenter of the popup for a single inbox item, which arrives as its payload. The
 * payload has to be set before Initialize, because that starts Show, which reads the item at once.
 * From then on the view's events drive the presenter, and _hasEnded keeps the two ways of ending
 * from counting twice.
 */
#pragma once

#include "base/task.h"
#include "client/features/inbox/screens/ui/crm_popup_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IAlarmScheduler;
}
namespace qs::assets {
class ITextureDownloadModel;
}

namespace qs::inbox {

class CrmInboxAnalyticsModel;
class ICrmInboxModel;
class ICrmInboxPushService;
class ICrmOutsideInboxModel;

class CrmPopupPresenter final : public views::BaseClosablePresenter<CrmPopupView>,
                                public views::IPayloadReceiver<std::shared_ptr<ICrmInboxItem>> {
 public:
  void SetPayload(std::shared_ptr<ICrmInboxItem> item) override { _item = std::move(item); }
  void Initialize() override;
  void Dispose() override;

 private:
  Task<> Show();
  // Click takes the item by value, so the coroutine shares ownership and does not depend on the
  // event's reference after its first wait.
  void OnImageClicked(const std::shared_ptr<ICrmInboxItem>& item) { Spawn(Click(item)); }
  Task<> Click(std::shared_ptr<ICrmInboxItem> item);
  Task<> SendClick(std::shared_ptr<ICrmInboxItem> item, CancellationToken token);
  void CloseView() override;
  void EndOffer();

  ICrmInboxModel& _inbox = Inject<ICrmInboxModel>();
  ICrmInboxPushService& _channel = Inject<ICrmInboxPushService>();
  ICrmOutsideInboxModel& _outsideInbox = Inject<ICrmOutsideInboxModel>();
  assets::ITextureDownloadModel& _textures = Inject<assets::ITextureDownloadModel>();
  CrmInboxAnalyticsModel& _analytics = Inject<CrmInboxAnalyticsModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  std::shared_ptr<ICrmInboxItem> _item;
  // Set by the first EndOffer and not reset, so a presenter serves one offer.
  bool _hasEnded = false;
};

}  // namespace qs::inbox
