#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/core/wiring/installer.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"
#include "client/features/zarnel/zarnel_strikes_analytics_model.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/features/zarnel/zarnel_wheel_bonus_model.h"
#include "client/features/zarnel/zarnel_wheel_model.h"

namespace qs::app {
namespace {

class NoAsyncStrikeRewards final : public Object, public zarnel::IZarnelStrikesAsyncRewardsModel {
 public:
  bool IsFeatureEnabled() const override { return false; }
};

class NoWheels final : public Object, public zarnel::IZarnelWheelModel, public zarnel::IZarnelWheelBonusModel {
 public:
  bool IsZarnelWheelEnabled() const override { return false; }
  bool SpinResumptionPending() const override { return false; }
  std::string ResumptionBonusSubType() const override { return {}; }
  void PendingSpinShown() override {}
  std::shared_ptr<api::bonuses::IItemConsumeBonus> GetBonus(const std::string&) const override { return nullptr; }
  std::shared_ptr<api::bonuses::IItemConsumeBonus> GetBonusByAllocatedItem(const std::string&) const override {
    return nullptr;
  }
};

class NoSpinToWin final : public Object, public zarnel::ISpinToWinNextGenModel {
 public:
  bool FeatureFlagEnabled() const override { return false; }
  Task<> RequestToolTipSettings(int, CancellationToken) override { co_return; }
};

class NoExtraTiers final : public Object, public zarnel::IExtraTiersV2Model {
 public:
  bool IsInitialized() const override { return true; }
  bool IsFeatureEnabled() const override { return false; }
};

class NoStrikes final : public Object, public zarnel::IZarnelStrikesModel {
 public:
  bool IsAvailable() const override { return false; }
  std::shared_ptr<missions::Mission> ZarnelStrikesMission() const override { return nullptr; }
  bool AsyncRewardsInProgress() const override { return false; }
  void AsyncPopupShown() override {}
};

void BindZarnelStandIns(Container& container) {
  container.Bind<NoWheels>().As<zarnel::IZarnelWheelModel, zarnel::IZarnelWheelBonusModel>().IfUnbound();
  BindSingle<zarnel::IZarnelStrikesAsyncRewardsModel, NoAsyncStrikeRewards>(container);
  container.Bind<NoSpinToWin>().As<zarnel::ISpinToWinNextGenModel>().IfUnbound();
  container.Bind<NoStrikes>().As<zarnel::IZarnelStrikesModel>().IfUnbound();
  container.Bind<zarnel::ZarnelStrikesAnalyticsModel>().As<zarnel::IZarnelStrikesAnalyticsModel>().IfUnbound();
  container.Bind<NoExtraTiers>().As<zarnel::IExtraTiersV2Model>().IfUnbound();
}

const Unbuilt kZarnel({
    .Bindings = {"OpenZappyWinConfirmationCommand", "ZarnelWheelBonusModel", "ZarnelTiersAnalyticsModel",
                 "CelebrationAssetsDownloadManager", "SpinToWinNextGenTutorialManager", "ZarnelStrikesInstaller",
                 "ZarnelWheelInstaller", "ExtraTiersFrenzyInstaller", "ExtraTiersV2Installer",
                 "ZarnelRewardsTradeInstaller", "SpinToWinNextGenModel", "SpinToWinNextGenService"},
    .LoadingSteps = {"DownloadCelebrationAssets"},
    .Handlers = {"ShowZappyWinInLobbyHandler", "ExtraTiersFrenzyIntroPopupHandler", "ExtraTiersTutorialStartHandler",
                 "FrenzyMissionTutorialStartHandler",
                 // These two are built, but their popups are not: see features/zarnel/testing/strikes_handler_slots.h.
                 "ZarnelStrikesDailyRewardsCollectionHandler", "ZarnelStrikesFinalOrbHandler"},
    .Views = {"ZarnelStrikesView", "ZarnelWheelShopView", "ZarnelWheelSpinView", "CoinZappyLiveOpsInfoPopupView",
              "RewardsTierInfoView", "ZarnelStrikesIntroView", "ZarnelStrikesInfoView",
              "ZarnelStrikesWeeklyRewardsView", "ZarnelStrikesFinalOrbView", "ZarnelStrikesAsyncRewardsPopupView",
              "ZarnelStrikesDailyRewardsCollectionView", "ZarnelWheelPaymentResumptionPopupView", "TierUpgradeView",
              "SpinToWinNextGenInfoView", "CoinZappyWinPopupView", "ExtraTiersFrenzyIntroView", "FrenzySparkFTUEView"},
    .StandIns = BindZarnelStandIns,
});

}  // namespace
}  // namespace qs::app
