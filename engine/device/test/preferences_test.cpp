#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "base/main_thread.h"
#include "engine/device/preferences_file.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"

namespace qs {
namespace {

struct PreferencesTest : testing::Test {
  FakePlatform Platform;
  const std::string Path = Platform.Root / "preferences.json";
  PreferencesFile Preferences{Platform.Files, Path};

  PreferencesFile Reopened() { return {Platform.Files, Path}; }
};

// The fake must follow the same rules.
void CheckRules(IPreferences& preferences) {
  EXPECT_EQ(preferences.FindText("token"), std::nullopt);
  preferences.SetText("token", "");
  preferences.SetInteger("count", -5);
  EXPECT_EQ(preferences.FindText("token"), "");
  EXPECT_EQ(preferences.GetInteger("count", 7), -5);
  EXPECT_EQ(preferences.GetInteger("token", 7), 7);
  EXPECT_EQ(preferences.GetText("count", "none"), "none");
  EXPECT_TRUE(preferences.Has("count"));
  preferences.Delete("count");
  EXPECT_FALSE(preferences.Has("count"));
  preferences.DeleteAll();
  EXPECT_FALSE(preferences.Has("token"));
  preferences.SetText("after", "all");
  EXPECT_EQ(preferences.GetText("after"), "all");
}

TEST_F(PreferencesTest, TellAbsentFromEmptyAndKindsApart) {
  CheckRules(Preferences);
  Preferences.Save();
  CheckRules(Preferences);
  FakePreferences inMemory;
  CheckRules(inMemory);
}

TEST_F(PreferencesTest, OutliveTheProcessOnceSaved) {
  const std::string odd = "line\nbreak \"quoted\" ünï \x01 end";
  Preferences.SetText("odd", odd);
  Preferences.SetInteger("least", INT32_MIN);
  EXPECT_FALSE(Reopened().Has("odd"));
  EXPECT_TRUE(Preferences.Save());
  EXPECT_EQ(Reopened().GetText("odd"), odd);
  EXPECT_EQ(Reopened().GetInteger("least"), INT32_MIN);

  Preferences.DeleteAll();
  Preferences.SetText("new", "1");
  Preferences.Save();
  EXPECT_FALSE(Reopened().Has("odd"));
  EXPECT_EQ(Reopened().GetText("new"), "1");
}

TEST_F(PreferencesTest, KeepWhatNativeCodeWritesMeanwhile) {
  PreferencesFile native(Platform.Files, Path);
  Preferences.SetText("ours", "1");
  native.SetText("fbAppAttribution", "x");
  native.Save();
  EXPECT_EQ(Preferences.GetText("fbAppAttribution"), "x");
  Preferences.Save();
  EXPECT_EQ(native.GetText("ours"), "1");
  native.SetText("fbAppAttribution", "y");
  native.Save();
  EXPECT_EQ(Preferences.GetText("fbAppAttribution"), "y");
  EXPECT_EQ(Preferences.GetText("ours"), "1");
}

// The child process saves a counter and reports each saved value. After a kill, the reported value must be on disk.
TEST_F(PreferencesTest, AKillLosesNothingThatWasSaved) {
  for (int round = 0; round < 8; ++round) {
    int pipe[2];
    ASSERT_EQ(::pipe(pipe), 0);
    const pid_t child = fork();
    if (child == 0) {
      for (int count = 1;; ++count) {
        Preferences.SetInteger("count", count);
        Preferences.SetText("filling", std::string(count * 100, 'x'));
        Preferences.Save();
        if (write(pipe[1], &count, sizeof(count)) < 0) _exit(1);
      }
    }
    close(pipe[1]);
    std::this_thread::sleep_for(std::chrono::milliseconds(3 + 2 * round));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);

    int saved = 0;
    for (int count; read(pipe[0], &count, sizeof(count)) == sizeof(count);) saved = count;
    close(pipe[0]);
    const int found = Reopened().GetInteger("count");
    EXPECT_TRUE(found == saved || found == saved + 1) << found << " after " << saved;
    EXPECT_EQ(Reopened().GetText("filling").size(), found * 100u);
    Platform.Files->Delete(Path);
  }
}

TEST_F(PreferencesTest, AFullDiskLosesNothing) {
  Preferences.SetText("kept", "1");
  Preferences.Save();
  Platform.Files->Fail(ScriptedFiles::Action::Write, "preferences.json");
  Preferences.SetText("kept", "2");
  EXPECT_FALSE(Preferences.Save());
  EXPECT_EQ(Platform.Log->Texts(LogKind::Error).size(), 1u);
  EXPECT_EQ(Preferences.GetText("kept"), "2");
  EXPECT_EQ(Reopened().GetText("kept"), "1");
  EXPECT_TRUE(Preferences.Save());
  EXPECT_EQ(Reopened().GetText("kept"), "2");
}

TEST_F(PreferencesTest, ADamagedFileIsPutAsideAndReported) {
  for (const char* damaged : {"{\"a\": \"1", "[]x", "{\"a\": null}", "{\"a\": 99999999999}"}) {
    Platform.Files->Write(Path, damaged);
    EXPECT_FALSE(Preferences.Has("a")) << damaged;
    EXPECT_EQ(Platform.Files->Read(Path + ".damaged"), damaged);
    MainThread::Drain();
    EXPECT_EQ(Platform.Log->Texts(LogKind::Error).size(), 1u) << damaged;
    Platform.Log->Clear();
  }
  Preferences.SetText("a", "2");
  EXPECT_TRUE(Preferences.Save());
  EXPECT_EQ(Reopened().GetText("a"), "2");
}

}  // namespace
}  // namespace qs
