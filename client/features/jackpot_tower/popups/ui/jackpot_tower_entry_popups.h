#pragma once

#include <exception>
#include <memory>
#include <string>

#include "client/features/rewards/popups/uncollected_rewards_presenter.h"
#include "client/features/rewards/popups/uncollected_rewards_view.h"
#include "client/features/wallet/trade/diamond_trade_buttons_item_view.h"
#include "client/gui/views/payload.h"
#include "client/gui/widgets/base_display_timer.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IDiamondWalletModel;
class ITradeDiamondCommand;
}  // namespace qs::wallet
namespace qs::widgets {
class ITimerViewModel;
}

namespace qs::jackpot_tower {

class JackpotTowerAnalyticsModel;
class JackpotTowerModel;
class JackpotTowerTradeModel;
class OpenJackpotTowerEntryPopupCommand;

class BaseJackpotTowerEntryPopupView : public rewards::UncollectedRewardsView {
 public:
  Event<> CloseClicked;

  Ref<Button> CloseButton{"_closeButton"};

  void Initialize() override;
};

class JackpotTowerFreeEntryPopupView final : public BaseJackpotTowerEntryPopupView {};

// Buying starts with the claim button, not with the one in DiamondTrade.
class JackpotTowerPaidEntryPopupView final : public BaseJackpotTowerEntryPopupView {
 public:
  Event<> GetMoreDiamondsClicked;

  Ref<wallet::DiamondTradeButtonsItemView> DiamondTrade{"_diamondTradeButtonsItemView"};
  Ref<widgets::BaseDisplayTimer> NextFreeEntryTimer{"_nextFreeEntryTimer"};
  Ref<GameObject> NextFreeEntryCaption{"_nextFreeEntryText"};

  void Initialize() override;

  void SetClaimButtonInteractivity(bool isInteractable) { ClaimButton->Interactable = isInteractable; }
  void SetTimerVisibility(bool isVisible);
};

// Shows what the tower's orb can contain, and starts a run. Its payload names the place that the player came from.
class BaseJackpotTowerEntryPopupPresenter : public rewards::UncollectedRewardsPresenter<BaseJackpotTowerEntryPopupView>,
                                            public views::IPayloadReceiver<std::string> {
 public:
  void SetPayload(std::string location) override { _location = std::move(location); }
  void Initialize() override;

 protected:
  // Closing the popup does not end the request, because the backend may have taken the diamonds already.
  Task<> UnlockTowerAndClose();
  virtual void ExpireTower() { CloseView(); }
  virtual void OnUnlockFailed() {}

  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();

 private:
  JackpotTowerTradeModel& _trades = Inject<JackpotTowerTradeModel>();
  JackpotTowerAnalyticsModel& _analytics = Inject<JackpotTowerAnalyticsModel>();
  std::string _location;
};

class JackpotTowerFreeEntryPopupPresenter final : public BaseJackpotTowerEntryPopupPresenter {
 private:
  Task<> Collect(Vector3, CancellationToken) override { return UnlockTowerAndClose(); }
};

// Sells a run for diamonds until the next free one is due.
class JackpotTowerPaidEntryPopupPresenter final
    : public views::Presenter<JackpotTowerPaidEntryPopupView, BaseJackpotTowerEntryPopupPresenter> {
 public:
  void Initialize() override;

 private:
  Task<> Collect(Vector3 claimButtonPosition, CancellationToken token) override;
  void ExpireTower() override;
  void OnUnlockFailed() override;

  void ConfigureDiamondTrade(std::int64_t balance);
  void OpenDiamondsShop();
  void CountDownToFreeEntry();
  void OnFreeEntryDue();
  Task<> OfferFreeEntry();

  wallet::IDiamondWalletModel& _diamonds = Inject<wallet::IDiamondWalletModel>();
  wallet::ITradeDiamondCommand& _confirmation = Inject<wallet::ITradeDiamondCommand>();
  app::IServerTimeProvider& _clock = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  OpenJackpotTowerEntryPopupCommand& _openEntryPopup = Inject<OpenJackpotTowerEntryPopupCommand>();
  std::shared_ptr<widgets::ITimerViewModel>
      _countdown;  // null if no run becomes free, or once the player has bought one
};

}  // namespace qs::jackpot_tower
