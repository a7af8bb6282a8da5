/*
 * Declares the presenter that connects the shop view with the bonus, store and push models. The
 * payload has to arrive before Initialize, which reads the product and the bonus from it. View
 * events and time ticks then call the private handlers, and the two coroutines, Load and Buy, do
 * the waiting.
 */
#pragma once

#include "base/task.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_shop_view_payload.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_shop_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class ICatchUp;
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}
namespace qs::network::push {
class IMessagingModel;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::zarnel {

class ZarnelWheelAnalyticsModel;
class ZarnelWheelBonusModel;
class ZarnelWheelStoreModel;

// Sells a spin until the offer ends. After the purchase, the only way leads to the spin.
class ZarnelWheelShopPresenter final : public views::BaseClosablePresenter<ZarnelWheelShopView>,
                                       public views::IPayloadReceiver<ZarnelWheelShopViewPayload> {
 public:
  void SetPayload(ZarnelWheelShopViewPayload payload) override { _payload = std::move(payload); }
  void Initialize() override;
  void Dispose() override;

 protected:
  void OnBackButtonPressed() override;

 private:
  Task<> Load();
  void StartCountdown();
  void StopCountdown();
  // Works out the remaining time from the server clock on each call and ignores the argument, so
  // skipped or uneven ticks add no error.
  void OnTimeChanged(float);

  void OnPurchaseButtonClicked();
  Task<> Buy();
  void CloseAfterPurchaseError();
  // Subscribed only after a failed purchase, and only if the push channel was not connected then.
  void OnConnectedAndSubscribed(bool isConnected);

  void OpenSpin();
  void OnRewardsOddsInfoPopupOpened();
  void OnRewardsOddsInfoPopupClosed();
  void LogAndClose();
  // The id of the item that is for sale, or an empty text.
  std::string SoldItem() const;

  ZarnelWheelAnalyticsModel& _analytics = Inject<ZarnelWheelAnalyticsModel>();
  ZarnelWheelBonusModel& _bonuses = Inject<ZarnelWheelBonusModel>();
  ZarnelWheelStoreModel& _store = Inject<ZarnelWheelStoreModel>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  network::push::IMessagingModel& _messaging = Inject<network::push::IMessagingModel>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  // Load may replace the bonus in it, so read the id and the end from here each time instead of
  // keeping copies.
  ZarnelWheelShopViewPayload _payload;
  // Stays true until OpenSpin runs. If Dispose finds it set, the spin was paid for but not opened
  // from here.
  bool _isSpinWaiting = false;  // the player has bought it
};

}  // namespace qs::zarnel
