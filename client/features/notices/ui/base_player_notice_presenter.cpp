/*
 * Links a notice's popup with the notices model and the payload that waits for its outcome.
 * SetPayload has to run before any use of Details(), which dereferences the payload. An answer
 * goes to the model first, then to the optional CallToAction address, and finally completes the
 * payload.
 */
#include "client/features/notices/ui/base_player_notice_presenter.h"

#include "api/notices/records.h"
#include "client/core/network/web_request_connection_factory.h"
#include "client/features/notices/player_notices_model.h"
#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::notices {

void BasePlayerNoticePresenter::SetPayload(std::shared_ptr<PlayerNoticesPayload> payload) {
  Payload = std::move(payload);
  PlayerNotices.NoticeShown(*Payload->PlayerNotice);
}

void BasePlayerNoticePresenter::Initialize() {
  BasePresenter::Initialize();
  View().HyperlinkPressed += {this, &BasePlayerNoticePresenter::OnHyperlinkPressed};
}

void BasePlayerNoticePresenter::OnHyperlinkPressed(const std::string& url) { Platform::Get<IDevice>().OpenUrl(url); }

// Neither path ends the waiting state, so the buttons stay disabled once the payload has its
// outcome.
Task<> BasePlayerNoticePresenter::SendDefaultResponse(std::shared_ptr<api::notices::IActionList> action) {
  try {
    View().StartWaitingForServerCall();
    co_await PlayerNotices.SendAnswer(Details().Id, action->Type);
    // Reached only if SendAnswer did not throw, so a failed answer sends no ping.
    if (!action->CallToAction.empty()) Ping(action->CallToAction);
    Payload->SetSuccess();
  } catch (...) {
    Payload->SetFailure(std::current_exception());
  }
}

// The URL can belong to a third party, so the request does not carry the player's token.
void BasePlayerNoticePresenter::Ping(const std::string& url) {
  const auto request = std::make_shared<api::HttpRequest>();
  request->Url = url;
  request->Method = api::HttpMethod::Get;
  _connections.CreateNormalConnection(request)->Start().Ignore();
}

}  // namespace qs::notices
