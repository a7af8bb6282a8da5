#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "api/piggy_banks/forward.h"
#include "base/time.h"
#include "client/features/piggybank/piggy_bank_model.h"

namespace qs::piggybank {
class IPiggyBankStampsReader;
}

namespace qs::shop {

// What the shop shows of the player's piggy banks. The maps are empty while piggy banks are not available.
struct PiggyBankPanelConfig {
  template <class T>
  using PerBank = std::map<api::piggy_banks::ContributionType, T>;

  bool IsPiggyBankAvailable = false;
  bool PaymentDisabled = false;
  bool IsPiggyBankStampsAvailable = false;
  const piggybank::IPiggyBankStampsReader* PiggyBankStampsData = nullptr;
  PerBank<std::int64_t> PiggyBankCurrentBalanceMap;
  PerBank<piggybank::DisplayLevelType> PiggyBankDisplayLevelMap;
  PerBank<std::string> PiggyBankPurchasePriceMap;
  PerBank<bool> PiggyBankFullnessMap;
  PerBank<bool> PiggyBankCanExpireMap;
  bool IsAvailable = false;
  DateTime SeasonEndTime;
};

}  // namespace qs::shop
