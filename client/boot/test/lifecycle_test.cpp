/*
 * Tests how the client starts, goes to the background, returns, refreshes what the player owns and
 * sets up monitoring. LifecycleTest::Compose() binds fakes for the backend and the features, adds
 * the real services from their composition slots and then initialises the models. The fakes write
 * what is asked of them into World::Made, so a test compares whole sequences of calls, and Take()
 * empties the list between two steps. A game update stays pending until AnswerUpdate(), which
 * separates what follows a request from what follows its answer. Step() and Wait() move the frames
 * and the clock on.
 */
#include <gmock/gmock.h>

#include "api/bonuses/records.h"
#include "api/init/records.h"
#include "base/completion_source.h"
#include "base/enum_name.h"
#include "base/promise_utils.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/analytics/analytics_model.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/account_status_exception.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/application_core_services_refresh_command.h"
#include "client/core/app/application_model.h"
#include "client/core/app/foreground_service.h"
#include "client/core/app/testing/fake_catalog_reload_manager.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/device/application_context.h"
#include "client/core/device/testing/fake_application_context.h"
#include "client/core/monitoring/test/monitoring_test.h"
#include "client/core/network/data_router.h"
#include "client/core/network/meridial_service.h"
#include "client/core/network/missed_responses.h"
#include "client/core/network/network_reachability.h"
#include "client/core/network/push/messaging_model.h"
#include "client/core/network/push/vantor_websocket_service.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/utils/timing/time.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/fly_ins/testing/fake_collection_animation_model.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/slots/tolvar/custom_tolvar_asset_pack_provider.h"
#include "client/features/wallet/refresh_wallet_command.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/view_layer.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::app {
namespace {

using api::init::IInitData;
using api::init::InitData;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using views::ViewDefinitions;
using views::ViewLayerNames;

using Calls = std::vector<std::string>;

// Fakes the backend and the features that get refreshed. The test decides when a game update completes.
class World final : public Object,
                    public device::FakeApplicationContext,
                    public network::IMeridialService,
                    public network::INetworkReachability,
                    public network::IMissedResponses,
                    public network::push::IMessagingModel,
                    public analytics::IAnalyticsModel,
                    public analytics::IInteractionAnalyticsModel,
                    public bonuses::IBonusService,
                    public missions::FakeMissionsModel,
                    public slots::FakeUnifiedPlayer {
 public:
  utils::ITime& ServerTime() override { return Clock; }
  Task<std::shared_ptr<IInitData>> Init(std::string host, std::string version, std::string client, Payload payload,
                                        CancellationToken) override {
    std::string call = "init " + host + " " + version + " " + client;
    for (const auto& [name, value] : payload) call += " " + name + "=" + value;
    Made.push_back(call);
    return Task<std::shared_ptr<IInitData>>::FromResult(Answer);
  }
  Task<std::shared_ptr<api::init::IGameUpdate>> GameUpdateCall(api::init::GameUpdateRequest request,
                                                               CancellationToken) override {
    // Bonuses and uncollected rewards are fetched by calls of their own, so an update that also
    // asked for them would fetch them twice.
    EXPECT_TRUE(request.User && !request.Bonuses && !request.UncollectedRewards);
    Made.push_back("update");
    // Requests made before the next AnswerUpdate() share this one pending task.
    return Update.GetTask();
  }
  Task<> DeactivatePlatformAccount(CancellationToken) override { return Task<>::FromResult(); }
  void ResetApiToken() override {}

  bool IsInternetReachable() const override { return true; }
  void Connect() override { Made.push_back("connect"); }
  void Disconnect() override { Made.push_back("disconnect"); }
  bool IsConnectedAndSubscribed() const override { return false; }

  void LogApplicationBackgrounded() override { Logged.push_back("backgrounded"); }
  void LogApplicationForegrounded() override { Logged.push_back("foregrounded"); }
  // Start and stop go into the same list as the backend calls, so a test can see what happened
  // inside a recording and what came after it.
  void StartRecording(const std::string& action, std::source_location) override { Made.push_back("record " + action); }
  void StopRecording() override { Made.push_back("stop"); }

  using BonusPtr = std::shared_ptr<api::bonuses::IBonus>;
  BonusPtr GetBonus(const std::string&, const std::string&) const override { return nullptr; }
  BonusPtr FirstOfKind(bonuses::BonusKindTest, const std::string&) const override { return nullptr; }
  std::vector<BonusPtr> All() const override { return {}; }
  bool IsUpToDate() const override { return true; }
  // Throwing turns a call that no test expects into an exception instead of a plausible answer.
  CollectTask CollectBonuses(std::vector<std::string>, CancellationToken) override { throw Exception("not used"); }
  CollectTask CollectStored(BonusPtr, CancellationToken) override { throw Exception("not used"); }
  Task<std::shared_ptr<api::bonuses::ISkipCooldownResponse>> SkipCooldown(std::string, CancellationToken) override {
    throw Exception("not used");
  }
  Task<std::shared_ptr<api::bonuses::IBonusesStatusResponse>> RefreshBonuses(CancellationToken) override {
    Made.push_back("bonuses");
    return Task<std::shared_ptr<api::bonuses::IBonusesStatusResponse>>::FromResult(nullptr);
  }
  Task<> GetMissions() override {
    Made.push_back("missions");
    return Task<>::FromResult();
  }
  bool IsPlaying() const override { return IsInSlotGame; }

  // Returns the calls made since the last Take() and leaves the list empty, so each expectation
  // covers a single step.
  Calls Take() { return std::exchange(Made, {}); }
  // The source is replaced before the old one is completed. If the answer triggers another update,
  // that one gets a fresh pending task and not the finished one. The result is null, so code that
  // waits for it may not rely on its content.
  void AnswerUpdate() { std::exchange(Update, {}).TrySetResult(nullptr); }

  utils::Time Clock;
  std::shared_ptr<IInitData> Answer = std::make_shared<InitData>();
  CompletionSource<std::shared_ptr<api::init::IGameUpdate>> Update;
  // Logged is kept apart, so the messages about leaving and returning do not mix with the
  // sequences in Made.
  Calls Made, Logged;
  bool IsInSlotGame = false;
};

// Marks the moment at which the balance would be fetched; the tests look for "wallet" to see
// whether that was done, held back or repeated.
class WalletCommand final : public Object, public wallet::IRefreshWalletCommand {
 public:
  void Execute() override { _world.Made.push_back("wallet"); }

 private:
  World& _world = Inject<World>();
};

// The promise is already fulfilled, so whoever waits for the rewards goes on at once and only the
// order of the calls matters.
class RewardsCommand final : public Object, public rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand {
 public:
  std::shared_ptr<IPromise<>> Execute() override {
    _world.Made.push_back("rewards");
    return FulfilledPromise();
  }

 private:
  World& _world = Inject<World>();
};

// Reports a connection and ignores the rest. The "connect" and "disconnect" that the tests expect
// come from World, as the messaging model.
class PushChannel final : public Object, public network::push::IVantorWebsocketService {
 public:
  void Initialize(std::shared_ptr<api::init::IWebSocketConfiguration>) override {}
  void Dispose() override {}
  network::push::LogLevel LogLevel() const override { return {}; }
  void SetLogLevel(network::push::LogLevel) override {}
  void Connect() override {}
  void Disconnect() override {}
  bool IsConnected() const override { return true; }
  Task<> SubscribeToChannel(std::string, CancellationToken) override { return Task<>::FromResult(); }
};

// Only a refresh is recorded. Reading the data throws, because these tests supply none.
class PiggyBanks final : public Object, public piggybank::IPiggyBankModel {
 public:
  bool IsAvailable() const override { return true; }
  piggybank::IPiggyBanksReader& PiggyBankData() override { throw InvalidOperationException("not here"); }
  std::shared_ptr<IPromise<>> Startup() override { return FulfilledPromise(); }
  std::shared_ptr<IPromise<>> Refresh() override {
    _world.Made.push_back("piggy banks");
    return FulfilledPromise();
  }

 private:
  World& _world = Inject<World>();
};

// Pretends that one view is open and that one layer is occupied, both set directly by the test. An
// empty Layer means that no popup is showing.
class OpenViews final : public views::RecordingViewManager {
 public:
  // Compares addresses, so View must point at the catalogue's own definition; an equal copy would
  // not count as open.
  bool IsViewOpen(const views::ViewDefinition& definition) const override { return &definition == View; }
  bool HasViewOnLayer(const std::string& layerId) const override { return layerId == Layer; }

  const views::ViewDefinition* View = nullptr;
  std::string Layer;
};

// Stands for all layers and their manager.
class Layer final : public Object, public views::IViewManager, public views::IViewLayer {
 public:
  // The same object comes back whatever id is asked for, so raising AllViewsRemoved on it reaches
  // the listeners of each layer. The cast is needed because the interface returns a mutable layer
  // from a const method.
  views::IViewLayer& GetLayer(const std::string&) const override { return const_cast<Layer&>(*this); }
  const std::vector<views::IViewLayer*>& Layers() const override { throw Exception("not used"); }
  std::shared_ptr<views::ViewListener> OpenView(std::shared_ptr<const views::ViewDefinition>,
                                                std::shared_ptr<views::IPayloadInjector>) override {
    throw Exception("not used");
  }
  views::IManagedView* GetView(const views::ViewDefinition&) const override { return nullptr; }
  views::IManagedView* GetViewInFocus() const override { return nullptr; }
  std::shared_ptr<views::ViewListener> OpenPreviousView() override { return nullptr; }
  std::shared_ptr<views::ViewListener> OpenPreviousView(views::IManagedView&) override { return nullptr; }
  void ClearHistoryLayer(const std::string&) override {}
  const std::string& LayerId() const override { return _id; }
  views::IManagedView* CurrentView() const override { return nullptr; }
  bool HasFocus() const override { return false; }
  bool IsFocusIgnored() const override { return false; }
  bool HasView() const override { return false; }
  void ClearLayer() override {}

 private:
  const std::string _id;
};

// Holds the start back until the test completes Loading. From then on the override also counts as
// supported, and the pack's id can go into the init call.
class CustomAssetPack : public Object, public slots::tolvar::ICustomTolvarAssetPackProvider {
 public:
  bool IsOverrideMeridialConfigSupported() const override { return Loading.GetTask().IsDone(); }
  const std::string& AssetPackId() const override { return _id; }
  Task<> WaitForConfigLoading() override { return Loading.GetTask(); }

  CompletionSource<> Loading;

 private:
  const std::string _id = "pack7";
};

struct NoAssetPack final : CustomAssetPack {
  // Ends the wait at once although Loading is never completed. IsOverrideMeridialConfigSupported()
  // therefore stays false and the init call names no pack.
  Task<> WaitForConfigLoading() override { co_return; }
};

class LifecycleTest : public testing::Test {
 protected:
  ~LifecycleTest() override { _world->Update = {}; }  // a task waiting for it keeps the world alive

  // A test that needs another provider or a Java field must set it up before this call, because
  // the services are created and initialised here. A provider bound earlier with Override() wins
  // over the NoAssetPack bound below.
  void Compose() {
    Container& container = _stage.Container();
    // Rewards in flight hold the wallet back, so the tests begin with none and switch this on
    // where it matters.
    _flights->CanFly = false;
    container.Instance(std::make_shared<ApplicationConfigurationStorage>(
        ApplicationConfigurationStorage{.MeridialHost = "https://a.test", .ClientType = device::ClientType::Premium}));
    container.Instance(Self(&_stage.Engine().GetScene().Create("Engine").Add<utils::VirtualEngine>()))
        .As<utils::IVirtualEngine>();
    // One World serves all of these interfaces, so calls to different services end up in a single
    // ordered list.
    container.Instance(_world)
        .As<device::IApplicationContext, network::IMeridialService, network::IMissedResponses,
            network::INetworkReachability, network::push::IMessagingModel, analytics::IAnalyticsModel,
            analytics::IInteractionAnalyticsModel, bonuses::IBonusService, missions::IMissionsModel,
            slots::IUnifiedPlayer>();
    container.Bind<NoAssetPack>().As<slots::tolvar::ICustomTolvarAssetPackProvider>();
    container.Bind<WalletCommand>().As<wallet::IRefreshWalletCommand>();
    container.Bind<RewardsCommand>().As<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
    container.Bind<PushChannel>().As<network::push::IVantorWebsocketService>();
    container.Bind<PiggyBanks>().As<piggybank::IPiggyBankModel>();
    container.Instance(_views).As<views::IQuellstarViewManager>();
    container.Instance(_layer).As<views::IViewManager>();
    container.Instance(_flights).As<effects::ICollectionAnimationModel>();
    container.Instance(_states).As<IUIStateModel>();
    container.Bind<FakeCatalogReloadManager>().As<ICatalogReloadManager>();
    // These slots bring the real services under test, which find the fakes bound above in the same
    // container.
    for (const char* slot : {"DataRouterService", "ApplicationCoreServicesRefreshCommand", "SystemInfoProvider",
                             "ApplicationModel", "CatchUp", "NetworkReachabilityService", "ForegroundService"}) {
      BindSlot(container, slot);
    }
    Composition::Initialize(container);
    _stage.Step();
  }

  IApplicationModel& Model() { return _stage.Container().Get<IApplicationModel>(); }
  network::IDataRouterService& Router() { return _stage.Container().Get<network::IDataRouterService>(); }

  // Publishes init data as if the backend had answered a start. The buffer is in seconds, and the
  // second argument is the player's value in the push channel experiment.
  void PublishInitData(float bufferTime = 0, const char* manualHandling = "") {
    auto parameter = std::make_shared<api::init::FloatFeatureFlagParameter>();
    parameter->Name = "buffer_time";
    parameter->Value = bufferTime;
    // The flag itself says "disabled", yet the buffer still takes effect in the tests below: what
    // counts is the parameter, not the flag's value.
    const auto flag = std::make_shared<api::init::FeatureFlag>(
        api::init::FeatureFlag{.Name = "feature_foreground_buffer", .Value = "disabled", .Parameters = {parameter}});
    const auto test = std::make_shared<api::init::AbTest>(
        api::init::AbTest{.ExperimentName = "websocket_manual_handling", .Value = manualHandling});
    auto settings = std::make_shared<api::init::Settings>();
    settings->FeatureFlags = {flag};
    auto data = std::make_shared<InitData>();
    data->AbTesting = {test};
    data->Settings = settings;
    Router().Publish<IInitData>(data);
  }
  // Both changes come within one frame, so no time passes in the background and the refresh can
  // only be due to the return itself.
  void LeaveAndReturn() {
    _stage.Engine().Pause(true);
    _stage.Engine().Pause(false);
  }

  Stage _stage;
  const std::shared_ptr<World> _world = Make<World>();
  const std::shared_ptr<OpenViews> _views = Make<OpenViews>();
  const std::shared_ptr<Layer> _layer = Make<Layer>();
  const std::shared_ptr<effects::FakeCollectionAnimationModel> _flights = Make<effects::FakeCollectionAnimationModel>();
  const std::shared_ptr<FakeUIStateModel> _states = Make<FakeUIStateModel>();
};

TEST_F(LifecycleTest, StartsWithTheBackendOnceTheAssetPackIsKnown) {
  const auto pack = Make<CustomAssetPack>();
  _stage.Container().Instance(pack).As<slots::tolvar::ICustomTolvarAssetPackProvider>().Override();
  // Has to precede Compose(), because SystemInfoProvider reads the version once, in its
  // constructor.
  _stage.Platform().Java->SetField("android.os.Build$VERSION", "SDK_INT", 33);
  Compose();
  const auto start = Model().Startup();
  // The id of the pack is part of the init call, so nothing may be sent while the pack is unknown.
  EXPECT_THAT(_world->Made, IsEmpty());
  pack->Loading.TrySetResult();
  // No frame passes between the two lines: the fake backend answers at once, so the start finishes
  // within TrySetResult().
  ASSERT_TRUE(start.IsDone());
  EXPECT_EQ(start.Failure(), nullptr);
  EXPECT_THAT(_world->Made, ElementsAre("init https://a.test 1.0.0 Android_Premium tolvar_game_asset=pack7 "
                                        "android_api_level=33"));
}

TEST_F(LifecycleTest, KeepsABlockedPlayerOut) {
  Compose();
  auto account = std::make_shared<api::init::AccountStatus>(api::init::AccountStatus{.DisplayText = "until May"});
  const auto startWith = [&](bool isBlocked) {
    // Each start gets its own copy. Changing the shared object would also block the account in the
    // answer that was given before.
    account = std::make_shared<api::init::AccountStatus>(*account);
    account->Blocked = isBlocked;
    auto data = std::make_shared<InitData>();
    data->AccountStatus = account;
    _world->Answer = data;
    return Model().Startup();
  };
  EXPECT_EQ(startWith(false).Failure(), nullptr);
  EXPECT_THAT(_world->Take(), ElementsAre("init https://a.test 1.0.0 Android_Premium")) << "Java knows no version";
  try {
    startWith(true).Result();
    FAIL();
  } catch (const AccountStatusException& failure) {
    // Compares pointers: the exception must carry the very status from the answer, with the text
    // to be shown to the player.
    EXPECT_EQ(failure.AccountStatus, account);
  }
}

TEST_F(LifecycleTest, SetsTheDeviceUpAndTellsWhenThePlayerLeaves) {
  Compose();
  const FakeDevice& device = *_stage.Platform().Device;
  EXPECT_EQ(device.Sleep, IDevice::kNeverSleep);
  EXPECT_EQ(device.TargetFrameRate, 30);
  EXPECT_EQ(device.VsyncCount, 0);

  auto& engine = _stage.Container().Get<utils::IVirtualEngine>();
  // Only real changes count. The first false follows no pause and the second true repeats the
  // first, so four events give one "backgrounded" and one "foregrounded".
  for (const bool isPaused : {false, true, true, false}) engine.OnPause(isPaused);
  EXPECT_THAT(_world->Logged, ElementsAre("backgrounded", "foregrounded"));

  const auto settings = std::make_shared<api::init::Settings>(
      api::init::Settings{.TermsAndConditionsUrl = "https://terms.test", .PrivacyPolicyUrl = "https://privacy.test"});
  Router().Publish<api::init::ISettings>(settings);
  EXPECT_EQ(Model().TermsAndConditionsUrl(), "https://terms.test");
  EXPECT_EQ(Model().PrivatePolicyUrl(), "https://privacy.test");
}

TEST_F(LifecycleTest, QuitsAfterASecondEvenWhileTheGameStandsStill) {
  Compose();
  // Frozen game time shows that the delay runs on real time. At 0.9 seconds the client is still
  // there, at 0.9 + 0.2 = 1.1 it has quit.
  _stage.Engine().SetTimeScale(0);
  Model().QuitApplication();
  _stage.Wait(0.9f);
  EXPECT_FALSE(_stage.Engine().HasQuit());
  _stage.Wait(0.2f);
  EXPECT_TRUE(_stage.Engine().HasQuit());
}

TEST_F(LifecycleTest, RefreshesAfterTheBufferOfTheLastReturn) {
  Compose();
  auto& service = _stage.Container().Get<IForegroundService>();
  LeaveAndReturn();
  _stage.Wait(1);
  EXPECT_THAT(_world->Take(), IsEmpty()) << "the backend has not answered yet";

  // With a buffer of 5.5 seconds, the first return would refresh at 5.5. The second return comes
  // at 5 and starts the buffer anew, so the refresh is due at 10.5: nothing has happened at 10,
  // and it is done at 11.
  PublishInitData(5.5f);
  EXPECT_TRUE(service.Enabled());
  LeaveAndReturn();
  EXPECT_THAT(_world->Take(), ElementsAre("record QS_ApplicationBackground", "stop"));
  _stage.Wait(5);
  LeaveAndReturn();
  // Drops the recording of the second departure, so that the next check sees only what the buffer
  // lets through.
  _world->Take();
  _stage.Wait(5);
  EXPECT_THAT(_world->Take(), IsEmpty());
  _stage.Wait(1);
  // There is no "wallet" in this list because the game update has not been answered; the balance
  // is only fetched after that.
  EXPECT_THAT(_world->Take(), ElementsAre("bonuses", "update", "rewards", "missions"));

  LeaveAndReturn();
  _world->Take();
  // The reset comes while a refresh is pending. The wait of 6 seconds is longer than the buffer,
  // so both a surviving timer and a reaction to the next return would show up, and so would a new
  // recording.
  Composition::Reset(_stage.Container());
  EXPECT_FALSE(service.Enabled());
  LeaveAndReturn();
  _stage.Wait(6);
  EXPECT_THAT(_world->Take(), IsEmpty());
}

TEST_F(LifecycleTest, ClosesThePushChannelInTheBackgroundOnlyInTheExperiment) {
  Compose();
  // A negative buffer, like the 0 further down, puts the refresh off by no more than two frames.
  PublishInitData(-1, "enabled");
  LeaveAndReturn();
  // The channel closes as soon as the client is left, before the recording, but it opens again
  // only with the refresh, which is why "connect" is in the next list.
  EXPECT_THAT(_world->Take(), ElementsAre("disconnect", "record QS_ApplicationBackground", "stop"));
  _stage.Step(2);
  EXPECT_THAT(_world->Take(), ElementsAre("connect", "bonuses", "update", "rewards", "missions"));

  // The value must be exactly "enabled": a longer text that merely begins with it leaves the
  // channel open, so neither "disconnect" nor "connect" appears.
  PublishInitData(0, "enabled_later");
  LeaveAndReturn();
  _stage.Step(2);
  EXPECT_THAT(_world->Take(),
              ElementsAre("record QS_ApplicationBackground", "stop", "bonuses", "update", "rewards", "missions"));
}

TEST_F(LifecycleTest, LeavesTheCountersToPopupsAndTheBalanceToGames) {
  Compose();
  const auto command = _stage.Container().Resolve<IApplicationCoreServicesRefreshCommand>();
  // Throws away what the command itself asks for and returns only what the answered game update
  // sets off, which is the wallet or nothing.
  const auto refresh = [&] {
    command->Execute();
    _world->Take();
    _world->AnswerUpdate();
    return _world->Take();
  };
  EXPECT_THAT(refresh(), ElementsAre("wallet"));
  _views->Layer = ViewLayerNames::PopupsUpper;
  EXPECT_THAT(refresh(), IsEmpty());
  _views->Layer = ViewLayerNames::Popups;
  EXPECT_THAT(refresh(), IsEmpty());
  _views->View = &*ViewDefinitions::UncollectedPersistenceRewards;
  // This one view is an exception: the wallet is refreshed while it is open, although the popup
  // layer is still occupied.
  EXPECT_THAT(refresh(), ElementsAre("wallet"));

  _views->View = nullptr;
  // Leaves a wallet refresh owing, because the popup layer is occupied. It is made up for one
  // frame after the layer has emptied.
  refresh();
  _views->Layer.clear();
  _stage.Step();
  EXPECT_THAT(_world->Take(), ElementsAre("wallet")) << "once the popup has closed";

  // The layers are empty now, yet the refresh waits as long as rewards can fly, here for five
  // frames, and follows one frame after that ends.
  _flights->CanFly = true;
  _layer->AllViewsRemoved();
  _stage.Step(5);
  EXPECT_THAT(_world->Take(), IsEmpty()) << "what flies is counted when it lands";
  _flights->CanFly = false;
  _stage.Step();
  EXPECT_THAT(_world->Take(), ElementsAre("wallet")) << "every popup may have been replaced before its rewards flew";

  // Plays a chain of three popups, each opening shortly after the last one closed. One frame
  // without a popup is not enough to release the wallet, so the gaps in the chain stay quiet.
  for (int popup = 0; popup < 3; ++popup) {
    _layer->AllViewsRemoved();
    _stage.Step();
    EXPECT_THAT(refresh(), IsEmpty()) << "the next popup of a chain may follow";
    _views->Layer = ViewLayerNames::Popups;
    _stage.Step(5);
    EXPECT_THAT(_world->Take(), IsEmpty());
    _views->Layer.clear();
  }
  _layer->AllViewsRemoved();
  // The second frame without a new popup ends the chain. The three refreshes held back in the loop
  // come out as a single one.
  _stage.Step(2);
  EXPECT_THAT(_world->Take(), ElementsAre("wallet")) << "none has followed the last one";

  Model().SetApplicationInitialized(true);
  // During a slot game only the update, which would change the balance, is held back; bonuses,
  // rewards and missions are fetched at once. Waiting 5 seconds does not release it, but one frame
  // after the game does.
  _world->IsInSlotGame = true;
  command->Execute();
  EXPECT_THAT(_world->Take(), ElementsAre("bonuses", "rewards", "missions"));
  _stage.Wait(5);
  EXPECT_THAT(_world->Take(), IsEmpty());
  _world->IsInSlotGame = false;
  _stage.Step();
  EXPECT_THAT(_world->Take(), ElementsAre("update")) << "once the round is over";
}

TEST_F(LifecycleTest, FetchesOnceWhatSeveralMissedResponsesMayHaveChanged) {
  Compose();
  Model().SetApplicationInitialized(true);
  const auto miss = [&](const char* method, const char* route, bool isAwaited) {
    api::HttpRequest request;
    request.Method = method;
    request.RelativeUrl = route;
    _world->ResponseMissed(request, isAwaited);
  };
  // None of these three leads to a fetch: a GET changes nothing, the missions call is reported as
  // not awaited, and an event log holds nothing of the player's.
  miss("GET", "/games", true);
  miss("POST", "/missions", false);
  miss("POST", "/events/log", true);
  _stage.Wait(3);
  EXPECT_THAT(_world->Take(), IsEmpty()) << "nothing that the player owns can have changed";

  miss("POST", "/missions", true);
  _stage.Wait(3);
  EXPECT_THAT(_world->Take(), ElementsAre("missions")) << "only this fetch has failed";

  // Both misses fall into the same pause, and still each kind of data is fetched just once.
  miss("POST", "/trade/actions/perform", true);
  miss("POST", "/rewards/collect", false);
  _stage.Wait(3);
  EXPECT_THAT(_world->Take(), ElementsAre("bonuses", "update", "missions", "piggy banks", "rewards"));

  // Each failure doubles the pause before the next attempt.
  int attempts = 0;
  for (int second = 0; second < 60; ++second) {
    miss("POST", "/missions", true);
    _stage.Wait(1);
    // Only the missions are missed in this loop, so each recorded call is one more attempt to
    // fetch them.
    attempts += static_cast<int>(_world->Take().size());
  }
  // Sixty misses, one a second, lead to only six fetches, because misses within a pause do not
  // start a fetch of their own.
  EXPECT_EQ(attempts, 6);
  // The missions are in a long pause by now. The other data must still arrive within 3 seconds, so
  // a pause holds back only the kind of data that failed.
  miss("POST", "/rewards/collect", true);
  _stage.Wait(3);
  EXPECT_THAT(_world->Take(), ElementsAre("bonuses", "update", "piggy banks", "rewards"))
      << "without waiting for the missions";
}

TEST_F(LifecycleTest, RefreshesWhenTheBackendIsBackAndTheClientLoaded) {
  Compose();
  // The backend is lost and found again within one frame, and the calls are read without a step,
  // so the refresh has to start directly in the event.
  const auto comeBack = [&] {
    _world->ReachabilityChanged(false);
    _world->ReachabilityChanged(true);
    return _world->Take();
  };
  // Before the client has loaded, a regained connection triggers nothing, since the start fetches
  // the data anyway.
  EXPECT_THAT(comeBack(), IsEmpty());
  Model().SetApplicationInitialized(true);
  EXPECT_THAT(comeBack(), ElementsAre("update", "missions", "piggy banks"));
  _world->AnswerUpdate();
  EXPECT_THAT(_world->Take(), ElementsAre("wallet"));

  comeBack();
  // The spin begins after the update was requested. What counts is the state when the answer
  // arrives, so the wallet is left alone.
  _states->Active.insert(UIState::Spinning);
  _world->AnswerUpdate();
  EXPECT_THAT(_world->Take(), IsEmpty());

  // After a reset the model may no longer react to the connection, or the old run would fetch data
  // into the next one.
  Composition::Reset(_stage.Container());
  EXPECT_THAT(comeBack(), IsEmpty());
}

TEST(MonitoringStartTest, TellsLessOfAReleasedBuild) {
  for (const auto& [environment, level] :
       {std::pair(device::EnvironmentType::Production, 2), std::pair(device::EnvironmentType::Staging, 4)}) {
    // Each environment gets a new stage, so the Java calls of the first round cannot satisfy the
    // checks of the second.
    Stage stage;
    // The vendor's Java classes must exist before the slot is bound, because binding it already
    // makes the calls that are checked below.
    const monitoring::Vendor vendor(*stage.Platform().Java);
    stage.Container().Bind<device::FakeDeviceDataProvider>().As<device::IDeviceDataProvider>();
    stage.Container().Bind<network::FakeNetworkReachability>().As<network::INetworkReachability>();
    stage.Container().Bind<account::FakeUserService>().As<account::IUserService>();
    stage.Container().Instance(std::make_shared<ApplicationConfigurationStorage>(ApplicationConfigurationStorage{
        .NewRelicToken = "S3CRET", .EnvironmentType = environment, .BuildNumber = "77", .BranchName = "trunk"}));
    BindSlot(stage.Container(), "VurServiceInstaller");

    const Calls calls = stage.Platform().Java->Calls();
    // Matches a setAttribute call that has the name and the value side by side in quotes, such as
    // "branch_name", "trunk".
    const auto attribute = [](const std::string& name, const std::string& value) {
      return AllOf(HasSubstr("setAttribute"), HasSubstr('"' + name + "\", \"" + value + '"'));
    };
    // Production must ask for level 2 and staging for level 4; the other attributes are reported
    // in both.
    EXPECT_THAT(calls, Contains(HasSubstr("withLogLevel(" + std::to_string(level) + ")")));
    EXPECT_THAT(calls, Contains(attribute("branch_name", "trunk")));
    EXPECT_THAT(calls, Contains(attribute("build_number", "77")));
    EXPECT_THAT(calls, Contains(attribute("environment_type", EnumName(environment))));
    EXPECT_FALSE(stage.Container().Get<monitoring::INewRelicService>().AreInteractionsEnabled());
    // The token is handed over in the configuration but must not turn up in the ordinary log.
    EXPECT_THAT(stage.Platform().Log->Texts(LogKind::Log), Not(Contains(HasSubstr("S3CRET"))));
  }
}

}  // namespace
}  // namespace qs::app
