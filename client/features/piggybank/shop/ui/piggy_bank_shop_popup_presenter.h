/*
 * Declares the presenter that stands between the shop popup's view and the models for banks,
 * stamps, store and time. The location comes in as a payload, Initialize connects the view and
 * starts the load, and Dispose ends the recording and the UI state. _waitsForPurchase links
 * Initialize with OnTransitionInFinished, which closes the popup if it is set.
 */
#pragma once

#include <exception>
#include <string>
#include <utility>

#include "client/features/piggybank/shop/ui/piggy_bank_shop_popup_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::analytics {
// The header just holds references to these types, so declarations do here, and the .cpp includes
// the full headers for its calls.
class IInteractionAnalyticsModel;
class IQsAnalyticsModel;
}  // namespace qs::analytics
namespace qs::app {
class IApplicationModel;
class ITimeManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::seasons {
class ISeasonModel;
}
namespace qs::store {
class IProcessPaymentCommand;
class IStoreModel;
}  // namespace qs::store
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::piggybank {

class IPiggyBankAssetsModel;
class IPiggyBankModel;
class IPiggyBankStampsModel;
class IPiggyBankUpgradeNotificationModel;

// Loads the banks and their prices, and starts purchases. The popup that covers a purchase replaces this one. It opens
// again if the purchase fails, or if it brought the card's last stamp.
class PiggyBankShopPopupPresenter final : public views::BaseClosablePresenter<PiggyBankShopPopupView>,
                                          public views::IPayloadReceiver<std::string> {
 public:
  // Must come before ShowBanks, which logs the location with the shown event.
  void SetPayload(std::string location) override { _location = std::move(location); }
  void Initialize() override;
  void Dispose() override;

 private:
  void OnTransitionInFinished() override;

  // A coroutine that goes on using the members after each await. The token is taken by value, so
  // the coroutine's frame keeps its own copy.
  Task<> Load(CancellationToken closed);
  void ShowBanks();
  void OnLoadFailed(std::exception_ptr failure);
  void OnTimeChanged(float seconds);

  void ShowInfo();
  void ShowOdds();
  void Purchase(PiggyBankType type);

  std::string _location;  // where the player came from
  // True means that nothing was loaded. It stays true even if the purchase ends while the popup is
  // opening.
  bool _waitsForPurchase = false;

  IPiggyBankModel& _piggyBanks = Inject<IPiggyBankModel>();
  IPiggyBankStoreModel& _piggyBankStore = Inject<IPiggyBankStoreModel>();
  IPiggyBankAssetsModel& _assets = Inject<IPiggyBankAssetsModel>();
  IPiggyBankStampsModel& _stamps = Inject<IPiggyBankStampsModel>();
  IPiggyBankUpgradeNotificationModel& _upgrades = Inject<IPiggyBankUpgradeNotificationModel>();
  store::IStoreModel& _store = Inject<store::IStoreModel>();
  store::IProcessPaymentCommand& _processPayment = Inject<store::IProcessPaymentCommand>();
  seasons::ISeasonModel& _season = Inject<seasons::ISeasonModel>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::piggybank
