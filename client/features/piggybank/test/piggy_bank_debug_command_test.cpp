/*
 * Runs the piggy bank debug commands by name and checks what they set off. The container gives the
 * commands one World for banks, games and the open game, a recorder for notifications and a real
 * data router. The first test follows sample messages from their JSON files to the router's
 * subscribers, the second checks which notifications are queued, in what order and with which
 * data.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "api/init/records.h"
#include "api/piggy_banks/records.h"
#include "api/stashes/records.h"
#include "client/core/debug/debug_command_finder.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/network/data_router.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/testing/recording_notifications_model.h"
#include "client/features/piggybank/piggy_bank_notifications.h"
#include "client/features/piggybank/testing/fake_piggy_banks.h"
#include "client/features/slots/catalogue/testing/empty_game_model.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/platform.h"
#include "engine/testing/stage.h"

namespace qs::piggybank {
namespace {

using api::init::IGameTileConfiguration;
using testing::ElementsAre;
using testing::IsEmpty;

// One object serves three interfaces, so a test can change the open game through the same pointer
// that the commands are given.
class World final : public FakePiggyBanks, public slots::EmptyGameModel, public slots::FakeGameSession {
 public:
  World() {
    // The balances differ so that a notification reveals its bank: the threshold check below
    // expects 20, which is the second one.
    for (const int balance : {10, 20}) Add({}, {.Balance = balance});
  }
  std::vector<std::shared_ptr<IGameTileConfiguration>> Games() const override { return {Game(3), Game(4)}; }
  // Only game 4 can be found by its id. A jackpot for game 3 therefore comes from the list, and
  // one for game 4 shows that the open game was used.
  std::shared_ptr<IGameTileConfiguration> GetGame(int gameId) const override { return gameId == 4 ? Game(4) : nullptr; }

 private:
  static std::shared_ptr<IGameTileConfiguration> Game(int id) {
    auto game = std::make_shared<api::init::GameTileConfiguration>();
    game->GameId = id;
    return game;
  }
};

class PiggyBankDebugCommandTest : public testing::Test {
 protected:
  PiggyBankDebugCommandTest() {
    auto& container = stage.Container();
    container.Instance(world).As<IPiggyBankModel, slots::IGameModel, slots::ICurrentGameSession>();
    container.Instance(hub).As<notifications::INotificationsModel>();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    // Built last, after the bindings that the command may resolve. The optional makes this late
    // construction possible.
    commands.emplace(container, "PiggyBankDebugCommand");
  }
  void Run(const std::string& name) { commands->Run(name); }

  // Declared first, so it exists before the objects below are made and outlives the commands that
  // use its container.
  Stage stage;
  const std::shared_ptr<World> world = Make<World>();
  const std::shared_ptr<notifications::RecordingNotificationsModel> hub =
      Make<notifications::RecordingNotificationsModel>();
  std::optional<debug::ConsoleCommands> commands;
};

TEST_F(PiggyBankDebugCommandTest, PublishesTheSampleMessages) {
  std::vector<std::string> published;
  auto& dataRouter = stage.Container().Get<network::IDataRouterService>();
  dataRouter.Subscribe<api::piggy_banks::IPiggyBankUpdate>([&](const auto&) { published.push_back("update"); });
  dataRouter.Subscribe<api::piggy_banks::IPiggyBankProgress>([&](const auto&) { published.push_back("progress"); });
  dataRouter.Subscribe<api::piggy_banks::IPiggyBankReset>([&](const auto&) { published.push_back("reset"); });
  // Adds a value from the message to the entry, so "stash 1" proves that the file's content
  // arrived and not merely a message of that type.
  dataRouter.Subscribe<api::stashes::IStashesProgressMessage>(
      [&](const auto& message) { published.push_back("stash " + std::to_string(message->Stashes[0]->PreviousTier)); });

  const std::string folder = "/Debug/PiggyBank/", sandbox = "sandbox/content/streaming_assets" + folder;
  // Copies each sample from the sandbox into the stage's streaming assets, for example to
  // /Debug/PiggyBank/piggy_bank_update-01.json below that folder. This must be done before the
  // commands run.
  for (const char* name : {"piggy_bank_update", "piggy_bank_progress", "piggy_bank_reset", "stashes_progress"}) {
    auto& files = Platform::Get<IFiles>();
    const std::string file = name + std::string("-01.json");
    files.Write(Platform::Get<Folders>().StreamingAssets + folder + file, files.ReadText(sandbox + file));
  }
  Run("SendFakePiggyBankUpdate");
  Run("SendFakePiggyBankProgress");
  Run("SendFakePiggyBankReset");
  Run("SendFakeStashesProgress");
  EXPECT_THAT(published, ElementsAre("update", "progress", "reset", "stash 1"));
}

TEST_F(PiggyBankDebugCommandTest, QueuesNotificationsToSeeTheirOrder) {
  Run("TestNotificationPriorities");
  Run("TestPiggyBankBonusNotification");  // refused, because the previous command is still running
  // Nothing may be queued yet, as the command waits before it sends. The 1.1 seconds below let
  // that delay pass.
  EXPECT_THAT(hub->Queued, IsEmpty());
  stage.Wait(1.1f);
  std::vector<std::string> names;
  for (const auto& each : hub->Queued) names.push_back(each->Type().Name());
  // The whole list must match, so an additional bonus notification from the refused command would
  // fail here too.
  EXPECT_THAT(
      names,
      ElementsAre("PiggyBankGenericFullNotification", "PiggyBankUpgradedNotification", "MilestoneNotification",
                  "JackpotWinNotification", "ZarnelStrikesMissionCompletedNotification",
                  "ZarnelStrikesObjectiveCompletedNotification", "PiggyBankContributionTypeSpecificFullNotification",
                  "PiggyBankContributionTypeThresholdNotification", "PiggyBankBonusNotification"));
  const auto gameOf = [](const auto& win) {
    return std::dynamic_pointer_cast<notifications::JackpotWinNotification>(win)->Game->GameId;
  };
  // The indexes 3 and 7 count from zero in the list above and must move along if its order
  // changes.
  EXPECT_EQ(gameOf(hub->Queued[3]), 3);
  const auto threshold = std::dynamic_pointer_cast<PiggyBankContributionTypeThresholdNotification>(hub->Queued[7]);
  EXPECT_EQ(threshold->CurrentBalance, 20);

  world->OpenGame = 4;
  // Runs before the jackpot command, so that the last entry of the queue is the jackpot. Neither
  // command is given time to wait, so the jackpot must be queued at once.
  Run("TestPiggyBankUpgradeNotification");
  Run("TestJackpotWinNotification");
  EXPECT_EQ(gameOf(hub->Queued.back()), 4);
}

}  // namespace
}  // namespace qs::piggybank
