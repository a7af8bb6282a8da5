/*
 * Declares the tab for a package that pays coins over several days. The owner calls
 * PopulateDripPackageTab with either a running package or an offer, and the overload picks the
 * state of the tab. The tab neither buys nor collects by itself: it raises an event and waits for
 * its owner to call the play methods.
 */
#pragma once

#include <memory>

#include "client/core/audio/audio_config.h"
#include "client/features/shop/items/shop_balance_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/localizable.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/button.h"

namespace qs::effects {
struct CollectionAnimationPayload;
}

namespace qs::shop {

class IQsDripPackage;
struct DripPackageBlueprint;

// Sells a package that pays out day by day, or lets its owner collect a day's coins.
class DripPackageShopTab final : public ShopBalanceView {
 public:
  using AnimationPayload = std::shared_ptr<effects::CollectionAnimationPayload>;

  Event<> PurchaseButtonClicked;
  // Carries the flight of the coins, so the listener can hold it back until the reward has really
  // been collected.
  Event<AnimationPayload> CollectButtonClicked;

  Ref<Button> PurchaseButton{"_purchaseButton"};
  Ref<Button> CollectButton{"_collectButton"};
  Ref<Button> ShopButton{"ShopButton"};
  Ref<GameObject> PurchasePanel{"_purchasePanel"};
  Ref<GameObject> CollectContainer{"_collectContainer"};
  Ref<GameObject> InitialRewardCollectedPanel{"_initialRewardCollectedPanel"};
  Ref<GameObject> DailyRewardCollectedPanel{"_dailyRewardCollectedPanel"};
  Ref<GameObject> PurchaseAnimation{"_purchaseAnimation"};
  Ref<GameObject> RewardCollectAnimation{"_rewardCollectAnimation"};
  Ref<Text> InitialAmountText{"_initialAmountText"};
  Ref<Text> RecurrenceCoinAmountText{"_recurrenceCoinAmountText"};
  Ref<Text> TotalCoinAmountText{"_totalCoinAmountText"};
  Ref<Text> CurrencyAmountText{"_currencyAmountText"};  // the price
  Ref<widgets::BaseDisplayTimer> RewardTimer{"_rewardTimer"};
  Ref<widgets::Localizable> DaysLeftText{"_daysLeftText"};
  Ref<widgets::Localizable> DailyForText{"_dailyForText"};
  Asset<audio::AudioConfig> CollectSound{"_collectSound"};
  Ref<RectTransform> CoinsTarget{"_balanceText"};  // where collected coins fly to

  void Show();
  // Can be called again and again while the shop is open, since the remaining times are read from
  // the package at each call.
  void PopulateDripPackageTab(const IQsDripPackage& package);
  void PopulateDripPackageTab(const DripPackageBlueprint& offer);

  // Public because the shop also needs it right after a purchase, when no click on the collect
  // button has built one.
  AnimationPayload GetRewardAnimationPayload() const;
  void PlayPurchaseAnimation();
  void PlayRewardCollectionAnimation();

 private:
  void OnCreated() override;
  void ShowAsOwned(bool isOwned);
};

}  // namespace qs::shop
