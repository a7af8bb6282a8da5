/*
 * Stands in for the engagement extension with one class that serves both its model and its
 * analytics interface. The yes-or-no queries answer false, and the commands and log calls do
 * nothing, so callers see the feature as switched off. BindOffersStandIns registers the class
 * under both interfaces, and kOffers passes that function on with the names of the unbuilt
 * installer and view.
 */
#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/offers/engagement_extension_analytics_model.h"
#include "client/features/offers/engagement_extension_model.h"

namespace qs::app {
namespace {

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
  // LobbyButtonState() returns a reference, so the property must be a member that lives as long as
  // this object. Nothing in this class sets it after construction.
  collections::MutableBindableProperty<offers::EngagementExtenstionBonusButtonStates> _lobbyButtonState;
};

void BindOffersStandIns(Container& container) {
  container.Bind<NoEngagementExtension>()
      .As<offers::IEngagementExtensionModel, offers::IEngagementExtensionAnalyticsModel>();
}

const Unbuilt kOffers({
    .Bindings = {"EngagementExtensionInstaller"},
    .Views = {"OutOfCoinsWithRewardPopupView"},
    .StandIns = BindOffersStandIns,
});

}  // namespace
}  // namespace qs::app
