#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/piggy_banks/forward.h"
#include "base/event.h"
#include "base/promise.h"

namespace qs::piggybank {

// How a bank looks.
enum class DisplayLevelType { Level1, Level2, Level3, Level4, Full };

// What the store sells: one bank, or several at once.
enum class PiggyBankType { Coins, StellarPoints, ZarnelPoints, Bundle };

struct PiggyBankState {
  std::int64_t Balance = 0;
  bool IsFull = false;
  piggybank::DisplayLevelType DisplayLevelType{};

  bool operator==(const PiggyBankState&) const = default;
};

// One bank as the features see it. Screens animate from the previous state to the current one.
class IPiggyBank {
 public:
  virtual ~IPiggyBank() = default;

  Event<const IPiggyBank&> Upgraded;  // its limit has changed
  Event<const IPiggyBank&> Progressed;
  Event<const IPiggyBank&> MaxBalanceReached;
  Event<const IPiggyBank&> ThresholdReached;
  Event<> Updated;  // before any of the others

  virtual int Id() const = 0;
  virtual api::piggy_banks::ContributionType ContributionType() const = 0;
  virtual PiggyBankState PreviousState() const = 0;
  virtual PiggyBankState CurrentState() const = 0;
  virtual int BalanceLimitLevel() const = 0;
  virtual bool Expires() const = 0;  // with the season

  std::int64_t PreviousBalance() const { return PreviousState().Balance; }
  std::int64_t CurrentBalance() const { return CurrentState().Balance; }
  DisplayLevelType CurrentDisplayLevelType() const { return CurrentState().DisplayLevelType; }
  bool IsFull() const { return CurrentState().IsFull; }
};

class IPiggyBanksReader {
 public:
  virtual ~IPiggyBanksReader() = default;

  Event<> Initialised;
  Event<> Updated;
  Event<PiggyBankType> OnReset;  // the player bought a bank

  // What the banks held when they were first loaded. Banks that came later are missing here.
  virtual const std::vector<api::piggy_banks::ContributionType>& SupportedContributionTypes() const = 0;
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
  virtual IPiggyBanksReader& PiggyBankData() = 0;

  // Loads the banks for the first time and notifies the listeners.
  virtual std::shared_ptr<IPromise<>> Startup() = 0;
  virtual std::shared_ptr<IPromise<>> Refresh() = 0;
};

}  // namespace qs::piggybank
