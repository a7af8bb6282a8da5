/*
 * Builds the JSON of one event from a few plain fields, for tests to open a game with or to give
 * as the server's answer. The conversion to Json puts the stages, the hammer generator and the
 * collectibles together, and ToString goes through the same conversion, so both forms agree.
 * Designated initializers let a test name just the fields that differ from a running event.
 */
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "base/json.h"

namespace qs::whack_a_mole {

// An event as the server sends it: stages 101, 102 and so on, each with six moles and a wheel of four sectors. A test
// changes what it is about.
struct MoleEvent {
  // Each name becomes a key in the custom_params of every stage. Names that match an action below
  // get their reward from it.
  std::vector<std::string> Moles{"Coins_1", "Next_lvl_1", "Next_lvl_2", "Next_lvl_3", "Minus_stage", "Hammers"};
  int Stages = 5;
  // Progress is told by the quantity of collectible 12 alone; the stages themselves are sent as in
  // progress whatever this says.
  int CompletedStages = 0;
  std::map<int, std::string> Saved;  // by stage
  // The total the player should see. The hammer collectible carries one less and the generator a
  // quantity of 1, so 8 is sent as 7 and 1.
  int Hammers = 8;
  // Part of Hammers and not on top of it: 8 with 3 new ones means that the player had 5.
  int NewHammers = 0;
  bool IsFirstOpen = false;
  bool IsCompleted = false;
  bool HasReplays = true;

  // What the player has won in a stage and not collected. The id is 55, the awarded sector the third.
  int RewardStage = -1;
  // The name of an action in Stage. A name that matches none leaves the stage without an
  // uncollected reward, as does the stage -1.
  std::string Reward;

  operator Json() const {
    JsonArray collections;
    for (int i = 0; i < Stages; ++i) collections.push_back(Stage(i));
    const JsonObject goal{{"description", "Play 10 rounds"}, {"target_value", 10}, {"current_value", 4}};
    collections.push_back(JsonObject{
        {"id", 110},
        {"type", "collectibles"},
        {"collectibles",
         JsonArray{JsonObject{
             {"display_name", "Hammer generator"}, {"quantity", 1}, {"max_limit", 100}, {"objective", goal}}}}});
    return JsonObject{
        {"id", 7},
        {"status", IsCompleted ? "completed" : "in_progress"},
        {"first_open", IsFirstOpen},
        {"replay", JsonObject{{"status", HasReplays}}},
        {"server_time", 900},
        {"to_date", 1000},
        {"starting_inventory", JsonArray{JsonObject{{"quantity", 5}}}},
        {"collections", std::move(collections)},
        {"collectibles",
         JsonArray{JsonObject{{"display_name", "Hammer"}, {"quantity", Hammers - 1}, {"updated_count", NewHammers}},
                   JsonObject{{"id", 12}, {"display_name", "Stages saved"}, {"quantity", CompletedStages}},
                   JsonObject{{"id", 13}, {"display_name", "Prize"}, {"internal_name", "final_reward"}}}}};
  }
  std::string ToString() const { return Json(*this).ToString(); }

  static Json Action(const std::string& action, JsonObject item) {
    return JsonObject{{"action", action}, {"rewards", JsonArray{JsonObject{{"item", std::move(item)}}}}};
  }

 private:
  Json Stage(int index) const {
    JsonArray sectors;
    // The order matters: the awarded index 2 picks the third value, 300.
    for (const int coins : {100, 400, 300, 200}) sectors.push_back(JsonObject{{"type", "coins"}, {"value", coins}});
    JsonArray actions{Action("Coins_1", {{"type", "coins"}, {"value", 50}}),
                      Action("Coins_5", {{"type", "coins"}, {"value", 9000}}),
                      Action("Zarnel", {{"type", "zarnel"}, {"value", 70}}),
                      Action("Hammers", {{"type", "collectible"}, {"quantity", "3"}}),
                      Action("Complete_stage", {{"type", "random"}, {"value", std::move(sectors)}})};
    if (index == RewardStage) {
      for (Json& each : actions) {
        if (each["action"] != Reward) continue;
        // The item is copied out first, because the whole action is then replaced by one that adds
        // the status and the id.
        JsonObject item = each["rewards"][0]["item"].Members();
        item["awarded_index"] = 2;
        each = JsonObject{
            {"action", Reward},
            {"rewards", JsonArray{JsonObject{
                            {"item", std::move(item)}, {"status", "uncollected"}, {"uncollected_reward_id", 55}}}}};
      }
    }
    JsonObject moles;
    for (const std::string& each : Moles) moles[each] = "1";
    // A stage without an entry sends null as its saved data, which stands for a stage that has not
    // been started.
    const auto saved = Saved.find(index);
    return JsonObject{{"id", 101 + index},
                      {"type", "minigame"},
                      {"status", "in_progress"},
                      {"custom_params", std::move(moles)},
                      {"action_rewards", std::move(actions)},
                      {"saved_data", saved == Saved.end() ? Json() : Json(saved->second)}};
  }
};

}  // namespace qs::whack_a_mole
