/*
 * Runs the whole client on a test stage and checks what an error does to it with the debug console
 * on and off. Start writes the configuration and binds the fakes, then starts the application. The
 * tests log or report an error, tap the popup's button and compare the number of restart attempts.
 */
#include <fstream>

#include "base/log/log.h"
#include "client/app/application.h"
#include "client/app/restart_manager.h"
#include "client/assets/testing/fake_feature_skins_model.h"
#include "client/assets/testing/scripted_asset_bundles.h"
#include "client/device/testing/java_classes.h"
#include "client/errors/error_reporter.h"
#include "client/errors/ui/error_view.h"
#include "engine/files/folders.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::errors {
namespace {

// The client as its players have it, or its makers.
class WholeClientTest : public testing::Test {
 protected:
  void Start(bool isDebugBuild) {
    // The setting is written as quoted text, "true" or "false". The stream is a temporary, so the
    // file is complete and closed at the end of this statement, before the application starts.
    std::ofstream(_stage.Platform().Folders->StreamingAssets + "/config.json")
        << R"({"assetBundleSource": "cdn", "debugConsoleEnabled": ")" << (isDebugBuild ? "true" : "false") << R"("})";
    device::AddDeviceFacts(*_stage.Platform().Java);
    const auto bundles = Make<assets::ScriptedAssetBundles>();
    bundles->Add("Popup_Error", GrowTemplate<ErrorView>());
    auto& container = _application->GetContainer();
    // Both fakes have to be in the container before the application starts.
    container.Instance(bundles).As<assets::IAssetBundlesService>().IfUnbound();
    container.Instance(Make<assets::FakeFeatureSkinsModel>()).As<assets::IFeatureSkinsModel>().IfUnbound();
    _application->Start();
  }
  int Restarts() { return _application->GetContainer().Get<app::IRestartManager>().RestartAttempts(); }

  // Declared before the application, which is built from its engine. Members are destroyed in
  // reverse, so the stage also outlasts the fixture's pointer to the application.
  Stage _stage;
  const std::shared_ptr<app::Application> _application = Make<app::Application>(_stage.Engine());
};

TEST_F(WholeClientTest, RestartsAfterAnErrorInTheLogOfADebugBuild) {
  Start(true);
  _stage.ExpectError("a fault");
  Log::Error(nullptr, "a fault");
  // The popup alone restarts nothing. The count goes from 0 to 1 only with the tap on its button.
  EXPECT_EQ(Restarts(), 0);
  _stage.Tap("ErrorView/_button");
  EXPECT_EQ(Restarts(), 1);
  _stage.Step(5);
  // Find throws for a view that is not on the stage, so this proves that the popup did not survive
  // the restart.
  EXPECT_THROW(_stage.Find("ErrorView"), StageException);
}

TEST_F(WholeClientTest, ShowsPlayersOnlyWhatAFeatureReports) {
  Start(false);
  _stage.ExpectError("a fault");
  Log::Error(nullptr, "a fault");
  EXPECT_THROW(_stage.Find("ErrorView"), StageException);
  // The same client does show an error that comes through the reporter. Dismissing it leaves the
  // count at 0, unlike the logged error of a debug build.
  _application->GetContainer().Get<IErrorReporter>().Report(Error::GenericError());
  _stage.Tap("ErrorView/_button");
  EXPECT_EQ(Restarts(), 0);
}

}  // namespace
}  // namespace qs::errors
