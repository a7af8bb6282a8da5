#pragma once

#include <memory>
#include <vector>

#include "engine/net/trusted_authorities.h"
#include "engine/net/web_transport.h"

namespace qs {

// Requests over the network, carried by one thread of its own. Certificates and host names are always checked.
// Redirects are answers like others, and no time limit applies but the caller's.
class CurlTransport final : public IWebTransport {
 public:
  explicit CurlTransport(TrustedAuthorities authorities = {});
  ~CurlTransport() override;

  void Send(std::shared_ptr<WebTransfer> transfer) override;
  void Poll() override;
  void Finish(WebTransfer& transfer) override;

 private:
  class Worker;

  std::vector<std::shared_ptr<WebTransfer>> _running;
  std::unique_ptr<Worker> _worker;
};

}  // namespace qs
