/*
 * Runs a loop that tries to reopen a client's connection until it succeeds, is stopped, uses up
 * its attempts or finds the client gone. Each round waits for the delay, then for a network, and
 * only then connects. The token source in _retry marks a running loop, so it has to be cleared
 * however the loop ends.
 */
#include "client/core/network/push/impl/web_socket_reconnect_strategy.h"

#include "client/core/network/push/reconnect_delay_time.h"
#include "client/core/network/push/web_socket_client.h"
#include "engine/device/device.h"
#include "engine/waits.h"

namespace qs::network::push {

void WebSocketReconnectStrategy::Start(std::weak_ptr<IWebSocketClient> client) {
  if (_retry) return;
  _logger->Log(LogLevel::Info, "Start retrying");
  Spawn(Run(std::move(client), TokenSourceUtils::Renew(_retry)));
}

void WebSocketReconnectStrategy::Stop() {
  if (!_retry) return;
  _logger->Log(LogLevel::Debug, "stop retrying process");
  TokenSourceUtils::Destroy(_retry);
}

Task<> WebSocketReconnectStrategy::Run(std::weak_ptr<IWebSocketClient> client, CancellationToken stopped) {
  const Task<> retrying = RetryConnect(std::move(client), stopped);
  co_await retrying.Ended();
  if (!stopped.IsCancelled()) _retry.reset();  // after a stop, _retry may belong to a newer loop
  // Comes last so that a failed loop has already cleared _retry and can't block the next Start.
  retrying.Result();
}

Task<> WebSocketReconnectStrategy::RetryConnect(std::weak_ptr<IWebSocketClient> client, CancellationToken stopped) {
  // MaxRetries is read in every round, so a change also affects a running loop. At 0 no attempt is
  // made.
  for (int attempt = 1; MaxRetries < 0 || attempt <= MaxRetries; ++attempt) {
    co_await Delay(_delayTime->GetDelay(attempt), stopped);
    co_await WaitForNetwork(stopped);
    // Locked only after the waits, so a waiting loop doesn't keep the client alive, while the
    // client can't vanish during Connect.
    const auto lost = client.lock();
    if (!lost) co_return;

    _logger->Log(LogLevel::Info, "Retrying {0}...", attempt);
    std::exception_ptr failure;
    try {
      co_await lost->Connect();
    } catch (...) {
      failure = std::current_exception();
    }
    if (!failure) {
      if (!stopped.IsCancelled()) Stop();
      _logger->Log(LogLevel::Info, "Successfully recovered connection");
      co_return;
    }
    // A cancelled attempt doesn't leave the loop here. The next round passes the token to Delay
    // again, and an attempt cancelled for another reason is followed by a new one.
    if (IsCancellation(failure)) {
      _logger->Log(LogLevel::Debug, "retrying cancelled");
    } else {
      _logger->Log(LogLevel::Error, "Failed to recover {0}", MessageOf(failure));
    }
  }
}

Task<> WebSocketReconnectStrategy::WaitForNetwork(CancellationToken stopped) {
  const auto isReachable = [this] { return _device->Reachability() != NetworkReachability::NotReachable; };
  if (isReachable()) co_return;
  _logger->Log(LogLevel::Warning, "No internet. Delaying reconnect.");
  co_await WaitUntil(isReachable, stopped);
}

}  // namespace qs::network::push
