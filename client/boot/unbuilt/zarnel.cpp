#include "client/boot/unbuilt.h"
#include "client/core/wiring/installer.h"
#include "client/features/zarnel/zarnel_strikes_model.h"

namespace qs::app {
namespace {

class NoAsyncStrikeRewards final : public Object, public zarnel::IZarnelStrikesAsyncRewardsModel {
 public:
  bool IsFeatureEnabled() const override { return false; }
};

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
    .StandIns = BindSingle<zarnel::IZarnelStrikesAsyncRewardsModel, NoAsyncStrikeRewards>,
});

}  // namespace
}  // namespace qs::app
