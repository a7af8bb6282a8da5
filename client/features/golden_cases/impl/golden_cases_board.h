#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/reward_chase/forward.h"
#include "api/shared/forward.h"
#include "base/time.h"

namespace qs::golden_cases {

// How a prize compares with the other prizes of the board. Its look depends on it.
enum class GoldenCaseItemRank { Default, Lowest, SecondLowest, Highest, SecondHighest, Jackpot };

struct GoldenCaseItemDto {
  int Id = 0;  // the position on the board, from 1
  int RewardId = 0;
  bool IsPremium = false;  // the jackpot
  std::int64_t RewardAmount = 0;
  double Chance = 0;  // in percent
  GoldenCaseItemRank ItemRank = GoldenCaseItemRank::Default;

  bool operator==(const GoldenCaseItemDto&) const = default;
};

// One stage of a chase: its cases, the smallest prize first.
struct GoldenCasesDto {
  static constexpr std::size_t GoldenCasesCount = 8;  // at least; copies of the jackpot fill up the rest

  // Throws ArgumentException if a prize or the whole list is missing, and InvalidOperationException if none is the
  // jackpot.
  static GoldenCasesDto Of(const api::reward_chase::IChaseReward& chase);
  // Of a prize that was won, also if this is the board of the next stage, which no longer has it.
  GoldenCaseItemRank RankOf(const api::shared::IUncollectedReward& prize) const;

  int Id = 0;  // of the chase
  int CurrentStage = 0;
  std::vector<GoldenCaseItemDto> Cases;
  DateTime StartTime;
  DateTime EndTime;
};

// What a case held, until the player claims it.
using Prize = std::shared_ptr<api::shared::IUncollectedReward>;

// Whether a prize was the jackpot of its stage.
bool IsJackpotCase(const api::shared::IUncollectedReward& prize);

}  // namespace qs::golden_cases
