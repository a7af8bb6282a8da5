#pragma once

#include <memory>
#include <utility>
#include <vector>

namespace qs::slots {

enum class NetworkReachabilityStatus { Unknown, Reachable, Unreachable };

// The state of a game's connection to its server.
class INetworkStatusProvider {
 public:
  virtual ~INetworkStatusProvider() = default;
  virtual NetworkReachabilityStatus ReachabilityStatus() const = 0;
};

// Reachable unless one of its providers is unreachable.
class GeneralNetworkStatusProvider final : public INetworkStatusProvider {
 public:
  explicit GeneralNetworkStatusProvider(std::vector<std::shared_ptr<INetworkStatusProvider>> providers)
      : _providers(std::move(providers)) {}

  NetworkReachabilityStatus ReachabilityStatus() const override {
    using enum NetworkReachabilityStatus;
    for (const auto& provider : _providers) {
      if (provider->ReachabilityStatus() == Unreachable) return Unreachable;
    }
    return Reachable;
  }

 private:
  std::vector<std::shared_ptr<INetworkStatusProvider>> _providers;
};

}  // namespace qs::slots
