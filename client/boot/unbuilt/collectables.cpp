#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/open_collectables_wildcards_cards_selection_command.h"

namespace qs::app {
namespace {

class NoCollectablesExtras final : public Object,
                                   public collectables::IOpenCollectablesCommand,
                                   public collectables::IOpenCollectablesWildcardsCardsSelectionCommand {
 public:
  void Execute(bool, std::string) override {}
  void Execute(Action) override {}
  void Execute(bool) override {}
};

void BindCollectablesStandIns(Container& container) {
  container.Bind<NoCollectablesExtras>()
      .As<collectables::IOpenCollectablesCommand, collectables::IOpenCollectablesWildcardsCardsSelectionCommand>();
}

const Unbuilt kCollectables({
    .Bindings = {"CollectablesEntryInstaller", "CollectablesHomeInstaller", "CollectablesRevealInstaller",
                 "CollectablesTradeInstaller", "CollectablesWildcardsInstaller"},
    .Views = {"CollectablesLoadingScreenView", "CollectablesHomeView", "CollectablesCardsRevealView",
              "CollectablesItemLevelUpgradeSummaryView", "CollectablesItemsDetailView", "CollectablesTradeView",
              "CollectablesTradingPackRevealView", "CollectablesWildcardsCardsSelectionView",
              "CollectablesWildcardsHomeView", "CollectablesSeasonEndedPopupView",
              "UncollectedCollectableGiftRewardsPopupView", "CollectablesUncollectedRewardsPopupView",
              "CollectablesTrophiesTutorialPopupView", "CollectablesTrophiesIntroPopupView",
              "CollectablesWelcomeTutorialPopupView", "CollectablesMainTutorialPopupView",
              "CollectablesWildCardsCongratsView", "CollectablesTradeTutorialPopupView"},
    .StandIns = BindCollectablesStandIns,
});

}  // namespace
}  // namespace qs::app
