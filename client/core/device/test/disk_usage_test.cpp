/*
 * Checks the disk figures, the choice of the storage path and the reading of the shell's view of
 * the disks. Figures come through a fake Java class on Android and straight from the engine's
 * files elsewhere. Print supplies the texts of df and mount, which DiskUtil combines by mount
 * location: sizes come from the first, device names and options from the second. The last test
 * tries out write access on files under the fake platform's root.
 */
#include "client/core/device/disk_usage.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/log/buffered_log_target.h"
#include "client/core/device/impl/disk_usage_android.h"
#include "client/core/device/impl/disk_util.h"
#include "client/core/device/testing/java_classes.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::device {
namespace {

using testing::ElementsAre;

class DiskUsageTest : public testing::Test {
 protected:
  DiskUsageTest() { AddDiskUtils(java); }

  void Print(const std::string& df, const std::string& mount) {
    // One Java method runs both commands, so the argument decides which text to return. The texts
    // are captured by copy because the handler runs after Print has returned.
    java.On(kDiskUtils, "getProcessOutput", [=](const JavaArguments& arguments) {
      return JavaValue(arguments.at(0).As<std::string>() == "df" ? df : mount);
    });
  }

  FakePlatform platform;
  FakeJavaBridge& java = *platform.Java;
};

TEST_F(DiskUsageTest, AsksForTheDataFolderOnceAndForFiguresEachTime) {
  platform.Files->FixedSpace = DiskSpace{.Total = 100, .Free = 40, .Usable = 30};
  java.Answer(kDiskUtils, "getDataDirectoryPath", "/data");
  java.TakeCalls();
  IDiskUsage& disk = DiskUsage::Instance();
  EXPECT_EQ(disk.UsableSpace(), 30);
  EXPECT_EQ(disk.FreeSpace(), 40);
  EXPECT_EQ(disk.TotalSpace(), 100);
  // Used space is total minus free, 100 - 40, and not total minus usable.
  EXPECT_EQ(disk.UsedSpace(), 60);
  EXPECT_EQ(disk.GetUsableSpace("/sdcard"), 30);
  // The two questions about where the data lies are asked once, by the first figure that needs
  // them. The figures themselves are never kept.
  EXPECT_THAT(java.Calls(),
              ElementsAre("com.orvane.android.DiskUtils.isInstalledOnExternalStorage(android.app.Activity)",
                          "com.orvane.android.DiskUtils.getDataDirectoryPath()",
                          "com.orvane.android.DiskUtils.getUsableSpace(\"/data\")",
                          "com.orvane.android.DiskUtils.getFreeSpace(\"/data\")",
                          "com.orvane.android.DiskUtils.getTotalSpace(\"/data\")",
                          "com.orvane.android.DiskUtils.getUsedSpace(\"/data\")",
                          "com.orvane.android.DiskUtils.getUsableSpace(\"/sdcard\")"));
  EXPECT_EQ(java.LiveHandles(), 0);
}

TEST_F(DiskUsageTest, DoesWithoutJavaOnADesk) {
  platform.Device->Facts.Platform = RuntimePlatform::Linux;
  // The bridge is replaced as well, so the figures can't come from the fake Java class.
  qs::Platform::Use<IJavaBridge>(std::make_shared<NoJavaBridge>());
  platform.Files->FixedSpace = DiskSpace{.Total = 100, .Free = 40, .Usable = 30};
  IDiskUsage& disk = DiskUsage::Instance();
  EXPECT_THAT((std::vector{disk.UsableSpace(), disk.FreeSpace(), disk.TotalSpace(), disk.UsedSpace(),
                           disk.GetUsableSpace("/")}),
              ElementsAre(30, 40, 100, 60, 30));
}

TEST_F(DiskUsageTest, FindsTheCardThatTheApplicationWasMovedTo) {
  using Paths = std::vector<std::string>;
  // A single secondary path is taken even if it is listed among the sticks. Of several, the first
  // that isn't a stick wins, so "/stick" and "/card" give "/card". When that search finds nothing
  // usable, or when the main external storage is itself removable, the answer is "/external".
  const struct {
    bool IsRemovable;
    Paths Secondary;
    Paths Sticks;
    const char* Expected;
  } cases[] = {
      {false, {"/card"}, {"/card"}, "/card"},
      {false, {"/stick", "/card"}, {"/stick"}, "/card"},
      {false, {"/stick", "/other"}, {"/other", "/stick"}, "/external"},
      {false, {"", "/card"}, {}, "/external"},
      {false, {}, {}, "/external"},
      {true, {"/card"}, {}, "/external"},
  };
  java.Answer(kDiskUtils, "isInstalledOnExternalStorage", true);
  java.Answer(kDiskUtils, "getExternalStorageDirectoryPath", "/external");
  for (const auto& each : cases) {
    java.Answer(kDiskUtils, "isExternalStorageRemovable", each.IsRemovable);
    java.Answer(kDiskUtils, "getRawSecondaryStoragePaths", each.Secondary);
    java.Answer(kDiskUtils, "getExternalUSBPaths", each.Sticks);
    // The path is looked up once per object, so each case needs a new one.
    EXPECT_EQ(DiskUsageAndroid().Path(), each.Expected);
  }
}

TEST_F(DiskUsageTest, WritesAllThatTheDeviceTellsToTheLog) {
  platform.Files->FixedSpace = DiskSpace{.Total = 100, .Free = 40, .Usable = 30};
  java.Answer(kDiskUtils, "getRawEmulatedStoragePath", nullptr);
  java.Answer(kDiskUtils, "getExternalUSBPaths", std::vector<std::string>{"/stick"});
  const auto log = std::make_shared<BufferedLogTarget>(100);
  // The logger is shared by the whole program, so the target is removed again as soon as the dump
  // is done.
  Logger::Instance().AddLogTarget(log);
  DiskUsageAndroid().DebugLog();
  Logger::Instance().RemoveLogTarget(log);

  std::vector<std::string> lines;
  // Inserting at the front turns the buffer round, since it lists the newest entry first. The
  // prefix up to the last "]" and the space after it are cut off.
  for (const std::string& line : log->FormattedBuffer()) lines.insert(lines.begin(), line.substr(line.rfind(']') + 2));
  EXPECT_EQ(lines[1], "isInstalledOnExternalStorage False");
  EXPECT_THAT(lines, testing::IsSupersetOf({"Dump for Raw Emulated Path:  - ", "Path is null"}));
  EXPECT_THAT(std::vector(lines.end() - 5, lines.end()),
              ElementsAre("Dump for External Usb Storage:  - /stick", "Usable space - 30", "Free space - 40",
                          "Total space - 100", "Used space - 60"));
}

TEST_F(DiskUsageTest, ReadsSizesAsTheShellWritesThem) {
  // Units are powers of 1024: 1.5 * 1024 * 1024 * 1024 = 1,610,612,736. A number without a unit
  // counts bytes.
  EXPECT_EQ(DiskUtil::ParseSize("1.5G"), 1'610'612'736);
  EXPECT_EQ(DiskUtil::ParseSize("512K"), 524'288);
  EXPECT_EQ(DiskUtil::ParseSize("2M"), 2'097'152);
  EXPECT_EQ(DiskUtil::ParseSize("1T"), 1'099'511'627'776);
  EXPECT_EQ(DiskUtil::ParseSize("100"), 100);
  // Units must be capitals and the decimal sign a point. "nan" and "inf" are refused although
  // common number parsers accept them, and "1e300T" is too large for the result.
  for (const char* text : {"12k", "Size", "", "K", "nan", "inf", "1e300T", "1,5G", "5%"}) {
    EXPECT_THROW(DiskUtil::ParseSize(text), FormatException) << text;
  }
}

TEST_F(DiskUsageTest, ListsDevicesThatCanBeWritten) {
  // A device is listed when its mount has the whole option "rw" and df gives readable sizes above
  // zero for the same location. That rules out "/system" with "rw_only", "/lower" with "12k",
  // "/empty" and the incomplete lines. Entries merge if device name and sizes agree, so "/dev/a"
  // appears a second time for "/cache" with its 1024 bytes.
  Print(
      "Filesystem  Size  Used  Free  Blksize\n"
      "/data       10K   4K    6K    4096\n"
      "/data       9K    5K    6K    4096\n"
      "/media\t9K\t4K\t6K\t4096\n"
      "/cache      1K    0     1K    4096\n"
      "/system     2K    2K    0     4096\n"
      "/empty      0     0     0     4096\n"
      "/lower      12k   1K    1K    4096\n"
      "/short      1K\n",
      "/dev/a /data ext4 rw,nosuid 0 0\n"
      "tmpfs /tmp tmpfs rw 0 0\n"
      "/dev/b /cache ext4 rw 0 0\n"
      "/dev/a /media ext4 rw 0 0\n"
      "/dev/a /cache f2fs rw 0 0\n"
      "/dev/c /system ext4 ro,rw_only 0 0\n"
      "/dev/d /unknown ext4 rw 0 0\n"
      "/dev/e /lower ext4 rw 0 0\n"
      "/dev/broken\n");
  std::vector<std::string> listed;
  for (const auto& device : DiskUtil::GetStorageDevices()) {
    std::string line =
        device.Device + " " + std::to_string(device.Space.Size) + "/" + std::to_string(device.Space.Used);
    for (const auto& location : device.MountLocations) line += " " + location;
    listed.push_back(line);
  }
  // "/data" uses the smaller of its two sizes, so it matches "/media" and the two merge into one device.
  EXPECT_THAT(listed, ElementsAre("/dev/a 9216/4096 /data /media", "/dev/a 1024/0 /cache", "/dev/b 1024/0 /cache"));
}

TEST_F(DiskUsageTest, FindsTheDeviceOfAPathByWholeFolderNames) {
  Print("/data 9K 4K 6K 4096\n/ 1K 0 1K 4096", "/dev/a /data ext4 rw\n/dev/b / ext4 rw");
  const auto find = [](const char* path) {
    const auto place = DiskUtil::GetDeviceInfo(path);
    return place ? place->Location + " + " + place->Relative : "none";
  };
  // Both "/" and "/data" contain this path, and the longer location wins.
  EXPECT_EQ(find("/data/a/b"), "/data + /a/b");
  EXPECT_EQ(find("/data"), "/data + ");
  // "/data" is only the beginning of a folder name here, so the path belongs to "/".
  EXPECT_EQ(find("/database/x"), "/ + /database/x");

  const auto device = DiskUtil::GetDeviceInfo("/data")->Device;
  // df reports 6K free, which is 6144 bytes. Needing exactly that much already counts as out of
  // space. The free column decides, not size minus used, which would be 5120.
  EXPECT_TRUE(device.IsOutOfSpace(6144));
  EXPECT_FALSE(device.IsOutOfSpace(6143));

  // Without a mount at "/" a path can belong to no device, and the result is empty.
  Print("/data 9K 4K 6K 4096", "/dev/a /data ext4 rw");
  EXPECT_EQ(find("/sdcard/x"), "none");
}

TEST_F(DiskUsageTest, TriesWhetherAFolderCanBeWritten) {
  const std::string file = platform.Root / "new/deeper/dummy";
  // The folders above the file don't exist yet; the check creates them.
  EXPECT_TRUE(StorageDevice::AccessCheck(file));
  EXPECT_TRUE(platform.Files->IsFolder(platform.Root / "new/deeper"));

  platform.Files->Write(file, "mine");
  // Java's opinion doesn't matter, because the check really writes. It does so under another name
  // and deletes that file afterwards, so the existing one keeps its content and stays the only
  // one.
  java.Answer(kDiskUtils, "canWrite", false);
  EXPECT_TRUE(StorageDevice::AccessCheck(file));
  EXPECT_EQ(platform.Files->Read(file), "mine");
  EXPECT_EQ(platform.Files->ListFiles(platform.Root / "new/deeper").size(), 1u);

  // The trial file's name contains "dummy_", so this makes the trial fail and leaves "dummy"
  // itself alone.
  platform.Files->Fail(ScriptedFiles::Action::Write, "dummy_");
  EXPECT_FALSE(StorageDevice::AccessCheck(file));
  EXPECT_FALSE(StorageDevice::AccessCheck("nowhere"));
  // A file stands where a folder would be needed, so the folder can't be created and the answer is
  // false.
  EXPECT_FALSE(StorageDevice::AccessCheck(file + "/below a file/x"));
}

}  // namespace
}  // namespace qs::device
