/*
 * Builds the lines of a receipt for one currency: the amount without bonuses, then the bonuses
 * whose source has a provider. CreateListItems looks up the provider by the source, the provider
 * creates the line from its own templates, and the line works out its share of the amount.
 */
#include "client/features/rewards/item_views/reward_increase_list_item.h"

#include "api/shared/records.h"
#include "base/format.h"
#include "client/core/utils/currency_format_util.h"
#include "engine/scene/game_object.h"

template class qs::KnownData<qs::rewards::RewardIncreaseListItemProvider>;
template class qs::KnownData<qs::rewards::RewardsIncreaseListItemProvider>;

namespace qs::rewards {

void RewardIncreaseListItem::Configure(std::int64_t amount) {
  // The false turns shortening off, so the amount is written in full.
  if (TotalText) TotalText->SetText(utils::CurrencyFormatUtil::Format(amount, false));
}

void RewardIncreaseListItem::Configure(std::int64_t amount, const api::shared::IIncrease& increase) {
  // The product is taken in 128 bits, since it can exceed 64. Multiplying before dividing keeps
  // small shares exact: 250 at 15 percent is 3750 / 100 = 37, while 250 / 100 * 15 would give 30.
  Configure(static_cast<std::int64_t>(static_cast<__int128>(amount) * increase.Percentage / 100));
  if (IncrementText) IncrementText->SetText(Format("+{0}%", increase.Percentage));
}

RewardIncreaseListItem* RewardIncreaseListItemProvider::CreateItemIncrease(std::string_view currencyType,
                                                                           GameObject& parent,
                                                                           const api::shared::IIncrease& increase,
                                                                           std::int64_t amount) const {
  const auto* original = ForCurrency(currencyType, CoinItemTemplate, GemItemTemplate, DiamondItemTemplate);
  // The caller expects null here and adds no line.
  if (!original) return nullptr;
  RewardIncreaseListItem& item = original->Create(&parent);
  item.Configure(amount, increase);
  return &item;
}

RewardIncreaseList RewardsIncreaseListItemProvider::CreateListItems(
    std::string_view currencyType, GameObject& parent,
    const std::shared_ptr<api::shared::IAmountIncrease>& amountIncrease, std::int64_t amount) const {
  RewardIncreaseList list;
  if (const auto* original = ForCurrency(currencyType, CoinItemTemplate, GemItemTemplate, DiamondItemTemplate)) {
    // Added before the bonuses, so it is the first item whenever the currency has a template.
    list.Items.emplace_back(&original->Create(&parent))->Configure(amount);
  }
  if (!amountIncrease) return list;
  for (const auto& each : amountIncrease->Increases) {
    // Counted before the provider is looked up: bonuses of 20 and 10 percent total 30, even if
    // just one of them has a provider.
    list.TotalPercentage += each->Percentage;
    const auto* provider = FindProvider(each->Source);
    if (!provider) continue;
    // Each bonus is based on the amount without increases, so bonuses do not compound: 1000 with
    // 20 and 10 percent gives lines of 200 and 100.
    auto* item = provider->CreateItemIncrease(currencyType, parent, *each, amountIncrease->NonIncreasedAmount);
    if (item) list.Items.emplace_back(item);
  }
  return list;
}

const RewardIncreaseListItemProvider* RewardsIncreaseListItemProvider::FindProvider(const std::string& source) const {
  for (const auto& each : IncreaseProviders) {
    // The key must match exactly, and the first match wins, so a later provider with the same key
    // is not reached.
    if (*each->IncreaseKeyName == source) return &*each;
  }
  return nullptr;
}

}  // namespace qs::rewards
