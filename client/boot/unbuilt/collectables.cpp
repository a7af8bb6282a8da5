#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/collectables/open_collectables_command.h"

namespace qs::app {
namespace {

class NoCollectablesExtras final : public Object,
                                   public collectables::ILabOverdriveModel,
                                   public collectables::IOpenCollectablesCommand {
 public:
  collectables::LabOverdriveState State() const override { return collectables::LabOverdriveState::Inactive; }
  TimeSpan OverdriveDuration() const override { return {}; }
  std::optional<collectables::LabOverdriveEventData> LabEventData() const override { return {}; }
  std::shared_ptr<missions::Mission> PersistentLabOverdriveMission() const override { return nullptr; }
  void Execute(bool, std::string) override {}
  void Execute(Action) override {}
};

void BindCollectablesStandIns(Container& container) {
  container.Bind<NoCollectablesExtras>().As<collectables::ILabOverdriveModel, collectables::IOpenCollectablesCommand>();
}

const Unbuilt kCollectables({
    .Bindings = {"WildCardJourneysTutorialManager", "LabOverdriveInstaller"},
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
