#pragma once

#include <cstdint>
#include <optional>

#include "client/features/piggybank/piggy_bank_model.h"

namespace qs::piggybank {

// One bank, as the backend last described it. The list has all its values. A push event has only some of them.
class PiggyBank final : public IPiggyBank {
 public:
  explicit PiggyBank(api::piggy_banks::ContributionType type) : _type(type) {}

  void Update(const api::piggy_banks::PiggyBank& listed);
  void Update(const api::piggy_banks::PiggyBankUpdate& update);
  void Update(const api::piggy_banks::PiggyBankProgress& progress);
  void Update(const api::piggy_banks::PiggyBankReset& reset);
  // The player has bought it, so it starts again.
  void Break();

  int Id() const override { return _id; }
  api::piggy_banks::ContributionType ContributionType() const override { return _type; }
  PiggyBankState PreviousState() const override { return _previous; }
  PiggyBankState CurrentState() const override { return _current; }
  int BalanceLimitLevel() const override { return _balanceLimitLevel; }
  bool Expires() const override { return _expires; }
  // False for a new bank of which the backend has told only the balance. The limit level is then the former bank's.
  bool IsLimitLevelKnown() const { return _limitLevelOf == _id; }

 private:
  const api::piggy_banks::ContributionType _type;
  PiggyBankState _previous;
  PiggyBankState _current;
  int _id = 0;
  int _balanceLimitLevel = 0;
  std::optional<int> _limitLevelOf;  // a bank's id
  bool _expires = false;
  std::int64_t _seedAmount = 0;
};

}  // namespace qs::piggybank
