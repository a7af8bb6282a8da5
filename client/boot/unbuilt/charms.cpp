#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/charms/charms_assets_preload_command.h"
#include "client/features/charms/charms_characters_download_manager.h"
#include "client/features/charms/load_and_open_charms_command.h"
#include "client/features/charms/uncollected_rewards_view_model.h"

namespace qs::app {
namespace {

class NoCharmsAssets final : public Object,
                             public charms::ICharmsAssetsPreloadCommand,
                             public charms::ICharmsCharactersDownloadManager {
 public:
  void ExecuteAndForget() override {}
  void UnloadAllCharmsCharacters() override {}
};

class NoCharmsScreens final : public Object, public charms::ILoadAndOpenCharmsCommand {
 public:
  void Execute(std::string, charms::CharmsDestinationView) override {}
};

// Without the pictures of charms, fragments show their amount only.
class PlainRewards final : public Object, public charms::IUncollectedRewardsViewModelFactory {
 public:
  std::shared_ptr<charms::UncollectedRewardsViewModel> CreateViewModel(rewards::RewardSeq rewards) const override {
    return std::make_shared<charms::UncollectedRewardsViewModel>(std::move(rewards));
  }
};

void BindCharmsStandIns(Container& container) {
  container.Bind<PlainRewards>().As<charms::IUncollectedRewardsViewModelFactory>();
  container.Bind<NoCharmsAssets>().As<charms::ICharmsAssetsPreloadCommand, charms::ICharmsCharactersDownloadManager>();
  container.Bind<NoCharmsScreens>().As<charms::ILoadAndOpenCharmsCommand>();
}

const Unbuilt kCharms({
    .Bindings = {"CharmsJourneysTutorialManager", "CharmsPartsInstaller", "CharmsHubInstaller", "CharmsInGameInstaller",
                 "CharmsRevealInstaller"},
    .Views = {"CharmsLoadingScreenView", "CharmsHubView", "ShardsView", "FragmentRevealView",
              "ShardsSummonDropRatesView", "CharmsHubInfoPopupView", "CharmChargingCompletePopupView",
              "CharmsTutorialResumptionPopupView", "CharmsUsageInfoPopupView", "CharmsWelcomeTutorialPopupView"},
    .StandIns = BindCharmsStandIns,
});

}  // namespace
}  // namespace qs::app
