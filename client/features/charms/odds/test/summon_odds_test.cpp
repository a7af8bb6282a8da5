/*
 * Opens the view of the summon odds on a scripted backend and reads the texts it shows. Summon and
 * Pack build the backend's records for trade offers and for the contents of packs. A test sets
 * Summons and the odds before it starts the client, then calls Open, which waits for the loaded
 * view.
 */
#include <gmock/gmock.h>

#include "client/features/charms/odds/ui/shards_summon_drop_rates_view.h"
#include "client/features/charms/parts/show_charms_view_commands.h"
#include "client/features/charms/testing/charms_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using testing::Pair;
using views::ViewDefinitions;

class SummonOddsTest : public testing::Test, protected CharmsStage {
 protected:
  static constexpr const char* kOdds = "GET /api/rewards/reward_pack/droprates";

  static Json Summon(int id, const char* shards, int cost, const std::vector<int>& packs) {
    // Every summon also grants coins, which are no pack and must not lead to a request for odds.
    JsonArray rewards{JsonObject{{"type", "coins"}, {"value", 5}}};
    for (const int each : packs) {
      rewards.push_back(JsonObject{{"type", "reward_pack"}, {"value", JsonObject{{"reward_pack_id", each}}}});
    }
    return JsonObject{{"id", id},
                      {"costs", JsonArray{JsonObject{{"subtype", shards}, {"amount", cost}}}},
                      {"rewards", std::move(rewards)}};
  }
  // Odds are in percent.
  static Json Pack(int id, const std::vector<std::pair<const char*, int>>& odds) {
    // The coins in each pack belong to no charm, so their rate must not appear in the view.
    JsonArray rates{JsonObject{{"type", "coins"}, {"chances", JsonArray{0.5}}}};
    for (const auto& [currency, chance] : odds) {
      rates.push_back(
          JsonObject{{"type", "currency"}, {"currency_type", currency}, {"chances", JsonArray{chance / 100.0}}});
    }
    return JsonObject{{"reward_pack_id", id}, {"value", JsonObject{{"droprates", std::move(rates)}}}};
  }
  void AnswerOdds(JsonArray packs) {
    Backend().Answer(kOdds, {.Body = Json(JsonObject{{"reward_packs", std::move(packs)}}).ToString()});
  }

  ShardsSummonDropRatesView& Open() {
    Get<ShowShardsSummonDropRatesCommand>().Execute();
    WaitForView(*ViewDefinitions::ShardsSummonDropRatesView);
    auto& view = dynamic_cast<ShardsSummonDropRatesView&>(
        *Get<views::IViewManager>().GetView(*ViewDefinitions::ShardsSummonDropRatesView));
    // The view exists before its odds have arrived. Reading the panels before the loading panel is
    // gone could find them unfilled.
    WaitUntil([&] { return !view.LoadingPanel->IsActive(); });
    return view;
  }
  static std::vector<std::string> Chances(const ShardsSummonDropRatesItemView& panel) {
    std::vector<std::string> chances;
    for (const auto* each : panel.Owner().GetAllInChildren<rewards::ShardsSummonDropRatesRewardView>()) {
      chances.push_back(each->ChanceText->GetText());
    }
    return chances;
  }
};

TEST_F(SummonOddsTest, ListTheFragmentsOfTheCheapestSummons) {
  // Summons 32 and 33 both cost 10, and the first of them counts. Summon 31 has the same shards
  // for 100 and drops out, which leaves packs 6, 7 and 8 for normal shards and pack 7 for special
  // ones.
  Summons = JsonArray{Summon(34, "special_shards", 50, {7}), Summon(31, "normal_shards", 100, {5}),
                      Summon(32, "normal_shards", 10, {6, 7, 6, 8}), Summon(33, "normal_shards", 10, {5})};
  // The answer has no rates for pack 8, which is then passed over. The normal shards in pack 7 and
  // the unknown fragment in pack 6 have no charm and aren't listed.
  AnswerOdds({Pack(7, {{"ember_fragment", 60}, {"normal_shards", 2}}), Pack(6, {{"loot_fragment", 5},
                                                                                {"frost_fragment", 10},
                                                                                {"gale_fragment", 20},
                                                                                {"ember_fragment", 30},
                                                                                {"unknown_fragment", 35}})});
  StartWithCharms();
  auto& view = Open();
  EXPECT_THAT(Backend().Sent(kOdds).back().Query,
              testing::IsSupersetOf(
                  {Pair("reward_pack_ids[]", "7"), Pair("reward_pack_ids[]", "6"), Pair("reward_pack_ids[]", "8")}));

  const auto panels = view.Owner().GetAllInChildren<ShardsSummonDropRatesItemView>();
  // The offer for special shards comes first in Summons, yet its panel is second, because the
  // panels follow the shard type.
  ASSERT_EQ(panels.size(), 2u);
  EXPECT_EQ(panels[0]->BasicCost->GetText(), "10");
  EXPECT_TRUE(panels[0]->BasicSummonHeader->IsActive());
  EXPECT_FALSE(panels[0]->AdvancedSummonHeader->IsActive());
  // The two 60% and 30% entries are the same fragment from packs 7 and 6, listed separately. The
  // 5% comes before the 10% because rarity and type count before chance.
  EXPECT_THAT(Chances(*panels[0]), ElementsAre("60%", "30%", "20%", "5%", "10%")) << "by rarity, type and chance";
  EXPECT_EQ(panels[1]->AdvancedCost->GetText(), "50");
  EXPECT_FALSE(panels[1]->BasicSummonHeader->IsActive());
  EXPECT_TRUE(panels[1]->AdvancedSummonHeader->IsActive());
  EXPECT_THAT(Chances(*panels[1]), ElementsAre("60%"));
}

TEST_F(SummonOddsTest, ShowASummonOfWhichNothingIsKnown) {
  Summons = JsonArray{Summon(34, "special_shards", 50, {7})};
  // Without any rates the summon keeps its panel and its cost, and only the info header is hidden.
  AnswerOdds({});
  StartWithCharms();
  const auto panels = Open().Owner().GetAllInChildren<ShardsSummonDropRatesItemView>();
  ASSERT_EQ(panels.size(), 1u);
  EXPECT_EQ(panels[0]->AdvancedCost->GetText(), "50");
  EXPECT_FALSE(panels[0]->InfoHeader->IsActive());
}

}  // namespace
}  // namespace qs::charms
