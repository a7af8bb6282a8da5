#pragma once

#include <string>
#include <string_view>

#include "client/core/utils/collection_item_type.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/wallet/currency_type.h"

namespace qs::rewards {

struct RewardTypeExtensions {
  // Unknown, with a warning, for a type without an icon.
  static effects::CollectionItemType ToIconType(RewardType type);
  // Empty for what is no currency.
  static std::string ToCurrencyName(RewardType type);
  static bool IsCurrencyType(RewardType type);
  // Throws KeyNotFoundException unless IsCurrencyType.
  static wallet::CurrencyType GetRewardCurrencyType(RewardType type);
};

struct RewardTypeResolver {
  // What servers call it where they send no typed reward; Unknown for anything else.
  static RewardType ToType(std::string_view text);
};

}  // namespace qs::rewards
