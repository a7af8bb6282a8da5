#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/crm/forward.h"
#include "client/features/rewards/item_views/currency_reward_view.h"
#include "client/features/rewards/item_views/variable_crm_orb_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "engine/ui/button.h"

namespace qs::crm {

struct VariableCrmStoreProduct;

// "X3": how many times a bonus can be played at once.
class VariableCrmBonusReadyView final : public Component {
 public:
  Ref<Text> Amount{"_amountText"};
  Setting<bool> HasSmallX{"_smallX"};

  void Setup(std::int64_t amount);
};

// Shows a product of a variable CRM, and buys it.
class VariableCatalogCrmTileView : public Component {
 public:
  using RewardPacks = std::vector<std::shared_ptr<api::crm::ICrmTargetRewardPack>>;

  Event<int> TriggerPurchase;  // with the position of the product

  Ref<rewards::CurrencyRewardView> OldCoinAward{"_oldCoinAward"};  // struck through
  RefList<rewards::CurrencyRewardView> CoinsAwardTexts{"_coinsAwardTexts"};
  RefList<rewards::CurrencyRewardView> GemsAwardTexts{"_gemsAwardTexts"};
  Ref<rewards::CurrencyRewardView> DiamondsAward{"_diamondsAward"};
  Ref<rewards::CurrencyRewardView> WildcardAward{"_wildcardAward", Presence::Optional};
  Ref<rewards::CurrencyRewardView> ZarnelAward{"_zarnelAward", Presence::Optional};
  Ref<widgets::BaseDisplayTimer> ZarnelBoostAward{"_zarnelBoostAward", Presence::Optional};
  RefList<rewards::VariableCrmOrbView> RewardPackViews{"_rewardPackViews"};
  Ref<VariableCrmBonusReadyView> BonusReadyView{"_bonusReadyView", Presence::Optional};
  RefList<Text> PriceTexts{"_priceTexts"};
  Ref<Button> PurchaseButton{"_purchaseButton"};
  Ref<GameObject> AppChargeCheckoutIndicator{"_appChargeCheckoutIndicator", Presence::Optional};

  // Call it once.
  virtual void Initialise(const VariableCrmStoreProduct& product, int index);
  // Whether it shows an orb.
  bool HasBundle() const { return _hasBundle; }

 protected:
  virtual void ProcessRewardPacks(const RewardPacks& packs);
  void ShowRewardPack(rewards::VariableCrmOrbView& view, const api::crm::ICrmTargetRewardPack& pack);

 private:
  void ShowCurrencies(const VariableCrmStoreProduct& product);
  void ShowOptionalAwards(const VariableCrmStoreProduct& product);
  void OnPurchaseClicked() { TriggerPurchase(_index); }

  int _index = 0;
  bool _hasBundle = false;
};

// Shows a pile of coins that leaves room for the product's other rewards.
class VariableCrmTileViewWithCoinPile final : public VariableCatalogCrmTileView {
 public:
  Ref<GameObject> JustCoinsCoinPile{"_justCoinsCoinPile"};
  Ref<GameObject> NoSpecialRewardsCoinPile{"_noSpecialRewardsCoinPile"};
  Ref<GameObject> SingleOrbCoinPile{"_singleOrbCoinPile"};
  Ref<GameObject> SingleWildcardCoinPile{"_singleWildcardCoinPile"};
  Ref<GameObject> DoubleOrbsCoinPile{"_doubleOrbsCoinPile"};
  Ref<rewards::VariableCrmOrbView> SingleOrbView{"_singleOrbView"};  // replaces the list if there is one orb

  void Initialise(const VariableCrmStoreProduct& product, int index) override;

 private:
  void ProcessRewardPacks(const RewardPacks& packs) override;
  GameObject* PileFor(const VariableCrmStoreProduct& product) const;
};

// A large picture of one special reward.
class VariableCrmSpecialRewardBigIconView final : public Component {
 public:
  enum class BigIconType { Wildcard, RewardPack };

  Setting<BigIconType> IconType{"_bigIconType"};
  Ref<rewards::RewardPackView> Orb{"_rewardPackView", Presence::Optional};

  // The pack is null for a wildcard.
  void ApplyData(const api::crm::ICrmTargetRewardPack* pack);
};

class VariableCrmTileWithBigButton final : public VariableCatalogCrmTileView {
 public:
  Ref<GameObject> JustCoinsCoinPile{"_justCoinsCoinPile"};
  Ref<GameObject> NoSpecialRewardsCoinPile{"_noSpecialRewardsCoinPile"};
  Ref<GameObject> DoubleOrbsCoinPile{"_doubleOrbsCoinPile"};
  RefList<VariableCrmSpecialRewardBigIconView> BigIcons{"_bigIcons"};

  void Initialise(const VariableCrmStoreProduct& product, int index) override;

 private:
  void ShowBigIcons(const RewardPacks& packs, bool hasWildcards);
};

}  // namespace qs::crm
