/*
 * Runs console commands against a whole client on a fake device and checks what they leave behind:
 * log lines, files, preferences, opened pages or objects in the scene. The first call of Commands
 * starts the client, so configuration and container overrides come before it. Tests that need the
 * lobby start the stage themselves and set _isStarted first, so that Commands doesn't start it
 * again. Commands and their classes are found by name, so renaming one breaks the tests at run
 * time, not when compiling.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "base/text.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/time_manager.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/features/bonuses/testing/fake_zarnel_bonus_model.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/testing/recording_notifications_model.h"
#include "client/features/qa/profiling/profiling_tools.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/slots/catalogue/testing/empty_game_model.h"
#include "client/features/slots/slot_game_loader.h"
#include "engine/engine.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/log_lines.h"

namespace qs::qa {
namespace {

using debug::ConsoleCommands;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The whole client with the console, before it has loaded.
class DebugCommandsTest : public testing::Test {
 protected:
  // Set in the constructor, so it is in place before any test can start the client.
  DebugCommandsTest() { _stage.Config["debugConsoleEnabled"] = "true"; }

  // Starts the client at the first call.
  ConsoleCommands Commands(const char* className) {
    // exchange returns the old flag, so Start is called once at most; later calls just look up
    // another command class.
    if (!std::exchange(_isStarted, true)) _stage.Start();
    return {_stage.Container(), className};
  }

  app::ClientStage _stage;
  bool _isStarted = false;
};

// Runs the failing alarm command of two services. In both, all three alarms must ring, and each
// service must give exactly one failure.
TEST_F(DebugCommandsTest, AlarmsRingAlsoIfAnotherOneFails) {
  std::vector<std::string> failures;
  // Called only to start the client, since the time manager must be running before a handler is
  // attached to it.
  Commands("TimeManagerDebugCommand");
  _stage.Get<app::ITimeManager>().OnAlarmExecutionException +=
      [&](const std::exception_ptr& failure) { failures.push_back(MessageOf(failure)); };
  for (const auto& [service, command] :
       {std::pair<std::string, const char*>{"AlarmScheduler", "TestAlarmsWithException"},
        {"TimeManager", "TestAlarsmWithException"}}) {
    const ConsoleCommands commands = Commands((service + "DebugCommand").c_str());
    // Created anew in each round, before the command, so the warnings of one service can't satisfy
    // the check of the other.
    const LogLines warnings(LogLevel::Warn);
    commands.Run(command);
    _stage.Wait(1.5f);
    const std::string from = " Alarm Triggered from " + service;
    // Further warnings are allowed and the order is left open; only the presence of all three
    // alarms counts.
    EXPECT_THAT(warnings(), testing::IsSupersetOf(
                                {HasSubstr("First" + from), HasSubstr("Second" + from), HasSubstr("Third" + from)}));
    // Errors gathered by the stage join those from the event, so the final check sees both kinds
    // of failure in the order of the services.
    for (const std::string& each : _stage.TakeErrors()) failures.push_back(each);
  }
  EXPECT_THAT(failures, ElementsAre(HasSubstr("Test Alarm Exception from AlarmScheduler"),
                                    "Test Alarm Exception from TimeManager"));
}

TEST_F(DebugCommandsTest, ARepeatedAlarmEndsWhenItFails) {
  const ConsoleCommands commands = Commands("AlarmSchedulerDebugCommand");
  // Without a failure the alarm is counted 5 times; with one it stops at 2. Both get the same 8
  // seconds, so the smaller count comes from the failure and not from a shorter wait.
  for (const auto& [name, times] : {std::pair{"TestRepeatAlarm", 5}, {"TestRepeatAlarmWithException", 2}}) {
    const LogLines warnings(LogLevel::Warn);
    commands.Run(name);
    _stage.Wait(8);
    EXPECT_EQ(
        std::ranges::count_if(warnings(), [](const auto& each) { return each.find("Triggered count") != each.npos; }),
        times);
  }
  EXPECT_THAT(_stage.TakeErrors(), ElementsAre(HasSubstr("Test RepeatAlarm Exception from AlarmScheduler")));
}

TEST_F(DebugCommandsTest, StorageIsFilledWithFilesOfTheWantedSize) {
  const ConsoleCommands commands = Commands("GameAssetModelDebugCommand");
  const std::string folder = Platform::Get<Folders>().Persistent + "/Garbage";
  // FillStorage takes megabytes: 2 gives 2 * 1,048,576 = 2,097,152 bytes. FillStoragePrecisely
  // takes bytes, and 1,048,577 is one more than a megabyte, which checks the remainder after a
  // full one. Size 0 must still make one empty file.
  const struct {
    const char* Command;
    int Size;
    std::int64_t Bytes;
  } cases[] = {
      {"FillStorage", 2, 2'097'152},      {"FillStorage", 0, 0},
      {"FillStoragePrecisely", 100, 100}, {"FillStoragePrecisely", 1'048'577, 1'048'577},
      {"FillStoragePrecisely", 0, 0},
  };
  for (const auto& each : cases) {
    commands.Run(each.Command, {each.Size});
    const auto files = Platform::Get<IFiles>().ListFiles(folder, "Garbage*.data");
    // An assertion, not an expectation, because the next line reads the first element.
    ASSERT_EQ(files.size(), 1u) << each.Command;
    EXPECT_EQ(files[0].Size, each.Bytes) << each.Command << " " << each.Size;
    // The garbage is removed in each round, so the next case again finds a single file. The folder
    // has to disappear with it.
    commands.Run("RemoveGarbageFiles");
    EXPECT_FALSE(Platform::Get<IFiles>().Exists(folder));
  }
}

TEST_F(DebugCommandsTest, DataIsDeletedWithAllFoldersAndPreferences) {
  const ConsoleCommands commands = Commands("UserModelDebugCommand");
  auto& files = Platform::Get<IFiles>();
  auto& preferences = *_stage.Platform().Preferences;
  const std::string& store = Platform::Get<Folders>().Persistent;
  // The weaker command runs first: it must keep the preference that ClearAllData deletes in the
  // second round.
  for (const char* each : {"ClearPersistentStore", "ClearAllData"}) {
    preferences.SetText("kept", each);
    // One loose file and one two folders deep, since files and folders are deleted in separate
    // loops.
    files.Write(store + "/loose.txt", "1");
    files.Write(store + "/a/b/deep.txt", "1");
    commands.Run(each);
    EXPECT_TRUE(files.IsFolder(store));
    EXPECT_THAT(files.ListFolders(store), IsEmpty());
    EXPECT_EQ(files.Size(store), 0);
    EXPECT_EQ(preferences.Has("kept"), each == std::string("ClearPersistentStore"));
  }
  // Drops changes that were not saved, so the last check looks at the stored preferences and not
  // just at those in memory.
  preferences.LoseUnsaved();
  EXPECT_FALSE(preferences.Has("kept"));
}

TEST_F(DebugCommandsTest, TheChosenBackendIsKeptForTheNextStart) {
  // The command's argument fills the placeholder in the uat entry, so 2 selects uat2. There is no
  // entry for prod, and switching to it must throw.
  _stage.Config["backends"] = JsonObject{{"dev", "https://dev.test"}, {"uat", "https://uat{0}.test"}};
  const ConsoleCommands commands = Commands("ApplicationModelDebugCommand");
  // Throws away unsaved changes before reading, so it returns only what the next start of the
  // client would find.
  const auto chosen = [&] {
    _stage.Platform().Preferences->LoseUnsaved();
    return _stage.Platform().Preferences->GetText("MERIDIAL_URL_OVERRIDE");
  };
  commands.Run("SwitchEnvironmentToUat", {2});
  EXPECT_EQ(chosen(), "https://uat2.test");
  EXPECT_THROW(commands.Run("SwitchEnvironmentToProd"), KeyNotFoundException);
  commands.Run("SwitchEnvironmentToDev");
  EXPECT_EQ(chosen(), "https://dev.test");
  commands.Run("ClearEnvironmentOverride");
  EXPECT_EQ(chosen(), "");
}

TEST_F(DebugCommandsTest, NoTokenIsLogged) {
  _stage.Config["newRelicToken"] = "monitoring-secret";
  const ConsoleCommands commands = Commands("UserModelDebugCommand");
  // Listens from here to the end of the test, without naming a level, so the last check covers the
  // lines of both commands.
  const LogLines lines;
  commands.Run("PrintNewRelicToken");
  EXPECT_THAT(lines(), ElementsAre(HasSubstr("***")));
  commands.Run("SetApiToken", {"player-secret"});
  // Both tokens contain the word "secret", so this one search finds either of them, whole or in
  // part.
  EXPECT_THAT(Join(lines(), "\n"), testing::Not(HasSubstr("secret")));
}

TEST_F(DebugCommandsTest, GamesAreFoundByTheirNames) {
  // Replaces the real loader and records the ids passed to OpenGame, so no game has to be loaded.
  struct Loader final : Object, slots::ISlotGameLoader {
    void ExitGame() override {}
    Task<> ExitGameAndOpenLobby() override { return Task<>::FromResult(); }
    void ReloadGame() override {}
    void OpenGame(int gameId) override { Opened.push_back(gameId); }
    void OpenGameFromAnotherLoader(int) override {}
    std::vector<int> Opened;
  };
  const auto loader = Make<Loader>();
  _stage.Container().Instance(loader).As<slots::ISlotGameLoader>().Override();
  JsonArray tiles;
  // Each game is given to the stage twice, as a game and as a tile in the init data. The display
  // name differs from the internal one, which lets the two commands be told apart.
  for (const int id : {7, 8}) {
    const std::string number = std::to_string(id);
    _stage.AddGame(JsonObject{{"provider_data", JsonObject{{"game_id", id}, {"internal_name", "reels_" + number}}}});
    tiles.push_back(JsonObject{{"config_type", "game"},
                               {"game_id", id},
                               {"internal_name", "reels_" + number},
                               {"display_name", "Golden Reels " + number},
                               {"coin_denominations", Json::Parse("[[1, 2]]")}});
  }
  _stage.InitData["game_categories"] = JsonArray{JsonObject{{"name", "default"}, {"game_configurations", tiles}}};
  // StartToLobby starts the client itself. Without the flag, Commands would start it a second
  // time.
  _isStarted = true;
  _stage.StartToLobby();

  const ConsoleCommands commands = Commands("SlotGameLoadDebugCommand");
  const LogLines warnings(LogLevel::Warn);
  // A display name is matched whole but without regard to case: this opens game 8, while "Golden"
  // below finds nothing and warns. For an internal name a part is enough, as "ls_8" in "reels_8"
  // shows.
  commands.Run("LoadSlotByGameName", {"golden REELS 8"});
  commands.Run("LoadSlotByInternalGameName", {"ls_8"});
  commands.Run("LoadSlotByInternalGameName", {""});
  commands.Run("LoadSlotByInternalGameName", {"REELS"});
  EXPECT_THAT(warnings(), IsEmpty());
  commands.Run("LoadSlotByGameName", {"Golden"});
  EXPECT_THAT(warnings(), ElementsAre(HasSubstr("Provided game id not found : Golden")));
  // The four lookups without a warning open three games, and the failed one adds none.
  EXPECT_THAT(loader->Opened, ElementsAre(8, 8, 7));
}

TEST_F(DebugCommandsTest, JackpotWinsAreAnnouncedForTheThemesOfTheList) {
  // A catalogue with a single game, so that the other jackpot theme has no game of its own to take
  // a name from.
  struct OneGame final : Object, slots::EmptyGameModel {
    std::vector<Game> Games() const override {
      auto game = std::make_shared<api::init::GameTileConfiguration>();
      game->Theme = "PlumLagoon";
      game->DisplayName = "Plum Lagoon";
      return {game};
    }
  };
  const auto hub = Make<notifications::RecordingNotificationsModel>();
  _stage.Container().Instance(hub).As<notifications::INotificationsModel>().Override();
  _stage.Container().Instance(Make<OneGame>()).As<slots::IGameModel>().Override();
  _stage.UseSandboxContent();
  const ConsoleCommands commands = Commands("JackpotWinNotificationsDebugCommand");
  // Empties the queue first, so each call returns only the names its own command has announced.
  const auto announced = [&](const char* command, const std::vector<debug::DebugArgument>& arguments = {}) {
    hub->Queued.clear();
    commands.Run(command, arguments);
    std::vector<std::string> names;
    for (const auto& each : hub->Queued) {
      // The cast to a reference throws for any other kind of notification, which fails the test
      // instead of skipping the entry.
      names.push_back(dynamic_cast<notifications::JackpotWinNotification&>(*each).Game->DisplayName);
    }
    return names;
  };
  // The command for all themes also announces Quarrelin, which isn't in the catalogue; the one for
  // selected themes leaves it out.
  EXPECT_THAT(announced("TestAllJackpotNotifications"), ElementsAre("Plum Lagoon", "Quarrelin game"));
  EXPECT_THAT(announced("TestSelectedJackpotNotifications"), ElementsAre("Plum Lagoon"));
  EXPECT_THAT(announced("TestJackpotNotificationsForTheme", {"Quarrelin"}), ElementsAre("Quarrelin game"));
  // Themes are compared with their case: the catalogue has "PlumLagoon", so this spelling
  // announces nothing.
  EXPECT_THAT(announced("TestJackpotNotificationsForTheme", {"plumlagoon"}), IsEmpty());
}

TEST_F(DebugCommandsTest, OutOfCoinsTriesOnceToCollectWhatStays) {
  // Counts the requests but removes no reward, which is the case in which the command has to give
  // up after one attempt.
  struct StayingRewards final : rewards::FakeUncollectedRewardsModel {
    std::shared_ptr<IPromise<>> CollectRewards(Seq<std::int64_t>) override {
      ++Collections;
      return GetUncollectedRewards();
    }
    int Collections = 0;
  };
  const auto rewards = Make<StayingRewards>();
  rewards->Startup();
  _stage.Container().Instance(rewards).As<rewards::IUncollectedRewardsModel>().Override();
  const auto bonus = Make<bonuses::FakeZarnelBonusModel>();
  bonus->Stack.Set(3);
  _stage.Container().Instance(bonus).As<bonuses::IZarnelBonusModel>().Override();
  // The account id comes back at the end of the opened page's path.
  _stage.InitData["user"] = JsonObject{{"game_account_id", "42"}, {"profile_language", "en"}};
  _isStarted = true;
  _stage.StartToLobby();
  Commands("OutOfCoinsBonusDebugCommand").Run("ClearOutOfCoinsV3Conditions");
  const auto& pages = _stage.Platform().Device->OpenedUrls;
  // The command has gone through the rewards once and now waits in the bonus collection, whose
  // promise is still open. That is why the bonus is collecting and no page has been opened.
  EXPECT_EQ(rewards->Collections, 1);
  EXPECT_TRUE(bonus->IsCollecting.Value());
  EXPECT_THAT(pages, IsEmpty());
  // Completing the promise resumes the command at once: the collection is ended, the loop finishes
  // and the page opens, all before the next line.
  bonus->Collection.TrySetResult(nullptr);
  EXPECT_FALSE(bonus->IsCollecting.Value());
  EXPECT_THAT(pages, ElementsAre("https://backend.test/admin/game_accounts/42"));
}

TEST_F(DebugCommandsTest, TheOverlayKnowsTheStateOfTheClient) {
  _stage.UseSandboxContent();
  const ConsoleCommands commands = Commands("AppHealthCanaryDebugCommand");
  const auto& overlay = commands["AppHealthCanary"].Toggle;
  const auto& fullLog = commands["PrintLogToFile"].Toggle;
  // The full log depends on the overlay, so enabling it alone must leave it off.
  fullLog.Enable();
  EXPECT_FALSE(fullLog.IsEnabled()) << "there is no overlay yet";
  overlay.Enable();
  fullLog.Enable();
  EXPECT_TRUE(overlay.IsEnabled() && fullLog.IsEnabled());
  const auto& subject = _stage.Engine().Get<ProfilingTools>().Subject;
  EXPECT_EQ(subject.CurrentGameState, "Preloader");
  // The same subject is read before and after the lobby appears, which shows that the state
  // follows the client and isn't fixed when the overlay is enabled.
  _stage.WaitForLobby();
  EXPECT_EQ(subject.CurrentGameState, "Lobby");
  fullLog.Disable();
  overlay.Disable();
  EXPECT_FALSE(overlay.IsEnabled() || fullLog.IsEnabled());
}

TEST_F(DebugCommandsTest, TheStatisticsMonitorIsShownWhereTheBuildBringsOne) {
  // Switches the monitor and returns the state of the toggle afterwards, together with the lines
  // logged meanwhile.
  const auto flip = [this](bool isOn) {
    const ConsoleCommands commands = Commands("QsDebugConsoleDebugCommand");
    const auto& toggle = commands["StatsMonitor"].Toggle;
    const LogLines lines;
    isOn ? toggle.Enable() : toggle.Disable();
    // Gives the monitor frames in which to update, because its text is written in OnUpdate and not
    // when it is shown.
    _stage.Step(2);
    return std::pair(toggle.IsEnabled(), Join(lines(), "\n"));
  };
  _stage.UseSandboxContent();
  EXPECT_FALSE(Commands("QsDebugConsoleDebugCommand")["StatsMonitor"].Toggle.IsEnabled());
  EXPECT_THAT(flip(true), testing::Pair(true, HasSubstr("StatsMonitor: ACTIVE")));
  EXPECT_TRUE(_stage.Shows("FPS"));
  EXPECT_THAT(flip(false), testing::Pair(false, HasSubstr("StatsMonitor: INACTIVE")));
  EXPECT_FALSE(_stage.Shows("FPS"));

  // Imitates a build without the monitor by destroying its object; the step lets the destruction
  // take effect. The toggle must then stay off and log a hint instead of failing.
  Destroy(*_stage.Engine().GetScene().Find("Stats Monitor"));
  _stage.Step();
  EXPECT_THAT(flip(true), testing::Pair(false, HasSubstr("please check ApplicationBootstrapper")));
}

}  // namespace
}  // namespace qs::qa
