#pragma once

#include <condition_variable>
#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "engine/net/header_list.h"

namespace qs {

struct OutgoingRequest {
  std::string Url;
  std::string Method = "GET";
  HeaderList Headers;
  std::optional<std::string> Body;  // the bytes as they are sent
  bool HasEffects = false;          // whether a GET does more than read, so that the transport must not send it again
};

enum class WebRequestResult {
  InProgress,
  Success,
  ConnectionError,      // no complete response arrived
  ProtocolError,        // the response has a non-success status
  DataProcessingError,  // the response could not be decoded or stored
};

struct WebAnswer {
  bool IsDone = false;
  WebRequestResult Result = WebRequestResult::InProgress;
  std::int64_t Status = 0;  // 0 until the response begins
  HeaderList Headers;       // one line a name; values of equal names are joined by ", "
  std::string Body;         // set when done; an error response's body is always here, whatever the download target
  std::string Error;
  std::int64_t DownloadedBytes = 0;
  std::int64_t ContentLength = 0;  // 0 while none was announced
  float Progress = 0;              // of the download; 1 after a success
};

// Receives the body of a successful response in chunks, on the main thread.
class DownloadSink {
 public:
  virtual ~DownloadSink() = default;

  virtual void ReceiveContentLength(std::int64_t length) {}
  // Returning false ends the request with a data-processing error, and so does an exception from any method.
  virtual bool ReceiveData(std::string_view chunk) = 0;
  virtual void CompleteContent() {}
  virtual float GetProgress() const { return 0; }
};

enum class FileMode { Create, Append };
enum class Unfinished { Remove, Keep };  // what happens to the file of a failed or aborted download

// Where the body of a successful response goes; into memory if neither a sink nor a file is given.
struct DownloadTarget {
  std::shared_ptr<DownloadSink> Sink;
  std::string Path;
  FileMode Mode = FileMode::Create;
  Unfinished Leftover = Unfinished::Remove;
  // The request fails when more decoded bytes than this would be held in memory: the body, an error page, or what the
  // sink has not taken yet. What is written to a file does not count.
  std::size_t MaxBytesInMemory = std::size_t{128} << 20;
};

// A request in progress, shared by its owner and the transport. The transport reports on any thread; owners see the
// updates of all requests at one point in the frame, when the transport publishes them.
class WebTransfer {
 public:
  WebTransfer(OutgoingRequest request, DownloadTarget target);
  ~WebTransfer();

  const OutgoingRequest& Request() const { return _request; }
  bool IsForMemory() const { return !_isForSink && _path.empty(); }

  // Called by the transport. False means that the rest of the response is not wanted.
  bool ReceiveHead(std::int64_t status, const HeaderList& headers);
  bool ReceiveData(std::string_view bytes);
  void Complete();
  void Fail(WebRequestResult result, std::string error);
  bool IsOver() const;

  // For the main thread.
  void Publish();
  void Abort();
  void WaitUntilOver();
  const WebAnswer& Answer() const { return _published; }

 private:
  class File;

  // The caller must hold the lock.
  void Store(std::string_view bytes);
  void End(WebRequestResult result, std::string error);
  void RemoveLeftover();

  void FeedSink(WebAnswer& news, const std::string& chunk);
  float ProgressOf(const WebAnswer& news) const;

  const OutgoingRequest _request;
  const std::string _path;
  const FileMode _mode;
  const Unfinished _leftover;
  const bool _isForSink;
  const std::size_t _maxBytesInMemory;

  mutable std::mutex _lock;
  std::condition_variable _ended;
  WebAnswer _received;
  std::string _body;
  std::string _chunk;  // for the sink
  std::unique_ptr<File> _file;

  WebAnswer _published;
  std::shared_ptr<DownloadSink> _sink;  // used and released only on the main thread
};

}  // namespace qs
