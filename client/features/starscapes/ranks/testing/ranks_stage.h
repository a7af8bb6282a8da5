/*
 * Extends the stage of the star map with a battle pass of ranks and the bundles its views
 * download. The constructor swaps in a fake bundle provider and scripts a default rank, so a test
 * can start at once. To differ, a test calls AnswerRank or changes the bundles before
 * StartWithRanks, which loads the map and then the status.
 */
#pragma once

#include <string>

#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/features/seasons/battle_passes/battle_passes_model.h"
#include "client/features/starscapes/assets/starscapes_icon_asset.h"
#include "client/features/starscapes/assets/starscapes_template_asset.h"
#include "client/features/starscapes/testing/starscapes_stage.h"

namespace qs::starscapes {

// A star map with the five ranks Rank 1 to Rank 5. They begin at 0, 100, 200, 300 and 400 points.
class RanksStage final : public StarscapesStage {
 public:
  static constexpr const char* kStatus = "POST /api/battle_passes/status";
  static constexpr const char* kUncollected = "POST /api/rewards/uncollected";
  static constexpr const char* kCollect = "POST /api/rewards/collect";

  // Bundles and kSource are declared further down but have initialisers of their own, so both
  // exist before this body runs and AnswerRank can use them.
  RanksStage() {
    Container().Instance(Bundles).As<assets::IAssetBundlesProviderModel>().Override();
    Bundles->Bundles["ranks/badge"]["badge"] = GrowData<StarscapesTemplateAsset>();
    // Each icon needs its own bundle, named after the path, with an asset inside that has the
    // icon's name.
    for (const std::string icon : {"home_icon", "coin_icon", "themed_sector_icon"}) {
      Bundles->Bundles["sectorconstellationconfig/" + icon][icon] = GrowData<StarscapesIconAsset>();
    }
    Bundles->Bundles["seasonalconstellations/lyre_icon"]["lyre_icon"] = GrowData<StarscapesIconAsset>();
    AnswerRank(3, 220);
  }

  // Reaching a rank brings the reward with its number: 102 for Rank 2, and so on.
  void AnswerRank(int level, int amount, const std::string& status = "locked") {
    // The level isn't worked out from the amount, so callers have to pass a matching pair: 220
    // points fit level 3, which runs from 200 to 300.
    JsonArray levels, rewards;
    for (int i = 1; i <= 5; ++i) {
      levels.push_back(JsonObject{
          {"level", i}, {"step_amount", i * 100 - 100}, {"name", "Rank " + std::to_string(i)}, {"asset_id", "Badge"}});
      rewards.push_back(JsonObject{
          {"level", i}, {"rewards", JsonArray{JsonObject{{"id", 100 + i}, {"type", "coins"}, {"value", i * 1000}}}}});
    }
    // A single tier holds the rewards of all five levels, so the status applies to them together.
    const JsonObject pass{{"id", 1},
                          {"source", kSource},
                          {"current_level", level},
                          {"current_amount", amount},
                          {"levels", levels},
                          {"tiers", JsonArray{JsonObject{{"id", 1}, {"status", status}, {"level_rewards", rewards}}}}};
    Backend().Answer(kStatus, {.Body = Json(JsonObject{{"battle_passes", JsonArray{pass}}}).ToString()});
  }

  // The ranks are known when this returns, unlike after StartWithMap alone.
  void StartWithRanks() {
    StartWithMap();
    Await(Get<seasons::IBattlePassesModel>().GetStatus());
  }

  // The pointer is fixed, but tests may add or erase bundles through it.
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> Bundles = Make<assets::FakeAssetBundlesProviderModel>();

 private:
  const JsonObject kSource{{"type", "currency"}, {"data", JsonObject{{"type", "starscapes_currency"}}}};
};

}  // namespace qs::starscapes
