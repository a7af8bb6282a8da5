/*
 * Holds the order in which the lobby and the game poll their popup handlers. The two tables start
 * with names only, and each HandlerSlot fills in the maker for its name while the program loads.
 * The handler sets later walk a table from top to bottom and create the handlers in that order. As
 * a pass ends at the first handler that acts, moving a name changes which popup wins when several
 * are pending.
 */
#include "client/gui/popups/handler_slot.h"

namespace qs::popups {
namespace {

using Order = SlotTable<HandlerMaker>;

// A local static is built on first use, so the table exists even when a HandlerSlot in another
// source file is constructed before this file's own globals would be.
Order& Lobby() {
  static Order order{
      "FtueNextGenTutorialHandler",
      "WebViewNavigationHandler",
      "SeasonEndHandler",
      "SeasonNewHandler",
      "SeasonEndUncollectedRewardsReadyHandler",
      "ResumePaymentHandler",
      "DeepLinkRedirectHandler",
      "ShowZappyWinInLobbyHandler",
      "ManualBonusHandler<IManualVipDiscretionaryBonus>",
      "ManualBonusHandler<IManualOtherBonus>",
      "ManualBonusHandler<IManualVipWeeklyBonus>",
      "LobbyBottomBarTutorialPopupHandler",
      "SocialAccountConnectBonusHandler",
      "LeaderboardWinHandler",
      "PaymentReceiptHandler",
      "LobbyUncollectedRewardsHandler",
      "CrmItemHandler",
      "TierUpgradeHandler",
      "LeaderboardStartedHandler",
      "HoldAndSpinLimitHandler",
      "ZarnelStrikesDailyRewardsCollectionHandler",
      "ZarnelStrikesFinalOrbHandler",
      "ZarnelStrikesIntroHandler",
      "UncollectedAdsRewardsHandler",
      "CollectablesJackpotsSetCompleteHandler",
      "CollectablesSeasonEndHandler",
      "CollectablesShowWelcomeTutorialPopupHandler",
      "StarscapesOnBoardingHandler",
      "DailySupremeSpinReadyHandler",
      "ZarnelWheelHandler",
      "GoldenCasesResumptionHandler",
      "DiamondCurrencyTutorialPopupHandler",
      "CrashGameLobbyTutorialHandler",
      "CollectablesWildCardsObtainedTutorialHandler",
      "CollectablesWildCardsCollectionPopupHandler",
      "ExtraTiersFrenzyIntroPopupHandler",
      "ExtraTiersTutorialStartHandler",
      "FrenzyMissionTutorialStartHandler",
      "LabOverdriveActivationHandler",
      "JackpotTowerEventEndConversionHandler",
  };
  return order;
}

// Names shared with the lobby may rank differently here: PaymentReceiptHandler comes before
// LeaderboardWinHandler in the game, but after it in the lobby.
Order& Game() {
  static Order order{
      "FtueNextGenTutorialHandler",
      "BalanceInsufficientHandler",
      "BetChangeOnLevelUpHandler",
      "SeasonEndHandler",
      "SeasonNewHandler",
      "ResumePaymentHandler",
      "PaymentReceiptHandler",
      "SelectedGameHandler",
      "TierUpgradeHandler",
      "LeaderboardStartedHandler",
      "TopTierJackpotWinHandler",
      "GameplayAnalyticsHandler",
      "ManualBonusHandler<IManualVipDiscretionaryBonus>",
      "ManualBonusHandler<IManualOtherBonus>",
      "ManualBonusHandler<IManualVipWeeklyBonus>",
      "SocialAccountConnectBonusHandler",
      "CrmItemHandler",
      "LeaderboardWinHandler",
      "UncollectedAdsRewardsHandler",
      "PersistenceCompletedPopupHandler",
      "CrashGameIntroTutorialHandler",
      "CollectablesWildCardsCollectionPopupHandler",
      "ExtraTiersFrenzyIntroPopupHandler",
  };
  return order;
}

}  // namespace

// The name alone decides where the maker goes. "BetChangeOnLevelUpHandler" fills only the game's
// table, "ZarnelWheelHandler" only the lobby's, and "SeasonEndHandler" both, so each set creates
// its own handler from the same maker.
HandlerSlot::HandlerSlot(std::string_view name, HandlerMaker make) {
  const bool isInGame = Game().Find(name) != nullptr;
  if (isInGame) Game().Fill(name, make);
  // A name that is in neither table also goes to the lobby's, whose Fill rejects it.
  if (!isInGame || Lobby().Find(name)) Lobby().Fill(name, make);
}

const SlotTable<HandlerMaker>& HandlerSlot::LobbyOrder() { return Lobby(); }
const SlotTable<HandlerMaker>& HandlerSlot::GameOrder() { return Game(); }

}  // namespace qs::popups
