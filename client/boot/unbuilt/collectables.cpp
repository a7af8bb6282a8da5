#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/open_collectables_wildcards_cards_selection_command.h"
#include "client/features/collectables/prestige/open_collectables_prestige_on_boarding_command.h"

namespace qs::app {
namespace {

class NoCollectablesExtras final : public Object,
                                   public collectables::ILabOverdriveModel,
                                   public collectables::IOpenCollectablesCommand,
                                   public collectables::IOpenCollectablesPrestigeOnBoardingCommand,
                                   public collectables::IOpenCollectablesWildcardsCardsSelectionCommand {
 public:
  collectables::LabOverdriveState State() const override { return collectables::LabOverdriveState::Inactive; }
  TimeSpan OverdriveDuration() const override { return {}; }
  std::optional<collectables::LabOverdriveEventData> LabEventData() const override { return {}; }
  std::shared_ptr<missions::Mission> PersistentLabOverdriveMission() const override { return nullptr; }
  void Execute(bool, std::string) override {}
  void Execute(Action) override {}
  std::shared_ptr<IPromise<bool>> Execute() override { return FulfilledPromise(false); }
  void Execute(bool) override {}
};

void BindCollectablesStandIns(Container& container) {
  container.Bind<NoCollectablesExtras>()
      .As<collectables::ILabOverdriveModel, collectables::IOpenCollectablesCommand,
          collectables::IOpenCollectablesPrestigeOnBoardingCommand,
          collectables::IOpenCollectablesWildcardsCardsSelectionCommand>();
}

const Unbuilt kCollectables({
    .Bindings = {"CollectablesEntryInstaller", "CollectablesHomeInstaller", "CollectablesPrestigeInstaller",
                 "CollectablesRevealInstaller", "CollectablesTradeInstaller", "CollectablesWildcardsInstaller",
                 "LabOverdriveInstaller"},
    .Handlers = {"LabOverdriveActivationHandler"},
    .Views = {"CollectablesLoadingScreenView",
              "CollectablesHomeView",
              "CollectablesCardsRevealView",
              "CollectablesItemLevelUpgradeSummaryView",
              "CollectablesItemsDetailView",
              "CollectablesTradeView",
              "CollectablesTradingPackRevealView",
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
