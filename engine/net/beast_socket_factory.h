#pragma once

#include <chrono>
#include <memory>

#include "engine/net/socket_wire.h"
#include "engine/net/trusted_authorities.h"

namespace qs {

struct SocketLimits {
  std::chrono::milliseconds Open{30'000};
  std::chrono::milliseconds Close{5'000};  // then the connection is cut
};

// Real websockets, plain or with TLS 1.2 and later, run on one dedicated thread. Certificates and host names are always
// checked.
class BeastSocketFactory final : public WireSocketFactory {
 public:
  explicit BeastSocketFactory(TrustedAuthorities authorities = {}, SocketLimits limits = {});
  ~BeastSocketFactory() override;

 protected:
  std::unique_ptr<ISocketWire> Connect(const std::string& url, std::shared_ptr<WireNews> news) override;

 private:
  class Network;
  const std::shared_ptr<Network> _network;
};

}  // namespace qs
