#pragma once

#include <memory>
#include <vector>

#include "engine/net/trusted_authorities.h"
#include "engine/net/web_transport.h"

namespace qs {

// Real web requests, run on one dedicated thread. Certificates and host names are always checked. Redirects are
// returned, not followed, and the only timeout is the caller's.
class CurlTransport final : public IWebTransport {
 public:
  explicit CurlTransport(TrustedAuthorities authorities = {});
  ~CurlTransport() override;

  void Send(std::shared_ptr<WebTransfer> transfer) override;
  void Poll() override;
  void Finish(WebTransfer& transfer) override;

  bool IsBusy() const { return !_running.empty(); }

 private:
  class Worker;

  std::vector<std::shared_ptr<WebTransfer>> _running;
  std::unique_ptr<Worker> _worker;
};

}  // namespace qs
