#pragma once

#include <memory>

#include "engine/net/web_transfer.h"

namespace qs {

// One web request. It is filled, sent once, and then asked each frame whether it is done; what the answer tells stays
// readable as long as the request lives. Destroying it ends it. Main thread only.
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

  // Where the body goes; the memory unless said otherwise.
  DownloadTarget Target;

  void Send();
  // Ends the request at once; harmless when it is done.
  void Abort();

  bool IsDone() const { return Answer().IsDone; }
  const WebAnswer& Answer() const;

  // Blocks the frame until the request is done: only for files of the package, and where nothing else can go on.
  void WaitUntilDone();

 private:
  std::shared_ptr<WebTransfer> _transfer;
};

}  // namespace qs
