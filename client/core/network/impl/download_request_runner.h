/*
 * A web request runner whose result is a file on disk instead of a body in memory. The overrides
 * adapt the common request handling of the base class to that: they choose the target, clean up
 * and supply the response.
 */
#pragma once

#include <memory>
#include <string>

#include "client/core/network/web_request_runner.h"

namespace qs::network {

// Downloads into a temporary file next to the target, and moves it to the target once it is complete.
class EngineDownloadRequestRunner final : public BaseEngineWebRequestRunner {
 public:
  // The request is copied into the base, not moved, because _path still reads it afterwards.
  EngineDownloadRequestRunner(std::shared_ptr<const api::DownloadRequest> request,
                              std::shared_ptr<TimeOutPolicy> timeOutPolicy, bool attemptDownloadResumption,
                              EngineWebRequestResponseParser parser = &DefaultEngineWebRequestResponseParser)
      : BaseEngineWebRequestRunner(request, std::move(timeOutPolicy), parser),
        _path(request->PathOnDisk),
        _tempPath(api::TempDownload::GetTempPath(_path)),
        _attemptDownloadResumption(attemptDownloadResumption) {}

 protected:
  Task<> RunWebRequest(CancellationToken cancellation) override;
  void OnCancel() override { DeleteTempFile(); }
  // The content is on disk, so the response carries no body.
  std::shared_ptr<api::Response> ConvertResponse(const WebAnswer&) override {
    return std::make_shared<api::Response>();
  }

 private:
  std::int64_t ExistingLength() const;
  void CheckThatItResumed() const;
  void DeleteTempFile() const;

  // Must be declared before _tempPath, which is computed from it, as members are initialized in
  // order of declaration.
  const std::string _path;
  const std::string _tempPath;
  const bool _attemptDownloadResumption;
};

}  // namespace qs::network
