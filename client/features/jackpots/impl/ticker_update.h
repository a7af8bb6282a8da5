#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "api/jackpots/forward.h"

namespace qs::jackpots {

// The new value of one tier.
struct JackpotTickerUpdateInstance {
  int TierPosition = 0;
  std::int64_t TickerValue = 0;
  std::optional<std::int64_t> StartingFund;
};

// The new values of one template, in the same form for both API versions.
struct JackpotTickerUpdate {
  int TemplateId = 0;
  std::map<int, std::vector<JackpotTickerUpdateInstance>> Brackets;  // by index; version 1 has only index 0

  // These throw if the values are incomplete or repeat a bracket.
  static JackpotTickerUpdate From(api::jackpots::IJackpotTemplateValuesV1& values);
  static JackpotTickerUpdate From(api::jackpots::IJackpotTemplateValuesV2& values);
};

}  // namespace qs::jackpots
