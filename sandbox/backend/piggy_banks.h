#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The banks of data/piggy_banks.json. Rounds fill them, and the player breaks one by buying it. Each purchase puts a
// stamp on a card. A full card doubles what the next bank holds.
class PiggyBanks final : public Feature {
 public:
  static constexpr int kStamps = 3;

  explicit PiggyBanks(Backend& backend);

  void CountRound(std::int64_t wager, std::int64_t win);
  // Pays what the bought banks hold. Returns the members that the payment has besides the product's, or none if the
  // product is no piggy bank.
  JsonObject Break(const Json& product);

 private:
  struct Bank {
    Json Record;
    std::int64_t Capacity = 0;  // at the first limit level
    std::int64_t Balance = 0;
    int LimitLevel = 1;

    std::string Type() const { return Record["contribution_type"].As<std::string>(); }
    std::int64_t Limit() const { return Capacity * LimitLevel; }
    bool IsFull() const { return Balance >= Limit(); }
    std::string Look() const;
    Json ToJson() const;
  };

  void Fill(Bank& bank, std::int64_t amount);
  Bank& Find(const Json& event);
  // Returns by how much the card multiplies the purchase that it gets the stamp for.
  int Stamp();
  Json Card() const;

  std::vector<Bank> _banks;
  int _stamps = 0;
};

}  // namespace qs::sandbox
