#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// Lists the bonuses of answers/bonuses/status.json. Those with a "time_left" are ready whenever it is 0, and wait for
// their "recurrence_interval", or a day, after each collection. Those with a "stack_count" pile up while they wait.
//
// A bonus is known by its type. Of those that consume an item there are several, so IdOf adds their subtype.
class Bonuses final : public Feature {
 public:
  static constexpr double kSecondsOfADay = 24 * 60 * 60;

  // Pays a ready bonus, and returns the members that the answer shows besides the bonus's own. Nullopt refuses.
  using Payer = std::function<std::optional<JsonObject>(const Json& bonus)>;

  explicit Bonuses(Backend& backend);
  static std::string IdOf(const Json& bonus);
  void Step(float seconds) override;

  // Without a payer, a bonus pays its "amount" in coins. One that is `always` asked decides itself what is ready.
  void PayWith(const std::string& type, Payer payer, bool always = false);
  // Adds a bonus, or changes members of the one of the same type.
  void Offer(const std::string& type, const JsonObject& members);
  // Adds one to a stack that is not full.
  void AddToStack(const std::string& type);
  Json Bonus(const std::string& type) const;
  bool IsReady(const std::string& type) const;
  void StartWait(const std::string& type, double seconds) { _secondsLeft[type] = seconds; }

 private:
  struct PaidBonus {
    Payer Pay;
    bool Always = false;
  };

  void OnWaitEnded(const std::string& type);
  bool IsFull(const std::string& type) const;
  double IntervalOf(const std::string& type) const {
    return _bonuses.at(type)["recurrence_interval"].Or(kSecondsOfADay);
  }
  JsonObject Status() const;
  ScriptedAnswer Collect(const Request& request);
  std::optional<JsonObject> Pay(const std::string& type);
  ScriptedAnswer SkipCooldown(const std::string& type);
  bool Stacks(const std::string& type) const { return !_bonuses.at(type)["stack_count"].IsNull(); }

  std::map<std::string, Json> _bonuses;  // by id
  std::map<std::string, double> _secondsLeft;
  std::map<std::string, PaidBonus> _payers;
};

}  // namespace qs::sandbox
