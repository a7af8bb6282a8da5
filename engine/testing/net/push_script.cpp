/*
 * Keeps the state of a scripted push server: how to open connections, who is connected, and what
 * they sent. The server side calls Join, Hear and Leave, while the test sets the script and sends
 * to all clients at once. A lock guards the shared state but is not held while clients or the
 * listener are called.
 */
#include "engine/testing/net/push_script.h"

namespace qs {

void PushScript::SetOpening(Opening opening) {
  const std::lock_guard lock(_lock);
  _opening = opening;
}

PushScript::Opening PushScript::GetOpening() const {
  const std::lock_guard lock(_lock);
  return _opening;
}

void PushScript::OnText(std::function<void(PushClient&, const std::string&)> listener) {
  const std::lock_guard lock(_lock);
  _listener = std::move(listener);
}

std::vector<std::shared_ptr<PushClient>> PushScript::Clients() const {
  const std::lock_guard lock(_lock);
  return _clients;
}

void PushScript::Push(const std::string& text) {
  // Clients returns a copy, so a client may leave during the loop without disturbing it.
  for (const auto& client : Clients()) client->Push(text);
}

void PushScript::End(Parting how) {
  for (const auto& client : Clients()) client->End(how);
}

void PushScript::Stall() {
  for (const auto& client : Clients()) client->Stall();
}

std::vector<std::string> PushScript::Texts() const {
  const std::lock_guard lock(_lock);
  return _texts;
}

void PushScript::ForgetTexts() {
  const std::lock_guard lock(_lock);
  _texts = std::vector<std::string>();
}

void PushScript::Join(std::shared_ptr<PushClient> client) {
  const std::lock_guard lock(_lock);
  _clients.push_back(std::move(client));
}

void PushScript::Leave(const PushClient& client) {
  const std::lock_guard lock(_lock);
  std::erase_if(_clients, [&](const auto& each) { return each.get() == &client; });
}

void PushScript::Hear(PushClient& client, const std::string& text) {
  decltype(_listener) listener;
  {
    const std::lock_guard lock(_lock);
    _texts.push_back(text);
    // Copied so that it can run without the lock: it may then call Push, Texts or even OnText
    // without a deadlock.
    listener = _listener;
  }
  if (listener) listener(client, text);
}

}  // namespace qs
