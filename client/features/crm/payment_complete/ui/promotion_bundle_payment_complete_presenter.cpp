#include "client/features/crm/payment_complete/ui/promotion_bundle_payment_complete_presenter.h"

#include <utility>

#include "client/features/payments/product_types.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/shop/shop_perks_model.h"

namespace qs::crm {

using rewards::RewardType;

void PromotionBundlePaymentCompletePresenter::Initialize() {
  View().CollectButtonPressed += {this, &PromotionBundlePaymentCompletePresenter::OnCollectButtonPressed};
  View().CoinsUpdateAnimationFinished() +=
      {this, &PromotionBundlePaymentCompletePresenter::OnCoinsUpdateAnimationFinished};
  const auto packs = rewards::AwardExtensions::GetBoughtRewards(_result->Awards).Where([](const auto& each) {
    return each->Type == RewardType::RewardPack;
  });
  View().ConfigureView(_result->Awards, _shopPerks.ShopPerk().CurrentTierName, rewards::RewardPacksPayload(packs));
}

Task<> PromotionBundlePaymentCompletePresenter::Collect(Vector3 from, CancellationToken token) {
  if (std::exchange(_isCollected, true)) co_return CloseView();
  const bool hasPacks = rewards::AwardExtensions::HasType(_result->Awards, rewards::AwardType::RewardPack);
  _canCloseAfterCoinsUpdate =
      _result->ProductType == payments::ProductType::Currency || (!_result->UpsaleOffer && !hasPacks);
  try {
    co_await _purchase.Fly(rewards::AwardExtensions::GetBoughtRewards(_result->Awards), from, token);
    co_await LeadOn(token);
  } catch (...) {
    // Packs that could not be collected wait for the player in the uncollected rewards.
    if (!token.IsCancelled()) CloseView();
    throw;
  }
  // The next screen replaces the popup. If it had nothing to show, the button closes the popup.
  if (!_canCloseAfterCoinsUpdate && HasView()) View().AllowAnotherCollect();
}

Task<> PromotionBundlePaymentCompletePresenter::LeadOn(CancellationToken token) {
  if (_canCloseAfterCoinsUpdate) {
    // The counter does not count up if it already showed the new balance.
    if (!View().IsCoinsUpdatePlaying()) CloseView();
  } else if (_result->UpsaleOffer) {
    _purchase.OpenUpsale(_result);
  } else {
    View().ShowLoadingPanel();
    if (!co_await _purchase.RevealPacks({}, token)) CloseView();
  }
}

void PromotionBundlePaymentCompletePresenter::OnCoinsUpdateAnimationFinished() {
  if (_canCloseAfterCoinsUpdate) CloseView();
}

void PromotionBundlePaymentCompletePresenter::CloseView() {
  _purchase.UnblockCatalogs();
  BasePresenter::CloseView();
}

}  // namespace qs::crm
