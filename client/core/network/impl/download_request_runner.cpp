/*
 * Fetches a file to a temporary path and moves it to its final path once the request has
 * succeeded. If resumption is allowed, bytes left by an earlier attempt are kept and only the rest
 * is requested. A refusal by the server discards them, while a lost connection leaves them for the
 * next attempt.
 */
#include "client/core/network/impl/download_request_runner.h"

#include "api/runtime/header_names.h"
#include "client/core/network/web_request_exceptions.h"
#include "engine/files/files.h"
#include "engine/net/web_request.h"
#include "engine/platform.h"

namespace qs::network {

Task<> EngineDownloadRequestRunner::RunWebRequest(CancellationToken cancellation) {
  if (_path.empty()) throw ArgumentException("PathOnDisk cannot be null or empty");
  auto webRequest = EngineWebRequestFactory::Get(Request());
  webRequest->Target = {.Path = _tempPath, .Leftover = Unfinished::Keep};
  const std::int64_t existing = ExistingLength();
  if (existing > 0) {
    webRequest->Target.Mode = FileMode::Append;
    // With 1000 bytes on disk this asks for "bytes=1000-". Offsets start at zero, so that is the
    // first missing byte.
    webRequest->Headers.Set(api::HeaderNames::Range, "bytes=" + std::to_string(existing) + "-");
  }
  try {
    co_await ExecuteWebRequest(std::move(webRequest), std::move(cancellation));
  } catch (const WebRequestProtocolException&) {
    // If the file stayed, a resuming attempt would ask for the same range again.
    DeleteTempFile();
    throw;
  }
  // This must come before the move: a complete answer has just been appended to the old bytes, so
  // the file would be corrupt.
  if (existing > 0) CheckThatItResumed();
  Platform::Get<IFiles>().Move(_tempPath, _path);
}

std::int64_t EngineDownloadRequestRunner::ExistingLength() const {
  const IFiles& files = Platform::Get<IFiles>();
  return _attemptDownloadResumption && files.IsFile(_tempPath) ? files.Size(_tempPath) : 0;
}

// A server that did not resume will not resume next time either, so empty the file and let the next attempt start over.
void EngineDownloadRequestRunner::CheckThatItResumed() const {
  constexpr int kPartialContent = 206;
  if (Response()->StatusCode == kPartialContent) return;
  Platform::Get<IFiles>().Write(_tempPath, {});
  throw HttpResponseInvalidStatusCodeException(kPartialContent, "PartialContent");
}

void EngineDownloadRequestRunner::DeleteTempFile() const {
  try {
    Platform::Get<IFiles>().Delete(_tempPath);
  } catch (const IoException&) {  // the next attempt overwrites the file
  }
}

}  // namespace qs::network
