/*
 * Turns four kinds of backend message into one bank's previous and current state. Each handler
 * stores the state before it raises Updated, and any more specific event comes last, so listeners
 * read the new values. What a message lacks keeps its former value.
 */
#include "client/features/piggybank/impl/piggy_bank.h"

#include <algorithm>
#include <iterator>
#include <string_view>
#include <utility>

#include "api/piggy_banks/records.h"

namespace qs::piggybank {
namespace {

// LevelOf casts the index to DisplayLevelType, so the order must match the enum: piggy_3 has index
// 2.
constexpr std::string_view kLevelNames[] = {"piggy_1", "piggy_2", "piggy_3", "piggy_4", "piggy_full"};

// An unknown name counts as the lowest level.
DisplayLevelType LevelOf(std::string_view name) {
  const auto* found = std::ranges::find(kLevelNames, name);
  return found == std::end(kLevelNames) ? DisplayLevelType::Level1
                                        : static_cast<DisplayLevelType>(found - std::begin(kLevelNames));
}

}  // namespace

void PiggyBank::Update(const api::piggy_banks::PiggyBank& listed) {
  _limitLevelOf = _id = listed.Id;
  _current = {listed.CurrentBalance, listed.PiggyIsFull, LevelOf(listed.DisplayLevel)};
  _balanceLimitLevel = listed.BalanceLimitLevel;
  _seedAmount = listed.SeedAmount;
  _expires = listed.ResetTime != 0;
  Updated();
}

// The limit level is not in this message, so after a new id IsLimitLevelKnown returns false until
// a listing or reset arrives.
void PiggyBank::Update(const api::piggy_banks::PiggyBankUpdate& update) {
  _id = update.PiggybankId;
  _previous = std::exchange(_current, {update.CurrentBalance, update.MaxBalanceReached, LevelOf(update.DisplayLevel)});
  Updated();
  if (update.NotifyUser) (update.MaxBalanceReached ? MaxBalanceReached : ThresholdReached)(*this);
}

void PiggyBank::Update(const api::piggy_banks::PiggyBankProgress& progress) {
  _id = progress.PiggybankId;
  _previous.Balance = progress.PreviousBalance;
  _current.Balance = progress.CurrentBalance;
  _current.IsFull = progress.MaxBalanceReached;
  Updated();
  Progressed(*this);
}

// The bank counts as full before its reset. Only a changed limit level raises Upgraded: 2 to 3
// does, 3 to 3 does not.
void PiggyBank::Update(const api::piggy_banks::PiggyBankReset& reset) {
  _limitLevelOf = _id = reset.PiggyBankId;
  _previous = {reset.PreviousBalance, true, LevelOf(reset.PreviousDisplayLevel)};
  _current = {reset.CurrentBalance, false, LevelOf(reset.CurrentDisplayLevel)};
  const int former = std::exchange(_balanceLimitLevel, reset.CurrentBalanceLimitLevel);
  Updated();
  if (_balanceLimitLevel != former) Upgraded(*this);
}

void PiggyBank::Break() {
  _current = {.Balance = _seedAmount};
  Updated();
}

}  // namespace qs::piggybank
