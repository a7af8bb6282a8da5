/*
 * Tests the configuration reader, the sprite sheet queue and the whole application on a fake
 * platform. The ApplicationTest fixture builds a real Application but swaps the startup command
 * for a fake, so one list of short texts shows when models are initialised or reset and when
 * loading begins. A restart resets and loads in later frames, so the tests step or wait before
 * they read that list. Other tests take a binding away or switch the kind of build and check how
 * the start reacts.
 */
#include "client/boot/application.h"

#include <gmock/gmock.h>

#include <fstream>

#include "base/disposable_promise.h"
#include "base/json.h"
#include "base/log/logger.h"
#include "client/boot/application_bootstrapper.h"
#include "client/boot/impl/log_set_up.h"
#include "client/boot/impl/sprite_sheet_manager.h"
#include "client/boot/testing/client_stage.h"
#include "client/boot/testing/recording_sdks.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/application_startup_command.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/time_manager.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/delivery/testing/empty_embedded_bundles.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/device/testing/java_classes.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/assets.h"
#include "engine/engine.h"
#include "engine/files/folders.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/stage.h"

namespace qs::app {
namespace {

using Calls = std::vector<std::string>;

TEST(BuildConfigurationTest, KnowsOnlyExactTexts) {
  const Stage stage;
  const auto read = [](JsonObject data) {
    // FromData() throws without an asset bundle source, as the last expectation shows, so each
    // case gets one.
    data.insert({"assetBundleSource", "cdn"});
    return ApplicationConfigurationStorage::FromData(data);
  };
  EXPECT_TRUE(read({{"debugConsoleEnabled", "true"}}).DebugConsoleEnabled);
  // The flag has to be the text "true": the JSON boolean and another capitalisation both read as
  // false.
  EXPECT_FALSE(read({{"debugConsoleEnabled", true}}).DebugConsoleEnabled);
  EXPECT_FALSE(read({{"debugConsoleEnabled", "True"}}).DebugConsoleEnabled);
  EXPECT_EQ(read({{"environmentType", "production"}}).EnvironmentType, device::EnvironmentType::Production);
  // An unknown environment becomes Invalid, whereas an unknown client type falls back to Normal.
  EXPECT_EQ(read({{"environmentType", "Production"}}).EnvironmentType, device::EnvironmentType::Invalid);
  EXPECT_EQ(read({{"clientType", "premium"}}).ClientType, device::ClientType::Premium);
  EXPECT_EQ(read({{"clientType", "Premium"}}).ClientType, device::ClientType::Normal);
  EXPECT_EQ(read({{"buildNumber", 1234}}).BuildNumber, "1234");
  EXPECT_EQ(read({}).BranchName, "");
  EXPECT_EQ(read({{"webStoreCallbackHosts", JsonArray{"a.test", "b.test"}}}).WebStoreCallbackHosts,
            (std::vector<std::string>{"a.test", "b.test"}));
  // A single text is not taken for a list of one host; the result is empty.
  EXPECT_TRUE(read({{"webStoreCallbackHosts", "a.test"}}).WebStoreCallbackHosts.empty());
  EXPECT_THROW(ApplicationConfigurationStorage::FromData(JsonObject{}), ArgumentOutOfRangeException);
}

TEST(BuildConfigurationTest, LetsOnlyADebugBuildAskAnotherHost) {
  Stage stage;
  // Sets logging to the debug level, so that the warning checked below gets through to the device
  // log.
  const LogSetUp logs(true);
  const auto hostWhen = [](const char* debugConsole) {
    return ApplicationConfigurationStorage::FromData(JsonObject{{"meridialHost", "https://real.test"},
                                                                {"assetBundleSource", "cdn"},
                                                                {"debugConsoleEnabled", debugConsole}})
        .MeridialHost;
  };
  EXPECT_EQ(hostWhen("true"), "https://real.test");
  stage.Platform().Preferences->SetText("MERIDIAL_URL_OVERRIDE", "https://other.test");
  EXPECT_EQ(hostWhen("true"), "https://other.test");
  EXPECT_EQ(hostWhen("false"), "https://real.test");
  const auto warnings = stage.Platform().Log->Texts(LogKind::Warning);
  // Of the three reads, the first finds no override and the third ignores it, so only the second
  // one warns.
  ASSERT_EQ(warnings.size(), 1u);
  EXPECT_THAT(warnings[0], testing::HasSubstr("OVERRIDING MERIDIAL HOST: https://other.test"));
}

// Each sheet is named after the location it was asked for, so the tests can tell from the name
// which request was answered. The location "missing" yields no sheet.
std::shared_ptr<assets::ScriptedAssetBundles> MakeSpriteSheets() {
  auto bundles = Make<assets::ScriptedAssetBundles>();
  bundles->Break("missing");
  bundles->Other = [](const std::string& location) {
    auto sheet = Make<SpriteSheet>();
    sheet->Name = location;
    return sheet;
  };
  return bundles;
}

TEST(SpriteSheetTest, AnswersEarlyRequestsOnceAssetsCanBeLoaded) {
  Stage stage;
  const auto manager = Make<QsSpriteSheetManager>(stage.Engine());
  Calls loaded;
  const auto request = [&](const std::string& name) {
    const auto use = [&](const std::shared_ptr<SpriteSheet>& sheet) { loaded.push_back(sheet->Name); };
    stage.Engine().Get<LateSprites>().SheetRequested(name, use);
  };
  // The name that cannot be loaded stands in the middle, to show that a failure does not hold up
  // the requests queued behind it.
  for (const char* each : {"first", "missing", "second"}) request(each);
  EXPECT_TRUE(loaded.empty());
  // Initialising the facade raises the event that drains the queue, so the answers are there when
  // this call returns.
  utils::ApplicationFacade::Initialize({.AssetBundlesService = MakeSpriteSheets()});
  EXPECT_EQ(loaded, (Calls{"first", "second"}));
  request("third");
  EXPECT_EQ(loaded.size(), 3u);
  // The facade is static, so the fake bundles would otherwise outlast this test.
  utils::ApplicationFacade::Clear();
}

// Records the lifecycle calls that every feature model receives.
class LifeModel final : public Model {
 public:
  void Initialize() override { _calls.push_back("initialize"); }
  void Reset() override { _calls.push_back("reset"); }

 private:
  // The container hands out the fixture's own list, so the model and the startup command write
  // into one common sequence.
  Calls& _calls = Inject<Calls>();
};

// Takes the place of the real loading and only marks the moment at which it would begin.
class FakeStartupCommand final : public Object, public IApplicationStartupCommand {
 public:
  void Execute() override { _calls.push_back("load"); }

 private:
  Calls& _calls = Inject<Calls>();
};

// Prepares the device, the SDKs and the configuration file before a test calls Start(). The
// constructor only binds; it starts nothing, so a test can still change the container or the
// assets first.
class ApplicationTest : public testing::Test {
 protected:
  ApplicationTest() {
    device::AddDeviceFacts(*_stage.Platform().Java);
    InstallRecordingSdks(*_stage.Platform().Java);
    assets::ShipEmptyEmbeddedBundles();
    // The file does not mention debugConsoleEnabled, so the application behaves as a released
    // build.
    std::ofstream(_stage.Platform().Folders->StreamingAssets + "/config.json")
        << R"({"assetBundleSource": "streaming_assets", "environmentType": "staging", "meridialHost": "https://a.test"})";
    auto& container = _application->GetContainer();
    container.Instance(_calls);
    BindModel<LifeModel, LifeModel>(container);
    container.Bind<FakeStartupCommand>().As<IApplicationStartupCommand>().Transient().Override();
  }

  // Counts the listeners of the events to which a model could subscribe twice by mistake.
  std::size_t CountListeners() {
    const auto& engine = _application->GetContainer().Get<utils::IVirtualEngine>();
    return engine.OnUpdate.Count() + engine.OnLateUpdate.Count() + engine.OnPause.Count() + engine.OnFocus.Count() +
           _application->GetContainer().Get<ITimeManager>().TimeChanged.Count() + Restarts().RestartOccured.Count();
  }

  IRestartManager& Restarts() { return _application->GetContainer().Get<IRestartManager>(); }

  // Declared first because the application is built from its engine; members are destroyed in
  // reverse, so the stage also goes last.
  Stage _stage;
  const std::shared_ptr<Calls> _calls = std::make_shared<Calls>();
  const std::shared_ptr<Application> _application = Make<Application>(_stage.Engine());
};

TEST_F(ApplicationTest, InitialisesEveryModelAndThenLoads) {
  _application->Start();
  EXPECT_EQ(*_calls, (Calls{"initialize", "load"}));
  EXPECT_EQ(_application->GetContainer().Get<MainScene>().Layers.size(), 14u);
  _stage.Step(3);
}

TEST_F(ApplicationTest, LoadsAnewOnceTheOldStateIsGone) {
  _application->Start();
  // With time standing still, the delayed call is still pending when the restart comes. It would
  // fire in the wait of two seconds below if the restart let it live, because the scale is 1 again
  // by then.
  _stage.Engine().SetTimeScale(0);
  const auto tween = DelayedCall(1, [&] { _calls->push_back("old call"); });
  const auto promise = Make<DisposablePromise<>>();
  promise->Then([&] { _calls->push_back("old promise"); });
  _stage.Step();
  // Taken after a complete start and compared with the count after the restart: a model that
  // subscribed again without letting go would raise it.
  const auto listeners = CountListeners();
  _calls->clear();

  Restarts().Restart();
  EXPECT_EQ(*_calls, Calls()) << "nothing is reset within the restart";
  EXPECT_EQ(_stage.Engine().Time().Scale, 1);
  promise->Dispatch();
  _stage.Wait(2);
  // Neither "old call" nor "old promise" may appear, and there is no second "initialize": the
  // models of the first run are reset and used again.
  EXPECT_EQ(*_calls, (Calls{"reset", "load"}));
  EXPECT_EQ(CountListeners(), listeners);
}

TEST_F(ApplicationTest, LeavesNoViewOfTheOldRun) {
  auto& container = _application->GetContainer();
  // Puts a bare template under the path that the view's definition names, so that OpenView() has
  // something to create.
  Assets::Current().BuiltIn().Add(views::ViewDefinitions::ProfileView->LandscapeAssetPath,
                                  GrowTemplate<views::ManagedView>());
  _application->Start();
  Spawn(container.Get<views::IQuellstarOrientationManager>().SetOrientationOnAppStart());
  auto& views = container.Get<views::IQuellstarViewManager>();
  const auto open = [&] { views.OpenView(views::ViewDefinitions::ProfileView); };
  const std::string layer = views::ViewDefinitions::ProfileView->LayerId;

  open();
  _stage.Wait(1);
  // Proves that the view can open at all; without this, the checks after the restart would pass
  // for the wrong reason.
  EXPECT_TRUE(views.HasViewOnLayer(layer));
  Restarts().Restart();
  EXPECT_FALSE(views.HasViewOnLayer(layer));
  open();  // as if a response to the old run arrived late
  _stage.Wait(1);
  EXPECT_FALSE(views.HasViewOnLayer(layer));
}

TEST_F(ApplicationTest, LoadsOnceWhenItIsRestartedWhileItRestarts) {
  _application->Start();
  _calls->clear();
  Restarts().Restart();
  _stage.Step();
  // The second restart comes one frame after the first and must merge with it, so the list shows
  // one reset and one load, not two of each.
  Restarts().Restart();
  _stage.Wait(1);
  EXPECT_EQ(*_calls, (Calls{"reset", "load"}));
}

TEST_F(ApplicationTest, LogsOnlyErrorsInAReleasedBuild) {
  _application->Start();
  // A released build has two log targets; the debug set-up in the next test has three.
  EXPECT_EQ(Logger::Instance().LogTargets()->size(), 2u);
  EXPECT_EQ(Logger::Instance().GetLogLevel(), LogLevel::Error);
  EXPECT_FALSE(_stage.Platform().Log->IsWritten(LogKind::Warning));
}

TEST_F(ApplicationTest, TakesItsLogTargetsWithIt) {
  const auto targets = [] { return Logger::Instance().LogTargets()->size(); };
  {
    // The fixture's application is not started here, so the targets counted are those of this
    // object, and its destructor must remove them.
    const LogSetUp logs(true);
    EXPECT_EQ(targets(), 3u);
    EXPECT_EQ(Logger::Instance().GetLogLevel(), LogLevel::Debug);
  }
  EXPECT_EQ(targets(), 0u);
}

TEST(LostBindingTest, StopsTheStartAndNamesTheStartupCommand) {
  ClientStage stage;
  // A null instance stands for the lost binding. The start has to fail with the name of the
  // interface, so that the message tells what is lacking.
  stage.Container().Instance(std::shared_ptr<IApplicationStartupCommand>()).Override();
  EXPECT_THAT([&] { stage.Start(); },
              testing::ThrowsMessage<ContainerException>(testing::HasSubstr("IApplicationStartupCommand")));
}

TEST(LostBindingTest, StopsTheViewStackWithoutAScene) {
  EXPECT_THAT([] { BindSlot(*Make<Container>(), "ViewManagerInitialiser"); },
              testing::ThrowsMessage<ContainerException>(testing::HasSubstr("MainScene")));
}

TEST(LostBindingTest, FailsTheLoadingStepThatNeedsIt) {
  const auto container = Make<Container>();
  // The step looks Calls up when it runs, not when it is made. The same step therefore fails on
  // the empty container and succeeds once the list is bound.
  const auto work = preloader::With<Calls>([](Calls& calls) { calls.push_back("loaded"); });
  EXPECT_THROW(work(*container, nullptr).Result(), ContainerException);

  container->Instance(std::make_shared<Calls>());
  work(*container, nullptr).Result();
  EXPECT_EQ(container->Get<Calls>(), Calls{"loaded"});
}

TEST(OverlaysTest, OnlyADebugBuildShowsTheToolsOfTestersThatItBrings) {
  for (const bool isDebug : {false, true}) {
    ClientStage stage;
    stage.Config["debugConsoleEnabled"] = isDebug ? "true" : "false";
    // Both files are written in both rounds, so the debug flag alone decides whether the overlays
    // appear in the scene.
    const std::string resources = stage.Platform().Folders->InstalledData + "/Resources/";
    std::ofstream(resources + "StatisticsMonitorTemplate.json") << "{}";
    std::ofstream(resources + "DebugConsole.json") << R"({"name": "Console of testers"})";
    stage.Start();
    EXPECT_EQ(stage.Engine().GetScene().Find("Stats Monitor") != nullptr, isDebug);
    EXPECT_EQ(stage.Engine().GetScene().Find("Console of testers") != nullptr, isDebug);
  }
}

}  // namespace
}  // namespace qs::app
