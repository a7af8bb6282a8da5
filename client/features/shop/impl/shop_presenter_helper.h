#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "client/features/shop/piggy_bank_panel_config.h"
#include "client/features/shop/shop_item_blueprint.h"

namespace qs::piggybank {
class IPiggyBankStampsModel;
class IPiggyBankStoreModel;
}  // namespace qs::piggybank
namespace qs::utils {
class ITime;
}

namespace qs::shop {

class IDripPackageModel;

// Turns the products of the store and the player's piggy banks into what the shop shows.
class ShopPresenterHelper {
 public:
  using Product = std::shared_ptr<payments::StoreProduct>;
  using Catalog = std::vector<Product>;
  using Blueprints = std::vector<ShopItemBlueprint>;

  ShopPresenterHelper(piggybank::IPiggyBankModel& piggyBanks, piggybank::IPiggyBankStoreModel& piggyBankStore,
                      piggybank::IPiggyBankStampsModel& stamps, IDripPackageModel& dripPackages)
      : _piggyBanks(piggyBanks), _piggyBankStore(piggyBankStore), _stamps(stamps), _dripPackages(dripPackages) {}

  bool PaymentDisabled = false;

  // Both refill the list. The items keep the order of the catalog; greater amounts get greater icons.
  void SetBluePrints(const Catalog& catalog, Blueprints& blueprints, std::string_view catalogType) const;
  void SetShardsTabBluePrint(const Catalog& catalog, Blueprints& blueprints, std::string_view catalogType) const;
  ShopItemBlueprint MakeBlueprint(const Product& product, int iconIndex, std::string_view catalogType) const;

  // Normal shards, then special ones, then products with both, each by amount. Leaves out any other product.
  static Catalog SortShardsCatalog(const Catalog& catalog);
  static bool IsCurrencyCatalogType(std::string_view catalogType);
  static shop::ShopBundleItemType GetShopBundleItemType(const payments::StoreProduct& product,
                                                        std::string_view catalogType);

  // Returns nullopt if the product, which may be null, does not pay out both at once and day by day.
  std::optional<DripPackageBlueprint> MakeDripPackageBlueprint(const Product& product, const utils::ITime& time) const;

  // The shop's view sets IsAvailable and SeasonEndTime.
  PiggyBankPanelConfig GetPiggyBankPanelConfig() const;
  piggybank::DisplayLevelType GetPiggyBankDisplayLevel(api::piggy_banks::ContributionType type) const;
  std::int64_t GetPiggyBankCurrentBalance(api::piggy_banks::ContributionType type) const;
  bool IsPiggyBankFull(api::piggy_banks::ContributionType type) const;
  bool CanPiggyBankExpire(api::piggy_banks::ContributionType type) const;
  std::string GetPiggyBankPurchasePrice(api::piggy_banks::ContributionType type) const;

 private:
  void Refill(const Catalog& catalog, const Catalog& byIcon, Blueprints& blueprints,
              std::string_view catalogType) const;

  piggybank::IPiggyBankModel& _piggyBanks;
  piggybank::IPiggyBankStoreModel& _piggyBankStore;
  piggybank::IPiggyBankStampsModel& _stamps;
  IDripPackageModel& _dripPackages;
};

}  // namespace qs::shop
