/*
 * Extracts an archive into a uniquely named folder beside the target and renames that folder once
 * the extraction has succeeded. A failure or cancellation discards the unfinished folder.
 */
#include "client/features/native_slots/loading/impl/unzipper.h"

#include <utility>

#include "base/guid.h"
#include "base/progress/main_thread_progress_reporter.h"
#include "base/task_threading.h"
#include "client/core/assets/cache/discard_file.h"
#include "engine/files/archive.h"
#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs::native_slots {

Task<> Unzipper::Unzip(std::string archive, std::string target, ProgressSink progress,
                       CancellationToken cancellation) const {
  // If the client dies meanwhile, the clean-up before the next load deletes this folder.
  const std::string unfinished = target + '.' + NewGuid();
  try {
    // The extraction reports from the worker thread, and the reporter carries the values over to
    // the main thread.
    const MainThreadProgressReporter reporter(std::move(progress));
    const ExtractOptions options{.Progress = [reporter](float value) { reporter.Report(value); },
                                 .Cancellation = cancellation};
    const auto extract = [archive, unfinished, options] { ExtractArchive(archive, unfinished, options); };
    // The token can be moved here because options already holds a copy, with which a running
    // extraction can be stopped.
    co_await TaskThreading::RunOnThreadPool(extract, std::move(cancellation));

    IFiles& files = Platform::Get<IFiles>();
    if (files.IsFolder(target)) {  // the response listed the archive twice
      assets::DiscardFile(unfinished);
    } else {
      // The one step that makes the target appear, so a target that exists is complete.
      files.Move(unfinished, target);
    }
  } catch (...) {
    assets::DiscardFile(unfinished);
    // A cancellation goes out unchanged, so that callers can tell it from a damaged archive.
    if (IsCancellation(std::current_exception())) throw;
    throw TolvarAssetsUnzipException(std::current_exception());
  }
}

}  // namespace qs::native_slots
