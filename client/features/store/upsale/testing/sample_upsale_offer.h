/*
 * Builds a fixed upsale offer for samples by reading a JSON literal into the API record and making
 * the payments object from that record. The text is parsed again on every call, so an edit to the
 * literal must keep it readable as that record.
 */
#pragma once

#include <memory>

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "client/features/payments/store/store_product.h"

namespace qs::store {

// Coins between gems and orbs, and a multiplier on the coins.
inline std::shared_ptr<payments::UpsaleOffer> SampleUpsaleOffer() {
  // Within each award the probabilities add up to 1, as in 0.5 + 0.25 + 0.125 + 0.125 for the
  // coins, so a changed entry needs its neighbours adjusted. Two reward pack upgrades share the
  // amount 1 and differ in pack and probability, which means that the amount alone doesn't tell
  // them apart.
  return Make<payments::UpsaleOffer>(api::Read<api::payments::UpsaleOffer>(R"({
    "type": "upsale_offer", "product_id": "upsale_1", "multiplier": 1.15, "multiplier_reward_types": ["coins"],
    "price": {"amount": 4.99, "currency": "USD"},
    "upsale_awards": [
      {"award": {"type": "coins", "award_data": {"amount": 100}}, "possible_enhancements": [
        {"type": "nothing", "probability": 0.5}, {"type": "multiplier", "amount": 2, "probability": 0.25},
        {"type": "bonus", "amount": 100, "probability": 0.125}, {"type": "upgrade", "amount": 20000, "probability": 0.125}]},
      {"award": {"type": "gems", "award_data": {"amount": 5}}, "possible_enhancements": [
        {"type": "nothing", "probability": 0.6}, {"type": "multiplier", "amount": 3, "probability": 0.3},
        {"type": "bonus", "amount": 45, "probability": 0.1}]},
      {"award": {"type": "reward_pack", "award_data": {"reward_pack_id": 1, "asset_id": "reward_pack_gold"}},
       "possible_enhancements": [
        {"type": "upgrade", "amount": 3, "probability": 0.125,
         "award": {"type": "reward_pack", "award_data": {"reward_pack_id": 1, "asset_id": "reward_pack_gold"}}},
        {"type": "nothing", "probability": 0.5},
        {"type": "upgrade", "amount": 1, "probability": 0.25,
         "award": {"type": "reward_pack", "award_data": {"reward_pack_id": 1, "asset_id": "reward_pack_gold"}}},
        {"type": "upgrade", "amount": 1, "probability": 0.125,
         "award": {"type": "reward_pack", "award_data": {"reward_pack_id": 5, "asset_id": "reward_pack_mythic"}}}]}]})"));
}

}  // namespace qs::store
