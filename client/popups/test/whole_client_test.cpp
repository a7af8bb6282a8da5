/*
 * Builds the client on a test stage, then makes, starts and disposes the handler sets of the lobby
 * and the game. This brings out a dependency that a handler asks for and the client's bindings do
 * not provide.
 */
#include <fstream>

#include "client/app/application.h"
#include "client/assets/testing/fake_feature_skins_model.h"
#include "client/assets/testing/scripted_asset_bundles.h"
#include "client/device/testing/java_classes.h"
#include "client/popups/handler_sets.h"
#include "engine/files/folders.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::popups {
namespace {

// A feature can be bound and still lack something of its own, which shows only when its handler is made.
TEST(HandlerSets, CanBeBuiltFromWhatTheClientBinds) {
  Stage stage;
  // Written before the application is made, so that the file is there whenever the startup reads
  // it.
  std::ofstream(stage.Platform().Folders->StreamingAssets + "/config.json") << R"({"assetBundleSource": "cdn"})";
  device::AddDeviceFacts(*stage.Platform().Java);
  const auto application = Make<app::Application>(stage.Engine());
  Container& container = application->GetContainer();
  // IfUnbound lets the client's own binding win, and the fakes only fill gaps. They have to be in
  // place before Start.
  container.Bind<assets::ScriptedAssetBundles>().As<assets::IAssetBundlesService>().IfUnbound();
  container.Bind<assets::FakeFeatureSkinsModel>().As<assets::IFeatureSkinsModel>().IfUnbound();
  application->Start();

  // Both sets are created before the first one starts, so a failure to create either ends the test
  // here.
  const std::shared_ptr<BaseHandlers> sets[] = {container.Create<LobbyHandlers>(), container.Create<GameHandlers>()};
  for (const auto& each : sets) {
    EXPECT_NO_THROW(each->Start());
    each->Dispose();
  }
}

}  // namespace
}  // namespace qs::popups
