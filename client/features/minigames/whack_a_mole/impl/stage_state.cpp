/*
 * Deals the moles of a new stage and converts a stage to and from the JSON text that the event
 * server keeps. The order of the moles survives the round trip, so each returns to its hole. Both
 * directions must use the same member names.
 */
#include "client/features/minigames/whack_a_mole/impl/stage_state.h"

#include <algorithm>
#include <utility>

#include "base/json.h"
#include "base/text.h"
#include "client/features/minigames/whack_a_mole/impl/game_rewards.h"
#include "engine/device/random.h"

namespace qs::whack_a_mole {
namespace {

// Puts a helmet on one of the moles instead of being a mole itself.
bool IsHelmet(std::string_view key) {
  // Lower case lets "Helmet_1" and "fast_Bunny" both count.
  const std::string lower = ToLower(key);
  return lower.starts_with("helmet") || lower.starts_with("fast_bunny");
}

}  // namespace

std::string ToSavedData(const StageState& stage) {
  JsonArray moles;
  for (const MoleConfig& each : stage.Moles) {
    moles.push_back(JsonObject{{"Reward", each.Reward},
                               {"IsActive", each.MoleActive},
                               {"HasHelmet", each.HasHelmet},
                               {"IsHelmetBroken", each.IsHelmetCrashed}});
  }
  return Json(JsonObject{{"initialized", stage.IsStarted}, {"saved_data", std::move(moles)}}).ToString();
}

StageState FromSavedData(std::string_view text) {
  const Json saved = Json::Parse(text);
  // Without this check, "{}" would not be told apart from a stage with moles.
  if (!saved["saved_data"].IsArray()) throw JsonException("The saved stage has no moles.");
  StageState stage{.IsStarted = saved["initialized"].As<bool>()};
  for (const Json& each : saved["saved_data"].Items()) {
    // The three flags must be present, but a missing reward becomes an empty name.
    stage.Moles.push_back({.MoleActive = each["IsActive"].As<bool>(),
                           .HasHelmet = each["HasHelmet"].As<bool>(),
                           .IsHelmetCrashed = each["IsHelmetBroken"].As<bool>(),
                           .Reward = each["Reward"].Or("")});
  }
  return stage;
}

StageState NewStage(std::vector<std::string> keys, IRandom& random) {
  // Helmets go to the first moles that may wear one, so this shuffle decides which get them. The
  // second one, below, decides the holes.
  random.Shuffle(keys);
  auto helmets = std::ranges::count_if(keys, IsHelmet);
  StageState stage;
  for (std::string& each : keys) {
    if (IsHelmet(each)) continue;
    // A helmet that finds no wearer is dropped: "Coins_1", "Minus_stage" and three helmets give
    // two moles and one helmet.
    const bool hasHelmet = helmets > 0 && !Contains(each, kMinusStage);
    if (hasHelmet) --helmets;
    stage.Moles.push_back({.MoleActive = true, .HasHelmet = hasHelmet, .Reward = std::move(each)});
  }
  random.Shuffle(stage.Moles);
  return stage;
}

}  // namespace qs::whack_a_mole
