#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/analytics/loading_funnel_insights_model.h"
#include "client/core/app/background_restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/network/push/messaging_model.h"
#include "client/features/charms/charms_assets_preload_command.h"
#include "client/features/charms/charms_characters_download_manager.h"
#include "client/features/crash/crash_tutorial_preload_command.h"
#include "client/features/lobby/impl/lobby_model.h"
#include "client/features/lobby/impl/lobby_preload_command.h"
#include "client/features/lobby/ui/lobby_presenter.h"
#include "client/features/lobby/ui/lobby_view.h"
#include "client/features/slots/meta/slot_meta_provider.h"
#include "client/features/slots/player/testing/scripted_player.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/root_view_manager.h"
#include "engine/assets/assets.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::lobby {
namespace {

// Records what the lobby's frame asks of others.
struct FrameNeighbours final : Object,
                               charms::ICharmsAssetsPreloadCommand,
                               charms::ICharmsCharactersDownloadManager,
                               crash::ICrashTutorialPreloadCommand {
  using Interfaces =
      TypeList<ICharmsAssetsPreloadCommand, ICharmsCharactersDownloadManager, ICrashTutorialPreloadCommand>;

  void Execute() override { Calls += "crash tutorial, "; }
  void ExecuteAndForget() override { Calls += "charms, "; }
  void UnloadAllCharmsCharacters() override { Calls += "unload, "; }

  // One string serves all three interfaces, so the order between them can be checked too.
  std::string Calls;
};

TEST(LobbyModelTest, ForgetsTheLastGameOfAFormerAccount) {
  const auto container = Make<Container>();
  const auto account = Make<account::FakeUserService>();
  container->Instance(account).As<account::IUserService>();
  const auto lobby = container->Create<LobbyModel>();
  lobby->Initialize();
  lobby->SetLastPlayedGameId(7);
  lobby->Reset();
  // Reset by itself must keep the game. Only the change of user that follows clears it.
  EXPECT_EQ(lobby->LastPlayedGameId(), 7);
  account->UserChanged();
  EXPECT_EQ(lobby->LastPlayedGameId(), std::nullopt);
}

TEST(LobbyPresenterTest, RestartsTheMusicWhenThePlayerIsBackAtTheRoot) {
  app::ClientStage stage;
  const auto around = Make<FrameNeighbours>();
  // The override has to be in place before StartToLobby, because the first calls are expected
  // during the start.
  stage.Container().Instance(around).AsAllInterfaces().Override();
  const auto music = GrowData<audio::AudioConfig>();
  music->AudioClip = Make<AudioClip>("tune", 1, 64, std::vector(640, 0.5f));
  music->Loop = true;
  const auto lobby = GrowTemplate<LobbyView>();
  lobby->Add<audio::IdleMusicPlayer>().MusicClip = music;
  Assets::Current().BuiltIn().Add("LobbyView", lobby);
  stage.StartToLobby();
  stage.Wait(1);
  // Only the beginning is compared, so further calls after these two would not matter.
  EXPECT_THAT(around->Calls, testing::StartsWith("crash tutorial, charms, "));

  auto& audio = stage.Get<audio::IAudioManager>();
  auto& states = stage.Get<app::IUIStateModel>();
  // Silence and an empty record are the baseline. Whatever plays or is recorded from here on comes
  // from the two state changes below.
  audio.StopAllSounds();
  around->Calls.clear();
  states.UpdateState(app::UIState::Profile, true);
  // Opening the profile must neither start the music nor unload anything. Both belong to the way
  // back.
  EXPECT_FALSE(audio.IsPlaying(music->PlayingPath()));
  EXPECT_EQ(around->Calls, "");
  states.UpdateState(app::UIState::Profile, false);
  EXPECT_TRUE(audio.IsPlaying(music->PlayingPath()));
  EXPECT_EQ(around->Calls, "unload, ");
}

struct LatePushChannel final : Object, network::push::IMessagingModel {
  void Connect() override {}
  void Disconnect() override {}
  bool IsConnectedAndSubscribed() const override { return IsConnected; }

  bool IsConnected = false;
};

TEST(LobbyPresenterTest, ReportsTheLobbyReadyOnceThePushChannelIsConnected) {
  // If the channel is connected at first, the report is there from the start and both later counts
  // are 1. Otherwise the count is 0 after the event with false and 1 after the event with true.
  for (const bool isConnectedAtFirst : {true, false}) {
    SCOPED_TRACE(isConnectedAtFirst);
    app::ClientStage stage;
    const auto channel = Make<LatePushChannel>();
    channel->IsConnected = isConnectedAtFirst;
    // The presenter alone gets this channel.
    stage.Container().Instance(channel).As<network::push::IMessagingModel>().OnlyInto<LobbyPresenter>();
    const auto reportsAfter = [&](bool isConnected) {
      // The event carries the new state as its argument, while IsConnected keeps the value it had
      // at the start.
      channel->OnConnectedAndSubscribed(isConnected);
      stage.Wait(1);
      // Counts since the start and not since the last call, so a second report after the event
      // with true would show up as 2. Entries under the longer name are subtracted: two against
      // one give 1.
      return stage.Logged("lobby_ready").size() - stage.Logged("lobby_ready_for_crms").size();
    };
    stage.StartToLobby();
    EXPECT_EQ(reportsAfter(false), isConnectedAtFirst ? 1u : 0u);
    EXPECT_EQ(reportsAfter(true), 1u);
  }
}

struct PreloadWatch final : Object,
                            app::IBackgroundRestartManager,
                            analytics::ILoadingFunnelInsightsModel,
                            slots::ISlotMetaProvider {
  using Interfaces = TypeList<IBackgroundRestartManager, ILoadingFunnelInsightsModel, ISlotMetaProvider>;
  using Outcome = std::shared_ptr<IPromise<>>;

  void BlockRestartInBackground() override { Calls += "block, "; }
  // Ends without a separator because it is expected last. A call after it would be joined on
  // directly and break the comparison.
  void UnblockRestartInBackground() override { Calls += "unblock"; }
  void StartTracking(const std::string& source) override { Calls += source + ", "; }
  void StopTracking(const std::string&, bool success, const std::string& message, float) override {
    // An empty message after a success gives "success, ". After a failure, the message follows the
    // colon.
    Calls += (success ? "success" : "failure: ") + message + ", ";
  }
  // The members that throw make a test fail loudly if the command starts to use them.
  Outcome TrackEvent(Outcome, const std::string&) override { throw Exception("Not needed."); }
  Outcome TrackEvent(const std::function<Outcome()>&, const std::string&) override { throw Exception("Not needed."); }
  std::shared_ptr<slots::ISlotMetaCounter> GetCounter(const std::string&, const std::string&) override {
    throw Exception("Not needed.");
  }
  void RefreshCounters() override { ++CounterRefreshes; }

  std::string Calls;
  int CounterRefreshes = 0;
};

// The command has started, and waits for the game to be destroyed.
class LobbyPreloadTest : public testing::Test {
 protected:
  LobbyPreloadTest() {
    _stage.Container().Instance(_watch).AsAllInterfaces().OnlyInto<LobbyPreloadCommand>();
    _stage.StartToLobby();
    // The answer must be set before the command runs, as its balance of 900 is what the first test
    // looks for in the wallet.
    _stage.Backend().Answer("POST /api/game_updates", {.Body = R"({"user": {"balance": 900, "update_version": 9}})"});
    // With this in place the destruction stays pending until a test completes it, which lets the
    // tests look at the command halfway.
    _game->Destruction.emplace();
    _stage.Get<slots::IUnifiedPlayer>().SetSpecificPlayer(_game);
    _preload = _stage.Container().Resolve<ILobbyPreloadCommand>()->Execute(true);
    _stage.Wait(1);
  }

  app::ClientStage _stage;
  const std::shared_ptr<PreloadWatch> _watch = Make<PreloadWatch>();
  const std::shared_ptr<slots::ScriptedPlayer> _game = Make<slots::ScriptedPlayer>();
  // A finished task as the initial value, replaced in the constructor once the stage is up.
  Task<> _preload = Task<>::FromResult();
};

TEST_F(LobbyPreloadTest, RefreshesTheModelsWhileTheGameIsDestroyed) {
  EXPECT_TRUE(_game->IsDestroyed);
  // Neither the outcome nor "unblock" may appear yet, as the destruction is still pending.
  EXPECT_EQ(_watch->Calls, "block, Lobby Preloader, ");
  for (const char* route : {"GET /api/games", "POST /api/missions", "POST /api/rewards/uncollected"}) {
    // One request comes from the start of the client and the second from the command.
    EXPECT_EQ(_stage.Backend().Sent(route).size(), 2u) << route;
  }
  EXPECT_EQ(_watch->CounterRefreshes, 1);
  const std::string update = _stage.Backend().Sent("POST /api/game_updates").back().Body;
  for (const char* part : {"user_info=true", "bonus=true", "jackpots=true", "game_categories=true"}) {
    EXPECT_THAT(update, testing::HasSubstr(part));
  }
  EXPECT_EQ(_stage.Get<wallet::ICoinWalletModel>().DisplayBalance().Value(), 900);

  _game->Destruction->TrySetResult();
  _stage.WaitUntil([&] { return _preload.IsDone(); });
  // The tracking ends before restarts are allowed again.
  EXPECT_EQ(_watch->Calls, "block, Lobby Preloader, success, unblock");
}

TEST_F(LobbyPreloadTest, OpensTheLobbyAlsoIfTheGameCannotBeDestroyed) {
  // The exception must not reach the outcome: the expected calls are the same as after a normal
  // destruction.
  _game->Destruction->TrySetException(std::make_exception_ptr(IoException("stuck")));
  _stage.WaitUntil([&] { return _preload.IsDone(); });
  EXPECT_EQ(_watch->Calls, "block, Lobby Preloader, success, unblock");
}

TEST_F(LobbyPreloadTest, DoesNotOpenTheLobbyOverASoftRestart) {
  // The stalled answer holds the restarted client in its preloader, so the old command finishes in
  // the middle of the restart.
  _stage.Backend().AnswerOnce("POST /api/init", {.Fault = Mishap::Stall});
  _stage.Restart();
  _stage.Wait(2);
  _game->Destruction->TrySetResult();
  EXPECT_TRUE(_preload.IsCancelled());
  // Had the old command gone on after its wait, it would have put the lobby over the preloader.
  EXPECT_EQ(_stage.Get<views::IRootViewManager>().CurrentState(), views::RootViewState::ApplicationPreloader);
  // Restarts must be unblocked after a cancellation too. What was tracked before that is left open
  // here.
  EXPECT_THAT(_watch->Calls, testing::EndsWith("unblock"));
}

}  // namespace
}  // namespace qs::lobby
