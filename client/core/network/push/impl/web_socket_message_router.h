#pragma once

#include <string>
#include <unordered_map>
#include <variant>

#include "base/completion_source.h"
#include "base/json.h"

namespace qs::network::push {

struct PingMessage {};

struct EventMessage {
  std::string Event;
  Json Data;  // the channel and what was published on it
};

// Classifies the push server's messages and completes pending requests with their responses. Main thread only.
class WebSocketMessageRouter {
 public:
  using Message = std::variant<std::monostate, PingMessage, EventMessage>;

  // Completes with the response's data (null if it has none), or fails with the server's error. The caller may complete
  // it earlier.
  CompletionSource<Json> AddAwaitRequest(int id);

  // Returns an empty Message for a response or an unknown message. Throws JsonException if the text is not a JSON
  // object.
  Message GetMessage(const std::string& text);

  void CancelRequest(int id);
  void CancelAllRequests();

 private:
  void Answer(const Json& answer);

  std::unordered_map<int, CompletionSource<Json>> _awaitedRequests;
};

}  // namespace qs::network::push
