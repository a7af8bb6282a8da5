/*
 * Maps reward types to their icon, currency name and wallet currency, and parses type names from
 * text. The lookups by type go through Find on one table, so a type without a row has no icon, no
 * name and no currency.
 */
#include "client/features/rewards/reward_type_extensions.h"

#include <algorithm>
#include <array>
#include <optional>
#include <utility>

#include "base/enum_name.h"
#include "base/log/log.h"

namespace qs::rewards {
namespace {

using effects::CollectionItemType;
using wallet::CurrencyType;

struct Row {
  RewardType Type;
  CollectionItemType Icon;
  std::optional<CurrencyType> Currency;
  const char* Name;
};

// RewardType::Currency has an icon but no wallet currency and an empty name, so IsCurrencyType is
// false for it.
constexpr std::array kRows = {
    Row{RewardType::Coins, CollectionItemType::Coins, CurrencyType::Coins, "coins"},
    Row{RewardType::Zarnel, CollectionItemType::Zarnel, CurrencyType::Zarnel, "zarnel"},
    Row{RewardType::Gems, CollectionItemType::Gems, CurrencyType::Gems, "gems"},
    Row{RewardType::Currency, CollectionItemType::Currency, std::nullopt, ""},
};

const Row* Find(RewardType type) {
  const auto found = std::ranges::find(kRows, type, &Row::Type);
  // The pointer stays valid because the table has static storage.
  return found == kRows.end() ? nullptr : &*found;
}

// Two spellings, collectable_box and collectables_box, give the same type. The match is exact and
// case-sensitive.
constexpr std::pair<std::string_view, RewardType> kServerTexts[] = {
    {"coins", RewardType::Coins},
    {"gems", RewardType::Gems},
    {"zarnel", RewardType::Zarnel},
    {"currency", RewardType::Currency},
    {"allocated_item", RewardType::AllocatedItem},
    {"extra_zarnel_bonus", RewardType::ExtraZarnelBonus},
    {"collectable_box", RewardType::CollectablesBox},
    {"collectables_box", RewardType::CollectablesBox},
    {"liveops_collectible", RewardType::LiveopsCollectible},
};

}  // namespace

CollectionItemType RewardTypeExtensions::ToIconType(RewardType type) {
  if (const Row* row = Find(type)) return row->Icon;
  Log::Warn(nullptr, "No Reward Icon exist for RewardType: {0}", EnumName(type));
  return CollectionItemType::Unknown;
}

std::string RewardTypeExtensions::ToCurrencyName(RewardType type) {
  const Row* row = Find(type);
  return row ? row->Name : "";
}

bool RewardTypeExtensions::IsCurrencyType(RewardType type) {
  const Row* row = Find(type);
  // Tests whether the optional is filled, not what it holds, so a currency whose enumerator is 0
  // would still count.
  return row && row->Currency;
}

CurrencyType RewardTypeExtensions::GetRewardCurrencyType(RewardType type) {
  // Once this check has passed, Find returns a row with a filled Currency, so the next line can
  // dereference both.
  if (!IsCurrencyType(type)) throw KeyNotFoundException("No wallet holds rewards of type " + EnumName(type));
  return *Find(type)->Currency;
}

RewardType RewardTypeResolver::ToType(std::string_view text) {
  for (const auto& [name, type] : kServerTexts) {
    if (name == text) return type;
  }
  return RewardType::Unknown;
}

}  // namespace qs::rewards
