/*
 * Adds debug commands that imitate backend pushes and queue piggy bank, mission and jackpot
 * notifications. The push commands publish a message from a JSON file with the data router, while
 * the test commands build notifications directly and hand them to the notifications model. Apart
 * from the jackpot command, each passes through Begin, and _isBusy then stays set until the
 * delayed or stepwise work is over.
 */
#include <memory>
#include <string>
#include <utility>

#include "api/init/records.h"
#include "api/piggy_banks/records.h"
#include "api/stashes/records.h"
#include "client/core/debug/debug_command.h"
#include "client/core/debug/fake_push_notification_publisher.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/missions/mission.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/piggybank/piggy_bank_notifications.h"
#include "client/features/rewards/reward.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/game_model.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::piggybank {
namespace {

using namespace api::piggy_banks;
using namespace notifications;
using api::stashes::IStashesProgressMessage;
using api::stashes::StashesProgressMessage;

class PiggyBankDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    using Self = PiggyBankDebugCommand;
    const debug::CommandNotes notes{.Group = debug::groups::kPiggyBank};
    commands.Add("SendFakePiggyBankUpdate", this, &Self::SendFakePiggyBankUpdate, notes);
    commands.Add("SendFakePiggyBankProgress", this, &Self::SendFakePiggyBankProgress, notes);
    commands.Add("SendFakePiggyBankReset", this, &Self::SendFakePiggyBankReset, notes);
    commands.Add("SendFakeStashesProgress", this, &Self::SendFakeStashesProgress, notes);
    commands.Add("TestNotificationPriorities", this, &Self::TestNotificationPriorities, notes);
    commands.Add("TestPiggyBankBonusNotification", this, &Self::TestPiggyBankBonusNotification, notes);
    commands.Add("TestPiggyBankUpgradeNotification", this, &Self::TestPiggyBankUpgradeNotification, notes);
    commands.Add("TestJackpotWinNotification", this, &Self::TestJackpotWinNotification, notes);
  }

 private:
  // The template arguments are the record type and then the interface that subscribers such as
  // PiggyBankModel follow.
  void SendFakePiggyBankUpdate() { Publish<PiggyBankUpdate, IPiggyBankUpdate>("piggy_bank_update-01.json"); }
  void SendFakePiggyBankProgress() {
    // Written in full because qs::piggybank has a PiggyBankProgress of its own.
    Publish<api::piggy_banks::PiggyBankProgress, IPiggyBankProgress>("piggy_bank_progress-01.json");
  }
  void SendFakePiggyBankReset() { Publish<PiggyBankReset, IPiggyBankReset>("piggy_bank_reset-01.json"); }
  void SendFakeStashesProgress() {
    Publish<StashesProgressMessage, IStashesProgressMessage>("stashes_progress-01.json");
  }

  void TestNotificationPriorities() { AfterOneSecond(&PiggyBankDebugCommand::QueueOneOfEach); }
  void TestPiggyBankBonusNotification() { AfterOneSecond(&PiggyBankDebugCommand::Queue<PiggyBankBonusNotification>); }
  void TestPiggyBankUpgradeNotification() {
    AfterOneSecond(&PiggyBankDebugCommand::Queue<PiggyBankUpgradedNotification>);
  }

  // Runs at once and without Begin, because QueueOneOfEach calls it while _isBusy is set and Begin
  // would then return false.
  void TestJackpotWinNotification() {
    const auto game = CurrentGame();
    // With no open game and an empty game list there is no game to attach the win to.
    if (!game) return;
    const jackpots::WinInfoNotification win{
        .Name = "Test jackpot", .ProfileName = "Test player", .GameId = game->GameId, .Value = 1'000'000};
    _notifications.Queue(Make<JackpotWinNotification>(std::make_shared<jackpots::WinInfoNotification>(win), game));
  }

  // Fills the queue with different kinds in one go. The bank-specific ones need a real bank, so
  // they are left out when the list is empty. With a single bank, front and back are the same one.
  void QueueOneOfEach() {
    const auto& banks = _piggyBanks.PiggyBankData().PiggyBanks();
    Queue<PiggyBankGenericFullNotification>();
    Queue<PiggyBankUpgradedNotification>();
    Queue<MilestoneNotification>();
    TestJackpotWinNotification();
    _notifications.Queue(Make<ZarnelStrikesMissionCompletedNotification>(std::make_shared<missions::Mission>()));
    Queue<ZarnelStrikesObjectiveCompletedNotification>();
    if (!banks.empty()) {
      _notifications.Queue(Make<PiggyBankContributionTypeSpecificFullNotification>(*banks.front()));
      _notifications.Queue(Make<PiggyBankContributionTypeThresholdNotification>(*banks.back()));
    }
    Queue<PiggyBankBonusNotification>();
  }

  template <class Notification>
  void Queue() {
    _notifications.Queue(Make<Notification>());
  }

  // Prefers the game of the current session, then the first in the list, then null.
  std::shared_ptr<api::init::IGameTileConfiguration> CurrentGame() const {
    if (const auto open = _games.GetGame(_session.GameId())) return open;
    const auto games = _games.Games();
    return games.empty() ? nullptr : games.front();
  }

  // Only one command runs at a time. After a failure the commands stay busy for the rest of the run.
  bool Begin() { return !std::exchange(_isBusy, true); }

  // Takes a pointer to a member function, so one timer path serves both QueueOneOfEach and the
  // instances of the Queue template. The 1 at the end is the delay.
  void AfterOneSecond(void (PiggyBankDebugCommand::*queue)()) {
    if (!Begin()) return;
    utils::SetTimeout(utils::EngineHelper::Instance(),
                      Action(this,
                             [this, queue] {
                               (this->*queue)();
                               // Cleared after the queueing, so commands given during the wait are
                               // ignored.
                               _isBusy = false;
                             }),
                      1);
  }

  template <class Message, class Published>
  void Publish(const std::string& fileName) {
    if (!Begin()) return;
    const std::string folder = JoinPath(Platform::Get<Folders>().StreamingAssets, "Debug/PiggyBank");
    utils::EngineHelper::Instance().StartRoutine(
        RunToEnd(debug::FakePushNotificationPublisher::PublishFakeFayeFromStreamingAssetsFile<Message, Published>(
            _dataRouter, JoinPath(folder, fileName))));
  }
  // Passes on each value that the inner routine yields, so its waits are kept, and clears the flag
  // once Step returns false. Takes publishing by value, so this coroutine's frame owns it.
  Routine RunToEnd(Routine publishing) {
    while (publishing.Step()) co_yield publishing.Current();
    _isBusy = false;
  }

  IPiggyBankModel& _piggyBanks = Inject<IPiggyBankModel>();
  INotificationsModel& _notifications = Inject<INotificationsModel>();
  slots::IGameModel& _games = Inject<slots::IGameModel>();
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  bool _isBusy = false;
};

// Nothing here uses this object by name. It exists for its construction at program start.
const debug::DebugCommandClass<PiggyBankDebugCommand> kCommands;

}  // namespace
}  // namespace qs::piggybank
