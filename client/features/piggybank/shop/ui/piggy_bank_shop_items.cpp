/*
 * Fills the shop's items and starts their animations in two phases. SetContent copies what an item
 * needs from the shared content while nothing has to be visible yet, and Initialise later builds
 * the display from those copies. UpdateCurrentTime then adjusts timers and purchase buttons as the
 * season runs out. Overrides call their base first, because they build on the product, the state
 * or the display that it prepares.
 */
#include "client/features/piggybank/shop/ui/piggy_bank_shop_items.h"

#include <algorithm>
#include <iterator>

#include "base/log/log.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/piggybank/shop/zarnel_piggy_bank_costume_container.h"
#include "client/features/store/store_product_extensions.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;

constexpr AnimatorHash kReset = "Reset";
constexpr AnimatorHash kResetFinished = "ResetFinished";
constexpr ContributionType kBundled[] = {ContributionType::Coins, ContributionType::Gems, ContributionType::Zarnel};

// Runs during static initialisation. The scripted animator answers Reset with ResetFinished,
// without which ShowUpgrade would wait forever. The bundle gets three containers, in the order of
// kBundled: 0 for coins, 1 for gems, 2 for Zarnel.
[[maybe_unused]] const bool kItemsWorkWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Bool(kReset, true), kResetFinished);
  return AmendSkeleton<BundlePiggyBankShopPopupItemView>("_containerPairs", {.Count = std::size(kBundled)}) &&
         FinishSkeleton<BundlePiggyBankShopPopupItemView>([](BundlePiggyBankShopPopupItemView& item) {
           for (std::size_t i = 0; i < std::size(kBundled); ++i) item.Containers[i].ContributionType = kBundled[i];
         });
}();

// The result is borrowed: the season's costume stays owned by the item that passes it in.
const GameObject* ChooseCostume(const std::shared_ptr<GameObject>& ofSeason, const TemplateRef<GameObject>& standard) {
  return ofSeason ? ofSeason.get() : &standard.Original();
}

}  // namespace

void PiggyBankBaseShopPopupItemView::SetContent(const PiggyBankShopContent& content) {
  const auto product = content.Products.find(PiggyBankExtensions::ToProductType(SoldType));
  // An entry that holds a null product counts as missing, just like no entry.
  _hasProduct = product != content.Products.end() && product->second;
  if (_hasProduct) return PriceLabel->SetText(store::StoreProductExtensions::GetLocalizedPrice(*product->second));
  // The item stays visible without a price. As _hasProduct is false, later time updates can't
  // enable the button again.
  PurchaseButton->Interactable = false;
  Log::Warn(this, "Missing store product for {0}, please check immediately.", SoldType);
}

void PiggyBankBaseShopPopupItemView::Initialise() {
  PurchaseButton->Clicked += {this, [this] { PurchasePiggyBank(SoldType); }};
}

void PiggyBankBaseShopPopupItemView::UpdatePurchaseButton(TimeSpan remaining) {
  // With exactly 2:00 left the button still works; with 1:59, or after the end, it doesn't.
  PurchaseButton->Interactable = _hasProduct && remaining >= TimeSpan::FromMinutes(InteractableUntilMinutesRemaining);
}

// Returns the first bank of the matching type, or null if the player has none.
std::shared_ptr<IPiggyBank> PiggyBankContributionTypeSpecificShopPopupItemView::Find(
    const PiggyBankShopContent& content) const {
  const auto found = std::ranges::find(content.PiggyBanks, PiggyBankExtensions::ToContributionType(SoldType),
                                       [](const auto& each) { return each->ContributionType(); });
  return found == content.PiggyBanks.end() ? nullptr : *found;
}

void PiggyBankContributionTypeSpecificShopPopupItemView::SetContent(const PiggyBankShopContent& content) {
  PiggyBankBaseShopPopupItemView::SetContent(content);
  // Requires that IsFor is true for the same content, because the result of Find is used without a
  // check. The state is a copy, so a later change of the bank shows up only after another
  // SetContent.
  _state = Find(content)->CurrentState();
}

void PiggyBankContributionTypeSpecificShopPopupItemView::Initialise() {
  PiggyBankBaseShopPopupItemView::Initialise();
  const auto type = PiggyBankExtensions::ToContributionType(SoldType);
  // Dress is virtual, so a derived item can change the new display before the animation starts.
  Dress(Instantiate(Templates->GetTemplate(type, _state.DisplayLevelType), DisplayContainer.Get()));
  Balance->Configure(_state.Balance);
  // Set before the trigger, so that the animation it starts can already depend on whether the bank
  // is full.
  ItemAnimator->SetBool("isFull", _state.IsFull);
  ItemAnimator->SetTrigger("isInitialised");
}

void CoinPiggyBankShopPopupItemView::SetContent(const PiggyBankShopContent& content) {
  PiggyBankContributionTypeSpecificShopPopupItemView::SetContent(content);
  _isUpgraded = content.IsCoinPiggyBankUpgraded;
}

void CoinPiggyBankShopPopupItemView::Initialise() {
  PiggyBankContributionTypeSpecificShopPopupItemView::Initialise();
  if (_isUpgraded) Spawn(ShowUpgrade());
}

// Holds Reset until the animator reports that it has finished. Clearing the flag afterwards lets
// the next upgrade raise it again.
Task<> CoinPiggyBankShopPopupItemView::ShowUpgrade() {
  ItemAnimator->SetBool(kReset, true);
  co_await ItemAnimator->WaitForEventAsync(kResetFinished);
  ItemAnimator->SetBool(kReset, false);
}

void StellarPointsPiggyBankShopPopupItemView::SetContent(const PiggyBankShopContent& content) {
  PiggyBankContributionTypeSpecificShopPopupItemView::SetContent(content);
  _expires = Find(content)->Expires();
  _expiry = content.EndOfSeason;
  TimerPanel->SetActive(_expires);
}

void StellarPointsPiggyBankShopPopupItemView::UpdateCurrentTime(DateTime now) {
  // A bank that doesn't expire has no timer, and its button keeps the state it got without regard
  // to the season.
  if (!_expires) return;
  const TimeSpan remaining = _expiry - now;
  // The label stops at zero, but the button gets the unclamped value: 30 seconds after the end,
  // the label shows zero and -30 seconds keeps the button off.
  RemainingTime->SetTime(std::max(remaining, TimeSpan()));
  UpdatePurchaseButton(remaining);
}

void ZarnelPiggyBankShopPopupItemView::SetContent(const PiggyBankShopContent& content) {
  PiggyBankContributionTypeSpecificShopPopupItemView::SetContent(content);
  _costume = content.ZarnelCostume;
  _expiry = content.EndOfSeason;
}

void ZarnelPiggyBankShopPopupItemView::UpdateCurrentTime(DateTime now) {
  // Unlike the bank of gems, this one always follows the season's end, so there is no check
  // whether it expires.
  const TimeSpan remaining = _expiry - now;
  RemainingTime->SetTime(std::max(remaining, TimeSpan()));
  UpdatePurchaseButton(remaining);
}

void ZarnelPiggyBankShopPopupItemView::Dress(GameObject& display) const {
  ZarnelPiggyBankCostumeContainer::Dress(display, ChooseCostume(_costume, DefaultCostume));
}

void BundlePiggyBankShopPopupItemView::SetContent(const PiggyBankShopContent& content) {
  PiggyBankBaseShopPopupItemView::SetContent(content);
  _piggyBanks = content.PiggyBanks;
  _costume = content.ZarnelCostume;
  _expiry = content.EndOfSeason;
}

void BundlePiggyBankShopPopupItemView::Initialise() {
  PiggyBankBaseShopPopupItemView::Initialise();
  for (const auto& each : _piggyBanks) {
    const auto type = each->ContributionType();
    GameObject* container = FindContainer(type);
    // A bank without a container is left out with a warning, and the others are still shown.
    if (!container) {
      Log::Warn(this, "Missing container for contribution type: {0}, please check immediately.", type);
      continue;
    }
    GameObject& display = Instantiate(Templates->GetTemplate(*each), container);
    // Costumes belong to the Zarnel bank alone; the other displays stay as their templates made
    // them.
    if (type != ContributionType::Zarnel) continue;
    ZarnelPiggyBankCostumeContainer::Dress(display, ChooseCostume(_costume, DefaultCostume));
  }
}

// The first pair of a type wins, so a second pair with the same type would stay empty. Returns
// null if no pair matches.
GameObject* BundlePiggyBankShopPopupItemView::FindContainer(ContributionType type) const {
  for (const auto& each : Containers) {
    if (each->ContributionType == type) return each->Container.Get();
  }
  return nullptr;
}

}  // namespace qs::piggybank
