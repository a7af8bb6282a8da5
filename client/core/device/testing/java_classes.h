/*
 * Registers fake Java classes on the bridge, so that client code which calls into Java can run on
 * a development machine. Disk queries, unpacking and opening URLs do real work through the
 * engine's files, archives and device, while the facts about the phone are constants. Handlers
 * that need a platform service look it up when they are called, so a service replaced after
 * registration is the one they use.
 */
#pragma once

#include <unistd.h>

#include <filesystem>
#include <initializer_list>
#include <string>
#include <utility>

#include "engine/device/device.h"
#include "engine/files/archive.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::device {

inline constexpr const char* kDiskUtils = "com.orvane.android.DiskUtils";
inline constexpr const char* kDiagnostics = "com.orvane.android.diagnostics.Diagnostics";

// Fakes the application's Java storage class on this machine's disk, as a single writable volume.
inline void AddDiskUtils(FakeJavaBridge& java) {
  const auto on = [&](const char* method, auto answer) { java.On(kDiskUtils, method, std::move(answer)); };
  // Each figure is copied into its handler, because the handler runs long after this function has
  // returned.
  const auto space = [&](const char* method, auto figure) {
    on(method, [figure](const JavaArguments& arguments) -> JavaValue {
      return figure(qs::Platform::Get<IFiles>().Space(arguments.at(0).As<std::string>()));
    });
  };
  space("getUsableSpace", [](const DiskSpace& space) { return space.Usable; });
  space("getFreeSpace", [](const DiskSpace& space) { return space.Free; });
  space("getTotalSpace", [](const DiskSpace& space) { return space.Total; });
  // Reckoned from the free space, not the usable, so that used and free add up to the total.
  space("getUsedSpace", [](const DiskSpace& space) { return space.Total - space.Free; });

  // Describes an application in internal storage that already has access to external media and
  // need not ask for it.
  java.Answer(kDiskUtils, "isInstalledOnExternalStorage", false);
  java.Answer(kDiskUtils, "isExternalStorageRemovable", false);
  java.Answer(kDiskUtils, "canAccessExternalMedia", true);
  java.Answer(kDiskUtils, "ShouldShowRequestAccessToExternalStorage", false);
  java.Answer(kDiskUtils, "RequestAccessToExternalStorage", true);
  // There are no further volumes. The answer is an empty list, so callers can go through it as
  // usual.
  for (const char* list : {"getRawSecondaryStoragePaths", "getExternalUSBPaths"}) {
    java.Answer(kDiskUtils, list, std::vector<std::string>());
  }
  // All these getters give the same folder, which is what makes the machine look like a single
  // volume.
  for (const char* path :
       {"getDataDirectoryPath", "getExternalStorageDirectoryPath", "getRawExternalStorageDirectoryPath",
        "getRawEmulatedStoragePath", "GetInternalStoragePath", "GetExternalStoragePath", "GetExternalStoragePathEx"}) {
    on(path, [](const JavaArguments&) { return JavaValue(qs::Platform::Get<Folders>().Persistent); });
  }
  java.Answer(kDiskUtils, "getRootPath", "/");
  on("getDownloadCacheDirectoryPath",
     [](const JavaArguments&) { return JavaValue(qs::Platform::Get<Folders>().TemporaryCache); });

  // Works from the current directory and does not need the file to exist.
  on("getAbsoluteFile", [](const JavaArguments& arguments) {
    return JavaValue(std::filesystem::absolute(arguments.at(0).As<std::string>()).string());
  });
  // The operating system decides, and access returns 0 for yes. A path that does not exist counts
  // as not writable.
  on("canWrite", [](const JavaArguments& arguments) {
    return JavaValue(::access(arguments.at(0).As<std::string>().c_str(), W_OK) == 0);
  });
  on("getProcessOutput", [](const JavaArguments& arguments) -> JavaValue {
    // The mount command gets a table with one root file system. Any other command gets a header
    // and one row of sizes: with 100 bytes in total and 40 free, the row reads "/ 100 60 40 4096".
    if (arguments.at(0).As<std::string>() == "mount") return "/dev/root / ext4 rw,relatime 0 0";
    const DiskSpace space = qs::Platform::Get<IFiles>().Space("/");
    return "Filesystem Size Used Free Blksize\n/ " + std::to_string(space.Total) + " " +
           std::to_string(space.Total - space.Free) + " " + std::to_string(space.Free) + " 4096";
  });
}

// Fakes the Java class that unpacks archives. It reports the result before the call returns.
inline void AddDecompress(FakeJavaBridge& java) {
  // Holds the bridge by reference to call the listener back, so the bridge must outlive the
  // handler.
  java.On("com.orvane.android.Decompress", "Unzip", [&java](const JavaArguments& arguments) {
    constexpr const char* kListener = "com.orvane.android.UnzipListener";
    try {
      // Argument 0 is the archive and argument 1 the target folder. Each progress report reaches
      // the listener while the archive is still being unpacked, widened from float to double.
      ExtractArchive(arguments.at(0).As<std::string>(), arguments.at(1).As<std::string>(),
                     {.Progress = [&](float share) { java.CallBack(kListener, "onProgressUpdated", double{share}); }});
      java.CallBack(kListener, "onComplete");
    } catch (const IoException& failure) {
      // Only an IoException becomes a report to the listener; other exceptions leave the handler.
      java.CallBack(kListener, "onFailure", failure.Message());
    }
    return JavaValue();
  });
}

// Fakes the Java classes that open a URL. The device opens it.
inline void AddBrowser(FakeJavaBridge& java) {
  java.AddClass("android.content.Intent");
  // The URL is opened here, at parsing, because this is where the address is at hand as text. A
  // test therefore sees it opened even if no activity is started afterwards.
  java.On("android.net.Uri", "parse", [&java](const JavaArguments& arguments) -> JavaValue {
    qs::Platform::Get<IDevice>().OpenUrl(arguments.at(0).As<std::string>());
    return java.Object("android.net.Uri");
  });
}

// Fakes the Java classes that describe the phone. The GPU and the app-set id arrive only when the test calls back.
inline void AddDeviceFacts(FakeJavaBridge& java) {
  using Answers = std::initializer_list<std::pair<const char*, JavaValue>>;
  // Returns an object of the class, so calls can be nested: the inner one registers its class
  // first and hands its object to the outer getter as the answer.
  const auto answers = [&](const std::string& className, Answers values) {
    for (const auto& [method, value] : values) java.Answer(className, method, value);
    return java.Object(className);
  };
  // The counterpart for classes whose facts are read as fields and not through getters.
  const auto fields = [&](const char* className, Answers values) {
    for (const auto& [field, value] : values) java.SetField(className, field, value);
  };
  // Declared with 64 bits so that it reaches the bridge as a long and not as an int like the plain
  // numbers below.
  constexpr std::int64_t kVersionCode = 230;

  // The memory size needs 64 bits, as 8,000,000,000 is beyond the largest 32-bit integer,
  // 2,147,483,647. The list of exit reasons has size 0, so a loop over it asks for no element.
  answers(
      kDiagnostics,
      {{"getTotalRam", std::int64_t{8'000'000'000}},
       {"getMediaPerformanceClass", 31},
       {"isPowerSaveMode", false},
       {"getHistoricalProcessExitReasons", answers("java.util.List", {{"size", 0}})},
       {"getGooglePlayServicesInfo",
        answers("com.orvane.android.diagnostics.GooglePlayServicesInfo",
                {{"isAvailable", true}, {"getVersionCode", kVersionCode}, {"getVersionName", "23.0"}})},
       {"getWebViewPackageDetails",
        answers("com.orvane.android.diagnostics.WebViewInfo",
                {{"isAvailable", true}, {"getVersionCode", kVersionCode}, {"getPackageName", "com.orvane.webview"}})},
       {"getChipInfo", answers("com.orvane.android.diagnostics.ChipInfo",
                               {{"getManufacturer", "chip maker"},
                                {"getModel", "chip"},
                                {"getArmVariants", answers("com.orvane.android.diagnostics.ArmVariants",
                                                           {{"getArm", "v7"}, {"getArm64", "v8"}})}})}});
  answers("com.orvane.android.BuildInfoProvider",
          {{"getBuildInfo", answers("com.orvane.android.BuildInfo", {{"getBoard", "board"},
                                                                     {"getBrand", "brand"},
                                                                     {"getAbi", "arm64-v8a"},
                                                                     {"getDevice", "device"},
                                                                     {"getManufacturer", "maker"},
                                                                     {"getProduct", "product"}})}});
  // The three ids differ, so a test can tell which one the code picked.
  answers("com.orvane.android.DeviceIdentificationProvider",
          {{"getUniqueDeviceID", "unique"}, {"getThirdUniqueDeviceId", "third"}, {"getAndroidId", "android"}});
  java.AddClass("com.orvane.android.AppSetIdProvider");

  // The dollar sign is how Java names a nested class. The API level appears twice, as the number
  // SDK_INT and as the text SDK, and the two must agree.
  fields("android.os.Build$VERSION", {{"SDK_INT", 33},
                                      {"BASE_OS", "base"},
                                      {"SECURITY_PATCH", "2026-12-01"},
                                      {"PREVIEW_SDK_INT", 0},
                                      {"CODENAME", "REL"},
                                      {"INCREMENTAL", "1234"},
                                      {"RELEASE", "13"},
                                      {"SDK", "33"}});
  // The board, maker and chip match the values given by the getters above, so code finds the same
  // phone whichever way it asks.
  fields("android.os.Build", {{"BOARD", "board"},
                              {"HARDWARE", "hardware"},
                              {"MANUFACTURER", "maker"},
                              {"MODEL", "phone"},
                              {"SOC_MANUFACTURER", "chip maker"},
                              {"SOC_MODEL", "chip"}});
}

}  // namespace qs::device
