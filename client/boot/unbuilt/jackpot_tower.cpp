#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/jackpot_tower/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/jackpot_tower_model.h"
#include "client/features/jackpot_tower/open_jackpot_tower_command.h"

namespace qs::app {
namespace {

class NoJackpotTower final : public Object,
                             public jackpot_tower::IJackpotTowerModel,
                             public jackpot_tower::IOpenJackpotTowerCommand,
                             public jackpot_tower::IJackpotTowerAnalyticsModel {
 public:
  using StatusProperty = bindings::BindableProperty<jackpot_tower::JackpotTowerStatus>;

  StatusProperty& Status() override { return _status; }
  TimeSpan TimeRemaining() const override { return {}; }
  bool ShouldDisplayIndicator() const override { return false; }
  void Execute(CancellationToken, std::string) override {}
  void LogLobbyIconClicked() override {}

 private:
  StatusProperty _status{jackpot_tower::JackpotTowerStatus::FeatureFlagDisabled};
};

void BindJackpotTowerStandIns(Container& container) {
  container.Bind<NoJackpotTower>()
      .As<jackpot_tower::IJackpotTowerModel, jackpot_tower::IOpenJackpotTowerCommand,
          jackpot_tower::IJackpotTowerAnalyticsModel>();
}

const Unbuilt kJackpotTower({
    .Bindings = {"JackpotTowerInstaller"},
    .LoadingSteps = {"JackpotTowerModel"},
    .Handlers = {"JackpotTowerEventEndConversionHandler"},
    .Views = {"JackpotTowerLoadingScreenView", "JackpotTowerHomeView", "JackpotTowerNoAccessPopupView",
              "JackpotTowerFreeEntryPopupView", "JackpotTowerPaidEntryPopupView",
              "JackpotTowerEventEndConversionPopupView", "JackpotTowerInfoPopupView", "JackpotTowerDiamondsShopPopup",
              "JackpotTowerClaimRewardsView", "JackpotTowerClaimRewardsWithExitView", "JackpotTowerWrongDoorPopupView",
              "JackpotTowerGiveUpConfirmationPopupView", "JackpotTowerExpiredRewardsView"},
    .StandIns = BindJackpotTowerStandIns,
});

}  // namespace
}  // namespace qs::app
