#include "api/piggy_banks/records.h"
#include "base/exception.h"
#include "client/features/payments/product_types.h"
#include "client/features/piggybank/piggy_bank_store_model.h"

namespace qs::piggybank {

std::string PiggyBankExtensions::ToProductType(api::piggy_banks::ContributionType contributionType) {
  using api::piggy_banks::ContributionType;
  switch (contributionType) {
    case ContributionType::Coins:
      return payments::ProductType::PiggyBank;
    case ContributionType::Zarnel:
      return payments::ProductType::PiggyBankZarnel;
    case ContributionType::Gems:
      return payments::ProductType::PiggyBankGems;
    default:
      throw ArgumentOutOfRangeException("contributionType");
  }
}

}  // namespace qs::piggybank
