/*
 * Runs a timed chase in stages over a shrinking list of prizes. Collect checks the stage, takes
 * the item that pays for it and removes the won prize. It then moves that prize's chance to the
 * jackpot or, after the jackpot itself, restores the full list and stage 1. The end time runs
 * apart from this: a new end changes neither the stage nor the prizes.
 */
#include "sandbox/backend/golden_cases.h"

#include <algorithm>

#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

constexpr double kChaseSeconds = 5 * 60 * 60;
constexpr double kShortestVisit = 60 * 60;  // after an offer, also if the player leaves it unread for a while

const FeatureOf<GoldenCases> kGoldenCases;

}  // namespace

GoldenCases::GoldenCases(Backend& backend) : Feature(backend) {
  EndIn(kChaseSeconds);
  backend.AddTo("/init", [this](const Request&) {
    const JsonObject flag{{"name", "golden_case"}, {"value", "enabled"}, {"parameters", _data["flag_parameters"]}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  backend.Route("GET /reward_chase", [this](const Request&) { return Success(JsonObject{{"reward_chase", Chase()}}); });
  backend.Route("POST /reward_chase/collect", [this](const Request& request) { return Collect(request); });
  backend.OnAnnounced("show_crm", [this](const Json& crm) {
    if (crm["delivery_method"]["target"]["ui_element"] != "reward_chase") return;
    // An offer renews only a chase with an hour or less left: 40 minutes become five hours, while
    // two hours stay as they are.
    if (_end <= DateTime::UtcNow() + TimeSpan::FromSeconds(kShortestVisit)) EndIn(kChaseSeconds);
  });
}

// The start is counted back from the end by five hours, so EndIn(600) shows a chase that began 4
// hours and 50 minutes ago.
JsonObject GoldenCases::Chase() const {
  return {{"id", _data["id"]},
          {"current_stage", _stage},
          {"start_ts", (_end - TimeSpan::FromSeconds(kChaseSeconds)).ToIso()},
          {"end_ts", _end.ToIso()},
          {"allocated_item", _data["allocated_item"]},
          {"rewards", _prizes}};
}

ScriptedAnswer GoldenCases::Collect(const Request& request) {
  auto& items = _backend.Get<AllocatedItems>();
  const std::string item = _data["allocated_item"]["allocated_item_id"].As<std::string>();
  // Checked before anything changes. A repeat of stage 2 is refused once _stage is 3, so it takes
  // no second item.
  if (request.Number("stage_number") != _stage || !items.Has(item)) {
    return Refusal(18000, "This stage is not paid for");
  }
  items.Remove(item);
  // The wins are listed by stage, from stage 1, and must name a prize that is still in the list.
  const auto won =
      std::ranges::find(_prizes, _data["wins"][_stage - 1], [](const Json& each) { return each["reward"]["id"]; });
  // A copy, because the erase below invalidates the iterator.
  const Json prize = *won;
  _prizes.erase(won);
  ++_stage;
  const bool isJackpot = prize["is_premium"].Or(false);
  if (isJackpot) {
    _prizes = _data["rewards"].Items();
    _stage = 1;
  } else {
    // The jackpot, which is the last one, takes the place of the prize.
    JsonObject jackpot = _prizes.back().Members();
    // The sum of the chances stays the same: a jackpot at 10 that takes over a prize at 15 then
    // has 25.
    jackpot["chance"] = jackpot["chance"].As<int>() + prize["chance"].As<int>();
    _prizes.back() = std::move(jackpot);
  }
  const Json reward =
      _backend.Get<Rewards>().Grant(isJackpot ? "reward_chase_premium" : "reward_chase", "", prize["reward"]);
  return Success(JsonObject{{"collected_reward", JsonObject{{"is_premium", isJackpot}, {"reward", reward}}},
                            {"reward_chase", Chase()}});
}

}  // namespace qs::sandbox
