#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/offers/out_of_coins_availability_helper.h"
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

// Says that the player can bet, so that BalanceInsufficientHandler does not open a popup, because there is none.
class NoOutOfCoinsOffers final : public Object,
                                 public offers::IEngagementExtensionModel,
                                 public offers::IOutOfCoinsAvailabilityHelper {
 public:
  bool IsFeatureEnabled() const override { return false; }
  bool PlayerCanBet() const override { return true; }
  void SetIsOutOfCoinsBonusCollectable() override {}
  void OutOfCoinsBonusCollected() override {}
  collections::IBindableProperty<offers::EngagementExtenstionBonusButtonStates>& LobbyButtonState() override {
    return _lobbyButtonState;
  }
  bool PlayerCanCollectBothFreeCoins() const override { return false; }
  void OpenShopSelected() override {}
  void AdjustPlayerBetLevel() override {}
  void PurchaseCompleted() override {}
  bool IsOutOfCoinsBonusAvailable(std::shared_ptr<const views::ViewDefinition>&) override { return false; }
  bool IsUserBalanceBellowServerMinBet() override { return false; }
  bool UserHasUncollectedRewards() override { return false; }

 private:
  collections::MutableBindableProperty<offers::EngagementExtenstionBonusButtonStates> _lobbyButtonState;
};

void BindOffersStandIns(Container& container) {
  container.Bind<NoOutOfCoinsOffers>().As<offers::IEngagementExtensionModel, offers::IOutOfCoinsAvailabilityHelper>();
  container.Bind<NoRollingOffer>().As<offers::IOpenRollingOfferCommand>();
  container.Bind<NoOffers>().As<offers::IRollingOfferModel>();
}

const Unbuilt kOffers({
    .Bindings = {"OutOfCoinsModel", "OutOfCoinsAvailabilityHelper", "RollingOfferInstaller", 
                 "EngagementExtensionInstaller"},
    .Views = {"RollingOfferLoadingScreenPopup", "RollingOfferHomeView", "OutOfCoinsView",
              "OutOfCoinsWithRewardPopupView", "OutOfCoinsWinView", "OutOfCoinsWheelView", "RollingOfferOddsInfoView"},
    .StandIns = BindOffersStandIns,
});

}  // namespace
}  // namespace qs::app
