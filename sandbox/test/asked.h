/*
 * Lets tests talk to a Backend in memory. Asked is itself the HTTP server and the push server that
 * the backend is given, so a request goes directly to the backend's handler and a push lands in a
 * listener's list. Tests reach the backend's features through the arrow operator.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/testing/net/answer_book.h"
#include "engine/testing/net/push_script.h"
#include "sandbox/backend/backend.h"

namespace qs::sandbox {

// Sends requests straight to a backend, without a client or a network.
class Asked : private AnswerBook, private PushScript {
 public:
  // The bases are constructed before _backend and destroyed after it, so it can refer to them all
  // its life.
  explicit Asked(Fault fault = Fault::None) : _backend(*this, *this, {"http://a.test", "ws://a.test/", fault}) {}

  ScriptedAnswer Post(const std::string& path, const std::string& form = "", const std::string& token = "t") {
    // The token is inserted as it is, so a caller can append more query arguments to it, as in
    // "t&notice_id=1".
    return Send("POST", "/api" + path + "?api_token=" + token, form,
                {{"Content-Type", "application/x-www-form-urlencoded"}});
  }
  ScriptedAnswer Send(const std::string& method, const std::string& target, std::string body = "",
                      HeaderList headers = {}) {
    return Take(Received(method, "http://a.test" + target, std::move(headers), std::move(body)));
  }
  // With the token that the gateway asks for.
  ScriptedAnswer SendWithBearer(const std::string& method, const std::string& path) {
    return Send(method, "/api" + path, "", {{"Authorization", "Bearer t"}});
  }
  Json AnswerTo(const std::string& path) { return Json::Parse(Post(path).Body); }

  // Subscribes to a push channel. The returned texts are what the backend has sent since then, on any channel.
  std::shared_ptr<const std::vector<std::string>> Listen(const std::string& channel) {
    const auto client = std::make_shared<Listener>();
    Join(client);
    Hear(*client,
         Json(JsonObject{{"event", "#subscribe"}, {"cid", 1}, {"data", JsonObject{{"channel", channel}}}}).ToString());
    // Drops what the subscription itself has brought, so that a test counts only later pushes.
    client->Texts->clear();
    // Shared with the listener, so the texts stay readable after it has left.
    return client->Texts;
  }

  void StopListening() {
    while (!Clients().empty()) LetLastListenerLeave();
  }
  void LetLastListenerLeave() { Leave(*Clients().back()); }

  Backend* operator->() { return &_backend; }

 private:
  struct Listener final : PushClient {
    Listener() : PushClient("ws://a.test/") {}
    void Push(std::string text) override { Texts->push_back(std::move(text)); }
    void End(Parting) override {}
    void Stall() override {}

    const std::shared_ptr<std::vector<std::string>> Texts = std::make_shared<std::vector<std::string>>();
  };

  Backend _backend;
};

}  // namespace qs::sandbox
