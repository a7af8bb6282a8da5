#pragma once

#include <memory>

namespace qs {

class WebTransfer;

// Carries web requests. Installed with Platform::Use; requests find it there. Main thread only.
class IWebTransport {
 public:
  virtual ~IWebTransport() = default;

  // Starts the request. Its owner sees nothing of the response before the next Poll().
  virtual void Send(std::shared_ptr<WebTransfer> transfer) = 0;

  // Publishes the data received since the last call, and releases aborted requests. The frame loop calls it at the
  // start of each frame, so no response changes within a frame.
  virtual void Poll() = 0;

  // Blocks until this one request is done, and publishes it.
  virtual void Finish(WebTransfer& transfer) = 0;
};

}  // namespace qs
