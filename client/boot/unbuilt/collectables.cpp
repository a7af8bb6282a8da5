#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_analytics_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "client/features/collectables/collectables_show_wallet_collection_command.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/wildcards_model.h"

namespace qs::app {
namespace {

class NoCollectables final : public Object,
                             public collectables::ICollectablesModel,
                             public collectables::ICollectablesAlbumCardsModel,
                             public collectables::ICollectablesWildCardsRewardsModel {
 public:
  using Interfaces = TypeList<ICollectablesModel, ICollectablesAlbumCardsModel, ICollectablesWildCardsRewardsModel>;
  using Record = std::shared_ptr<const collectables::CollectablesAvailability>;

  bool IsFeatureEnabled() const override { return false; }
  void Startup() override {}
  Task<> Refresh() override { co_return; }
  std::shared_ptr<IPromise<>> GetBoxes() override { return FulfilledPromise(); }
  collections::IBindableProperty<Record>& Availability() override { return _availability; }
  const collectables::CollectablesManager& Data() const override { return *_data; }
  void SynchroniseBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>>) override {}
  void AddCollectedWildCardRewards(Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>>) override {}
  void ClearCollectedWildCardRewards() override {}

 private:
  const std::shared_ptr<collectables::CollectablesManager> _data =
      Make<collectables::CollectablesManager>(InjectShared<utils::ITime>());  // never filled
  collections::MutableBindableProperty<Record> _availability{
      std::make_shared<collectables::CollectablesAvailability>()};
};

class NoSeasonalAssets final : public Object, public collectables::ICollectablesSeasonalAssetsDownloadManager {};

class NoCollectablesExtras final : public Object,
                                   public collectables::IWildcardsModel,
                                   public collectables::ILabOverdriveModel,
                                   public collectables::IOpenCollectablesCommand {
 public:
  bool IsFeatureEnabled() const override { return false; }
  collectables::LabOverdriveState State() const override { return collectables::LabOverdriveState::Inactive; }
  TimeSpan OverdriveDuration() const override { return {}; }
  std::optional<collectables::LabOverdriveEventData> LabEventData() const override { return {}; }
  std::shared_ptr<missions::Mission> PersistentLabOverdriveMission() const override { return nullptr; }
  void Execute(bool, std::string) override {}
};

void BindCollectablesStandIns(Container& container) {
  container.Bind<NoCollectables>().AsAllInterfaces();
  container.Bind<NoSeasonalAssets>().As<collectables::ICollectablesSeasonalAssetsDownloadManager>();
  container.Bind<NoCollectablesExtras>()
      .As<collectables::IWildcardsModel, collectables::ILabOverdriveModel, collectables::IOpenCollectablesCommand>();
  container.Bind<collectables::CollectablesAnalyticsModel>();
  container.Bind<collectables::CollectablesShowWalletCollectionCommand>()
      .As<collectables::ICollectablesShowWalletCollectionCommand>()
      .Transient();
}

const Unbuilt kCollectables({
    .Bindings = {"WildCardJourneysTutorialManager", "CollectablesInstaller", "LabOverdriveInstaller"},
    .LoadingSteps = {"CollectablesModel"},
    .Handlers = {"CollectablesJackpotsSetCompleteHandler", "CollectablesSeasonEndHandler",
                 "CollectablesShowWelcomeTutorialPopupHandler", "CollectablesWildCardsObtainedTutorialHandler",
                 "CollectablesWildCardsCollectionPopupHandler", "LabOverdriveActivationHandler"},
    .Views = {"CollectablesLoadingScreenView",
              "CollectablesHomeView",
              "CollectablesSetCompletePopupView",
              "CollectablesCardsRevealView",
              "CollectablesItemLevelUpgradeSummaryView",
              "CollectablesItemsDetailView",
              "CollectablesJackpotCardsCompleteView",
              "CollectablesJackpotCardsPopupView",
              "CollectablesTradeView",
              "CollectablesTradingPackRevealView",
              "CollectablesTrophiesPopupView",
              "CollectablesTrophyShowcaseView",
              "CollectablesWildcardsCardsSelectionView",
              "CollectablesWildcardsHomeView",
              "CollectablesSeasonEndedPopupView",
              "UncollectedCollectableGiftRewardsPopupView",
              "CollectablesUncollectedRewardsPopupView",
              "CollectablesPrestigeOnBoardingView",
              "CollectablesTrophiesTutorialPopupView",
              "CollectablesTrophiesIntroPopupView",
              "CollectablesWelcomeTutorialPopupView",
              "CollectablesMainTutorialPopupView",
              "CollectablesWildCardsCongratsView",
              "CollectablesTradeTutorialPopupView",
              "LabOverdriveIntroView",
              "LabOverdriveEndView"},
    .StandIns = BindCollectablesStandIns,
});

}  // namespace
}  // namespace qs::app
