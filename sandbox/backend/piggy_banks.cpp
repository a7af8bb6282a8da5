/*
 * Keeps the piggy banks, which fill up round by round and are emptied when the player buys them.
 * CountRound decides what a round adds to each bank, and Fill applies it and publishes the new
 * state. Break pays out the contents after a purchase and asks Stamp whether a full stamp card
 * doubles them. The balances live in the list of banks, which the constructor fills from the data
 * file.
 */
#include "sandbox/backend/piggy_banks.h"

#include <algorithm>

#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/missions.h"

namespace qs::sandbox {
namespace {

constexpr const char* kBundle = "piggy_banks";  // a product id
constexpr const char* kCardReward = "900";
constexpr int kCardMultiplier = 2;
constexpr std::int64_t kCoinsOfWager = 10;  // percent
constexpr std::int64_t kZarnelOfLostRound = 2;

// Used both for the item that the player gets and for the picture of the card, so that the two
// agree.
Json CardReward() {
  return JsonObject{{"allocated_item_id", kCardReward},
                    {"item_type", "purchase_multiplier"},
                    {"internal_name", "piggy_bank_stamps"},
                    {"value", kCardMultiplier},
                    {"active", true},
                    {"expiration_type", "never"}};
}

}  // namespace

const FeatureOf<PiggyBanks> kPiggyBanks;

std::string PiggyBanks::Bank::Look() const {
  // Four looks come before the full one: a balance of 500 with a limit of 1000 gives 1 + 2000 /
  // 1000 = 3. Fullness is checked first, since a balance at the limit would otherwise give a
  // fifth.
  return IsFull() ? "piggy_full" : "piggy_" + std::to_string(1 + 4 * Balance / Limit());
}

Json PiggyBanks::Bank::ToJson() const {
  return Merged(Record, JsonObject{{"current_balance", Balance},
                                   {"current_perc_balance", 100.0 * static_cast<double>(Balance) / Limit()},
                                   {"display_level", Look()},
                                   {"balance_limit_level", LimitLevel},
                                   {"piggy_is_full", IsFull()}});
}

PiggyBanks::PiggyBanks(Backend& backend) : Feature(backend) {
  for (const Json& each : backend.File("data/piggy_banks.json").Items()) {
    const Json& record = each["bank"];
    _banks.push_back({record, each["capacity"].As<std::int64_t>(), record["current_balance"].As<std::int64_t>()});
  }
  backend.Route("GET /piggybanks", [this](const Request&) {
    JsonArray banks;
    for (const Bank& each : _banks) banks.push_back(each.ToJson());
    return Success(JsonObject{{"piggy_banks", std::move(banks)}});
  });
  backend.Route("POST /stashes/status",
                [this](const Request&) { return Success(JsonObject{{"stashes", JsonArray{Card()}}}); });

  // An announced balance replaces the current one and is not added to it. Nothing is published
  // here in return.
  backend.OnAnnounced("piggy_bank_update",
                      [this](const Json& event) { Find(event).Balance = event["current_balance"].As<std::int64_t>(); });
  backend.OnAnnounced("piggy_bank_reset", [this](const Json& event) {
    Bank& bank = Find(event);
    bank.Balance = event["current_balance"].As<std::int64_t>();
    bank.LimitLevel = event["current_balance_limit_level"].As<int>();
  });
}

void PiggyBanks::CountRound(std::int64_t wager, std::int64_t win) {
  for (Bank& each : _banks) {
    // The integer division rounds down, so a wager of 255 adds 25 coins and one below 10 adds
    // none.
    if (each.Type() == "coins") Fill(each, wager * kCoinsOfWager / 100);
    if (each.Type() == "gems") Fill(each, 1);
    if (each.Type() == "zarnel" && win == 0) Fill(each, kZarnelOfLostRound);
  }
}

// The client animates the coins and the Zarnel by itself after each round. Only for the gems it needs to be told.
void PiggyBanks::Fill(Bank& bank, std::int64_t amount) {
  const std::int64_t before = bank.Balance;
  const std::string look = bank.Look();
  // Stops at the limit without taking anything away: with a limit of 1000, a balance of 980 plus
  // 50 becomes 1000, while one of 1200 stays at 1200.
  bank.Balance = std::max(before, std::min(before + amount, bank.Limit()));
  const JsonObject about{{"piggybank_id", bank.Record["id"]},
                         {"contribution_type", bank.Type()},
                         {"current_balance", bank.Balance},
                         {"max_balance_reached", bank.IsFull()}};
  // The player is notified only when the bank's look has changed, not after each small addition.
  // That is why the look is taken before the balance changes.
  _backend.Publish(Merged(about, JsonObject{{"event", "piggy_bank_update"},
                                            {"display_level", bank.Look()},
                                            {"notify_user", bank.Look() != look}}));
  if (bank.Type() != "gems") return;
  _backend.Publish(Merged(about, JsonObject{{"event", "piggy_bank_progress"}, {"previous_balance", before}}));
}

JsonObject PiggyBanks::Break(const Json& product) {
  const bool isBundle = product["product_id"] == kBundle;
  std::vector<Bank*> broken;
  for (Bank& each : _banks) {
    if (isBundle || each.Record["catalog"]["base_product"]["product_id"] == product["product_id"]) {
      broken.push_back(&each);
    }
  }
  // Returns before Stamp is called, so the purchase of another product neither earns a stamp nor
  // uses up a full card.
  if (broken.empty()) return {};

  // Called once for the purchase, so a bundle earns one stamp, and the multiplier applies to all
  // its banks.
  const int multiplier = Stamp();
  JsonArray awards, single;
  for (Bank* each : broken) {
    const auto award = [&](std::int64_t amount) {
      return JsonObject{{"type", each->Type()}, {"award_data", JsonObject{{"amount", amount}}}};
    };
    _player.Add(each->Type(), each->Balance * multiplier);
    if (each->Type() == "coins") _backend.Get<Missions>().Advance({{"coins_bought", each->Balance * multiplier}});
    awards.push_back(award(each->Balance * multiplier));
    // Lists the contents before doubling, and stays empty without a full card. A bank with 300
    // coins gives an award of 600 and a bonus award of 300.
    if (multiplier > 1) single.push_back(award(each->Balance));
    // Comes last, because the payment, the mission and both lists read the balance that this
    // resets.
    each->Balance = each->Record["seed_amount"].As<std::int64_t>();
  }
  return {{"awards", std::move(awards)},
          {"bonus_awards", std::move(single)},
          {"bundle_items", isBundle ? JsonArray{"piggy_banks"} : JsonArray()}};
}

PiggyBanks::Bank& PiggyBanks::Find(const Json& event) {
  // Returns the bank itself, so that the callers change the stored one. A type without a bank
  // throws.
  const auto found = std::ranges::find(_banks, event["contribution_type"].Or(""), &Bank::Type);
  if (found == _banks.end()) throw KeyNotFoundException("There is no such piggy bank");
  return *found;
}

int PiggyBanks::Stamp() {
  auto& items = _backend.Get<AllocatedItems>();
  // Read before the new stamp is added, so the purchase that fills the card is not doubled itself.
  // The next one is: it uses up the reward, starts again from zero and leaves one stamp on the new
  // card.
  const bool isCardFull = items.Has(kCardReward);
  if (isCardFull) {
    items.Remove(kCardReward);
    _stamps = 0;
  }
  // Tests for equality, so the reward is added just once, by the stamp that completes the card.
  if (++_stamps == kStamps) items.Add(CardReward());
  return isCardFull ? kCardMultiplier : 1;
}

Json PiggyBanks::Card() const {
  const JsonObject reward{{"type", "allocated_item"}, {"value", CardReward()}};
  return JsonObject{{"id", 1},
                    {"source", JsonObject{{"type", "currency"}, {"data", JsonObject{{"type", "piggy_bank_stamps"}}}}},
                    {"max_source_amount", kStamps},
                    {"current_source_amount", _stamps},
                    {"reward", JsonObject{{"type", "custom"}, {"rewards", JsonArray{reward}}}}};
}

}  // namespace qs::sandbox
