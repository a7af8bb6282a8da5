#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/collectables/collectables_jackpot_cards_complete_command.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/open_collectables_wildcards_cards_selection_command.h"

namespace qs::app {
namespace {

class NoCollectablesExtras final : public Object,
                                   public collectables::IOpenCollectablesCommand,
                                   public collectables::ICollectablesJackpotCardsCompleteCommand,
                                   public collectables::IOpenCollectablesWildcardsCardsSelectionCommand {
 public:
  void Execute(bool, std::string) override {}
  void Execute(Action) override {}
  void Execute(std::shared_ptr<collectables::Set>) override {}
  void Execute(bool) override {}
};

void BindCollectablesStandIns(Container& container) {
  container.Bind<NoCollectablesExtras>()
      .As<collectables::IOpenCollectablesCommand, collectables::ICollectablesJackpotCardsCompleteCommand,
          collectables::IOpenCollectablesWildcardsCardsSelectionCommand>();
}

const Unbuilt kCollectables({
    .Bindings = {"CollectablesEntryInstaller", "CollectablesHomeInstaller", "CollectablesSetsInstaller",
                 "CollectablesTradeInstaller", "CollectablesTrophiesInstaller", "CollectablesWildcardsInstaller"},
    .Views = {"CollectablesLoadingScreenView",
              "CollectablesHomeView",
              "CollectablesSetCompletePopupView",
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
              "CollectablesTrophiesTutorialPopupView",
              "CollectablesTrophiesIntroPopupView",
              "CollectablesWelcomeTutorialPopupView",
              "CollectablesMainTutorialPopupView",
              "CollectablesWildCardsCongratsView",
              "CollectablesTradeTutorialPopupView"},
    .StandIns = BindCollectablesStandIns,
});

}  // namespace
}  // namespace qs::app
