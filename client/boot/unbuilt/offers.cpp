#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/offers/engagement_extension_analytics_model.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/offers/rolling_offer_model.h"

namespace qs::app {
namespace {

class NoOffers final : public Object, public offers::IRollingOfferModel {
 public:
  bool IsRollingOfferEnabled() const override { return false; }
  DateTime EndTime() const override { return {}; }
};

class NoRollingOffer final : public Object, public offers::IOpenRollingOfferCommand {
 public:
  void Execute(std::string) override {}
};

// BalanceInsufficientHandler chooses the popups while this is off.
class NoEngagementExtension final : public Object,
                                    public offers::IEngagementExtensionModel,
                                    public offers::IEngagementExtensionAnalyticsModel {
 public:
  bool IsFeatureEnabled() const override { return false; }
  bool PlayerCanBet() const override { return false; }
  void SetIsOutOfCoinsBonusCollectable() override {}
  void OutOfCoinsBonusCollected() override {}
  collections::IBindableProperty<offers::EngagementExtenstionBonusButtonStates>& LobbyButtonState() override {
    return _lobbyButtonState;
  }
  bool PlayerCanCollectBothFreeCoins() const override { return false; }
  void OpenShopSelected() override {}
  void AdjustPlayerBetLevel() override {}
  void PurchaseCompleted() override {}

  void LogLowOnCoinsPopupShown(std::string) override {}
  void LogLowOnCoinsPopupClosed() override {}
  void LogZarnelMilestonesViewOpened() override {}
  void LogLowOnCoinsPopupButtonClicked(std::string, std::string) override {}

 private:
  collections::MutableBindableProperty<offers::EngagementExtenstionBonusButtonStates> _lobbyButtonState;
};

void BindOffersStandIns(Container& container) {
  container.Bind<NoEngagementExtension>()
      .As<offers::IEngagementExtensionModel, offers::IEngagementExtensionAnalyticsModel>();
  container.Bind<NoRollingOffer>().As<offers::IOpenRollingOfferCommand>();
  container.Bind<NoOffers>().As<offers::IRollingOfferModel>();
}

const Unbuilt kOffers({
    .Bindings = {"RollingOfferInstaller", "EngagementExtensionInstaller"},
    .Views = {"RollingOfferLoadingScreenPopup", "RollingOfferHomeView", "OutOfCoinsWithRewardPopupView",
              "RollingOfferOddsInfoView"},
    .StandIns = BindOffersStandIns,
});

}  // namespace
}  // namespace qs::app
