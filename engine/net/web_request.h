#pragma once

#include <memory>

#include "engine/net/web_transfer.h"

namespace qs {

// One web request. Fill it in, send it once, then poll IsDone each frame. The response stays readable as long as the
// request exists. Destroying the request aborts it. Main thread only.
//
//   WebRequest request("https://example.com/games");
//   request.Headers.Set("Accept", "application/json");
//   request.Send();
//   ...
//   if (request.IsDone()) Show(request.Answer().Body);
//
// Besides http and https it reads files: "file://" and a path, and the addresses of files inside the package.
class WebRequest : public OutgoingRequest {
 public:
  explicit WebRequest(std::string url, std::string method = "GET");
  ~WebRequest() { Abort(); }
  WebRequest(const WebRequest&) = delete;
  WebRequest& operator=(const WebRequest&) = delete;

  // Where the response body goes; into memory by default.
  DownloadTarget Target;

  void Send();
  // Ends the request at once; harmless when it is done.
  void Abort();

  bool IsDone() const { return Answer().IsDone; }
  const WebAnswer& Answer() const;

  // Blocks the frame until the request is done. Use it only for packaged files, or when nothing else can proceed.
  void WaitUntilDone();

 private:
  std::shared_ptr<WebTransfer> _transfer;
};

}  // namespace qs
