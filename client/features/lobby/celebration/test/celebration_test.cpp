/*
 * Runs the celebration from the published flag to the decorations in an opened lobby view. The
 * download manager and the components are the real ones, while the bundles come from a fake
 * provider. A test first calls Download, which publishes the flag and waits for the manager, and
 * then Decorations, which opens a view and reads the names found there. The order matters, because
 * a component looks for its decoration only when it is initialized.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/lobby/celebration/impl/celebration_assets_download_manager.h"
#include "client/features/lobby/celebration/ui/celebration_components.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::lobby {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The folder "party" from the flag, with the suffix that the manager appends.
constexpr const char* kBundle = "party/celebrationassetbundle";

class CelebrationHost final : public views::RootView {
 public:
  Ref<CelebrationLobbyComponent> Lobby{"Lobby"};
  Ref<CelebrationTopBarComponent> TopBar{"TopBar"};
  Ref<CelebrationBottomBarComponent> BottomBar{"BottomBar"};
};

class Celebration : public testing::Test {
 protected:
  Celebration() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_bundles).As<assets::IAssetBundlesProviderModel>().Override();
    for (const char* each : {"SettingsFactory", "FeatureFlagsModel", "CelebrationAssetsDownloadManager"})
      app::BindSlot(container, each);
    Composition::Initialize(container);
    _stage.Presenters().Bind<CelebrationHost, views::BasePresenter<CelebrationHost>>();
    // The bottom bar's decoration is left out, so that one place has a bundle but no template.
    for (const char* each : {"LobbyCelebrationDecorView", "TopBarCelebrationDecorView"}) {
      _bundles->Bundles[kBundle][each] = Make<GameObject>(each);
    }
  }

  // Takes the JSON of one flag, or an empty string for a list without flags. The flag must be
  // published before DownloadAssets runs, as the manager reads it there.
  void Download(const std::string& flag) {
    _stage.Container().Get<network::IDataRouterService>().Publish<api::init::IInitData>(
        api::Read<api::init::InitData>(R"({"settings": {"feature_flags": [)" + flag + "]}}"));
    _stage.Container().Get<CelebrationAssetsDownloadManager>().DownloadAssets({}).Result();
  }
  // What each place shows.
  std::vector<std::string> Decorations() {
    // Each call opens a new view, so the second call in a test sees the state after the last
    // download.
    _stage.Bundles().Add(views::ViewDefinitions::Lobby->LandscapeAssetPath, GrowTemplate<CelebrationHost>());
    const auto& host = _stage.OpenView<CelebrationHost>(views::ViewDefinitions::Lobby);
    std::vector<std::string> names;
    for (const CelebrationComponent* each :
         std::initializer_list<CelebrationComponent*>{host.Lobby.Get(), host.TopBar.Get(), host.BottomBar.Get()}) {
      names.push_back(each->Placeholder->ChildCount() > 0 ? each->Placeholder->Child(0).Name() : "");
    }
    return names;
  }

  views::ViewStage _stage;
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> _bundles = Make<assets::FakeAssetBundlesProviderModel>();
};

// The parameter is a JSON object, or empty for a flag without parameters.
std::string Flag(const std::string& value, const std::string& parameter) {
  return R"({"name": "feature_lobby_celebration", "value": ")" + value + R"(", "parameters": [)" + parameter + "]}";
}

TEST_F(Celebration, DecoratesEachPlaceForWhichTheBundleHasATemplate) {
  Download(Flag("enabled", R"({"name": "assetName", "type": "string", "value": "party"})"));
  EXPECT_THAT(_bundles->Requested, ElementsAre(std::string("lobbycelebration/") + kBundle));
  EXPECT_THAT(Decorations(), ElementsAre("LobbyCelebrationDecorView", "TopBarCelebrationDecorView", ""));
  // Without the flag the bundle name becomes empty, so the manager returns null although the fake
  // still holds the bundle.
  Download("");
  EXPECT_THAT(Decorations(), ElementsAre("", "", "")) << "the celebration is over";
}

TEST_F(Celebration, NeedsAFlagWithAFolder) {
  const std::string folder = R"({"name": "assetName", "type": "string", "value": "party"})";
  // In turn: no flag, a disabled one, no parameter, a parameter of the wrong type, an empty
  // folder, and a parameter with another name.
  for (const std::string& flag : {std::string(), Flag("disabled", folder), Flag("enabled", ""),
                                  Flag("enabled", R"({"name": "assetName", "type": "int", "value": 5})"),
                                  Flag("enabled", R"({"name": "assetName", "type": "string", "value": ""})"),
                                  Flag("enabled", R"({"name": "else", "type": "string", "value": "party"})")}) {
    Download(flag);
    EXPECT_THAT(_bundles->Requested, IsEmpty()) << flag;
    EXPECT_THAT(Decorations(), ElementsAre("", "", "")) << flag;
  }
}

TEST_F(Celebration, StaysPlainIfTheDownloadFails) {
  // The fake has no bundle for the folder "missing", so the load throws; the manager catches that,
  // and Download returns normally.
  Download(Flag("enabled", R"({"name": "assetName", "type": "string", "value": "missing"})"));
  const auto& reports = _stage.Errors().Reports;
  // An assertion, not an expectation, because the next lines read the first report.
  ASSERT_EQ(reports.size(), 1u);
  EXPECT_EQ(reports[0].Reported.Description, "ERROR_ASSET_GENERIC");
  EXPECT_EQ(reports[0].Severity, errors::ErrorSeverity::Silent);
  EXPECT_THAT(Decorations(), ElementsAre("", "", ""));
}

}  // namespace
}  // namespace qs::lobby
