/*
 * Plays the backend in tests without a network. Each request is written down as text and queued
 * with an unfinished task; the test then answers, fails or cancels the oldest one, which lets the
 * waiting code go on. This gives a test full control over the order of overlapping requests and
 * answers.
 */
#pragma once

#include <deque>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/runtime/http_client.h"
#include "base/completion_source.h"

namespace qs::bonuses {

// Holds each request until the test answers it, the oldest first.
class HeldBonusBackend final : public Object, public api::IHttpClient, public api::IReadableHttpClientConfiguration {
 public:
  void Answer(const std::string& body) {
    auto [type, response] = TakeOldest();
    response.TrySetResult(type.Read(body));
  }
  void Fail() { TakeOldest().second.TrySetException(std::make_exception_ptr(TimeoutException())); }
  // What a soft restart does to a request.
  void Cancel() { TakeOldest().second.TrySetCancelled(); }

  std::vector<std::string> Routes;  // "/bonuses/status"
  std::vector<std::string> Sent;    // the whole requests: "method URL body"
  CancellationToken LastCancellation;

 private:
  using Pending = std::pair<api::AnswerType, CompletionSource<std::shared_ptr<const void>>>;

  // Takes the request out before it is completed, because the code that wakes up may send the next
  // one. The call at(0) throws if no request is held.
  Pending TakeOldest() {
    Pending oldest = _pending.at(0);
    _pending.pop_front();
    return oldest;
  }

  Task<std::shared_ptr<const void>> SendFor(api::AnswerType type, std::shared_ptr<api::HttpRequest> request,
                                            CancellationToken cancellation) override {
    // Builds a line such as "POST /api/bonuses/status api_token=t".
    std::string line = request->Method + ' ' + request->Url;
    for (const auto& [name, value] : *request->QueryParameters()) line += ' ' + name + '=' + value;
    Sent.push_back(request->HasBody() ? line + ' ' + request->Body : line);
    Routes.push_back(request->RelativeUrl);
    // Only recorded: cancelling the token does not end the held request.
    LastCancellation = cancellation;
    return _pending.emplace_back(type, Pending::second_type()).second.GetTask();
  }
  Task<> Send(std::shared_ptr<api::HttpRequest>, CancellationToken) override { throw InvalidOperationException(); }
  std::string BaseUrl() const override { return "/api"; }
  std::string GetApiKey(const std::string&) const override { return "t"; }
  std::string AccessToken() const override { return {}; }

  std::deque<Pending> _pending;
};

}  // namespace qs::bonuses
