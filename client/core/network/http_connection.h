#pragma once

#include <cstdint>
#include <exception>
#include <memory>

#include "base/event.h"
#include "client/core/network/retry_policy.h"
#include "client/core/network/web_request_runner.h"

namespace qs::network {

enum class HttpRequestState { Scheduled, InProgress, Complete, Failed, Canceled };

// Runs one request, with as many attempts as its retry policy allows. Start it only once. Main thread only.
class HttpConnection final : public Object {
 public:
  HttpConnection(std::shared_ptr<BaseEngineWebRequestRunner> runner, std::shared_ptr<RetryPolicyBase> retryPolicy)
      : _runner(std::move(runner)), _retryPolicy(std::move(retryPolicy)) {}

  Event<> StateChanged;

  // Completes when an attempt succeeds, or fails with the last attempt's exception.
  Task<> Start(ProgressSink progress = {}, CancellationToken cancellation = {});

  HttpRequestState State() const { return _state; }
  const api::HttpRequest& Request() const { return _runner->Request(); }
  const std::shared_ptr<const api::Response>& Response() const { return _runner->Response(); }
  const std::exception_ptr& Exception() const { return _exception; }
  bool IsRepeated() const { return _isRepeated; }  // whether there was more than one attempt
  int CurrentAttempt() const { return _retryPolicy->CurrentAttempt(); }
  std::int64_t DownloadedBytes() const { return _runner->DownloadedBytes(); }
  float Progress() const { return _runner->Progress(); }
  TimeSpan RequestDuration() const { return _runner->RequestDuration(); }

  // In decimal megabytes per second; 0 if no time has passed.
  float GetDownloadSpeedInMegabytesPerSecond() const;

 private:
  void ChangeState(HttpRequestState state);

  const std::shared_ptr<BaseEngineWebRequestRunner> _runner;
  const std::shared_ptr<RetryPolicyBase> _retryPolicy;
  HttpRequestState _state = HttpRequestState::Scheduled;
  std::exception_ptr _exception;
  bool _isRepeated = false;
};

struct RequestTracker {
  std::shared_ptr<HttpConnection> Handle;
  bool IsSlow = false;
};

}  // namespace qs::network
