/*
 * Declares the presenter that joins the dial screen to the offer's model, the alarms and the
 * reward commands it gets by injection. The view raises events for its plus, minus, info, purchase
 * and claim buttons, and private handlers here take the same arguments. CreateViewModel returns
 * the type that the view's Setup takes. The purchase state, the bought awards and the hand-over
 * flag are members, so they outlast a single handler and the suspensions of Buy.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/task.h"
#include "client/features/offers/dial_a_deal/impl/dial_a_deal_payload.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_main_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IAlarm;
class IAlarmScheduler;
class ICatchUp;
class IUIStateModel;
}  // namespace qs::app
namespace qs::collectables {
class IOpenWildCardsCollectionCommand;
class IWildcardsModel;
}  // namespace qs::collectables
namespace qs::errors {
class IErrorReporter;
}
namespace qs::payments {
class StoreProduct;
}
namespace qs::rewards {
class ISynchroniseAndRevealRewardsCommand;
}  // namespace qs::rewards
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::offers {

class DialADealAnalyticsModel;
class DialADealModel;

// The player leaves by the screen's own buttons, not by the back key.
class DialADealMainPresenter final : public views::BaseClosablePresenter<DialADealMainView>,
                                     public views::PayloadKeeper<DialADealPayload> {
 public:
  void Initialize() override;
  void Dispose() override;

 protected:
  void CloseView() override;

 private:
  enum class PurchaseState { None, InProgress, CollectingRewards };

  DialADealViewModel CreateViewModel() const;
  void SetupTimer();
  void OnTimeChanged();

  void OnPlusClicked(int index);
  void OnMinusClicked(int index);
  void OpenOddsInfoView();
  void ExpiryViewClosed();

  void PurchaseProduct(const std::string& productId, int index);
  // Takes the id by value because a coroutine can go on after its caller's string is gone, and a
  // reference could then dangle.
  Task<> Buy(std::string productId);
  std::shared_ptr<payments::StoreProduct> FindProduct(const std::string& productId) const;
  void AllowAnotherPurchase();

  void ClaimRewards(Vector3 position);
  void NonRewardPacksSyncComplete();
  void OnRevealStarted();

  // The injected dependencies are references bound during construction, so they can't be replaced
  // later and each must be available when a presenter is made.
  DialADealModel& _model = Inject<DialADealModel>();
  DialADealAnalyticsModel& _analytics = Inject<DialADealAnalyticsModel>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  collectables::IWildcardsModel& _wildcards = Inject<collectables::IWildcardsModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  collectables::IOpenWildCardsCollectionCommand& _openWildCards =
      Inject<collectables::IOpenWildCardsCollectionCommand>();
  rewards::ISynchroniseAndRevealRewardsCommand& _reveal = Inject<rewards::ISynchroniseAndRevealRewardsCommand>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  std::shared_ptr<app::IAlarm> _countdown;  // null without a limit
  // A new presenter starts with no purchase, no awards and nothing handed over.
  PurchaseState _purchaseState = PurchaseState::None;
  std::vector<std::shared_ptr<api::shared::IAward>> _purchasedAwards;
  bool _areRewardsHandedOver = false;
};

}  // namespace qs::offers
