/*
 * Answers the text frames of push clients and remembers by channel who listens. Hear replies to a
 * request and then updates the listeners, which Publish consults before it sends an event.
 * Listeners are held weakly, so the list keeps no client alive. One mutex guards the listeners,
 * the drop flag and the ping timer.
 */
#include "sandbox/backend/push_channel.h"

#include <algorithm>
#include <utility>

#include "engine/testing/net/push_script.h"

namespace qs::sandbox {
namespace {

// With a ping every 8 seconds, a client that waits 20 seconds can miss one and still stay
// connected.
constexpr int kPingTimeoutMilliseconds = 20'000;
constexpr float kPingSeconds = 8;

// Returns null for a text that is not JSON, such as a pong.
Json RequestIn(const std::string& text) {
  try {
    return Json::Parse(text);
  } catch (const JsonException&) {
    return {};
  }
}

}  // namespace

PushChannel::PushChannel(PushScript& server) : _server(server) {
  server.OnText([this](PushClient& client, const std::string& text) { Hear(client, text); });
}

void PushChannel::Publish(const Json& event, const std::string& channel) {
  const Json frame = JsonObject{{"event", "#publish"}, {"data", JsonObject{{"channel", channel}, {"data", event}}}};
  // IsHeard takes the lock, which is not recursive, so Publish must not hold it here.
  if (IsHeard(channel)) _server.Push(frame.ToString());
}

void PushChannel::DropNextClient() {
  const std::lock_guard lock(_lock);
  _dropsNextClient = true;
}

void PushChannel::Step(float seconds) {
  const std::lock_guard lock(_lock);
  _sincePing += seconds;
  if (_sincePing < kPingSeconds) return;
  // The excess is dropped: with steps of 3 seconds, pings go out at 9 and 18 seconds.
  _sincePing = 0;
  _server.Push("#1");
}

void PushChannel::Hear(PushClient& client, const std::string& text) {
  const Json request = RequestIn(text);
  // Without a cid there is nothing to refer to in an answer, so pongs end here.
  if (request["cid"].IsNull()) return;
  const std::string event = request["event"].Or("");
  JsonObject answer{{"rid", request["cid"]}};
  if (event == "#handshake") {
    answer["data"] =
        JsonObject{{"id", "sandbox"}, {"isAuthenticated", false}, {"pingTimeout", kPingTimeoutMilliseconds}};
  }
  // The answer must go out before the subscription is handled, because that may end the
  // connection.
  client.Push(Json(std::move(answer)).ToString());
  if (event == "#subscribe") OnSubscribed(client, request["data"]["channel"].Or(""));
  if (event == "#unsubscribe") OnUnsubscribed(client, request["data"].Or(""));
}

void PushChannel::OnSubscribed(PushClient& client, const std::string& channel) {
  const std::lock_guard lock(_lock);
  // The channel is tested first, so a subscription to another channel leaves the flag set for
  // later.
  if (channel == kPlayer && std::exchange(_dropsNextClient, false)) return client.End(Parting::Drop);
  auto& listeners = _listeners[channel];
  std::erase_if(listeners, [](const auto& each) { return each.expired(); });
  listeners.push_back(client.weak_from_this());
}

void PushChannel::OnUnsubscribed(const PushClient& client, const std::string& channel) {
  const std::lock_guard lock(_lock);
  std::erase_if(_listeners[channel], [&](const auto& each) { return each.lock().get() == &client; });
}

bool PushChannel::IsHeard(const std::string& channel) const {
  const std::lock_guard lock(_lock);
  const auto found = _listeners.find(channel);
  const auto isOpen = [&](const auto& each) { return std::ranges::count(_server.Clients(), each.lock()) > 0; };
  return found != _listeners.end() && std::ranges::any_of(found->second, isOpen);
}

}  // namespace qs::sandbox
