/*
 * Opens the catalogued views one after another and saves a picture of each, in two landscape
 * shapes and one upright. It runs when an environment variable names a folder, and is skipped
 * otherwise. For each view it loads the bundles, opens the view with a sample payload, lets it
 * appear, takes the picture and restarts the client.
 */
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "base/format.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/input/virtual_screen.h"
#include "sandbox/test/journeys/journey.h"
#include "sandbox/window/window.h"

namespace qs::sandbox {
namespace {

// Steps between the opening and the picture, so that animations don't leave a view half visible.
constexpr int kFramesToAppear = 90;

struct Shape {
  int Width;
  int Height;
};

// Takes a picture of every catalogued view, for people to look at: QS_GALLERY=build/gallery ./check Gallery
class Gallery : public Journey, public testing::WithParamInterface<Shape> {
 protected:
  void SetUp() override {
    const char* folder = std::getenv("QS_GALLERY");
    // A skip in SetUp also keeps the test's body from running, so _folder is set whenever a
    // picture is taken.
    if (!folder) GTEST_SKIP() << "QS_GALLERY names no folder for the pictures";
    // Each shape has a folder of its own, such as "1280x720", and the runs don't overwrite each
    // other's pictures.
    _folder = std::filesystem::path(folder) / Format("{0}x{1}", GetParam().Width, GetParam().Height);
    std::filesystem::create_directories(_folder);
    _stage.Screen().Resize(GetParam().Width, GetParam().Height);
    if (GetParam().Height > GetParam().Width) _stage.Screen().KeepShape();  // the client asks for landscape at once
  }

  // A feature loads its bundles before it opens a view whose template is in one of them.
  void LoadBundlesOf(const std::string& templateName) {
    using std::filesystem::directory_iterator;
    auto& bundles = _stage.Get<assets::IAssetBundlesProviderModel>();
    for (const auto& group : directory_iterator("sandbox/backend/bundles")) {
      const auto holdsTemplate = [&](const auto& bundle) { return exists(bundle.path() / (templateName + ".json")); };
      // Looks for a bundle that holds the template. If there is one, the whole group is loaded and
      // not just that bundle. The loop below needs a new iterator, because a directory iterator
      // can be walked once.
      if (std::none_of(directory_iterator(group), directory_iterator(), holdsTemplate)) continue;
      for (const auto& bundle : directory_iterator(group)) {
        Await(bundles.LoadBundle(group.path().filename(), bundle.path().filename()));
      }
    }
  }

  void Picture(const std::string& name) {
    SaveScreenshot(_stage.Engine().GetScene(), _stage.Screen(), _folder / (name + ".png"));
  }

  std::filesystem::path _folder;
};

TEST_P(Gallery, ShowsEveryView) {
  StartToLobby();
  Picture("Lobby");
  auto& manager = _stage.Get<views::IQuellstarViewManager>();
  for (const views::CataloguedView* each : views::ViewDefinitions::All()) {
    // The blocker is left out, so the gallery has no picture of it.
    if ((*each)->LayerId == views::ViewLayerNames::InteractionBlocker) continue;
    LoadBundlesOf((*each)->LandscapeAssetPath);
    const auto opening = manager.OpenViewAsync(*each, views::ViewSample::PayloadOf(*each, _stage.Container()));
    // The opening is asynchronous. Frames counted before it is done would not be frames of the
    // view.
    _stage.WaitUntil([&] { return opening.IsDone(); });
    _stage.Step(kFramesToAppear);
    Picture((*each)->LandscapeAssetPath);
    SoftRestart();
    FindBackToTheLobby();  // nothing may cover the next one
  }
}

INSTANTIATE_TEST_SUITE_P(Shapes, Gallery, testing::Values(Shape{1680, 1050}, Shape{1280, 720}, Shape{1050, 1680}),
                         [](const auto& each) { return Format("{0}x{1}", each.param.Width, each.param.Height); });

}  // namespace
}  // namespace qs::sandbox
