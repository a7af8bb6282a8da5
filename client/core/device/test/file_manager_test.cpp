#include "client/core/device/impl/file_manager.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <chrono>
#include <istream>
#include <thread>

#include "base/log/buffered_log_target.h"
#include "base/main_thread.h"
#include "client/core/device/file_manager_factory.h"
#include "client/core/device/impl/unzipper_factory.h"
#include "client/core/device/testing/java_classes.h"
#include "engine/files/archive_writer.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::device {
namespace {

using testing::ElementsAre;

// Processes the other threads' results until the promise is resolved.
template <class... Ts>
void WaitFor(const std::shared_ptr<IPromise<Ts...>>& promise) {
  const auto giveUp = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (promise->State() == PromiseState::Pending && std::chrono::steady_clock::now() < giveUp) {
    std::this_thread::yield();
    MainThread::Drain();
  }
}

template <class... Ts>
std::string FailureOf(const std::shared_ptr<IPromise<Ts...>>& promise) {
  WaitFor(promise);
  std::string message = "none";
  promise->Fail([&](std::exception_ptr failure) { message = TypeNameOf(failure) + ": " + MessageOf(failure); });
  return message;
}

class FileManagerTest : public testing::Test {
 protected:
  FileManagerTest() { AddDiskUtils(*platform.Java); }

  FakePlatform platform;
  ScriptedFiles& disk = *platform.Files;
  FileManager files{platform.Root / "base"};
};

TEST_F(FileManagerTest, TakesRelativePathsBelowItsFolder) {
  EXPECT_EQ(FileManager().BasePath, platform.Folders->TemporaryCache);

  files.Write("a/b.bin", "content", true);
  EXPECT_EQ(disk.Read(platform.Root / "base/a/b.bin"), "content");
  EXPECT_TRUE(files.Exists("a", true));
  EXPECT_TRUE(files.Exists(platform.Root / "base/a/b.bin", true));
  EXPECT_FALSE(files.Exists("a/b.bin", false));
  EXPECT_TRUE(files.IsDirectory("a", true));
  EXPECT_FALSE(files.IsDirectory("a/b.bin", true));
  EXPECT_THROW(files.IsDirectory("nothing", true), IoException);
  EXPECT_FALSE(files.IsFile("a", true));

  files.Copy("a/b.bin", "c/d.bin", true, false);
  EXPECT_THROW(files.Copy("a/b.bin", "c/d.bin", true, false), IoException);
  files.Write("a/b.bin", "new", true);
  files.Copy("a/b.bin", "c/d.bin", true, true);
  EXPECT_EQ(files.Read("c/d.bin", true), "new");

  files.Delete("a", true);
  files.Delete("a", true);
  EXPECT_FALSE(files.Exists("a", true));
  EXPECT_THROW(files.Read("a/b.bin", true), IoException);
}

TEST_F(FileManagerTest, OpensAStreamOverWhatIsThere) {
  files.Write("x/y", "0123456789", true);
  *files.Write("x/y", true) << "ab";
  EXPECT_EQ(files.Read("x/y", true), "ab23456789");
  *files.Write("new/z", true) << "ab";
  EXPECT_EQ(files.Read("new/z", true), "ab");
}

TEST_F(FileManagerTest, ReadsAndWritesOnAnotherThread) {
  const auto written = files.WriteAsync("a/b", "content", true);
  EXPECT_EQ(written->State(), PromiseState::Pending);
  WaitFor(written);
  const auto read = files.ReadAsync("a/b", true);
  std::string content;
  read->Then([&](const std::string& text) { content = text; });
  WaitFor(read);
  EXPECT_EQ(content, "content");
  EXPECT_THAT(FailureOf(files.ReadAsync("missing", true)), testing::StartsWith("FileNotFoundException: "));
  EXPECT_THAT(FailureOf(files.WriteAsync("a/b/c", "below a file", true)), testing::StartsWith("IoException: "));
}

TEST_F(FileManagerTest, RemembersWhereThingsLie) {
  const std::string first = platform.Root / "first", second = platform.Root / "second";
  disk.Write(first + "/content", "1");
  disk.Write(second + "/inner/content", "2");
  EXPECT_EQ(files.GetFileLocation("bundles"), std::nullopt);
  EXPECT_TRUE(files.RegisterFileLocation("bundles", first, true));
  files.RegisterFileLocation("bundles", second, true);
  EXPECT_FALSE(disk.Exists(first));
  EXPECT_EQ(files.GetFileLocation("bundles"), second);

  // Registering the same folder, or a folder inside it, deletes nothing.
  files.RegisterFileLocation("bundles", second + "/", true);
  files.RegisterFileLocation("bundles", second + "/./inner", true);
  EXPECT_TRUE(disk.Exists(second + "/inner/content"));

  files.RegisterFileLocation("other", first, false);
  const auto store = FileManagerFactory::CreatePersistentStore("FileManagerStore");
  store->Strings["mine"] = second;
  EXPECT_EQ(store->Strings["$FileManager_other"], first);
  files.Purge(false);
  EXPECT_EQ(files.GetFileLocation("bundles"), std::nullopt);
  EXPECT_TRUE(disk.Exists(second + "/inner"));

  files.RegisterFileLocation("bundles", second + "/inner", false);
  files.Purge(true);
  EXPECT_FALSE(disk.Exists(second + "/inner"));
  EXPECT_EQ(store->Strings.size(), 1u);
}

TEST_F(FileManagerTest, MeasuresFolders) {
  disk.Write(platform.Root / "base/a", "123");
  disk.Write(platform.Root / "base/deep/er/b", "4567");
  EXPECT_EQ(files.DirectorySize(), 7);
  EXPECT_EQ(FileManager::GetDirectorySize(platform.Root / "base/a"), 7);
  const auto log = std::make_shared<BufferedLogTarget>(1);
  Logger::Instance().AddLogTarget(log);
  EXPECT_EQ(FileManager::GetDirectorySize(platform.Root / "missing"), -1);
  Logger::Instance().RemoveLogTarget(log);
  EXPECT_THAT(log->FormattedBuffer(),
              ElementsAre(testing::HasSubstr("[W][FileManager] Error while getting disk usage at path " +
                                             (platform.Root / "missing") + " - FileNotFoundException")));

  disk.Write(platform.Folders->InstalledData + "/program", "12345");
  disk.Write(platform.Folders->Persistent + "/data", "123");
  disk.Write(platform.Folders->TemporaryCache + "/cache", "1");
  EXPECT_EQ(files.AppDiskUsage(), 9);
  disk.Write(platform.Folders->InstalledData + "/program", "");
  disk.Write(platform.Folders->TemporaryCache + "/cache", "");
  EXPECT_EQ(files.AppDiskUsage(), 8);
}

TEST_F(FileManagerTest, MovesToAnotherDeviceWhenItsOwnIsFull) {
  const std::string full = platform.Root / "full", free = platform.Root / "free";
  platform.Java->On(kDiskUtils, "getProcessOutput", [&](const JavaArguments& arguments) {
    return JavaValue(arguments.at(0).As<std::string>() == "df"
                         ? full + " 9K 8K 1K 4096\n" + free + " 9K 1K 8K 4096"
                         : "/dev/a " + full + " ext4 rw\n/dev/b " + free + " ext4 rw");
  });
  EXPECT_EQ(FileManagerFactory::FindPath(1000, full + "/a/b"), full + "/a/b");
  EXPECT_EQ(FileManagerFactory::FindPath(4096, full + "/a/b"), free + "/a/b");
  EXPECT_TRUE(disk.IsFolder(free + "/a"));
  EXPECT_EQ(FileManagerFactory::FindPath(8192, full + "/a/b"), std::nullopt);

  EXPECT_TRUE(FileManagerFactory::IsOutOfSpace(full, 4096));
  EXPECT_FALSE(FileManagerFactory::IsOutOfSpace(free, 4096));
  EXPECT_TRUE(FileManagerFactory::IsOutOfSpace("/elsewhere", 0));
  EXPECT_EQ(FileManager::QueryFreeSpace(free + "/x").Bytes, 8192);
  EXPECT_EQ(FileManager::QueryFreeSpace(free + "/x").Location, free);
  EXPECT_EQ(FileManager::QueryFreeSpace("/elsewhere").Bytes, 0);
}

TEST_F(FileManagerTest, SuggestsTheOtherStorage) {
  platform.Java->Answer(kDiskUtils, "GetInternalStoragePath", "/data");
  platform.Java->Answer(kDiskUtils, "GetExternalStoragePath", "/sdcard");
  platform.Java->On(kDiskUtils, "getUsableSpace", [](const JavaArguments& arguments) {
    return JavaValue(std::int64_t{arguments.at(0).As<std::string>().starts_with("/sdcard") ? 200 : 100});
  });
  EXPECT_EQ(FileManager::SuggestLocation(50, "/data/a"), "/data/a");
  EXPECT_EQ(FileManager::SuggestLocation(100, "/data/a/b"), "/sdcard/a/b");
  EXPECT_EQ(FileManager::SuggestLocation(100, "/data"), "/sdcard");
  EXPECT_EQ(FileManager::SuggestLocation(200, "/sdcard/a"), std::nullopt);
  EXPECT_EQ(FileManager::SuggestLocation(200, "/database"), std::nullopt);
}

TEST_F(FileManagerTest, FindsRoomWithoutJavaOnLinux) {
  struct SmallCache final : LocalFiles {
    DiskSpace Space(const std::string& path) const override {
      const bool isCache = path.starts_with(qs::Platform::Get<Folders>().TemporaryCache);
      return {.Total = 9000, .Free = 8500, .Usable = isCache ? 1000 : 8000};
    }
  };
  qs::Platform::Use<IFiles>(std::make_shared<SmallCache>());
  platform.Device->Facts.Platform = RuntimePlatform::Linux;
  const std::string data = platform.Folders->Persistent;
  const FileManager cache(platform.Folders->TemporaryCache + "/a/b");

  EXPECT_FALSE(cache.IsOutOfSpace(999));
  EXPECT_TRUE(cache.IsOutOfSpace(1000));
  EXPECT_EQ(cache.FindPath(999), cache.BasePath);
  EXPECT_EQ(cache.FindPath(1000), data + "/a/b");
  EXPECT_EQ(cache.FindPath(8000), std::nullopt);
  EXPECT_EQ(FileManager::QueryFreeSpace("/elsewhere").Bytes, 8000);
  EXPECT_EQ(FileManager::SuggestLocation(8000, data + "/a"), std::nullopt);
  EXPECT_THAT(platform.Java->Calls(), testing::IsEmpty());
}

class UnzipTest : public FileManagerTest {
 protected:
  UnzipTest() {
    ArchiveWriter writer(archive);
    writer.Add("a/b.txt", "content");
    writer.AddFolder("empty");
    writer.Finish();
  }
  const std::string archive = platform.Root / "archive.zip";
  const std::string target = platform.Root / "out/there";
};

TEST_F(UnzipTest, LetsTheApplicationsJavaClassUnpack) {
  constexpr const char* kListener = "com.orvane.android.UnzipListener";
  platform.Java->AddClass("com.orvane.android.Decompress");
  const auto start = [&](const std::string& folder) {
    platform.Java->TakeCalls();
    auto outcome = files.Extract("x.zip", folder, false);
    EXPECT_THAT(platform.Java->Calls(), ElementsAre("com.orvane.android.Decompress.Unzip(\"x.zip\", \"/data/out/\", " +
                                                    std::string(kListener) + ")"));
    return outcome;
  };

  const auto outcome = start("/data/out");
  std::vector<float> progress;
  outcome->Progress([&](float share) {
    EXPECT_TRUE(MainThread::IsCurrent());
    progress.push_back(share);
  });
  for (const double share : {0.25, 0.5}) {
    platform.Java->CallBackFromJavaThread(kListener, "onProgressUpdated", share);
  }
  platform.Java->CallBackFromJavaThread(kListener, "onComplete");
  EXPECT_EQ(outcome->State(), PromiseState::Pending);
  MainThread::Drain();
  EXPECT_EQ(outcome->State(), PromiseState::Fulfilled);
  EXPECT_THAT(progress, ElementsAre(0.25f, 0.5f));

  const auto failing = start("/data/out/");
  platform.Java->CallBack(kListener, "onFailure", "disk full");
  EXPECT_EQ(FailureOf(failing), "UnzipException: Unable to unzip: disk full");
  EXPECT_EQ(platform.Java->LiveHandles(), 0);
}

TEST_F(UnzipTest, FailsWhenTheJavaClassCannotStart) {
  EXPECT_THAT(FailureOf(files.Extract(archive, target, false)), testing::StartsWith("JavaException: "));
  EXPECT_EQ(platform.Java->LiveHandles(), 0);
}

TEST_F(UnzipTest, UnpacksByItself) {
  disk.Write(target + "/a/b.txt", "a longer text that was there");
  const auto outcome = UnzipTask(archive, target).Outcome;
  EXPECT_EQ(outcome->State(), PromiseState::Pending);
  WaitFor(outcome);
  EXPECT_EQ(outcome->State(), PromiseState::Fulfilled);
  EXPECT_EQ(disk.Read(target + "/a/b.txt"), "content");
  EXPECT_TRUE(disk.IsFolder(target + "/empty"));

  ArchiveWriter writer(archive);
  writer.Add("../escaped.txt", "content");
  writer.Finish();
  EXPECT_THAT(FailureOf(UnzipTask(archive, target).Outcome), testing::StartsWith("ArchiveException: "));
  EXPECT_FALSE(disk.Exists(platform.Root / "out/escaped.txt"));
}

TEST_F(UnzipTest, UnpacksOnTheBenchAsOnAPhone) {
  AddDecompress(*platform.Java);
  const auto outcome = files.Extract(archive, target, false);
  EXPECT_EQ(outcome->State(), PromiseState::Fulfilled);
  EXPECT_EQ(disk.Read(target + "/a/b.txt"), "content");
}

TEST_F(UnzipTest, UnpacksWithoutJavaOnLinux) {
  platform.Device->Facts.Platform = RuntimePlatform::Linux;
  EXPECT_EQ(FailureOf(files.Extract(archive, "out", true)), "none");
  EXPECT_EQ(files.Read("out/a/b.txt", true), "content");
  EXPECT_THAT(platform.Java->Calls(), testing::IsEmpty());
}

TEST_F(UnzipTest, CannotUnpackOnAnIPhone) {
  platform.Device->Facts.Platform = RuntimePlatform::IPhone;
  const auto log = std::make_shared<BufferedLogTarget>(1);
  Logger::Instance().AddLogTarget(log);
  EXPECT_THAT(FailureOf(files.Extract(archive, target, false)), testing::StartsWith("NotImplementedException: "));
  Logger::Instance().RemoveLogTarget(log);
  EXPECT_THAT(log->FormattedBuffer(), ElementsAre(testing::HasSubstr("[E][IosUnzipTask] Can't unzip " + archive)));
  EXPECT_TRUE(disk.IsFolder(target));

  IosUnzipTask::OnCompletion(archive, 1, std::nullopt);
  EXPECT_THROW(IosUnzipTask::OnCompletion(archive, 0, "disk full"), UnzipException);
  EXPECT_THAT(platform.Log->Texts(LogKind::Log),
              ElementsAre("OnCompletion succeeded = 1, error = ", "OnCompletion succeeded = 0, error = disk full"));
}

}  // namespace
}  // namespace qs::device
