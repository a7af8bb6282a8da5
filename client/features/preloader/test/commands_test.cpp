/*
 * Tests the commands that finish or reset a start, and the queue that moves the loading bar. For
 * the commands, one scripted object implements the interfaces they branch on and appends its calls
 * to a string, so a single comparison covers both which calls were made and their order. The
 * application model, the persistent store and the application context come from a started client
 * stage. The queue tests need none of this: they keep the promises that the queue starts and
 * complete or fail them by hand.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "base/completion_source.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/application_model.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/device/application_context.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/account/authentication_service.h"
#include "client/features/account/user_model.h"
#include "client/features/marketing/deep_link_redirect_model.h"
#include "client/features/payments/testing/idle_payments_service.h"
#include "client/features/preloader/application_loaded_command.h"
#include "client/features/preloader/preloader_queue.h"
#include "client/features/preloader/reset_user_command.h"
#include "client/features/slots/catalogue/testing/empty_game_model.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/tutorials/testing/fake_tutorial_models.h"
#include "client/features/tutorials/tutorial_manager.h"
#include "client/gui/views/root_view_manager.h"

namespace qs::preloader {
namespace {

// Both links allow a redirect, but only ToGame makes CanRedirectToGame true.
enum class Link { None, ToFeature, ToGame };

// The defaults describe a returning player without a link or an open purchase, so a case names
// only what differs.
struct Player {
  bool IsNew = false;
  bool HasNextGenTutorial = false;
  bool HasTutorialGame = true;
  bool HasOpenPurchase = false;
  Link Waiting = Link::None;
};

// Fakes every dependency that the commands branch on, and records the calls it receives.
class Neighbours final : public Object,
                         public tutorials::FakeTutorialModel,
                         public tutorials::ITutorialManager,
                         public tutorials::IFtueNextGenModel,
                         public slots::EmptyGameModel,
                         public slots::ISlotGameLoader,
                         public marketing::IDeepLinkRedirectModel,
                         public payments::IdlePaymentsService,
                         public account::IUserModel,
                         public account::IAuthenticationService,
                         public views::IRootViewManager {
 public:
  using Interfaces =
      TypeList<ITutorialModel, ITutorialManager, IFtueNextGenModel, IGameModel, ISlotGameLoader, IDeepLinkRedirectModel,
               IPaymentsService, IUserModel, IAuthenticationService, IRootViewManager>;

  // Read on each call, so one instance can serve all cases.
  Player Is;
  // Entries end with a comma and a space, and so do the expected strings.
  std::string Calls;
  // Stays open until the test completes it, which shows whether a command waits for the lobby.
  CompletionSource<> Lobby;

  // The tile lookup multiplies its argument by ten, so this 7 becomes the "game 70" of the
  // expected calls.
  int GameConfigurationId() const override { return 7; }
  void ResetTutorial() override { Calls += "forget tutorial, "; }
  // A new player has seen nothing. A returning one has seen only the welcome popup, so asking
  // about another event would give a different answer.
  bool IsTutorialSeen(tutorials::TutorialEvent event) const override {
    return !Is.IsNew && event == tutorials::TutorialEvent::ShowWelcomeToGamePopup;
  }
  void OpenTutorialGame() override { Calls += "tutorial, "; }
  bool IsFeatureEnabled() const override { return Is.HasNextGenTutorial; }
  Game GetGameConfigurationWithTileId(int tileId) const override {
    // A null game sends even a new player to the lobby, as the last case of the first test shows.
    if (!Is.HasTutorialGame) return nullptr;
    const auto game = std::make_shared<api::init::GameTileConfiguration>();
    game->GameId = tileId * 10;
    return game;
  }
  void OpenGameFromAnotherLoader(int gameId) override { Calls += "game " + std::to_string(gameId) + ", "; }
  bool CanRedirect() const override { return Is.Waiting != Link::None; }
  bool CanRedirectToGame() const override { return Is.Waiting == Link::ToGame; }
  void TriggerRedirect() override { Calls += "follow link, "; }
  // A reported cancellation would add an exclamation mark, so "Opening tutorial game, " also
  // proves that report was false.
  void CancelRedirect(const std::string& reason, bool report) override { Calls += reason + (report ? "!, " : ", "); }
  void TryReportDeepLinkUnavailableError() override { Calls += "no link, "; }
  bool IsResumptionRequired() const override { return Is.HasOpenPurchase; }
  void ResetUser() override { Calls += "deactivate, "; }
  void ClearToken() override { Calls += "forget bearer, "; }
  Task<> OpenLobby() override {
    Calls += "lobby, ";
    return Lobby.GetTask();
  }

 private:
  // Makes an unexpected call fail the test with an exception. Because it is marked noreturn,
  // overrides with a result need no return statement.
  [[noreturn]] static void NotAsked() { throw InvalidOperationException("No command asks for this."); }
  using Texts = std::vector<std::string>;

  void CancelMissionsRedirect() override { NotAsked(); }
  void SetIsGameRedirectionAllowed(bool) override { NotAsked(); }
  std::vector<Game> Games() const override { NotAsked(); }
  Game GetGame(int) const override { NotAsked(); }
  void ExitGame() override { NotAsked(); }
  Task<> ExitGameAndOpenLobby() override { NotAsked(); }
  void ReloadGame() override { NotAsked(); }
  void OpenGame(int) override { NotAsked(); }
  Task<> InitializeAsync(Texts, Texts, CancellationToken) override { NotAsked(); }
  Task<std::shared_ptr<api::payments::ICatalogData>> ReloadCatalogsAsync(Texts, Texts, CancellationToken) override {
    NotAsked();
  }
  const std::string& PlatformAccountId() const override { NotAsked(); }
  Task<> RefreshUser(bool, bool, CancellationToken) override { NotAsked(); }
  collections::IBindableProperty<std::shared_ptr<api::shared::IPlayerExperience>>& UserExperience() override {
    NotAsked();
  }
  Task<std::string> GetToken(CancellationToken) override { NotAsked(); }
  Task<std::string> GetToken(bool, CancellationToken) override { NotAsked(); }
  views::RootViewState CurrentState() const override { NotAsked(); }
  void OpenGame() override { NotAsked(); }
  void OpenApplicationPreloader(std::string) override { NotAsked(); }
  void OpenPreloaderTransition() override { NotAsked(); }
  Task<> OpenGamePreloader(std::shared_ptr<const slots::GamePreloaderPayload>, bool) override { NotAsked(); }
  Task<> ExitGameWithoutPreloader() override { NotAsked(); }
  Task<> OpenLobbyPreloader() override { NotAsked(); }
};

// The commands with scripted dependencies and the core of a real client.
class CommandsTest : public testing::Test {
 protected:
  // The stage starts first, because its container supplies the real services. The commands are
  // resolved from a second container, where the fakes take the place of the client's own services.
  CommandsTest() {
    _stage.Start();
    _container->Instance(_neighbours).AsAllInterfaces();
    _container->Instance(_stage.Container().Resolve<app::IApplicationModel>());
    _container->Instance(_stage.Container().Resolve<app::IPersistentStoreModel>());
    _container->Instance(_stage.Container().Resolve<device::IApplicationContext>());
    // Binds just the two commands under test, by their names in the composition steps.
    for (const char* each : {"ApplicationLoadedCommand", "ResetUserCommand"}) app::BindSlot(*_container, each);
  }

  // Declared first and so destroyed last, after the container that holds services taken from it.
  app::ClientStage _stage;
  const std::shared_ptr<Neighbours> _neighbours = Make<Neighbours>();
  const std::shared_ptr<Container> _container = Make<Container>();
};

TEST_F(CommandsTest, LeadsEachPlayerToHisFirstScreen) {
  // For a returning player an open purchase outweighs a link to a game: the lobby opens and the
  // link is not followed. A new player goes to the tutorial game even with both, and the link is
  // cancelled. The next-gen tutorial or a missing tutorial game leads to the lobby instead.
  const struct {
    Player Is;
    const char* Calls;
  } cases[] = {
      {{}, "lobby, open, no link, "},
      {{.Waiting = Link::ToFeature}, "lobby, open, follow link, "},
      {{.Waiting = Link::ToGame}, "follow link, "},
      {{.HasOpenPurchase = true, .Waiting = Link::ToGame}, "lobby, open, "},
      {{.IsNew = true, .HasOpenPurchase = true, .Waiting = Link::ToGame}, "Opening tutorial game, tutorial, game 70, "},
      {{.IsNew = true, .HasNextGenTutorial = true}, "lobby, open, no link, "},
      {{.IsNew = true, .HasTutorialGame = false, .Waiting = Link::ToFeature}, "lobby, open, follow link, "},
  };
  for (const auto& each : cases) {
    _neighbours->Is = each.Is;
    _neighbours->Calls.clear();
    // A new source is needed, because the previous case has already completed the old one.
    _neighbours->Lobby = {};
    // Cleared for each case, so that the check below cannot pass on the result of an earlier one.
    _stage.Get<app::IApplicationModel>().SetApplicationInitialized(false);
    const Task<> loaded = _container->Resolve<IApplicationLoadedCommand>()->Execute();
    // Checked before the lobby task completes, so the command must set this without waiting for
    // the lobby.
    EXPECT_TRUE(_stage.Get<app::IApplicationModel>().IsAppInitialized());
    // The test itself adds this mark while the command is still waiting. Cases without it, such as
    // a link to a game, must finish without a lobby.
    if (!loaded.IsDone()) _neighbours->Calls += "open, ";
    _neighbours->Lobby.TrySetResult();
    loaded.Result();
    EXPECT_EQ(_neighbours->Calls, each.Calls);
  }
}

TEST_F(CommandsTest, ForgetsAsMuchOfThePlayerAsItIsAskedTo) {
  // The last case fixes an order that matters: the user is deactivated before the token is
  // forgotten, because that call still needs it.
  const std::pair<void (IResetUserCommand::*)(), const char*> cases[] = {
      {&IResetUserCommand::ResetApiToken, "forget bearer, "},
      {&IResetUserCommand::ResetUser, "forget tutorial, forget bearer, "},
      {&IResetUserCommand::ResetUserAndDeactivateAccount, "forget tutorial, deactivate, forget bearer, "},
  };
  auto& context = _stage.Get<device::IApplicationContext>();
  auto& store = _stage.Get<app::IPersistentStoreModel>();
  for (const auto& [reset, calls] : cases) {
    // Both copies are restored for each reset, so that each one has to remove them itself.
    context.SetApiToken("token");
    store.AddOrUpdateKeyAndValue("ApiToken", "token");
    _neighbours->Calls.clear();
    std::invoke(reset, _container->Resolve<IResetUserCommand>());
    EXPECT_EQ(_neighbours->Calls, calls);
    EXPECT_EQ(context.ApiToken(), std::nullopt);
    EXPECT_FALSE(store.ContainsKey("ApiToken"));
  }
}

// Starts three stages with one, two and one steps, so each test begins with the first step
// pending.
class PreloaderQueueTest : public testing::Test {
 protected:
  PreloaderQueueTest() {
    // Keeps a new promise for each started step, so the size of _started counts the steps begun so
    // far.
    const PromiseStarter step([this] { return _started.emplace_back(Make<Promise<>>()); });
    _queue->UpdateProgress = [this](float progress) { _progress = progress; };
    // Saves the count when the stage ends. A value of 1 shows that the callback ran before the
    // second stage started.
    _queue->Enqueue(0.2f, [this] { _startedWhenDone = _started.size(); }, {step});
    _queue->Enqueue(0.6f, {step, step});
    _queue->Enqueue(1, {step});
    _queue->StartLoading();
  }

  const std::shared_ptr<PreloaderQueue> _queue = Make<PreloaderQueue>();
  std::deque<std::shared_ptr<IPromise<>>> _started;
  std::size_t _startedWhenDone = 0;
  // Lies outside the bar's range, so a missing first update cannot go unnoticed.
  float _progress = -1;
};

TEST_F(PreloaderQueueTest, MovesTheBarFromMarkToMarkUntilAStepFails) {
  // The first stage begins and ends at its own mark, so the bar does not move until the second
  // stage.
  EXPECT_FLOAT_EQ(_progress, 0.2f);
  _started[0]->Dispatch();
  EXPECT_EQ(_startedWhenDone, 1u);
  // Half of the first of two equal steps is a quarter of the stage: 0.2 + 0.25 * 0.4 = 0.3.
  _started.at(1)->ReportProgress(0.5f);
  EXPECT_FLOAT_EQ(_progress, 0.3f);
  _started[1]->Dispatch();
  // One of two steps is half of the stage: 0.2 + 0.5 * 0.4 = 0.4.
  EXPECT_FLOAT_EQ(_progress, 0.4f);
  _started.at(2)->ReportFail(std::make_exception_ptr(Exception("broken")));
  EXPECT_EQ(_queue->PromiseSequence()->State(), PromiseState::Failed);
  // One step of the first stage and two of the second have started. The failure keeps the last
  // stage from starting its own.
  EXPECT_EQ(_started.size(), 3u);
}

TEST_F(PreloaderQueueTest, StartsNothingOnceItIsDisposed) {
  // The first step is still pending here, so completing it afterwards would start the second stage
  // if the group were still active.
  _queue->Dispose();
  _started[0]->Dispatch();
  EXPECT_EQ(_started.size(), 1u);
  EXPECT_EQ(_queue->PromiseSequence(), nullptr);
}

}  // namespace
}  // namespace qs::preloader
