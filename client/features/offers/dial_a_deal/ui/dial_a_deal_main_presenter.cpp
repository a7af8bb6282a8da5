/*
 * Runs the deal's screen: fills the view, counts down, buys a product and hands over its rewards.
 * A purchase goes from PurchaseProduct through Buy to the receipt, and from ClaimRewards through
 * the callbacks of the reveal to CloseView. The purchase state holds back the expiry notice and
 * tells Dispose whether bought rewards are still waiting. A purchase can outlast the screen, so
 * the steps after it check whether the player has left before they touch the view.
 */
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_main_presenter.h"

#include <algorithm>
#include <utility>

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/collectables/open_wild_cards_collection_command.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/features/crm/crm_item.h"
#include "client/features/offers/dial_a_deal/impl/dial_a_deal_analytics_model.h"
#include "client/features/offers/dial_a_deal/impl/dial_a_deal_model.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/rewards/collectable_boxes.h"
#include "client/features/rewards/reveal/synchronise_and_reveal_rewards_command.h"
#include "client/features/store/upsale/enhanced_award_extension.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {

using errors::PaymentError;
using rewards::AwardExtensions;
using rewards::AwardType;
using views::ViewDefinitions;

void DialADealMainPresenter::Initialize() {
  IgnoreBackButton = true;
  View().CloseClicked += {this, &DialADealMainPresenter::CloseView};
  View().OpenOddsInfo += {this, &DialADealMainPresenter::OpenOddsInfoView};
  View().ExpiryViewClosed += {this, &DialADealMainPresenter::ExpiryViewClosed};
  View().PurchaseProduct += {this, &DialADealMainPresenter::PurchaseProduct};
  View().ClaimRewards += {this, &DialADealMainPresenter::ClaimRewards};
  View().PlusClicked += {this, &DialADealMainPresenter::OnPlusClicked};
  View().MinusClicked += {this, &DialADealMainPresenter::OnMinusClicked};
  View().Setup(CreateViewModel());
  // Comes after the setup of the view, because it updates the view at once.
  SetupTimer();
  _analytics.LogDialADealViewOpened(_payload.SourceLocation);
  _uiState.UpdateState(app::UIState::DialADeal, true);
}

// What was bought is the player's, whether he has claimed it or not: the orbs wait in the lobby.
void DialADealMainPresenter::Dispose() {
  _uiState.UpdateState(app::UIState::DialADeal, false);
  if (_countdown) _countdown->Cancel();
  // Covers a receipt whose rewards have not been handed over. If the purchase itself is still
  // running, Buy fetches everything once it ends and finds the player gone.
  if (_purchaseState == PurchaseState::CollectingRewards && !_areRewardsHandedOver) _catchUp.FetchEverything();
}

DialADealViewModel DialADealMainPresenter::CreateViewModel() const {
  auto model = DialADealViewModel::Of(_model.GetStoreProducts());
  model.HasExpiry = _payload.BannerCrm != nullptr;
  model.PurchasesDisabled = _model.IsPurchaseDisabled();
  return model;
}

void DialADealMainPresenter::SetupTimer() {
  if (!_payload.BannerCrm) return View().SetExpiryViewVisibility(false);
  _countdown = _alarms.ScheduleRepeatAlarm(TimeSpan::FromSeconds(1), {this, &DialADealMainPresenter::OnTimeChanged});
  // Shows the time without waiting a second for the first alarm. The alarm must already be stored,
  // because this call cancels it if the time is up.
  OnTimeChanged();
}

// If the time ends during a purchase, the player is told after it.
void DialADealMainPresenter::OnTimeChanged() {
  const TimeSpan timeLeft = _payload.BannerCrm->TimeLeft();
  // An offer without an end gets neither a remaining time nor the notice.
  if (timeLeft == crm::kNeverExpires) return;
  if (timeLeft > TimeSpan()) return View().SetTimeRemaining(timeLeft);
  // The countdown goes on, so the first tick after a failed purchase shows the notice. After a
  // successful one the state does not return to None, and the notice stays away.
  if (_purchaseState != PurchaseState::None) return;
  View().SetExpiryViewVisibility(true);
  _countdown->Cancel();
}

// The analytics count from 1, so the segment at index 0 is logged as 1.
void DialADealMainPresenter::OnPlusClicked(int index) { _analytics.LogDialADealIncreaseButtonClicked(index + 1); }

void DialADealMainPresenter::OnMinusClicked(int index) { _analytics.LogDialADealDecreaseButtonClicked(index + 1); }

void DialADealMainPresenter::OpenOddsInfoView() {
  std::vector<int> packs;
  for (const auto& product : _model.GetStoreProducts()) {
    const auto& awards = product->Server().Awards;
    const auto pack = std::ranges::find(awards, AwardType::RewardPack, [](const auto& each) { return each->Type; });
    // Takes the first reward pack of a product and leaves out products without one, so the list
    // can be shorter than the catalog.
    if (pack != awards.end()) packs.push_back(store::EnhancedAwardExtension::GetRewardPackId(*pack));
  }
  _viewManager.OpenView(ViewDefinitions::DialADealOrbOddsInformationView,
                        {.Payload = views::Payload(std::move(packs))});
}

void DialADealMainPresenter::ExpiryViewClosed() {
  const auto& odds = ViewDefinitions::DialADealOrbOddsInformationView;
  // The odds are a view of their own and have to be closed separately. The check comes first,
  // because the call closes whatever is current on that layer.
  if (_viewManager.IsViewOpen(*odds)) _viewManager.CloseCurrentViewOnLayer(odds->LayerId);
  CloseView();
}

void DialADealMainPresenter::CloseView() {
  // The callbacks of the reveal can end up here after the player has left, and that is not logged
  // as another closing.
  if (!HasPlayerLeft()) _analytics.LogDialADealViewClosed(_payload.SourceLocation);
  BaseClosablePresenter::CloseView();
}

void DialADealMainPresenter::PurchaseProduct(const std::string& productId, int index) {
  // Set before anything else, so that a tick of the countdown cannot bring up the expiry notice
  // during the purchase.
  _purchaseState = PurchaseState::InProgress;
  _analytics.LogDialADealBuyButtonClicked(index + 1);
  if (_model.IsPurchaseDisabled()) {
    _errors.Report(PaymentError::PaymentShopDisabled());
    return AllowAnotherPurchase();
  }
  // Buy takes its own copy of the id, because the reference may be gone when the coroutine
  // resumes.
  Spawn(Buy(productId));
}

// Keeps the presenter alive, because another screen may replace this one before the purchase has ended.
Task<> DialADealMainPresenter::Buy(std::string productId) {
  store::PurchaseOutcome outcome;
  {
    // Lasts to the end of the inner block, so the loading is over before an error or the receipt
    // appears.
    const views::LoadingProcess loading(_interactions, false);
    outcome = co_await _model.Buy(FindProduct(productId));
  }
  if (!outcome.Bought) {
    AllowAnotherPurchase();
    // A purchase can also end with neither goods nor a failure. Then the player can simply buy
    // again, without a message.
    if (outcome.Failure) _errors.Report(*outcome.Failure);
  } else if (HasPlayerLeft()) {
    // There is no view left to show a receipt, so the purchase reaches the client this way.
    _catchUp.FetchEverything();
  } else {
    // Kept for ClaimRewards and its callbacks, which run after this coroutine has ended.
    _purchasedAwards = outcome.Bought->Awards;
    _purchaseState = PurchaseState::CollectingRewards;
    View().ShowPaymentsReceiptView(_purchasedAwards, outcome.Bought->ProductId);
  }
}

// Returns null if the store does not sell it any more.
std::shared_ptr<payments::StoreProduct> DialADealMainPresenter::FindProduct(const std::string& productId) const {
  // Looks in the current catalog, which may have changed since the view was set up. The local list
  // keeps the iterator valid.
  const auto products = _model.GetStoreProducts();
  const auto found = std::ranges::find(products, productId, [](const auto& each) { return each->ProductId(); });
  return found == products.end() ? nullptr : *found;
}

void DialADealMainPresenter::AllowAnotherPurchase() {
  _purchaseState = PurchaseState::None;
  if (!HasPlayerLeft()) View().EnablePurchase();
}

void DialADealMainPresenter::ClaimRewards(Vector3 position) {
  // Without a reward pack, claiming counts as the handover; with one, it is the start of the
  // reveal. Set before the call, so that it cannot overwrite what OnRevealStarted sets.
  _areRewardsHandedOver = !AwardExtensions::HasType(_purchasedAwards, AwardType::RewardPack);
  _reveal.Execute(AwardExtensions::GetBoughtRewards(_purchasedAwards), position,
                  rewards::RewardSourceType::PaymentsTransaction, Token(), false,
                  {this, &DialADealMainPresenter::NonRewardPacksSyncComplete},
                  {this, &DialADealMainPresenter::OnRevealStarted}, {this, &DialADealMainPresenter::CloseView});
}

// Reward packs close the screen when their reveal starts or they cannot be collected. This is also called if the screen
// closes earlier.
void DialADealMainPresenter::NonRewardPacksSyncComplete() {
  if (HasPlayerLeft()) return;
  const auto wildCards =
      rewards::CollectableBoxes::GetWildCardsFromRewards(AwardExtensions::GetKnownRewards(_purchasedAwards));
  if (wildCards.begin() != wildCards.end() && _wildcards.IsFeatureEnabled()) {
    // Wild cards go first, even if there is a reward pack as well: their collection opens, and
    // this screen closes after its congratulations.
    _openWildCards.Execute(
        {.OnWildCardsCongratsClosed = {this, &DialADealMainPresenter::CloseView}, .RefreshCollectables = true});
  } else if (!AwardExtensions::HasType(_purchasedAwards, AwardType::RewardPack)) {
    CloseView();
  }
}

void DialADealMainPresenter::OnRevealStarted() {
  // Set before closing, or Dispose would take the rewards for unclaimed and fetch everything.
  _areRewardsHandedOver = true;
  CloseView();
}

}  // namespace qs::offers
