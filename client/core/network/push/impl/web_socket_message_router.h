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

// Sorts what the push server sends, and gives its answers to those who wait for them. Main thread only.
class WebSocketMessageRouter {
 public:
  using Message = std::variant<std::monostate, PingMessage, EventMessage>;

  // Ends with the answer's data, null where it has none, or with the error that the server answered. Whoever asked may
  // end it earlier.
  CompletionSource<Json> AddAwaitRequest(int id);

  // Nothing for an answer, and for whatever nobody knows. Throws JsonException when the text is no JSON object.
  Message GetMessage(const std::string& text);

  void CancelRequest(int id);
  void CancelAllRequests();

 private:
  void Answer(const Json& answer);

  std::unordered_map<int, CompletionSource<Json>> _awaitedRequests;
};

}  // namespace qs::network::push
