/*
 * Turns files, and for text also web addresses, into bundles, strings, textures or unpacked
 * archives, as tasks that can be cancelled. Files are read, checked and decoded on the thread
 * pool, while the texture object is made after the worker has finished. A wrong checksum throws
 * before the content is used. Cancellations pass through unchanged, while other failures of file
 * loads and unpacking are wrapped with their cause.
 */
#include "client/core/assets/cache/impl/loading_tasks.h"

#include <utility>

#include "base/format.h"
#include "base/progress/main_thread_progress_reporter.h"
#include "base/task_threading.h"
#include "client/core/assets/cache/web_cache_decompressed_loader.h"
#include "client/core/network/web_request_runner.h"
#include "engine/assets/assets.h"
#include "engine/files/archive.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/graphics/picture.h"
#include "engine/graphics/texture.h"
#include "engine/net/web_request.h"
#include "engine/platform.h"
#include "engine/waits.h"

namespace qs::assets {
namespace {

void CheckCrc(std::uint32_t actual, const std::string& path, std::uint32_t expected) {
  if (actual == expected) return;
  throw IoException(Format("Crc {0} for file {1} is not match with expected {2}", actual, path, expected));
}

// Call it in a catch block.
[[noreturn]] void RethrowAsLoadFailure(const std::string& path) {
  // A bare throw keeps the cancellation's own type, so callers can still tell it from a failed
  // load.
  if (IsCancellation(std::current_exception())) throw;
  throw IoException("Can't load file: " + path, std::current_exception());
}

std::string ReadCheckedFile(const std::string& path, std::uint32_t crc, const FastCrc32Checker& checker) {
  std::string bytes = Platform::Get<IFiles>().Read(path);
  // The check runs on the bytes in memory, so what was checked is exactly what is returned.
  if (crc != 0) CheckCrc(checker.GetCrc(bytes), path, crc);
  return bytes;
}

// A checked text keeps its byte-order mark.
std::string ReadTextFile(const std::string& path, std::uint32_t crc, const FastCrc32Checker& checker) {
  const IFiles& files = Platform::Get<IFiles>();
  if (!files.IsFile(path)) throw IoException("File by path " + path + " not found");
  return crc == 0 ? files.ReadText(path) : ReadCheckedFile(path, crc, checker);
}

Task<std::string> RequestText(std::string url, ProgressSink progress, CancellationToken cancellation) {
  WebRequest request(std::move(url));
  request.Send();
  // The wait for the next frame is the one place where this loop can notice a cancellation.
  while (!request.IsDone()) {
    co_await NextFrame(cancellation);
    progress(request.Answer().Progress);
  }
  // The parser returns an empty exception pointer on success, so the body is used only after an
  // accepted answer.
  if (const auto failure = network::DefaultEngineWebRequestResponseParser(request.Answer())) {
    std::rethrow_exception(failure);
  }
  co_return request.Answer().Body;
}

Picture DecodePicture(const std::string& bytes, const std::string& path) {
  auto picture = Picture::Decode({bytes.begin(), bytes.end()});
  if (!picture) throw IoException("Corrupted image for: " + path);
  // The picture sits inside an optional, so returning it without the move would copy the pixels.
  return std::move(*picture);
}

// Only the last part of the path counts: "a/data.json" gives true, while "a/v1.2/data" and
// "a/data." give false. Unpacking uses the answer to choose between one target file and a folder.
bool HasFileExtension(const std::string& path) {
  const std::string name = FileNameOf(path);
  return name.find('.') != std::string::npos && !name.ends_with('.');
}

}  // namespace

// The value that Create puts into the any must have exactly this type, because any_cast does not
// convert.
TypeKey AssetBundleTaskFactory::ResultType() const { return TypeKey::Of<std::shared_ptr<Bundle>>(); }

Task<std::any> AssetBundleTaskFactory::Create(std::string path, std::uint32_t crc, ProgressSink progress,
                                              CancellationToken cancellation) {
  const auto report = [progress](float value) { progress(value); };
  auto bundle = co_await Assets::Current().OpenAsync(path, crc, report, cancellation);
  // The order matters. A bundle that opened in spite of a cancellation is unloaded first, because
  // the caller gets an exception instead of it. A null bundle after a cancellation is then
  // reported as cancelled, not as a failed load.
  if (bundle && cancellation.IsCancelled()) bundle->Unload(true);
  cancellation.ThrowIfCancelled();
  if (!bundle) throw IoException("Failed to load AssetBundle from path: " + path);
  co_return bundle;
}

TypeKey TextTaskFactory::ResultType() const { return TypeKey::Of<std::string>(); }

Task<std::any> TextTaskFactory::Create(std::string path, std::uint32_t crc, ProgressSink progress,
                                       CancellationToken cancellation) {
  if (path.find("://") != std::string::npos) {
    // This branch stays outside the try block, so request and checksum errors reach the caller
    // unwrapped. The path is copied because the checksum message still needs it.
    std::string text = co_await RequestText(path, std::move(progress), std::move(cancellation));
    if (crc != 0) CheckCrc(_checker->GetCrc(text), path, crc);
    co_return text;
  }
  try {
    // The lambda owns copies of everything it uses, the checker included, so the worker does not
    // depend on this factory's lifetime.
    const auto read = [path, crc, checker = _checker] { return ReadTextFile(path, crc, *checker); };
    std::string text = co_await TaskThreading::RunOnThreadPool(read, std::move(cancellation));
    progress(1);
    co_return text;
  } catch (...) {
    RethrowAsLoadFailure(path);
  }
}

TypeKey Texture2DTaskFactory::ResultType() const { return TypeKey::Of<std::shared_ptr<Texture>>(); }

// The worker also decodes the picture, because a large one takes longer than a frame.
Task<std::any> Texture2DTaskFactory::Create(std::string path, std::uint32_t crc, ProgressSink progress,
                                            CancellationToken cancellation) {
  try {
    const auto read = [path, crc, checker = _checker, reporter = MainThreadProgressReporter(progress)] {
      const std::string bytes = ReadCheckedFile(path, crc, *checker);
      // Reading and checking end at 0.7. The rest covers decoding and upload, which report nothing
      // until the final 1.
      reporter.Report(0.7f);
      return std::make_shared<Picture>(DecodePicture(bytes, path));  // shared, so that no frame copies the pixels
    };
    const auto picture = co_await TaskThreading::RunOnThreadPool(read, std::move(cancellation));
    auto texture = Make<Texture>(picture->Width, picture->Height);
    // The size was read above, and nothing needs the picture's pixels afterwards, so they can be
    // moved out.
    texture->Upload(std::move(picture->Pixels));
    texture->DropPixels();
    progress(1);
    co_return texture;
  } catch (...) {
    RethrowAsLoadFailure(path);
  }
}

Task<> UnzipTaskFactory::Create(std::string zipPath, std::string targetLocation, std::uint32_t crc,
                                ProgressSink progress, CancellationToken cancellation) {
  // The options take their own copy of the token here, before the parameter is moved into the
  // thread pool call.
  ExtractOptions options{.Cancellation = cancellation, .IntoOneFile = HasFileExtension(targetLocation)};
  // Without a sink, Progress stays unset, so no reporter is built around an empty one.
  if (progress) {
    options.Progress = [reporter = MainThreadProgressReporter(progress)](float value) { reporter.Report(value); };
  }
  const auto extract = [zipPath, targetLocation, crc, options, checker = _checker] {
    // The whole archive is checked before extraction starts, so a wrong checksum leaves nothing in
    // the target.
    if (crc != 0) CheckCrc(checker->GetCrcOfFile(zipPath), zipPath, crc);
    // The checksum pass does not look at the token, so a cancellation during a long pass is
    // noticed here.
    options.Cancellation.ThrowIfCancelled();
    const std::string folder = options.IntoOneFile ? FolderOf(targetLocation) : targetLocation;
    if (folder.empty()) throw IoException("Can't get directory with name " + targetLocation);
    ExtractArchive(zipPath, targetLocation, options);
  };
  try {
    co_await TaskThreading::RunOnThreadPool(extract, std::move(cancellation));
  } catch (const OperationCancelledException&) {
    // The first matching handler wins, so this one must come before the general one, which would
    // wrap a cancellation in UnzipException.
    throw;
  } catch (...) {
    throw UnzipException(std::current_exception());
  }
}

}  // namespace qs::assets
