/*
 * Declares the items of the piggy bank shop, one for each kind of bank and one for the bundle. The
 * shop asks IsFor whether an item applies, hands it a PiggyBankShopContent through SetContent, and
 * calls Initialise once it is visible. From then on it passes the time to UpdateCurrentTime. A tap
 * on the button comes back through the PurchasePiggyBank event, so the items themselves don't pay
 * for anything.
 */
#pragma once

#include <memory>
#include <vector>

#include "api/piggy_banks/records.h"
#include "base/time.h"
#include "client/features/piggybank/piggy_bank_store_model.h"
#include "client/features/piggybank/shop/piggy_bank_popup_template_source.h"
#include "client/features/rewards/item_views/currency_reward_view.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::piggybank {

// What the shop shows.
struct PiggyBankShopContent {
  std::vector<std::shared_ptr<IPiggyBank>> PiggyBanks;
  // Looked up by the product type that belongs to an item's SoldType. A missing entry disables
  // that item's button.
  IPiggyBankStoreModel::Products Products;
  bool IsCoinPiggyBankUpgraded = false;  // since the player last saw it
  DateTime EndOfSeason;
  DateTime Now;
  std::shared_ptr<GameObject> ZarnelCostume;  // null for the default one
};

// The base of the shop's items: a price, and a button that buys.
class PiggyBankBaseShopPopupItemView : public Component {
 public:
  // What ends with the season can't be bought in its last minutes.
  static constexpr int InteractableUntilMinutesRemaining = 2;

  // Raised with SoldType on each click of the purchase button.
  Event<PiggyBankType> PurchasePiggyBank;

  // Fixed by the derived class's constructor. It selects the product, and for the single banks
  // also the bank, so both always match.
  const PiggyBankType SoldType;

  Ref<Button> PurchaseButton{"_purchaseButton"};
  Ref<Text> PriceLabel{"_priceLabel"};

  // Whether the player owns what this item sells.
  virtual bool IsFor(const PiggyBankShopContent& content) const = 0;
  virtual void SetContent(const PiggyBankShopContent& content);
  // Does nothing by default, so items that don't depend on the season keep their button as
  // SetContent left it.
  virtual void UpdateCurrentTime(DateTime now) {}
  // Shows the content. Call it once the item is visible, because it starts animations.
  virtual void Initialise();

 protected:
  explicit PiggyBankBaseShopPopupItemView(PiggyBankType soldType) : SoldType(soldType) {}

  // Enables the button if there is a product and enough time is left. Pass the real remaining
  // time, even if it is negative.
  void UpdatePurchaseButton(TimeSpan remaining);

 private:
  // Written by SetContent. Until then it is false, and a time update would turn the button off.
  bool _hasProduct = false;
};

// The base of the items that sell one piggy bank.
class PiggyBankContributionTypeSpecificShopPopupItemView : public PiggyBankBaseShopPopupItemView {
 public:
  Ref<Animator> ItemAnimator{"_animator"};
  Asset<PiggyBankPopupTemplateSource> Templates{"_templateSource"};
  Ref<GameObject> DisplayContainer{"_piggyBankContainer"};
  Ref<rewards::CurrencyRewardView> Balance{"_currencyRewardView"};

  bool IsFor(const PiggyBankShopContent& content) const override { return Find(content) != nullptr; }
  void SetContent(const PiggyBankShopContent& content) override;
  void Initialise() override;

 protected:
  explicit PiggyBankContributionTypeSpecificShopPopupItemView(PiggyBankType soldType)
      : PiggyBankBaseShopPopupItemView(soldType) {}

  // Can return null. IsFor uses exactly this to decide whether the item applies.
  std::shared_ptr<IPiggyBank> Find(const PiggyBankShopContent& content) const;
  // Called by Initialise on the freshly made display, before the balance and the animation. The
  // default leaves the display as its template made it.
  virtual void Dress(GameObject& display) const {}

 private:
  // Taken in SetContent and read in Initialise, which gets no content of its own.
  PiggyBankState _state;
};

// Adds the upgrade animation, which Initialise starts after the ordinary display is in place.
class CoinPiggyBankShopPopupItemView final : public PiggyBankContributionTypeSpecificShopPopupItemView {
 public:
  CoinPiggyBankShopPopupItemView() : PiggyBankContributionTypeSpecificShopPopupItemView(PiggyBankType::Coins) {}

  void SetContent(const PiggyBankShopContent& content) override;
  void Initialise() override;

 private:
  Task<> ShowUpgrade();

  bool _isUpgraded = false;
};

// Sells the bank of gems. Some of these banks end with the season.
class StellarPointsPiggyBankShopPopupItemView final : public PiggyBankContributionTypeSpecificShopPopupItemView {
 public:
  StellarPointsPiggyBankShopPopupItemView()
      : PiggyBankContributionTypeSpecificShopPopupItemView(PiggyBankType::StellarPoints) {}

  Ref<widgets::VerboseTimer> RemainingTime{"_remainingTimeLabel"};
  Ref<GameObject> TimerPanel{"_timerPanel"};

  void SetContent(const PiggyBankShopContent& content) override;
  void UpdateCurrentTime(DateTime now) override;

 private:
  // Decides whether the timer panel is shown and whether time updates have any effect; _expiry
  // matters only if this is true.
  bool _expires = false;
  DateTime _expiry;
};

// Always shows the remaining time, and dresses its display in the season's costume or the default
// one.
class ZarnelPiggyBankShopPopupItemView final : public PiggyBankContributionTypeSpecificShopPopupItemView {
 public:
  ZarnelPiggyBankShopPopupItemView()
      : PiggyBankContributionTypeSpecificShopPopupItemView(PiggyBankType::ZarnelPoints) {}

  Ref<widgets::VerboseTimer> RemainingTime{"_remainingTimeLabel"};
  TemplateRef<GameObject> DefaultCostume{"_defaultCostumeTemplate"};

  void SetContent(const PiggyBankShopContent& content) override;
  void UpdateCurrentTime(DateTime now) override;

 private:
  void Dress(GameObject& display) const override;

  // Shared ownership keeps the costume alive from SetContent until Initialise dresses the display.
  // Null selects DefaultCostume.
  std::shared_ptr<GameObject> _costume;
  DateTime _expiry;
};

// Says below which object the bundle puts the display for a type of bank. Each type should appear
// once, because the search stops at the first match.
struct BundlePiggyBankShopPopupItemViewContainerPair {
  Setting<api::piggy_banks::ContributionType> ContributionType{"_contributionType"};
  Ref<GameObject> Container{"_container"};
};

// Sells all piggy banks at once.
class BundlePiggyBankShopPopupItemView final : public PiggyBankBaseShopPopupItemView {
 public:
  BundlePiggyBankShopPopupItemView() : PiggyBankBaseShopPopupItemView(PiggyBankType::Bundle) {}

  Asset<PiggyBankPopupTemplateSource> Templates{"_templateSource"};
  RecordList<BundlePiggyBankShopPopupItemViewContainerPair> Containers{"_containerPairs"};
  TemplateRef<GameObject> DefaultCostume{"_defaultCostumeTemplate"};

  // The bundle is offered whatever the player owns, even with no bank at all.
  bool IsFor(const PiggyBankShopContent&) const override { return true; }
  void SetContent(const PiggyBankShopContent& content) override;
  // The whole bundle follows the season's end, so in the last two minutes it can't be bought even
  // if some of its banks don't expire. It has no timer to update.
  void UpdateCurrentTime(DateTime now) override { UpdatePurchaseButton(_expiry - now); }
  void Initialise() override;

 private:
  GameObject* FindContainer(api::piggy_banks::ContributionType type) const;

  // Kept from SetContent because the displays are made later, one for each bank that has a
  // container.
  std::vector<std::shared_ptr<IPiggyBank>> _piggyBanks;
  std::shared_ptr<GameObject> _costume;
  DateTime _expiry;
};

}  // namespace qs::piggybank
