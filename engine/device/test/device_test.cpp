/*
 * Tests random numbers, language codes and the installed services. The installation tests use real
 * files below a temporary folder, and the first also fills the global Platform, which it must
 * clear again. FullDisk imitates a disk without room by limiting the size of files that this
 * process may write.
 */
#include "engine/device/device.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <algorithm>
#include <csignal>
#include <numeric>

#include "engine/device/install.h"
#include "engine/device/key_file.h"
#include "engine/device/preferences.h"
#include "engine/device/protected_text.h"
#include "engine/device/sdl_device.h"
#include "engine/device/seeded_random.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"
#include "engine/log/engine_log.h"
#include "engine/native/java_bridge.h"
#include "engine/native/web_view.h"
#include "engine/platform.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/device/temporary_folder.h"

namespace qs {
namespace {

TEST(RandomTest, IsTheSameForTheSameSeedAndStaysInItsRange) {
  SeededRandom random(7), same(7);
  std::vector<int> counts(6);
  for (int turn = 0; turn < 6000; ++turn) {
    const int drawn = random.Integer(-2, 4);
    ASSERT_GE(drawn, -2);
    ASSERT_LT(drawn, 4);
    ++counts[drawn + 2];
    ASSERT_EQ(drawn, same.Integer(-2, 4));
    const float real = random.Real(2, 3);
    ASSERT_TRUE(real >= 2 && real <= 3);
    // The result is not needed, but the draw keeps both generators at the same position for the
    // next turn.
    same.Real(2, 3);
  }
  // Each of the six values is expected about 1000 times in 6000 draws. The seed is fixed, so the
  // counts do not vary between runs.
  EXPECT_GT(*std::ranges::min_element(counts), 800);
  EXPECT_EQ(random.Integer(5, 5), 5);
  // The engine's first number for seed 42 is 1608637542; times 1,000,000 and divided by 2^32, that
  // is 374540.1, cut to 374540.
  EXPECT_EQ(SeededRandom(42).Integer(0, 1'000'000), 374540);  // the same on every device

  // This range spans 2^32 - 1 values, more than an int can hold, so it checks the 64-bit
  // arithmetic in Integer.
  const int widest = random.Integer(INT32_MIN, INT32_MAX);
  EXPECT_NE(widest, random.Integer(INT32_MIN, INT32_MAX));
}

TEST(RandomTest, ShufflesEveryItemAnywhere) {
  SeededRandom random(1);
  std::vector<int> items(20), before;
  std::iota(items.begin(), items.end(), 0);
  before = items;
  random.Shuffle(items);
  EXPECT_NE(items, before);
  EXPECT_TRUE(std::ranges::is_permutation(items, before));

  ScriptedRandom scripted;
  // Shuffle works from the back: item 2 is swapped with item 0, which gives c, b, a, and then item
  // 1 with itself.
  scripted.Integers = {0, 1};
  std::vector<char> letters = {'a', 'b', 'c'};
  scripted.Shuffle(letters);
  EXPECT_EQ(letters, (std::vector<char>{'c', 'b', 'a'}));
  // The upper bound is excluded, so a scripted 3 does not fit the range from 0 to 3 and must
  // throw.
  scripted.Integers = {3};
  EXPECT_THROW(scripted.Integer(0, 3), ArgumentOutOfRangeException);
}

TEST(SystemLanguageTest, IsFoundByItsCodes) {
  EXPECT_EQ(FindSystemLanguage("en", "GB"), SystemLanguage::English);
  EXPECT_EQ(FindSystemLanguage("vi", ""), SystemLanguage::Vietnamese);
  // Passes through the alias table, where "nb" becomes "no".
  EXPECT_EQ(FindSystemLanguage("nb", "NO"), SystemLanguage::Norwegian);
  EXPECT_EQ(FindSystemLanguage("zh", "TW"), SystemLanguage::ChineseTraditional);
  EXPECT_EQ(FindSystemLanguage("zh", "CN"), SystemLanguage::ChineseSimplified);
  EXPECT_EQ(FindSystemLanguage("xx", ""), SystemLanguage::Unknown);
}

TEST(InstallTest, ThisMachineOffersEverything) {
  const TemporaryFolder root;
  const Folders folders = Folders::Below(root.Path());
  const auto device = InstallDevice(folders);
  Platform::Get<IEngineLog>().SetConsoleEnabled(false);

  EXPECT_FALSE(device->Facts.Model.empty());
  EXPECT_GT(device->Facts.MemoryMegabytes, 100);
  EXPECT_LE(device->BatteryLevel(), 1);
  EXPECT_EQ(device->Facts.UniqueId.size(), 32u);
  // A second device on the same folders must read the stored id and not draw a new one.
  EXPECT_EQ(device->Facts.UniqueId, SdlDevice(folders).Facts.UniqueId);
  device->AssumeReachability(NetworkReachability::NotReachable);
  // Asked through the interface, to show that Platform holds the very device that was returned.
  EXPECT_EQ(Platform::Get<IDevice>().Reachability(), NetworkReachability::NotReachable);
  device->SetClipboard("copied");
  EXPECT_EQ(device->Clipboard(), "copied");

  auto& preferences = Platform::Get<IPreferences>();
  // Protect fetches the key from Platform, so this works only after InstallDevice.
  preferences.SetText("jwt_token", Protect("secret"));
  EXPECT_TRUE(preferences.Save());
  EXPECT_EQ(Reveal(preferences.GetText("jwt_token")), "secret");
  // Looks through every file below the root, since the plain secret must not end up in any of
  // them.
  for (const FileInfo& each : Platform::Get<IFiles>().ListFiles(root.Path(), "*", IFiles::Depth::Recursive)) {
    EXPECT_EQ(Platform::Get<IFiles>().Read(each.Path).find("secret"), std::string::npos) << each.Path;
  }

  EXPECT_THROW(Platform::Get<IJavaBridge>().Class(kJavaPlayerClass), JavaException);
  // The services would otherwise outlive this test and point into a temporary folder that is gone.
  Platform::Clear();
}

// Files can still be created, but hold nothing.
class FullDisk {
 public:
  FullDisk() {
    getrlimit(RLIMIT_FSIZE, &_usual);
    // Only the soft limit drops. A process without privileges cannot raise its hard limit again,
    // and the destructor has to restore the old state.
    const rlimit none{.rlim_cur = 0, .rlim_max = _usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &none);
  }
  ~FullDisk() {
    // The limit is lifted before the signal gets its old handler back, so no write in between can
    // end the program.
    setrlimit(RLIMIT_FSIZE, &_usual);
    std::signal(SIGXFSZ, _whenFull);
  }

 private:
  rlimit _usual;
  // Members are initialized before the constructor's body, so the signal is already ignored when
  // the limit falls. Writes then fail with an error that the file classes can report.
  const sighandler_t _whenFull = std::signal(SIGXFSZ, SIG_IGN);  // which would end the program
};

// The client itself tells the player that no room is left.
TEST(InstallTest, StartsOnAFullDiskAndLeavesNoKeyBehind) {
  const TemporaryFolder root;
  const Folders folders = Folders::Below(root.Path());
  {
    // The inner block ends the limit before the folder is examined.
    const FullDisk disk;
    // The id cannot be stored here, yet the device still gets one for this run.
    EXPECT_EQ(SdlDevice(folders).Facts.UniqueId.size(), 32u);
    EXPECT_THROW(KeyFile(JoinPath(folders.Keys, "platform.key")).Get(), IoException);
  }
  // MakeKey removes its draft even when writing it throws, and the link to the final name is never
  // made, so no partial key can be read later.
  EXPECT_TRUE(LocalFiles().ListFiles(folders.Keys).empty());
}

}  // namespace
}  // namespace qs
