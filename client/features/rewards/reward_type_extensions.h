#pragma once

#include <string>
#include <string_view>

#include "client/core/utils/collection_item_type.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/wallet/currency_type.h"

namespace qs::rewards {

struct RewardTypeExtensions {
  // Logs a warning and returns Unknown for a type without an icon.
  static effects::CollectionItemType ToIconType(RewardType type);
  // Returns an empty string if the type is not a currency.
  static std::string ToCurrencyName(RewardType type);
  static bool IsCurrencyType(RewardType type);
  // Throws KeyNotFoundException unless IsCurrencyType.
  static wallet::CurrencyType GetRewardCurrencyType(RewardType type);
};

struct RewardTypeResolver {
  // Parses the type name that servers send instead of a typed reward. Returns Unknown for any other text.
  static RewardType ToType(std::string_view text);
};

}  // namespace qs::rewards
