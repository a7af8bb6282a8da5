#pragma once

#include <algorithm>

#include "api/jackpots/records.h"
#include "api/runtime/reader.h"
#include "client/features/jackpots/impl/games.h"
#include "client/features/jackpots/impl/jackpots_model.h"
#include "client/features/jackpots/impl/templates.h"

namespace qs::jackpots {

// The real model with many tiers at the start of an hour's climb, and a screen that shows them all. Each game has four
// tiers, two of which its bet multiplies.
class ClimbingJackpots {
 public:
  explicit ClimbingJackpots(int tierCount) {
    const auto contract = *api::Read<api::jackpots::JackpotTemplateV2>(R"({
      "brackets": [{"jackpot_tiers": [{"position": 0}, {"position": 1}, {"position": 2}, {"position": 3}]}],
      "games": [{"scalable_multipliers": [{"tiers_multipliers": [{"tier_position": 0, "multiplier": 2},
                                                                 {"tier_position": 1, "multiplier": 5}]}]}]})");
    const auto& ticker = _model->TickersUpdater();
    ticker->SetUpdateInterval(TimeSpan::FromHours(1));
    for (int id = 0; id < tierCount / 4; ++id) {
      auto numbered = contract;
      numbered.Id = id;
      const auto jackpot = std::make_shared<JackpotV2Template>(numbered, ticker);
      _model->AddTemplate(jackpot);
      _model->AddJackpotGame(std::make_shared<JackpotV2Game>(
          id, jackpot, JackpotV2Multiplier{contract.Games->front()->ScalableMultipliers}));
      _model->UpdateTickers({{id, {{0, {{0, 9'000'000}, {1, 800'000}, {2, 70'000}, {3, 6'000}}}}}}, DateTime());
      for (auto& each : _model->TryGetGame(id)->GetTiers()) Tiers.push_back(std::move(each));
    }
    ticker->SetLastUpdateTime();
  }

  JackpotTierList Tiers;

  // Reads every shown value, as the screens do in each frame. Returns their sum.
  std::int64_t ReadFrame() const {
    std::int64_t sum = 0;
    for (const auto& each : Tiers) sum += each->TickerValue();
    return sum;
  }

  bool IsClimbing() const {
    return std::ranges::all_of(Tiers, [](const auto& each) { return each->TickerValue() < each->CurrentValue(); });
  }

 private:
  const std::shared_ptr<JackpotsModel> _model = Make<JackpotsModel>();
};

}  // namespace qs::jackpots
