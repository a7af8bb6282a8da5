#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/collectables/collectables_jackpot_cards_complete_command.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/collectables/open_collectables_wildcards_cards_selection_command.h"
#include "client/features/collectables/prestige/open_collectables_prestige_on_boarding_command.h"

namespace qs::app {
namespace {

class NoCollectablesExtras final : public Object,
                                   public collectables::ILabOverdriveModel,
                                   public collectables::ICollectablesJackpotCardsCompleteCommand,
                                   public collectables::IOpenCollectablesPrestigeOnBoardingCommand,
                                   public collectables::IOpenCollectablesWildcardsCardsSelectionCommand {
 public:
  collectables::LabOverdriveState State() const override { return collectables::LabOverdriveState::Inactive; }
  TimeSpan OverdriveDuration() const override { return {}; }
  std::optional<collectables::LabOverdriveEventData> LabEventData() const override { return {}; }
  std::shared_ptr<missions::Mission> PersistentLabOverdriveMission() const override { return nullptr; }
  void Execute(std::shared_ptr<collectables::Set>) override {}
  std::shared_ptr<IPromise<bool>> Execute() override { return FulfilledPromise(false); }
  void Execute(bool) override {}
};

void BindCollectablesStandIns(Container& container) {
  container.Bind<NoCollectablesExtras>()
      .As<collectables::ILabOverdriveModel, collectables::ICollectablesJackpotCardsCompleteCommand,
          collectables::IOpenCollectablesPrestigeOnBoardingCommand,
          collectables::IOpenCollectablesWildcardsCardsSelectionCommand>();
}

const Unbuilt kCollectables({
    .Bindings = {"CollectablesPrestigeInstaller", "CollectablesRevealInstaller", "CollectablesSetsInstaller",
                 "CollectablesTradeInstaller", "CollectablesTrophiesInstaller", "CollectablesWildcardsInstaller",
                 "LabOverdriveInstaller"},
    .Handlers = {"LabOverdriveActivationHandler"},
    .Views = {"CollectablesSetCompletePopupView", "CollectablesCardsRevealView",
              "CollectablesItemLevelUpgradeSummaryView", "CollectablesItemsDetailView",
              "CollectablesJackpotCardsCompleteView", "CollectablesJackpotCardsPopupView", "CollectablesTradeView",
              "CollectablesTradingPackRevealView", "CollectablesTrophiesPopupView", "CollectablesTrophyShowcaseView",
              "CollectablesWildcardsCardsSelectionView", "CollectablesWildcardsHomeView",
              "CollectablesPrestigeOnBoardingView", "CollectablesWildCardsCongratsView",
              "CollectablesTradeTutorialPopupView", "LabOverdriveIntroView", "LabOverdriveEndView"},
    .StandIns = BindCollectablesStandIns,
});

}  // namespace
}  // namespace qs::app
