#pragma once

#include <memory>

namespace qs {

class WebTransfer;

// Carries web requests. Installed with Platform::Use; requests find it there. Main thread only.
class IWebTransport {
 public:
  virtual ~IWebTransport() = default;

  // Starts the request. Its owner sees nothing of the answer before the next Poll().
  virtual void Send(std::shared_ptr<WebTransfer> transfer) = 0;

  // Publishes what came since the last call, and lets go of requests that were aborted. The frame loop calls it once
  // a frame, at its start: within a frame no answer changes.
  virtual void Poll() = 0;

  // Blocks until this one request is done, and publishes it.
  virtual void Finish(WebTransfer& transfer) = 0;
};

}  // namespace qs
