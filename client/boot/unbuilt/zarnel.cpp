#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kZarnel({
    .Bindings = {"OpenZappyWinConfirmationCommand", "ZarnelWheelBonusModel", "ZarnelTiersAnalyticsModel",
                 "CelebrationAssetsDownloadManager", "ZappyWinMetadataStore", "SpinToWinNextGenTutorialManager",
                 "ZarnelStrikesInstaller", "ZarnelWheelInstaller", "ExtraTiersFrenzyInstaller", "ExtraTiersV2Installer",
                 "ZarnelRewardsTradeInstaller", "SpinToWinNextGenModel", "SpinToWinNextGenService"},
    .LoadingSteps = {"DownloadCelebrationAssets"},
    .Handlers = {"ShowZappyWinInLobbyHandler", "ExtraTiersFrenzyIntroPopupHandler", "ExtraTiersTutorialStartHandler",
                 "FrenzyMissionTutorialStartHandler"},
    .Views = {"ZarnelStrikesView", "ZarnelWheelShopView", "ZarnelWheelSpinView", "OrbOddsInformationView",
              "CoinZappyLiveOpsInfoPopupView", "RewardsTierInfoView", "ZarnelStrikesIntroView", "ZarnelStrikesInfoView",
              "ZarnelStrikesWeeklyRewardsView", "ZarnelStrikesFinalOrbView", "ZarnelStrikesAsyncRewardsPopupView",
              "ZarnelStrikesDailyRewardsCollectionView", "ZarnelWheelPaymentResumptionPopupView", "TierUpgradeView",
              "SpinToWinNextGenInfoView", "CoinZappyWinPopupView", "ExtraTiersFrenzyIntroView", "FrenzySparkFTUEView"},
});

}  // namespace
}  // namespace qs::app
