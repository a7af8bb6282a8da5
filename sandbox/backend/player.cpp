/*
 * Keeps the currency balances apart from the rest of the player record, and joins the two again
 * whenever the record goes out. Spend works through Add, so both share its overflow check, its
 * version step and its signal for zarnel. The same version number is sent with each currency.
 */
#include "sandbox/backend/player.h"

#include "sandbox/backend/json_tools.h"

namespace qs::sandbox {

Player::Player(const Json& record) : _members(record.Members()) {
  for (const Json& each : record["currencies"].Items()) {
    _balances[each["type"].As<std::string>()] = each["value"].As<std::int64_t>();
  }
  _members.erase("currencies");
}

std::int64_t Player::Balance(const std::string& currency) const {
  const auto found = _balances.find(currency);
  return found == _balances.end() ? 0 : found->second;
}

void Player::Add(const std::string& currency, std::int64_t amount) {
  std::int64_t sum = 0;
  // The sum is tested before anything is stored, so an overflow throws with the balance and the
  // version unchanged.
  if (__builtin_add_overflow(Balance(currency), amount, &sum)) throw ArgumentException("Too many " + currency);
  _balances[currency] = sum;
  ++_updateVersion;
  if (currency != "zarnel") return;
  Deeds[currency] += amount;
  ZarnelChanged();
}

bool Player::Spend(const std::string& currency, std::int64_t amount) {
  // Without the first test, a negative amount would pass the second one and be paid out by the
  // negation below.
  if (amount < 0 || amount > Balance(currency)) return false;
  Add(currency, -amount);
  return true;
}

void Player::StartSeason() {
  EarlierDeeds = Deeds;
  BiggestWin = CompletedObjectives = 0;
  // Set directly, since Add would also take the lost zarnel from Deeds.
  _balances["zarnel"] = 0;
  ++_updateVersion;
  ZarnelChanged();
}

Json Player::Get(const std::string& name) const { return ToJson()[name]; }

void Player::Set(const std::string& name, Json value) {
  _members[name] = std::move(value);
  ++_updateVersion;
}

Json Player::ToJson() const {
  JsonArray currencies;
  for (const auto& [type, value] : _balances) {
    currencies.push_back(JsonObject{{"type", type}, {"value", value}, {"update_version", _updateVersion}});
  }
  // Coins and zarnel also have members of their own, which are older than the list.
  return Merged(_members, JsonObject{{"balance", Balance("coins")},
                                     {"zarnel", JsonObject{{"amount", Balance("zarnel")}}},
                                     {"update_version", _updateVersion},
                                     {"currencies", std::move(currencies)}});
}

}  // namespace qs::sandbox
