/*
 * Translates between the three ways to name a piggy bank: the type the store sells, the type of
 * contribution and the product type. The conversions all search one table through FindBank and
 * throw ArgumentOutOfRangeException for a value without a row. A new kind of bank therefore needs
 * its row here first.
 */
#include <algorithm>
#include <optional>

#include "api/piggy_banks/records.h"
#include "base/exception.h"
#include "client/features/payments/product_types.h"
#include "client/features/piggybank/piggy_bank_store_model.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;
using payments::ProductType;

struct BankNames {
  PiggyBankType Type;
  // Empty for the bundle, which stands for no single type of contribution.
  std::optional<ContributionType> Contribution;
  std::string_view Product;
};
constexpr BankNames kBankNames[] = {
    {PiggyBankType::Coins, ContributionType::Coins, ProductType::PiggyBank},
    {PiggyBankType::StellarPoints, ContributionType::Gems, ProductType::PiggyBankGems},
    {PiggyBankType::ZarnelPoints, ContributionType::Zarnel, ProductType::PiggyBankZarnel},
    {PiggyBankType::Bundle, {}, ProductType::Bundle},
};

// The member pointer picks the column to search. Looking for PiggyBankType::StellarPoints in Type,
// for example, finds the row with ContributionType::Gems.
template <class Name, class Value>
const BankNames& FindBank(Name BankNames::* name, const Value& value, const char* parameter) {
  const auto* found = std::ranges::find(kBankNames, value, name);
  if (found == std::end(kBankNames)) throw ArgumentOutOfRangeException(parameter);
  return *found;
}

}  // namespace

std::string PiggyBankExtensions::ToProductType(ContributionType contributionType) {
  // An empty optional never equals a value, so this search cannot end at the bundle.
  return std::string(FindBank(&BankNames::Contribution, contributionType, "contributionType").Product);
}

std::string PiggyBankExtensions::ToProductType(PiggyBankType piggyBankType) {
  return std::string(FindBank(&BankNames::Type, piggyBankType, "piggyBankType").Product);
}

PiggyBankType PiggyBankExtensions::ToPiggyBankType(const std::string& productType) {
  return FindBank(&BankNames::Product, productType, "productType").Type;
}

ContributionType PiggyBankExtensions::ToContributionType(PiggyBankType piggyBankType) {
  const auto contribution = FindBank(&BankNames::Type, piggyBankType, "piggyBankType").Contribution;
  // The bundle has a row, so FindBank succeeds and the missing contribution must be caught here.
  if (!contribution) throw ArgumentOutOfRangeException("piggyBankType");
  return *contribution;
}

}  // namespace qs::piggybank
