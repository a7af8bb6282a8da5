#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/collectables/collectables_jackpot_cards_complete_command.h"
#include "client/features/collectables/open_collectables_command.h"

namespace qs::app {
namespace {

class NoCollectablesExtras final : public Object,
                                   public collectables::IOpenCollectablesCommand,
                                   public collectables::ICollectablesJackpotCardsCompleteCommand {
 public:
  void Execute(bool, std::string) override {}
  void Execute(Action) override {}
  void Execute(std::shared_ptr<collectables::Set>) override {}
};

void BindCollectablesStandIns(Container& container) {
  container.Bind<NoCollectablesExtras>()
      .As<collectables::IOpenCollectablesCommand, collectables::ICollectablesJackpotCardsCompleteCommand>();
}

const Unbuilt kCollectables({
    .Bindings = {"CollectablesEntryInstaller", "CollectablesHomeInstaller", "CollectablesRevealInstaller",
                 "CollectablesSetsInstaller", "CollectablesTrophiesInstaller"},
    .Views = {"CollectablesLoadingScreenView", "CollectablesHomeView", "CollectablesSetCompletePopupView",
              "CollectablesCardsRevealView", "CollectablesItemLevelUpgradeSummaryView", "CollectablesItemsDetailView",
              "CollectablesJackpotCardsCompleteView", "CollectablesJackpotCardsPopupView",
              "CollectablesTrophiesPopupView", "CollectablesTrophyShowcaseView", "CollectablesSeasonEndedPopupView",
              "UncollectedCollectableGiftRewardsPopupView", "CollectablesUncollectedRewardsPopupView",
              "CollectablesTrophiesTutorialPopupView", "CollectablesTrophiesIntroPopupView",
              "CollectablesWelcomeTutorialPopupView", "CollectablesMainTutorialPopupView"},
    .StandIns = BindCollectablesStandIns,
});

}  // namespace
}  // namespace qs::app
