/*
 * Creates a shared reward record of a chosen class and fills in its id, type and value.
 */
#pragma once

#include <memory>
#include <utility>

#include "api/shared/records.h"

namespace qs::rewards {

// MakeReward<api::shared::ValueReward>(RewardType::Coins, 100)
template <class Record, class Value>
std::shared_ptr<Record> MakeReward(api::shared::RewardType type, Value value, int id = 0) {
  auto reward = std::make_shared<Record>();
  reward->Id = id;
  reward->Type = type;
  // Value is deduced from the argument, so it must be assignable to the record's own field.
  reward->Value = std::move(value);
  return reward;
}

}  // namespace qs::rewards
