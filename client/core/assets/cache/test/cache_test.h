/*
 * Sets up the web cache for tests on real files and lets them drive it frame by frame. A test
 * scripts answers with Serve, starts a task on Loader, and steps the stage until it is done
 * through Await or FailureOf. It then looks at the requests sent, the files left and the progress
 * recorded.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "base/thread_pool.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/assets/cache/testing/real_web_cache.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/core/assets/caching.h"
#include "engine/graphics/picture.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/stage.h"

namespace qs::assets {

// Each channel of each pixel is 200, at four bytes a pixel, so decoded pixels can be compared with
// a plain vector.
inline std::string Png(int width, int height) {
  const auto bytes = Picture{width, height, std::vector<std::uint8_t>(width * height * 4, 200)}.EncodePng();
  return {bytes.begin(), bytes.end()};
}

// The real web cache on real files, with a scripted server.
class CacheTest : public testing::Test {
 protected:
  CacheTest() {
    _stage.Platform().Device->Facts.Platform = RuntimePlatform::Linux;
    SetFreeSpace(1'000'000'000);
    // Pool work is finished before a frame begins, so the number of frames something takes does
    // not depend on thread timing.
    _stage.Engine().At(Moment::Begin) += [] { ThreadPool::WaitUntilIdle(); };
    BindRealWebCache(_stage.Container());
  }
  // Gives late work, such as deleting a cancelled download's temporary file, two frames to run
  // while the members still exist.
  ~CacheTest() override { _stage.Step(2); }

  IWebCacheLoader& Loader() { return _stage.Container().Get<IWebCacheLoader>(); }
  ICaching& Caching() { return _stage.Container().Get<ICaching>(); }
  void SetFreeSpace(std::int64_t bytes) { _files.FixedSpace = DiskSpace{2'000'000'000, bytes, bytes}; }

  static std::string UrlOf(const std::string& path) { return "https://cdn.test/" + path; }
  // The version is fixed, so entries differ by URL, crc and group. A crc of 0 asks for no checksum
  // comparison.
  static CacheEntry EntryOf(const std::string& path, std::uint32_t crc = 0, std::string group = {}) {
    CacheEntry entry(UrlOf(path), Hash128{1, 2}, crc);
    entry.SetGroup(std::move(group));
    return entry;
  }
  void Serve(const std::string& path, ScriptedAnswer answer) {
    _stage.Backend().Answer("GET /" + path, std::move(answer));
  }
  std::size_t Requests() { return _stage.Backend().Sent().size(); }

  template <class T>
  T Await(const Task<T>& task) {
    _stage.WaitUntil([&] { return task.IsDone(); }, 60);
    return task.Result();
  }
  // Null on success.
  template <class T>
  std::exception_ptr FailureOf(const Task<T>& task) {
    task.Ignore();
    _stage.WaitUntil([&] { return task.IsDone(); }, 60);
    return task.Failure();
  }

  // The paths of all files below the folder, counted from it.
  std::vector<std::string> FilesIn(const std::string& folder) {
    std::vector<std::string> paths;
    if (!_files.IsFolder(folder)) return paths;
    for (const FileInfo& file : _files.ListFiles(folder, "*", IFiles::Depth::Recursive)) {
      // For the folder /c, the file /c/a/b becomes a/b. The 1 drops the slash, so the folder must
      // not end in one.
      paths.push_back(file.Path.substr(folder.size() + 1));
    }
    return paths;
  }
  std::vector<std::string> CacheFiles() { return FilesIn(Caching().RootDirectory()); }

  ProgressSink Recorder() {
    return [this](float value) { _progress.push_back(value); };
  }

  // Declared before the stage and so destroyed after it, because a sink from Recorder writes here
  // for as long as something in the stage holds it.
  std::vector<float> _progress;
  Stage _stage;
  ScriptedFiles& _files = *_stage.Platform().Files;
};

}  // namespace qs::assets
