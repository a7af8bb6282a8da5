/*
 * Fills one shop tab in two states: an owned drip package with its countdown and collect button,
 * or an offer with its price. Each PopulateDripPackageTab overload first calls ShowAsOwned to
 * switch the panels, then writes the texts of its state. Clicks leave the tab as events, and the
 * listener decides what to buy or collect and when to play the effects.
 */
#include "client/features/shop/ui/drip_package_shop_tab.h"

#include <algorithm>

#include "base/format.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/shop/drip_package_model.h"
#include "client/features/shop/shop_item_blueprint.h"
#include "engine/scene/game_object.h"
#include "engine/scene/rect_transform.h"

namespace qs::shop {
namespace {

constexpr std::string_view kCoinAmountFormat = "#,##0";
constexpr widgets::LocalizableKey kDayRemaining("POPUP:SHOP_DRIP_PACKAGE_TAB_DAY_LEFT");
constexpr widgets::LocalizableKey kDaysRemaining("POPUP:SHOP_DRIP_PACKAGE_TAB_DAYS_LEFT");

std::string CoinsText(std::int64_t amount) { return FormatValue(amount).ToString(kCoinAmountFormat); }

}  // namespace

void DripPackageShopTab::OnCreated() {
  PurchaseButton->Clicked += {this, [this] { PurchaseButtonClicked(); }};
  // The payload is built at the click, so the coins start from where the button is at that moment.
  CollectButton->Clicked += {this, [this] { CollectButtonClicked(GetRewardAnimationPayload()); }};
}

// The effects are started by activating their objects, so both are switched off here to keep an
// earlier one from showing again.
void DripPackageShopTab::Show() {
  PurchaseAnimation->SetActive(false);
  RewardCollectAnimation->SetActive(false);
}

// The times turn negative if the package is not loaded again.
void DripPackageShopTab::PopulateDripPackageTab(const IQsDripPackage& package) {
  ShowAsOwned(true);
  const std::int64_t initialAmount = package.InitialCoinAmount();
  // A package without initial coins leaves the text blank instead of showing 0.
  InitialAmountText->SetText(initialAmount == 0 ? "" : CoinsText(initialAmount));
  RecurrenceCoinAmountText->SetText(CoinsText(package.DailyCoinAmount()));

  // On the last day, the next reward would come when the package ends.
  const auto timeToNextReward = package.TimeToNextReward();
  // The extra minute absorbs small differences between the two times. With 5:00:30 left and the
  // next reward in 5:00:00, this is the last day; with 29 hours left it is not.
  const bool isLastDay = timeToNextReward && package.RemainingTime() < *timeToNextReward + TimeSpan::FromMinutes(1);
  // A countdown that has run out is held at zero, as the time can be negative until the package is
  // refreshed.
  if (timeToNextReward) RewardTimer->SetTime(std::max(*timeToNextReward, TimeSpan()));
  RewardTimer->Owner().SetActive(timeToNextReward && !isLastDay);

  const int days = std::max(package.RemainingTime().Days(), 0);
  // Just the value 1 takes the singular key, so 0 days left uses the plural one.
  DaysLeftText->Translate(days == 1 ? kDayRemaining : kDaysRemaining, {days});

  const bool isReady = package.IsReadyToCollect();
  CollectButton->Interactable = isReady;
  DailyRewardCollectedPanel->SetActive(!isReady);
}

void DripPackageShopTab::PopulateDripPackageTab(const DripPackageBlueprint& offer) {
  ShowAsOwned(false);
  TotalCoinAmountText->SetText(offer.TotalCoinAmount);
  InitialAmountText->SetText(offer.InitialCoinAmount);
  RecurrenceCoinAmountText->SetText(offer.RecurrenceCoinAmount);
  CurrencyAmountText->SetText(offer.CurrencyAmount);
  DailyForText->Translate("", {offer.ExpirationPeriodInDays});
  DailyRewardCollectedPanel->SetActive(false);
}

// Each object is set in both directions, so the tab can change from offer to owned package and
// back without a reset.
void DripPackageShopTab::ShowAsOwned(bool isOwned) {
  InitialRewardCollectedPanel->SetActive(isOwned);
  DaysLeftText->Owner().SetActive(isOwned);
  DailyForText->Owner().SetActive(!isOwned);
  CollectContainer->SetActive(isOwned);
  PurchasePanel->SetActive(!isOwned);
}

DripPackageShopTab::AnimationPayload DripPackageShopTab::GetRewardAnimationPayload() const {
  auto payload = std::make_shared<effects::CollectionAnimationPayload>();
  payload->From = CollectButton->Rect().Position();
  payload->To = CoinsTarget->Position();
  payload->CollectionItemType = effects::CollectionItemType::Coins;
  // Goes with To above: the coins fly to this tab's own target.
  payload->HasCustomDestination = true;
  payload->AudioClip = CollectSound;
  return payload;
}

void DripPackageShopTab::PlayPurchaseAnimation() { PurchaseAnimation->SetActive(true); }
void DripPackageShopTab::PlayRewardCollectionAnimation() { RewardCollectAnimation->SetActive(true); }

}  // namespace qs::shop
