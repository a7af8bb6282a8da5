/*
 * Declares the controller that pings a URL repeatedly and answers whether the internet is
 * reachable. Set the URL before starting; the first ping then follows at once. The answer combines
 * the last ping's result with the device's own network status.
 */
#pragma once

#include <memory>
#include <string>

#include "api/runtime/http_client.h"
#include "base/container.h"
#include "base/time.h"
#include "client/core/network/http_client_factory.h"
#include "client/core/network/network_reachability.h"

namespace qs::network {

class PingException : public ExceptionOf<PingException, InvalidOperationException> {
  using ExceptionOf::ExceptionOf;
};

class PingController final : public Object, public IPingConnectivity, public INetworkReachability {
 public:
  using Interfaces = TypeList<IPingConnectivity, INetworkReachability>;

  // Also applies if NetworkIsDown starts a schedule before StartPing has set an interval.
  static constexpr TimeSpan kDefaultInterval{10 * TimeSpan::kTicksPerSecond};

  // Changes the one request that all pings share, so a running schedule uses the new URL from its
  // next ping without a restart.
  void SetPingUrl(std::string url) { _pingRequest->Url = std::move(url); }
  // Pings now and after each interval of game time. Throws PingException if no URL is set.
  void StartPing(TimeSpan interval);
  void StopPing();
  // Whether the last ping failed.
  bool HasLostConnection() const { return _pingState == ReachabilityState::NotReachable; }

  void NetworkIsDown() override;
  ReachabilityState NetworkReachableStatus() const override;
  bool IsInternetReachable() const override { return NetworkReachableStatus() == ReachabilityState::Reachable; }

 private:
  void RestartSchedule();
  Task<> RunSchedule(CancellationToken schedule);
  Task<> Ping(CancellationToken schedule);
  void SetPingState(ReachabilityState state);

  const std::shared_ptr<api::IHttpClient> _httpClient =
      Inject<HttpClientFactory>().Create(TimeSpan(30 * TimeSpan::kTicksPerSecond), 1);
  const std::shared_ptr<api::HttpRequest> _pingRequest = std::make_shared<api::HttpRequest>();
  // Stays Unknown until a ping ends without being cancelled, and Unknown does not count as
  // reachable.
  ReachabilityState _pingState = ReachabilityState::Unknown;
  CancellationSource _schedule;
  TimeSpan _pingTimeSpan = kDefaultInterval;
  // Describes the current schedule only.
  bool _isPingCallInProgress = false;
};

}  // namespace qs::network
