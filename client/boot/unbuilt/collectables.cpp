#include "client/boot/unbuilt.h"
#include "client/core/wiring/installer.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"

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
  collections::IBindableProperty<Record>& Availability() override { return _availability; }
  void SynchroniseBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>>) override {}
  void AddCollectedWildCardRewards(Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>>) override {}

 private:
  collections::MutableBindableProperty<Record> _availability{
      std::make_shared<collectables::CollectablesAvailability>()};
};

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
    .StandIns = BindAllInterfaces<NoCollectables>,
});

}  // namespace
}  // namespace qs::app
