#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "api/shared/forward.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::rewards {

// Returns the template for "coins", "gems" or "diamonds", or null for another currency.
template <class T>
const TemplateRef<T>* ForCurrency(std::string_view currency, const TemplateRef<T>& coins, const TemplateRef<T>& gems,
                                  const TemplateRef<T>& diamonds) {
  if (currency == "coins") return &coins;
  if (currency == "gems") return &gems;
  return currency == "diamonds" ? &diamonds : nullptr;
}

// A line of a receipt: the amount without bonuses, or what one bonus has added to it.
class RewardIncreaseListItem final : public Component {
 public:
  Ref<Text> IncrementText{"_incrementText", Presence::Optional};
  Ref<Text> TotalText{"_totalText", Presence::Optional};
  Ref<GameObject> PlusIconContainer{"_plusIconContainer"};

  void Configure(std::int64_t amount);
  // Shows the increase of that amount.
  void Configure(std::int64_t amount, const api::shared::IIncrease& increase);
  void SetPlusIconActive(bool isActive) { PlusIconContainer->SetActive(isActive); }
};

// Creates the lines for the bonuses from one source, such as a sale.
class RewardIncreaseListItemProvider final : public DataAsset {
 public:
  Setting<std::string> IncreaseKeyName{"increaseKeyName"};  // the source
  TemplateRef<RewardIncreaseListItem> CoinItemTemplate{"coinItemTemplate"};
  TemplateRef<RewardIncreaseListItem> GemItemTemplate{"gemItemTemplate"};
  TemplateRef<RewardIncreaseListItem> DiamondItemTemplate{"diamondItemTemplate"};

  // Returns null for a currency without a template.
  RewardIncreaseListItem* CreateItemIncrease(std::string_view currencyType, GameObject& parent,
                                             const api::shared::IIncrease& increase, std::int64_t amount) const;
};

struct RewardIncreaseList {
  std::vector<Handle<RewardIncreaseListItem>> Items;
  std::int64_t TotalPercentage = 0;  // includes the bonuses that have no line
};

// Creates all lines for the main currency of a receipt.
class RewardsIncreaseListItemProvider final : public DataAsset {
 public:
  TemplateRef<RewardIncreaseListItem> CoinItemTemplate{"coinItemTemplate"};
  TemplateRef<RewardIncreaseListItem> GemItemTemplate{"gemItemTemplate"};
  TemplateRef<RewardIncreaseListItem> DiamondItemTemplate{"diamondItemTemplate"};
  FieldList<Asset<RewardIncreaseListItemProvider>> IncreaseProviders{"_increaseProviders"};

  // The amount is the one without bonuses. The increase may be null.
  RewardIncreaseList CreateListItems(std::string_view currencyType, GameObject& parent,
                                     const std::shared_ptr<api::shared::IAmountIncrease>& amountIncrease,
                                     std::int64_t amount) const;

 private:
  const RewardIncreaseListItemProvider* FindProvider(const std::string& source) const;
};

}  // namespace qs::rewards
