/*
 * Takes the client's calls to the Java messenger: they sign a user in or out, open the messenger
 * and ask for the unread count. Changes of the count go back to a Java listener.
 */
#include "sandbox/phone/support_chat.h"

#include <utility>

#include "base/callback.h"
#include "base/exception.h"
#include "base/thread_pool.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::sandbox {
namespace {

constexpr const char* kIntercom = "com.orvane.intercom.Intercom";

}  // namespace

SupportChat::SupportChat(std::shared_ptr<FakeJavaBridge> java) : _java(std::move(java)) {
  const auto on = [this](const char* method, Callback<const JavaArguments&> call) {
    _java->OnCall(kIntercom, method, std::move(call));
  };
  on("registerIdentifiedUser", {this, [this](const auto& arguments) {
                                  _state->User = arguments.at(0).template As<std::string>();
                                  // A new user starts at 1, the welcome. For a known one
                                  // try_emplace changes nothing, so whoever has read everything
                                  // returns to 0.
                                  SetUnread(_state->Unread.try_emplace(_state->User, 1).first->second);
                                }});
  on("logout", {this, [this](const auto&) { _state->User.clear(); }});
  on("presentMessenger", {this, [this](const auto&) { _isOpen = true; }});
  // Captures the state instead of this object, so it can still answer after the chat is gone.
  _java->On(kIntercom, "getUnreadConversationCount",
            [state = _state](const JavaArguments&) { return JavaValue(state->Unread[state->User]); });
}

void SupportChat::Write() { SetUnread(_state->Unread[_state->User] + 1); }

void SupportChat::Answer(std::size_t) {
  if (!std::exchange(_isOpen, false)) throw InvalidOperationException("The messenger is not open");
  SetUnread(0);
}

void SupportChat::SetUnread(int count) {
  _state->Unread[_state->User] = count;
  // The task shares the bridge and copies the count, since it may outlive this object.
  ThreadPool::Run([java = _java, count] {
    const JavaThread attached(*java);
    java->CallBack("io.intercom.android.sdk.UnreadConversationCountListener", "onCountUpdate", count);
  });
}

}  // namespace qs::sandbox
