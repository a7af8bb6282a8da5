/*
 * Prepares the tests of the reveal and shards screens. The constructor scripts the backend's
 * answers to a summon and to the upgrade that follows it, and puts the needed bundles in place. A
 * test then starts the game with StartWithCharms and gets at the open screen through Shards or
 * Reveal. If it needs other answers or bundles, it has to change them before the step that uses
 * them.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "client/features/charms/assets/charm_character_asset.h"
#include "client/features/charms/reveal/ui/fragment_reveal_view.h"
#include "client/features/charms/reveal/ui/shards_view.h"
#include "client/features/charms/testing/charms_fixture.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/grown.h"

namespace qs::charms {

using views::ViewDefinitions;

// Summon 31 leaves the player 150 normal shards. It brings five fragments of Frost, which unlock it, and two of Ember.
class CharmsRevealFixture : public CharmsFixture {
 protected:
  static constexpr const char* kFrostArt = "frost_air_rare_1";

  CharmsRevealFixture() {
    const auto pack = [](const char* fragment, int amount) {
      return JsonObject{{"type", "currency"}, {"value", JsonObject{{"type", fragment}, {"value", amount}}}};
    };
    const JsonObject rewards{{"rewards", JsonArray{pack("frost_fragment", 5), pack("ember_fragment", 2)}}};
    const JsonObject won{{"item", JsonObject{{"type", "reward_pack"}, {"value", rewards}}}};
    // Works on a copy of the initial user, so the members that are not replaced below stay as they
    // were at the start.
    JsonObject user = InitData["user"].Members();
    user["update_version"] = 2;
    user["currencies"] = Json::Parse(R"([{"type": "normal_shards", "value": 150}])");
    // The body is fixed, so a second summon also answers with 150 shards and the same rewards.
    SummonAnswer = Json(JsonObject{{"user", user}, {"rewards", JsonArray{won}}}).ToString();
    Backend().Answer(kPerform, {.Body = SummonAnswer});
    Backend().Answer(kUpgrade, {.Body = R"({"charms": [
        {"id": 2, "user_status": {"current_level": 1, "current_amount": 4,
                                  "usage": {"current_amount": 1, "max_amount": 5}}},
        {"id": 1, "user_status": {"current_level": 1, "current_amount": 5,
                                  "usage": {"current_amount": 2, "max_amount": 5}}}], "max_level_charms": []})"});
    Uses = Json::Parse(R"([{"id": 41, "costs": [{"subtype": "gale_fragment", "amount": 5}]},
        {"id": 42, "costs": [{"subtype": "frost_fragment", "amount": 5}]}])");
    Bundles->Bundles["charms_main"]["CharmFragmentBuilder"] = GrowData<CharmFragmentBuilder>();
    // Frost is unlocked by the summon, so its character is looked up; a test removes this entry to
    // make that fail.
    Bundles->Bundles[std::string("CharmsCharacters/") + kFrostArt][kFrostArt] = GrowData<CharmCharacterAsset>();
  }

  ShardsView& Shards() { return Current<ShardsView>(*ViewDefinitions::CharmsShardsView); }
  FragmentRevealView& Reveal() { return Current<FragmentRevealView>(*ViewDefinitions::NormalFragmentRevealView); }

  std::size_t CountSummons() { return Backend().Sent(kPerform).size(); }

  // Those since the last call.
  std::vector<errors::ErrorSeverity> TakeErrors() {
    std::vector<errors::ErrorSeverity> found;
    // The exchange leaves the reports empty and returns the old ones, which live until the loop
    // ends.
    for (const auto& each : std::exchange(Errors->Reports, {})) found.push_back(each.Severity);
    return found;
  }

  std::string SummonAnswer;
};

}  // namespace qs::charms
