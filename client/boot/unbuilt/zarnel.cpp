#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/core/wiring/installer.h"
#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"
#include "client/features/zarnel/zarnel_wheel_bonus_model.h"
#include "client/features/zarnel/zarnel_wheel_model.h"

namespace qs::seasons {
class TierUpgradeHandler;
}

namespace qs::app {
namespace {

// Given only to the handler of tier upgrades, whose popup is not built.
class NoTierUpgrades final : public Object, public notifications::IMilestoneNotificationModel {
 public:
  std::deque<std::shared_ptr<rewards::RewardTier>>& PendingTierUpgrades() override { return _none; }
  void Startup() override {}
  void InvokeNotificationPresented(std::shared_ptr<notifications::MilestoneNotification>) override {}
  void ResetLastCompletedMilestone() override {}

 private:
  std::deque<std::shared_ptr<rewards::RewardTier>> _none;
};

class NoWheels final : public Object,
                       public zarnel::IZarnelWheelModel,
                       public zarnel::IZarnelWheelBonusModel,
                       public zarnel::IOpenZarnelWheelCommand {
 public:
  void Execute(std::string, std::string, bool) override {}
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

class NoFrenzy final : public Object, public zarnel::IExtraTiersFrenzyModel {
 public:
  bindings::IBindableProperty<bool>& IsFrenzyActive() const override { return _false; }
  bindings::IBindableProperty<bool>& HasFrenzyEnded() const override { return _false; }
  void FrenzyEndSeen() override {}
  TimeSpan FrenzyTicketDuration() const override { return {}; }
  float RewardMultiplierValue() const override { return 0; }
  std::int32_t FrenzyControlItemId() const override { return 0; }
  bool IsTicketAvailable() const override { return false; }
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> GetFrenzyActivationUncollectedRewards() const override {
    return {};
  }
  bool IsFrenzyMissionAvailable() const override { return false; }
  std::shared_ptr<missions::Mission> FrenzyMission() const override { return nullptr; }
  bindings::IBindableProperty<bool>& IsFrenzySlotButtonActive() const override { return _false; }
  std::string FrenzySlotButtonRedirectUrl() const override { return {}; }

 private:
  mutable bindings::BindableProperty<bool> _false;
};

void BindZarnelStandIns(Container& container) {
  container.Bind<NoTierUpgrades>()
      .As<notifications::IMilestoneNotificationModel>()
      .OnlyInto<seasons::TierUpgradeHandler>();
  container.Bind<NoWheels>()
      .As<zarnel::IZarnelWheelModel, zarnel::IZarnelWheelBonusModel, zarnel::IOpenZarnelWheelCommand>();
  container.Bind<NoSpinToWin>().As<zarnel::ISpinToWinNextGenModel>();
  container.Bind<NoFrenzy>().As<zarnel::IExtraTiersFrenzyModel>();
}

const Unbuilt kZarnel({
    .Bindings = {"OpenZappyWinConfirmationCommand", "ZarnelWheelBonusModel", "CelebrationAssetsDownloadManager",
                 "SpinToWinNextGenTutorialManager", "ZarnelWheelInstaller", "ExtraTiersFrenzyInstaller",
                 "ZarnelRewardsTradeInstaller", "SpinToWinNextGenModel", "SpinToWinNextGenService"},
    .LoadingSteps = {"DownloadCelebrationAssets"},
    .Handlers = {"ShowZappyWinInLobbyHandler", "ExtraTiersFrenzyIntroPopupHandler", "ExtraTiersTutorialStartHandler",
                 "FrenzyMissionTutorialStartHandler"},
    .Views = {"ZarnelWheelShopView", "ZarnelWheelSpinView", "CoinZappyLiveOpsInfoPopupView", "RewardsTierInfoView",
              "ZarnelWheelPaymentResumptionPopupView", "TierUpgradeView", "SpinToWinNextGenInfoView",
              "CoinZappyWinPopupView", "ExtraTiersFrenzyIntroView", "FrenzySparkFTUEView"},
    .StandIns = BindZarnelStandIns,
});

}  // namespace
}  // namespace qs::app
