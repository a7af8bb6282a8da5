/*
 * Builds the server's JSON for an event from a few fields, so that a test names just what differs
 * from the defaults. The conversion to Json makes the event's frame and calls StageJson for each
 * stage, which derives ids, costs and statuses from the stage's place before, at or after the
 * active one. Setting Stage to one more than Stages gives a completed event.
 */
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <utility>

#include "base/format.h"
#include "base/json.h"

namespace qs::snowy_adventure {

// An event as the server sends it: stages 201, 202 and so on, each with two milestones and the wheel, which take 10, 20
// and 30 candies. A test changes what it is about.
struct SnowyEvent {
  int Stages = 2;
  int Stage = 1;  // the active one; those before it are completed
  std::string Status = "in_progress";
  std::array<std::string, 3> Rewards;  // statuses of the active stage's milestones; their ids are 11, 12 and 13
  std::optional<int> AwardedSector;    // 0 to 3 pay 100, 400, 300 and 200
  int Candies = 12;
  int Fed = 0;
  int NewCandies = 0;
  bool IsFirstOpen = false;
  std::optional<int> GiftTime = 50;  // until the daily reward is ready
  bool HasReplays = true;

  // Implicit on purpose of use: a SnowyEvent can be passed wherever a test answers with Json.
  operator Json() const {
    JsonArray collections;
    for (int i = 1; i <= Stages; ++i) collections.push_back(StageJson(i));
    // An empty GiftTime becomes a null time, which stands for a timer that was never started,
    // while 0 means that the reward is ready.
    const JsonObject gift{{"timer", JsonObject{{"time_remaining", GiftTime ? Json(*GiftTime) : Json()}}}};
    return JsonObject{
        {"id", 7},
        {"internal_name", "dive"},
        {"first_open", IsFirstOpen},
        {"replay", JsonObject{{"status", HasReplays}}},
        {"server_time", 900},
        {"to_date", 1000},
        {"starting_inventory", JsonArray{JsonObject{{"quantity", 5}}}},
        {"item_generators", JsonArray{gift}},
        {"collections", std::move(collections)},
        {"collectibles", JsonArray{JsonObject{{"id", 21}, {"internal_name", "bonus"}, {"quantity", 0}},
                                   JsonObject{{"id", 22}, {"internal_name", "fake"}, {"quantity", Fed}}}}};
  }
  std::string ToString() const { return Json(*this).ToString(); }

 private:
  Json StageJson(int stage) const {
    const bool isActive = stage == Stage;
    const JsonObject goal{{"target_value", 10}, {"current_value", 4}};
    const JsonObject candy{{"internal_name", "candy"},
                           {"quantity", isActive || (stage == Stages && Stage > Stages) ? Candies : 0},
                           {"max_limit", 100},
                           {"updated", isActive && NewCandies > 0},
                           {"updated_count", isActive ? NewCandies : 0},
                           {"objective", goal}};
    JsonArray sectors;
    for (const int coins : {100, 400, 300, 200}) sectors.push_back(JsonObject{{"type", "coins"}, {"value", coins}});
    JsonArray actions;
    for (int i = 0; i < 3; ++i) {
      // Stage 1 has the ids 11 to 13 and stage 2 has 21 to 23.
      const int id = stage * 10 + i + 1;
      const std::string status = stage < Stage ? "collected" : isActive ? Rewards[i] : "";
      // The two milestones are worth 1000 and 2000. The wheel has its list of sectors instead of a
      // number.
      JsonObject item{{"value", i < 2 ? Json((i + 1) * 1000) : Json(sectors)}};
      // The key is left out, not null, until the active stage's wheel has been awarded.
      if (i == 2 && isActive && AwardedSector) item["awarded_index"] = *AwardedSector;
      JsonObject reward{{"id", id}, {"status", status}, {"item", std::move(item)}};
      // Only a reward that waits for the player has this id, which a collect request then names.
      if (status == "uncollected") reward["uncollected_reward_id"] = id;
      actions.push_back(JsonObject{{"action", i < 2 ? Format("Milestone_{0}", i + 1) : "Wheel"},
                                   {"cost", (i + 1) * 10},
                                   {"rewards", JsonArray{std::move(reward)}}});
    }
    return JsonObject{{"id", 200 + stage},
                      {"internal_name", Format("dive_sc_{0}", stage)},
                      {"status", stage < Stage ? "completed"
                                 : isActive    ? Status
                                               : "locked"},
                      {"collectibles", JsonArray{candy}},
                      {"action_rewards", std::move(actions)},
                      {"reset_timer", JsonObject{{"time_remaining", isActive ? 60 : 0}}}};
  }
};

}  // namespace qs::snowy_adventure
