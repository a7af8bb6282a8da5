/*
 * Downloads a file under a temporary name next to its destination. Store moves it there only after
 * the request has succeeded and the checksum matches, so an incomplete download never appears
 * under the final name. Call it once IsDone is true.
 */
#include "client/features/script_rendering/files/impl/file_download.h"

#include "client/core/assets/cache/crc_checker.h"
#include "client/core/assets/cache/discard_file.h"
#include "engine/files/files.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::script_rendering {
namespace {

// Unique, because a manifest can name one archive several times.
std::string TemporaryNameFor(const std::string& path) {
  // Two downloads of a.tgz get names such as a.tgz.1.part and a.tgz.2.part.
  static int downloads = 0;
  return path + "." + std::to_string(++downloads) + ".part";
}

}  // namespace

FileDownload::FileDownload(const std::string& url, std::string path) : _path(std::move(path)), _request(url) {
  // Asks the server for the plain bytes, without a transfer compression.
  _request.Headers.Set("Accept-Encoding", "identity");
  _request.Target.Path = TemporaryNameFor(_path);
  _request.Send();
}

FileDownload::~FileDownload() {
  if (IsDone()) assets::DiscardFile(_request.Target.Path);  // an unfinished request deletes it itself
}

void FileDownload::Store(const std::string& crc) {
  const WebAnswer& answer = _request.Answer();
  if (answer.Result != WebRequestResult::Success) throw IoException(answer.Error + " => " + _request.Url);
  Check(crc);
  Platform::Get<IFiles>().Move(_request.Target.Path, _path);
}

void FileDownload::Check(const std::string& crc) const {
  // Empty or "0" means that no checksum is given. Others are compared as decimal text, so "007"
  // would not match 7.
  if (crc.empty() || crc == "0") return;
  if (std::to_string(assets::FastCrc32Checker().GetCrcOfFile(_request.Target.Path)) == crc) return;
  const std::string failure = "CRC failed for " + _path;
  WriteToEngineLog(LogKind::Warning, failure);
  throw IoException(failure);
}

}  // namespace qs::script_rendering
