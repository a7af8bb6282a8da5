/*
 * Sorts incoming text into pings, events and responses, and matches each response to its waiting
 * request by id. A request leaves the map before it is completed, whether by an answer or a
 * cancellation, so code that runs on completion finds the map already updated.
 */
#include "client/core/network/push/impl/web_socket_message_router.h"

#include "client/core/network/push/web_socket_client.h"

namespace qs::network::push {

CompletionSource<Json> WebSocketMessageRouter::AddAwaitRequest(int id) {
  const CompletionSource<Json> answer;
  _awaitedRequests.insert_or_assign(id, answer);
  return answer;
}

WebSocketMessageRouter::Message WebSocketMessageRouter::GetMessage(const std::string& text) {
  // Compared before parsing because this text is not JSON and would make the parser fail.
  if (text == "#1") return PingMessage();
  const Json message = Json::Parse(text);
  if (!message.IsObject()) throw JsonException("The message is no JSON object.");
  const JsonObject& members = message.Members();
  // A message with both "event" and "rid" counts as an event and completes no request.
  if (members.contains("event")) return EventMessage{message["event"].Or(""), message["data"]};
  if (members.contains("rid")) Answer(message);
  return {};
}

void WebSocketMessageRouter::Answer(const Json& answer) {
  // Extracting the request means that a second response with the same id finds nothing and is
  // ignored.
  const auto request = _awaitedRequests.extract(answer["rid"].As<int>());
  if (!request) return;
  const Json& error = answer["error"];
  if (error.IsNull()) {
    request.mapped().TrySetResult(answer["data"]);
  } else {
    request.mapped().TrySetException(std::make_exception_ptr(WebSocketClientException(error["message"].Or(""))));
  }
}

void WebSocketMessageRouter::CancelRequest(int id) {
  if (const auto request = _awaitedRequests.extract(id)) request.mapped().TrySetCancelled();
}

void WebSocketMessageRouter::CancelAllRequests() {
  // Take the map first, because the callers of cancelled requests may send new ones.
  const auto requests = std::exchange(_awaitedRequests, {});
  for (const auto& [id, request] : requests) request.TrySetCancelled();
}

}  // namespace qs::network::push
