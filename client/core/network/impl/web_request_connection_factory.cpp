#include "client/core/network/web_request_connection_factory.h"

#include "client/core/network/impl/download_request_runner.h"
#include "client/core/network/impl/typed_request_runner.h"

namespace qs::network {

std::shared_ptr<IHttpConnection> EngineWebRequestConnectionFactory::CreateNormalConnection(
    std::shared_ptr<const api::IHttpRequest> request) const {
  auto timeOut = _timeOuts(*request);
  return CreateConnection(Make<EngineWebRequestRunnerLegacy>(std::move(request), std::move(timeOut)));
}

template <class Content>
std::shared_ptr<IHttpConnection> EngineWebRequestConnectionFactory::Create(
    std::shared_ptr<const api::IHttpRequest> request) const {
  auto timeOut = _timeOuts(*request);
  return CreateConnection(Make<EngineWebRequestRunner<Content>>(std::move(request), std::move(timeOut)));
}
template std::shared_ptr<IHttpConnection> EngineWebRequestConnectionFactory::Create<std::string>(
    std::shared_ptr<const api::IHttpRequest>) const;
template std::shared_ptr<IHttpConnection> EngineWebRequestConnectionFactory::Create<std::shared_ptr<Bundle>>(
    std::shared_ptr<const api::IHttpRequest>) const;
template std::shared_ptr<IHttpConnection> EngineWebRequestConnectionFactory::Create<std::shared_ptr<Texture>>(
    std::shared_ptr<const api::IHttpRequest>) const;

std::shared_ptr<IHttpConnection> EngineWebRequestConnectionFactory::Create(
    std::shared_ptr<const api::IDownloadRequest> request, bool allowResumption) const {
  auto timeOut = _timeOuts(*request);
  return CreateConnection(Make<EngineDownloadRequestRunner>(std::move(request), std::move(timeOut), allowResumption));
}

std::shared_ptr<IHttpConnection> EngineWebRequestConnectionFactory::CreateDownloadConnection(
    const api::IHttpRequest& request, std::string cachePath) const {
  const auto download = std::make_shared<api::DownloadRequest>(request.Url, std::move(cachePath));
  if (request.Headers()) download->AddHeaders(*request.Headers());
  return Create(download, false);
}

std::shared_ptr<IHttpConnection> EngineWebRequestConnectionFactory::CreateConnection(
    std::shared_ptr<IHttpRequestRunner> runner) const {
  auto retries = _retries(runner->Request());
  auto connection = Make<HttpConnection>(std::move(runner), std::move(retries));
  _monitor->RegisterRequest(*connection);
  return connection;
}

}  // namespace qs::network
