#pragma once

#include <memory>
#include <string>

#include "client/features/notices/ui/base_player_notices_view.h"
#include "client/features/notices/ui/player_notices_payload.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::network {
class EngineWebRequestConnectionFactory;
}

namespace qs::notices {

class IPlayerNoticesModel;

// Base presenter of all notice popups. A popup never closes itself and ignores the back key; it only completes its
// payload. A derived presenter names its own view:
//
//   class DefaultPlayerNoticePresenter : public views::Presenter<DefaultPlayerNoticesView, BasePlayerNoticePresenter>
class BasePlayerNoticePresenter : public views::BasePresenter<BasePlayerNoticesView>,
                                  public views::IPayloadReceiver<std::shared_ptr<PlayerNoticesPayload>> {
 public:
  void SetPayload(std::shared_ptr<PlayerNoticesPayload> payload) override;
  void Initialize() override;

 protected:
  api::notices::INoticeDetail& Details() const { return *Payload->PlayerNotice->Details; }
  Task<> SendDefaultResponse(std::shared_ptr<api::notices::IActionList> action);
  void Dismiss() { Payload->SetSuccess(); }

  IPlayerNoticesModel& PlayerNotices = Inject<IPlayerNoticesModel>();
  std::shared_ptr<PlayerNoticesPayload> Payload;

 private:
  void OnHyperlinkPressed(const std::string& url);
  void Ping(const std::string& url);

  network::EngineWebRequestConnectionFactory& _connections = Inject<network::EngineWebRequestConnectionFactory>();
};

}  // namespace qs::notices
