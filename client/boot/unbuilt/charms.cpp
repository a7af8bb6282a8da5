#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/charms/charms_assets_preload_command.h"
#include "client/features/charms/charms_characters_download_manager.h"

namespace qs::app {
namespace {

class NoCharmsAssets final : public Object,
                             public charms::ICharmsAssetsPreloadCommand,
                             public charms::ICharmsCharactersDownloadManager {
 public:
  void ExecuteAndForget() override {}
  void UnloadAllCharmsCharacters() override {}
};

void BindCharmsStandIns(Container& container) {
  container.Bind<NoCharmsAssets>()
      .As<charms::ICharmsAssetsPreloadCommand, charms::ICharmsCharactersDownloadManager>()
      .IfUnbound();
}

const Unbuilt kCharms({
    .Bindings = {"CharmsJourneysTutorialManager", "CharmsInstaller"},
    .LoadingSteps = {"CharmsModel"},
    .Views = {"CharmsLoadingScreenView", "CharmsHubView", "ShardsView", "FragmentRevealView",
              "ShardsSummonDropRatesView", "CharmsHubInfoPopupView", "CharmChargingCompletePopupView",
              "CharmsTutorialResumptionPopupView", "CharmsUsageInfoPopupView", "CharmsWelcomeTutorialPopupView"},
    .StandIns = BindCharmsStandIns,
});

}  // namespace
}  // namespace qs::app
