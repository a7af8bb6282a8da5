#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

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
});

}  // namespace
}  // namespace qs::app
