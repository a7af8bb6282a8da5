/*
 * Collects the answer to one request and passes it on to the request's owner. The transport
 * reports through ReceiveHead, ReceiveData and then Complete or Fail, which change _received and
 * the buffers under _lock. Publish copies that state into _published, which is used without the
 * lock, and feeds the sink if there is one. The first ending wins: once _received.IsDone is set,
 * later reports change nothing.
 */
#include "engine/net/web_transfer.h"

#include <algorithm>
#include <charconv>
#include <istream>

#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs {
namespace {

constexpr std::int64_t kPartialContent = 206;

bool IsSuccess(std::int64_t status) { return status >= 200 && status < 300; }

HeaderList Joined(const HeaderList& headers) {
  HeaderList joined;
  for (const auto& [name, value] : headers) {
    const std::string* known = joined.Find(name);
    joined.Set(name, known ? *known + ", " + value : value);
  }
  return joined;
}

// Returns 0 for an encoded body: its bytes are counted after decoding, so Content-Length does not apply.
std::int64_t AnnouncedLength(const HeaderList& headers) {
  const std::string* text = headers.Find("Content-Length");
  if (!text || headers.Find("Content-Encoding")) return 0;
  std::int64_t length = 0;
  // A text that is no number leaves the 0, which stands for an unknown length.
  std::from_chars(text->data(), text->data() + text->size(), length);
  return std::max<std::int64_t>(length, 0);
}

}  // namespace

// The file that a download goes to. Throws IoException when it cannot be opened.
class WebTransfer::File {
 public:
  File(std::shared_ptr<IFiles> files, std::string path, FileMode mode)
      : _files(std::move(files)), _path(std::move(path)) {
    // Create empties an older file first, so the seek below ends at 0; an append goes on after the
    // existing bytes.
    if (mode == FileMode::Create) _files->Write(_path, {});
    _stream = _files->Open(_path);
    _stream->seekp(0, std::ios::end);
  }

  bool Write(std::string_view bytes) {
    return !_stream->write(bytes.data(), static_cast<std::streamsize>(bytes.size())).fail();
  }
  // May be called again, and after a write that threw.
  bool Close() {
    // Moving the stream out closes the file on return, even after a failure, and makes a second
    // call return false.
    const auto stream = std::move(_stream);
    return stream && !stream->fail() && !stream->flush().fail();
  }
  void Remove() {
    try {
      _files->Delete(_path);
    } catch (const IoException&) {  // the file is left behind
    }
  }

 private:
  const std::shared_ptr<IFiles> _files;
  const std::string _path;
  std::unique_ptr<std::iostream> _stream;
};

WebTransfer::WebTransfer(OutgoingRequest request, DownloadTarget target)
    : _request(std::move(request)),
      _path(std::move(target.Path)),
      _mode(target.Mode),
      _leftover(target.Leftover),
      _isForSink(target.Sink != nullptr),
      _maxBytesInMemory(target.MaxBytesInMemory),
      _sink(std::move(target.Sink)) {
  if (_path.empty()) return;
  try {
    _file = std::make_unique<File>(Platform::Share<IFiles>(), _path, _mode);
  } catch (const IoException& failure) {
    // The transfer is over before it starts. No lock is needed, as nobody else knows the object
    // yet.
    End(WebRequestResult::DataProcessingError, failure.Message());
  }
}

WebTransfer::~WebTransfer() = default;

bool WebTransfer::ReceiveHead(std::int64_t status, const HeaderList& headers) {
  const std::lock_guard lock(_lock);
  if (_received.IsDone) return false;
  _received.Status = status;
  _received.Headers = Joined(headers);
  _received.ContentLength = AnnouncedLength(headers);

  // A server that ignores Range sends the file from its first byte; appending that would corrupt the partial file.
  const bool isWholeAgain =
      _mode == FileMode::Append && _request.Headers.Find("Range") && IsSuccess(status) && status != kPartialContent;
  if (isWholeAgain) End(WebRequestResult::Success, {});
  return !_received.IsDone;
}

bool WebTransfer::ReceiveData(std::string_view bytes) {
  const std::lock_guard lock(_lock);
  if (_received.IsDone) return false;
  _received.DownloadedBytes += static_cast<std::int64_t>(bytes.size());
  Store(bytes);
  return !_received.IsDone;
}

void WebTransfer::Store(std::string_view bytes) {
  // The body of an error answer is kept in memory, so it stays readable and out of the file and
  // the sink.
  const bool isWanted = IsSuccess(_received.Status);
  if (isWanted && _file) {
    if (!_file->Write(bytes)) End(WebRequestResult::DataProcessingError, "Cannot write " + _path);
    return;
  }
  // Asks _isForSink because _sink is reset without the lock.
  std::string& held = isWanted && _isForSink ? _chunk : _body;
  // held stays within the limit, so the subtraction cannot wrap. With a limit of 100 and 90 bytes
  // held, 10 more fit and 11 end the transfer. For a sink this bounds the bytes waiting for the
  // next Publish.
  if (bytes.size() > _maxBytesInMemory - held.size()) {
    std::string().swap(held);  // frees the memory, which clear() would keep
    return End(WebRequestResult::DataProcessingError, "The answer is too large");
  }
  held += bytes;
}

void WebTransfer::Complete() {
  const std::lock_guard lock(_lock);
  if (_received.IsDone) return;
  if (IsSuccess(_received.Status)) {
    End(WebRequestResult::Success, {});
  } else {
    End(WebRequestResult::ProtocolError, "HTTP error " + std::to_string(_received.Status));
  }
}

void WebTransfer::Fail(WebRequestResult result, std::string error) {
  const std::lock_guard lock(_lock);
  if (!_received.IsDone) End(result, std::move(error));
}

// The caller holds _lock, except in the constructor. Close runs for every result, so the file is
// closed before it may be deleted, and a failed flush turns a success into an error.
void WebTransfer::End(WebRequestResult result, std::string error) {
  if (_file && !_file->Close() && result == WebRequestResult::Success) {
    result = WebRequestResult::DataProcessingError;
    error = "Cannot write " + _path;
  }
  // After a success _file is kept, so Abort can still delete the download before it is published.
  if (result != WebRequestResult::Success) RemoveLeftover();
  _received.IsDone = true;
  _received.Result = result;
  _received.Error = std::move(error);
  _ended.notify_all();
}

void WebTransfer::RemoveLeftover() {
  if (_file && _leftover == Unfinished::Remove) _file->Remove();
  _file.reset();
}

bool WebTransfer::IsOver() const {
  const std::lock_guard lock(_lock);
  return _received.IsDone;
}

void WebTransfer::WaitUntilOver() {
  std::unique_lock lock(_lock);
  _ended.wait(lock, [this] { return _received.IsDone; });
}

void WebTransfer::Publish() {
  if (_published.IsDone) return;
  WebAnswer news;
  std::string chunk;
  {
    // The lock covers just the copying. The sink must run without it, because it may call Abort,
    // which takes the same lock.
    const std::lock_guard lock(_lock);
    news = _received;
    if (news.IsDone) news.Body = std::move(_body);
    chunk.swap(_chunk);
  }
  if (_sink && IsSuccess(news.Status)) FeedSink(news, chunk);
  if (_published.IsDone) return;  // the sink aborted the request
  news.Progress = ProgressOf(news);
  _published = std::move(news);
  if (_published.IsDone) _sink.reset();
}

void WebTransfer::FeedSink(WebAnswer& news, const std::string& chunk) {
  // Abort resets _sink, so this copy keeps the receiver alive until its call returns.
  const auto sink = _sink;  // it may abort the request
  std::string error;
  try {
    // The published status is still 0 only at the first successful news, so the length is
    // announced once.
    if (_published.Status == 0 && news.ContentLength > 0) sink->ReceiveContentLength(news.ContentLength);
    if (!chunk.empty() && !sink->ReceiveData(chunk)) error = "The receiver stopped the download";
    if (error.empty() && news.Result == WebRequestResult::Success) sink->CompleteContent();
  } catch (...) {
    error = MessageOf(std::current_exception());
    if (error.empty()) error = "The receiver failed";
  }
  if (error.empty()) return;
  // Fail has no effect on a transfer that has already ended, so the news must be changed as well.
  Fail(WebRequestResult::DataProcessingError, error);
  news.IsDone = true;
  news.Result = WebRequestResult::DataProcessingError;
  news.Error = std::move(error);
}

// Without a sink, 300 of 1200 bytes give 0.25, and an unknown length gives 0 until success makes
// it 1.
float WebTransfer::ProgressOf(const WebAnswer& news) const {
  if (news.Result == WebRequestResult::Success) return 1;
  if (_sink) return _sink->GetProgress();
  if (news.ContentLength == 0) return 0;
  return std::min(1.0f, static_cast<float>(news.DownloadedBytes) / static_cast<float>(news.ContentLength));
}

// Ends both states: _published at once for the owner, and _received so that the transport's next
// report is turned away and waiting threads wake up.
void WebTransfer::Abort() {
  if (_published.IsDone) return;
  _published.IsDone = true;
  _published.Result = WebRequestResult::ConnectionError;
  _published.Error = "Request aborted";
  _sink.reset();
  const std::lock_guard lock(_lock);
  if (!_received.IsDone) {
    End(_published.Result, _published.Error);
  } else {
    RemoveLeftover();  // the transfer had finished, but was not published yet
  }
}

}  // namespace qs
