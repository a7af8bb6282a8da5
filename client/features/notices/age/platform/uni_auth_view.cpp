/*
 * Opens a page in a browser tab through a Java class and turns the first outcome into the task's
 * result. The link can arrive from the engine or as a message to the Receiver; an error message,
 * the player's return or the caller's token end the wait otherwise. All of them settle the
 * completion source of a session by Try calls, so those after the first have no effect.
 */
#include "client/features/notices/age/platform/uni_auth_view.h"

#include <utility>

#include "base/text.h"
#include "client/core/device/java_calls.h"
#include "client/core/network/secret_mask.h"
#include "engine/engine.h"
#include "engine/log/engine_log.h"
#include "engine/native/scene_message.h"
#include "engine/net/url.h"
#include "engine/scene/scene.h"

namespace qs::notices {

// The Java class may answer by a message instead of a link.
class UniAuthView::Receiver final : public Component, public ISceneMessageReceiver {
 public:
  Event<const std::string&> Completed;
  Event<const std::string&> Failed;

  void OnMessage(const std::string& method, const std::string& text) override {
    if (method == "OnWebAuthComplete") Completed(text);
    if (method == "OnWebAuthError") Failed(text);
  }
};

UniAuthView::UniAuthView(std::string callbackUrl)
    : _callbackUrl(std::move(callbackUrl)), _receiver(&Engine::Current().GetScene().Create("UniAuthView")) {
  Engine& engine = Engine::Current();
  engine.GetScene().KeepAcrossScenes(*_receiver);
  auto& receiver = _receiver->Add<Receiver>();
  receiver.Completed += {this, [this](const std::string& url) {
                           if (_session) _session->TrySetResult(ParseQuery(url));
                         }};
  receiver.Failed += {this, [this](const std::string& reason) {
                        if (_session) _session->TrySetException(std::make_exception_ptr(UniAuthViewException(reason)));
                      }};
  engine.LinkOpened += {this, &UniAuthView::OnLinkOpened};
  engine.Paused += {this, &UniAuthView::OnPaused};
}

UniAuthView::~UniAuthView() {
  if (_receiver) Destroy(*_receiver);
}

Task<UniAuthView::Query> UniAuthView::OpenAuthSession(const std::string& url, const CancellationToken& token) {
  // Puts a fresh session in place and cancels the one before, whose caller would otherwise wait
  // on.
  if (const auto former = std::exchange(_session, CompletionSource<Query>())) former->TrySetCancelled();
  const auto outcome = _session->GetTask();
  // Holds its own copy of the session, so that a token cannot end a page opened later.
  _cancellation = token.Register([session = *_session] { session.TrySetCancelled(); });
  device::OsUtils::JavaCall("com.orvane.uniauthview.UniAuthPlugin", "openCustomTab",
                            device::AndroidComponentsProvider::CurrentActivity(), url);
  return outcome;
}

void UniAuthView::OnLinkOpened(const std::string& url) {
  // The query of another link can hold a one-time password.
  qs::Platform::Get<IEngineLog>().Info("UniAuthViewReceiver - Deep link received " + network::AddressForLog(url));
  if (_session && url.starts_with(_callbackUrl)) _session->TrySetResult(ParseQuery(url));
}

void UniAuthView::OnPaused(bool isPaused) {
  if (isPaused) return;
  qs::Platform::Get<IEngineLog>().Info("UniAuthViewReceiver - Focus back");
  // The link must come before the client resumes; after it this does nothing, as the task is
  // already settled.
  if (_session) _session->TrySetCancelled();
}

UniAuthView::Query ParseQuery(const std::string& url) {
  UniAuthView::Query query;
  const std::string address = url.substr(0, url.find('#'));
  const std::size_t mark = address.find('?');
  const std::size_t start = address.find_first_not_of('?', mark);
  if (start == std::string::npos || address.find("://") > mark) return query;
  for (const std::string& pair : Split(address.substr(start), '&')) {
    const std::size_t equals = pair.find('=');
    // "a=1&a=2&b=&c&=d" gives a = 2 and an empty b: a later pair replaces an earlier one, while c
    // and =d are dropped.
    if (equals == 0 || equals == std::string::npos) continue;
    query[UnescapeUrl(pair.substr(0, equals))] = UnescapeUrl(pair.substr(equals + 1));
  }
  return query;
}

}  // namespace qs::notices
