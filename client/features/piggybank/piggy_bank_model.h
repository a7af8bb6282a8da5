#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/piggy_banks/forward.h"
#include "base/promise.h"

namespace qs::piggybank {

// How a bank looks.
enum class DisplayLevelType { Level1, Level2, Level3, Level4, Full };

// One bank as the features see it.
class IPiggyBank {
 public:
  virtual ~IPiggyBank() = default;

  virtual std::int64_t PreviousBalance() const = 0;
  virtual std::int64_t CurrentBalance() const = 0;
  virtual DisplayLevelType CurrentDisplayLevelType() const = 0;
  virtual api::piggy_banks::ContributionType ContributionType() const = 0;
  virtual bool IsFull() const = 0;
  virtual bool Expires() const = 0;  // with the season
};

class IPiggyBanksReader {
 public:
  virtual ~IPiggyBanksReader() = default;
  virtual const std::vector<std::shared_ptr<IPiggyBank>>& PiggyBanks() const = 0;
  // Returns null if the player has no such bank.
  std::shared_ptr<IPiggyBank> GetPiggyBank(api::piggy_banks::ContributionType type) const {
    for (const auto& each : PiggyBanks()) {
      if (each->ContributionType() == type) return each;
    }
    return nullptr;
  }
};

class IPiggyBankModel {
 public:
  virtual ~IPiggyBankModel() = default;
  virtual bool IsAvailable() const = 0;
  virtual const IPiggyBanksReader& PiggyBankData() const = 0;

  // Loads the banks for the first time and notifies the listeners.
  virtual std::shared_ptr<IPromise<>> Startup() = 0;
  virtual std::shared_ptr<IPromise<>> Refresh() = 0;
};

}  // namespace qs::piggybank
