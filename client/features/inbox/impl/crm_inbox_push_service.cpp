/*
 * Opens the inbox's web socket and passes its two kinds of push on as events. Connect fetches the
 * settings, initialises the socket with the URL and channel found there, and sets _isConnected
 * once the socket is open. Pushes then come through the data router, and the handlers drop them
 * while that flag is false. Disconnect clears the flag first, so later pushes are ignored even
 * while the socket is still closing.
 */
#include "client/features/inbox/impl/crm_inbox_push_service.h"

#include "api/inbox/client.h"
#include "base/exception.h"
#include "client/core/app/catch_up.h"
#include "client/core/network/data_router.h"
#include "client/core/network/push/base_websocket_data_publisher.h"
#include "client/core/network/push/web_socket_client.h"

namespace qs::inbox {

using api::inbox::IInboxItemProcessedPush;
using api::inbox::IInboxUpdatePush;

namespace {

// A free function, so that it does not keep the service alive if the client quits meanwhile.
Task<> OpenChannel(api::inbox::IInboxApi& api, std::shared_ptr<network::push::IWebSocketClient> webSocket,
                   CancellationToken cancellation, Action onOpened) {
  const auto settings = co_await api.GetSettings(std::move(cancellation));
  // Without this check, the next line would dereference null. The exception ends the attempt and
  // reaches those who await Connect.
  if (!settings->Websocket) throw InvalidOperationException("The inbox settings name no push server.");
  webSocket->Initialise(settings->Websocket->Url, {{settings->Websocket->Channel}});
  co_await webSocket->Connect();
  onOpened();
}

}  // namespace

// The publisher needs its event names before the socket uses it: an event named item_processed,
// for example, is mapped to IInboxItemProcessedPush, the type to which the router subscription
// below listens.
CrmInboxPushService::CrmInboxPushService() {
  const auto publisher = Make<network::push::BaseWebsocketDataPublisher>();
  publisher->MapDataEvent<IInboxUpdatePush>("inbox_status_update");
  publisher->MapDataEvent<IInboxItemProcessedPush>("item_processed");
  _webSocket = Inject<network::push::IWebSocketClientFactory>().Create(publisher);
  _webSocket->DataEventFieldName = "event_name";
  _webSocket->Connected += {this, &CrmInboxPushService::OnConnected};

  auto& dataRouter = Inject<network::IDataRouterService>();
  dataRouter.Subscribe<IInboxUpdatePush>({this, &CrmInboxPushService::OnUpdate});
  dataRouter.Subscribe<IInboxItemProcessedPush>({this, &CrmInboxPushService::OnItemProcessed});
}

CrmInboxPushService::~CrmInboxPushService() { _webSocket->Dispose(); }

network::push::LogLevel CrmInboxPushService::LogLevel() const { return _webSocket->LogLevel(); }
void CrmInboxPushService::SetLogLevel(network::push::LogLevel level) { _webSocket->SetLogLevel(level); }
bool CrmInboxPushService::IsSubscribed() const { return _webSocket->IsConnected(); }

Task<> CrmInboxPushService::Connect(CancellationToken cancellation) {
  if (_isConnected) return Task<>::FromResult();
  // A finished attempt may have failed, since success sets _isConnected and returns above. So a
  // new one starts here, while a running one is shared and the second caller's token is not used.
  if (_attempt.IsDone()) {
    _attempt = OpenChannel(_api, _webSocket, std::move(cancellation), {this, [this] { _isConnected = true; }});
  }
  return _attempt;
}

void CrmInboxPushService::Disconnect() {
  _isConnected = false;
  // Forgets the former attempt, so that the next Connect starts afresh instead of sharing its
  // result.
  _attempt = Task<>::FromResult();
  _webSocket->Disconnect().Ignore();
}

// The client reopens a lost connection by itself, also if the first attempt failed. Meanwhile, the backend may have
// added items, or carried out clicks that pay.
void CrmInboxPushService::OnConnected() {
  // During an attempt, the flag is set by onOpened and no catch-up is requested here. Once the
  // attempt is done, a connection can only be a reopened one.
  if (!_attempt.IsDone()) return;  // OpenChannel goes on
  _isConnected = true;
  _catchUp.FetchEverything();
}

void CrmInboxPushService::OnUpdate(const std::shared_ptr<IInboxUpdatePush>& push) {
  if (_isConnected && push->Data) OnItemAdded(*push->Data);
}

void CrmInboxPushService::OnItemProcessed(const std::shared_ptr<IInboxItemProcessedPush>& push) {
  if (_isConnected && push->Data) OnInboxItemClicked(*push->Data);
}

}  // namespace qs::inbox
