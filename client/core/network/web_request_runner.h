#pragma once

#include <cstdint>
#include <exception>
#include <memory>

#include "api/runtime/http_request.h"
#include "api/runtime/http_response.h"
#include "base/cancellation.h"
#include "base/object.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/core/network/time_out_policy.h"

namespace qs {
class WebRequest;
struct WebAnswer;
}  // namespace qs

namespace qs::network {

struct EngineWebRequestFactory {
  // Builds the engine's request: the URL with its query, the headers and one kind of body. If the request has several
  // kinds, the log says which one is sent.
  static std::unique_ptr<WebRequest> Get(const api::HttpRequest& request);
};

// Returns the exception for a failed response, or null for a successful one.
using EngineWebRequestResponseParser = std::exception_ptr (*)(const WebAnswer& answer);
std::exception_ptr DefaultEngineWebRequestResponseParser(const WebAnswer& answer);
// For callers that read HTTP error responses themselves.
std::exception_ptr HttpErrorPassthroughResponseParser(const WebAnswer& answer);

// Sends one request each time it is started. Derived classes decide what happens to the response body:
//
//   Task<> RunWebRequest(CancellationToken cancellation) override {
//     auto request = EngineWebRequestFactory::Get(Request());
//     request->Target.Sink = ...
//     return ExecuteWebRequest(std::move(request), std::move(cancellation));
//   }
//
// Main thread only.
class BaseEngineWebRequestRunner : public Object, public IRequestProgressData {
 public:
  ~BaseEngineWebRequestRunner() override;

  // Runs one attempt. Fails with one of this folder's exceptions or with TimeoutException.
  Task<> Start(ProgressSink progress, CancellationToken cancellation);

  const api::HttpRequest& Request() const { return *_request; }
  // The response of the last finished attempt; null before that.
  const std::shared_ptr<const api::Response>& Response() const { return _response; }

  std::int64_t DownloadedBytes() const override { return _downloadedBytes; }
  float Progress() const override { return _progress; }
  TimeSpan RequestDuration() const override;

 protected:
  BaseEngineWebRequestRunner(std::shared_ptr<const api::HttpRequest> request,
                             std::shared_ptr<TimeOutPolicy> timeOutPolicy,
                             EngineWebRequestResponseParser parser = &DefaultEngineWebRequestResponseParser);

  virtual Task<> RunWebRequest(CancellationToken cancellation) = 0;
  virtual void OnCancel() {}
  virtual std::shared_ptr<api::Response> ConvertResponse(const WebAnswer& answer) = 0;

  Task<> ExecuteWebRequest(std::unique_ptr<WebRequest> webRequest, CancellationToken cancellation);

 private:
  Task<> Poll(CancellationToken cancellation);
  void ReportProgressChange(float progress);
  void FinishWebRequest();

  const std::shared_ptr<const api::HttpRequest> _request;
  const std::shared_ptr<TimeOutPolicy> _timeOutPolicy;
  const EngineWebRequestResponseParser _parser;
  std::unique_ptr<WebRequest> _webRequest;  // while an attempt runs
  TimeSpan _startedAt;
  TimeSpan _endedAt;
  std::shared_ptr<const api::Response> _response;
  ProgressSink _progressSink;
  std::int64_t _downloadedBytes = 0;
  float _progress = 0;
};

}  // namespace qs::network
