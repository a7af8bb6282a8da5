/*
 * Downloads a list of files side by side, with one routine for each, and unpacks the compressed
 * ones. The routines share a Batch, which adds up the progress and calls Completed when its last
 * file is done. A file that fails for good calls Failed and is never counted as done, so Completed
 * is then not called. An empty list starts no routine and calls no handler.
 */
#include "client/features/script_rendering/files/tessaline_downloader.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "base/scope_guard.h"
#include "client/core/assets/cache/discard_file.h"
#include "client/features/script_rendering/files/file_extracter.h"
#include "client/features/script_rendering/files/impl/file_download.h"
#include "engine/files/path.h"
#include "engine/log/engine_log.h"
#include "engine/net/url.h"

namespace qs::script_rendering {
namespace {

// The file gets the last name of its address. Throws IoException if that is not a plain name.
std::string TargetOf(const DownloadInfo& entry, const std::string& folder) {
  // Unescaped before the check, so that "a%2Fb" is seen as "a/b" and refused.
  const std::string name = UnescapeUrl(FileNameOf(entry.RemotePath));
  const bool isPlain = !name.empty() && name != "." && name.find('/') == std::string::npos;
  if (!isPlain) throw IoException("\"" + name + "\" is no file name => " + entry.RemotePath);
  return PathBelow(entry.LocalPath.empty() ? folder : entry.LocalPath, name);
}

void Unpack(const std::string& archive, const std::string& folder) {
  // The archive goes even if the extraction throws.
  const ScopeGuard discard([&] { assets::DiscardFile(archive); });
  ExtractTarGz(archive, folder);
}

}  // namespace

// The files of one call. A file that still retries must not count for a later call.
struct TessalineDownloader::Batch {
  std::string Folder;
  CompletionHandler Completed;
  ErrorHandler Failed;
  ProgressHandler Progressed;
  std::int64_t TotalDownloadSize = 0;
  std::int64_t CurrentDownloadSize = 0;
  std::size_t TotalFilesToDownload = 0;

  void ReportDownloadComplete(const DownloadInfo& entry) {
    // The sums have 64 bits but the handler takes int, so 3000000000 is reported as 2147483647.
    const auto count = [](std::int64_t size) {
      return static_cast<int>(std::min<std::int64_t>(size, std::numeric_limits<int>::max()));
    };
    // A file counts with its whole size once it is stored, so progress moves in steps of files.
    CurrentDownloadSize += entry.FileSize;
    Progressed(count(CurrentDownloadSize), count(TotalDownloadSize));
    if (--TotalFilesToDownload == 0) Completed();
  }
};

void TessalineDownloader::Initialize(std::vector<DownloadInfo> list, std::string folder, CompletionHandler completed,
                                     ErrorHandler failed, ProgressHandler progress) {
  // Each routine holds a share of the batch, which therefore lives until the last one ends. The
  // number of files is set before the first routine starts, so an early end cannot complete the
  // batch too soon.
  const auto batch = std::make_shared<Batch>(Batch{.Folder = std::move(folder),
                                                   .Completed = std::move(completed),
                                                   .Failed = std::move(failed),
                                                   .Progressed = std::move(progress),
                                                   .TotalFilesToDownload = list.size()});
  // Needs a loop of its own, as the next one moves the entries away.
  for (const DownloadInfo& each : list) batch->TotalDownloadSize += each.FileSize;
  for (DownloadInfo& each : list) StartRoutine(DownloadFile(batch, std::move(each)));
}

Routine TessalineDownloader::DownloadFile(std::shared_ptr<Batch> batch, DownloadInfo entry) {
  std::string target;
  std::string failure;
  try {
    target = TargetOf(entry, batch->Folder);
  } catch (const IoException& refused) {
    // Another try would meet the same name, so this fails at once.
    batch->Failed(refused.Message());
    co_return;
  }
  while (true) {
    try {
      // Lives only within the try block, so an unfinished download is deleted before the wait for
      // the next attempt.
      FileDownload download(entry.RemotePath, target);
      co_yield Wait::UntilTrue([&] { return download.IsDone(); });
      download.Store(entry.CrcCompressed);
      if (entry.Compressed) Unpack(target, batch->Folder);
      break;
    } catch (const IoException& failed) {
      // A coroutine cannot suspend inside a handler, so the text is kept and the wait follows
      // below.
      failure = failed.Message();
    }
    // The first attempt is no retry: for an entry that starts at 0, a limit of 3 would allow four
    // attempts.
    if (entry.DownloadRetries == kMaxDownloadRetries) {
      WriteToEngineLog(LogKind::Warning, "Download failed for file : " + target);
      batch->Failed(failure);
      co_return;
    }
    co_yield Wait::ForSeconds(kRetryWaitTime);
    ++entry.DownloadRetries;
    WriteToEngineLog(LogKind::Warning,
                     "Retrying download of file : " + target + " retries  :" + std::to_string(entry.DownloadRetries));
  }
  batch->ReportDownloadComplete(entry);
}

}  // namespace qs::script_rendering
