/*
 * Posts titled texts to an address from the preferences and remembers how each went. A message is
 * accepted only after Test has got a 200 from the current address, and only while no other is on
 * its way. Send then runs as a spawned task: it notes the progress by SetState, waits in Post for
 * the answer and frees the service for the next message. Callers poll the outcome with
 * TakeLastWriteState and TakeStatus, which change what they read.
 */
#include "client/features/qa/profiling/server_output_service.h"

#include <utility>

#include "base/clock.h"
#include "base/enum_name.h"
#include "base/exception.h"
#include "base/format.h"
#include "engine/device/preferences.h"
#include "engine/log/engine_log.h"
#include "engine/net/web_request.h"
#include "engine/platform.h"
#include "engine/waits.h"

namespace qs::qa {
namespace {

constexpr int kConnectionTimeout = 100'000;  // in milliseconds
constexpr int kCommunicationTimeout = 5000;

// The answers to a message that has arrived, by the names that the log shows.
enum class HttpStatus {
  OK = 200,
  Created,
  Accepted,
  NonAuthoritativeInformation,
  NoContent,
  ResetContent,
  PartialContent
};

// Returns the request's answer, or throws if none comes in time.
Task<WebAnswer> Post(std::string url, std::string content, int timeout) {
  WebRequest request(std::move(url), "POST");
  request.Headers.Set("Content-Type", "application/json");
  request.Body = std::move(content);
  request.Send();
  const TimeSpan end = Clock::Current()->Monotonic() + TimeSpan::FromMilliseconds(timeout);
  co_await WaitUntil([&] { return request.IsDone() || Clock::Current()->Monotonic() >= end; });
  // Asks the request and not the clock, so an answer that comes just at the deadline still counts.
  if (!request.IsDone()) throw TimeoutException("The operation has timed out.");
  co_return request.Answer();
}

void Log(std::string text) { Platform::Get<IEngineLog>().Info(std::move(text)); }

}  // namespace

std::string ServerOutputService::ServerUrl() const {
  return Platform::Get<IPreferences>().GetText(kServerUrlPlayerPrefsKey, kDefaultServerUrl);
}

void ServerOutputService::SetServerUrl(const std::string& url) {
  _isTested = false;
  Platform::Get<IPreferences>().SetText(kServerUrlPlayerPrefsKey, url);
}

Task<> ServerOutputService::Test(std::string url) {
  bool isReached = false;
  try {
    // Only 200 passes; a 204 or a timeout leaves the address untested.
    isReached = (co_await Post(url, "", kConnectionTimeout)).Status == 200;
  } catch (const TimeoutException&) {
  }
  if (url == ServerUrl()) _isTested = isReached;  // a slow answer says nothing about an address set meanwhile
}

void ServerOutputService::SendMessage(const std::string& title, const std::string& content,
                                      ServerSuccessAction action) {
  // The exchange runs only for a tested address, so a message dropped for want of a test does not
  // block later ones.
  if (!_isTested || std::exchange(_isSending, true)) return;
  Spawn(Send(title, ServerUrl() + "?title=" + title, content, action));
}

Task<> ServerOutputService::Send(std::string title, std::string url, std::string content, ServerSuccessAction action) {
  const int number = ++_messageNumber;
  if (action != ServerSuccessAction::None) Log(Format("Sending message {0} to {1}", number, url));
  // Must precede SetState, which updates only titles that have an entry.
  _serviceCallLogs[title] = {.Url = url};
  SetState(title, ServerCallStatus::InProgress, ServerWriteState::InProgress);
  std::string error;
  try {
    const WebAnswer answer = co_await Post(url, std::move(content), kCommunicationTimeout);
    if (answer.Result != WebRequestResult::Success) error = answer.Error;
    // Without a body no result is logged, whatever the action.
    if (error.empty() && !answer.Body.empty()) {
      if (action == ServerSuccessAction::PrintUrlAndStatusCode) {
        Log(Format("Result for message {0}: {1}", number, EnumName(static_cast<HttpStatus>(answer.Status))));
      } else if (action == ServerSuccessAction::PrintUrlAndResponse) {
        Log(Format("Result for message {0}: {1}", number, answer.Body));
      }
    }
  } catch (const TimeoutException& failure) {
    error = failure.Message();
  }
  // A timeout is caught above so that it gets here too; otherwise every later message would be
  // dropped.
  _isSending = false;
  if (error.empty()) co_return SetState(title, ServerCallStatus::Success, ServerWriteState::Success);
  SetState(title, ServerCallStatus::Failure, ServerWriteState::Failure);
  Platform::Get<IEngineLog>().Error(error);
}

// The log may have been cleared since the message was sent.
void ServerOutputService::SetState(const std::string& title, ServerCallStatus status, ServerWriteState state) {
  _lastWriteState = state;
  if (_serviceCallLogs.contains(title)) _serviceCallLogs[title].Status = status;
}

ServerWriteState ServerOutputService::TakeLastWriteState() {
  // A running message is reported as often as asked; only its end is used up.
  return _lastWriteState == ServerWriteState::InProgress ? _lastWriteState
                                                         : std::exchange(_lastWriteState, ServerWriteState::NoChange);
}

ServerCallStatus ServerOutputService::TakeStatus(const std::string& title) {
  // An unknown title gets an empty entry here and reads as Ready. InProgress is used up too, so a
  // second poll during the call also gives Ready.
  return std::exchange(_serviceCallLogs[title].Status, ServerCallStatus::Ready);
}

}  // namespace qs::qa
