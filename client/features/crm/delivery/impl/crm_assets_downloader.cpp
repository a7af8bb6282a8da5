#include "client/features/crm/delivery/impl/crm_assets_downloader.h"

#include <utility>

#include "base/scope_guard.h"
#include "client/core/network/web_request_runner.h"
#include "engine/engine.h"
#include "engine/net/web_request.h"

namespace qs::crm {
namespace {

constexpr int kTimeOutInSeconds = 20;

// Does not repeat a failed request: a CRM that has to wait for its images for long is given up anyway.
class AssetRequestRunner final : public network::BaseEngineWebRequestRunner {
 public:
  explicit AssetRequestRunner(std::shared_ptr<const api::HttpRequest> request)
      : BaseEngineWebRequestRunner(std::move(request), std::make_shared<network::TimeOutPolicy>(
                                                           TimeSpan(kTimeOutInSeconds * TimeSpan::kTicksPerSecond))) {}

 protected:
  Task<> RunWebRequest(CancellationToken cancellation) override {
    return ExecuteWebRequest(network::EngineWebRequestFactory::Get(Request()), std::move(cancellation));
  }
  std::shared_ptr<api::Response> ConvertResponse(const WebAnswer& answer) override {
    auto response = std::make_shared<api::Response>();
    response->Bytes = {answer.Body.begin(), answer.Body.end()};
    return response;
  }
};

Task<api::Bytes> DownloadAsset(std::string url) {
  auto request = std::make_shared<api::HttpRequest>();
  request->Url = std::move(url);
  const auto runner = Make<AssetRequestRunner>(std::move(request));
  co_await runner->Start({}, {});
  co_return runner->Response()->Bytes;
}

}  // namespace

CrmAssetsDownloader::CrmAssetsDownloader() { Engine::Current().Paused += {this, &CrmAssetsDownloader::OnPaused}; }

Task<CrmAssets> CrmAssetsDownloader::Download(std::vector<std::string> urls) {
  CrmAssets files;
  for (std::string& url : urls) files.push_back(co_await Enqueue(std::move(url)));
  co_return files;
}

Task<CrmAssetsDownloader::File> CrmAssetsDownloader::Enqueue(std::string url) {
  const Queued queued{std::move(url), {}};
  const auto result = queued.Result.GetTask();
  _queue.push_back(queued);
  if (!_isRunning) Spawn(RunQueue());
  return result;
}

Task<> CrmAssetsDownloader::RunQueue() {
  _isRunning = true;
  // If the client quits during a download, the requests that still wait are dropped. They keep this object alive.
  const ScopeGuard end([this] {
    _isRunning = false;
    const auto dropped = std::exchange(_queue, {});
  });
  while (!_queue.empty()) {
    const Queued next = std::move(_queue.front());
    _queue.pop_front();
    _wasPaused = false;
    try {
      next.Result.TrySetResult(co_await DownloadAsset(next.Url));
    } catch (...) {
      // A download rarely survives that the player leaves the client, so it begins again after his return.
      if (_wasPaused) {
        _queue.push_front(next);
      } else {
        next.Result.TrySetException(std::current_exception());
      }
    }
  }
}

}  // namespace qs::crm
