/*
 * Checks which games offer the top-tier jackpot and which win is offered for collection, using the
 * real client with a fake reward track. The fixture binds the track and sets its catalogue before
 * it starts the client. After that, ReachTier moves the player along the track, Win pushes a win
 * from the server, and the tests read the outcome through ITopTierJackpotModel.
 */
#include "client/features/jackpots/impl/top_tier_jackpot_model.h"

#include "client/features/jackpots/test/jackpots_stage.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"

namespace qs::jackpots {
namespace {

// Game and template 1 have no tier requirement; 2 needs tier 5; 3 needs tiers 3 and 7; 4 needs at most tier 5.
constexpr const char* kTopTierCatalogue = R"({
  "settings": {"update_interval": 3600}, "websockets": {"channels": {"user": "mine", "client": "ours"}},
  "templates": [
    {"id": 1, "games": [{"game_id": 1}], "brackets": [{"jackpot_tiers": [{}]}], "win_requirements": [
        {"type": "level", "relational_operator": ">=", "zarnel_tier_id": 0}]},
    {"id": 2, "games": [{"game_id": 2}], "brackets": [{"jackpot_tiers": [{}]}], "win_requirements": [
        {"type": "level"}, {"type": "zarnel_tier", "relational_operator": ">=", "zarnel_tier_id": 5}]},
    {"id": 3, "games": [{"game_id": 3}], "brackets": [{"jackpot_tiers": [{}]}], "win_requirements": [
        {"type": "zarnel_tier", "relational_operator": ">=", "zarnel_tier_id": 3},
        {"type": "zarnel_tier", "relational_operator": ">=", "zarnel_tier_id": 7}]},
    {"id": 4, "games": [{"game_id": 4}], "brackets": [{"jackpot_tiers": [{}]}], "win_requirements": [
        {"type": "zarnel_tier", "relational_operator": "<=", "zarnel_tier_id": 5}]}]})";

class TopTierJackpotModelTest : public testing::Test {
 protected:
  struct Track final : Object, rewards::FakeTierRewardsModel {};

  TopTierJackpotModelTest() {
    // The fake goes to the model under test alone. It has to be bound before the start, when the
    // client begins to use its models.
    stage.Container().Instance(track).As<rewards::ITierRewardsModel>().OnlyInto<TopTierJackpotModel>();
    // Replaces the answer that the stage's constructor has set. Its interval of 3600 seconds keeps
    // repeated polls out of the tests.
    stage.Backend().Answer(kCatalogueRoute, {.Body = kTopTierCatalogue});
    stage.StartToLobby();
  }

  ITopTierJackpotModel& TopTier() { return stage.Get<ITopTierJackpotModel>(); }
  // The track's top tier is 6.
  void ReachTier(int id) {
    track->LastTier.Set(std::make_shared<rewards::RewardTier>(rewards::RewardTier{.Id = 6}));
    track->ShownTier.Set(std::make_shared<rewards::RewardTier>(rewards::RewardTier{.Id = id}));
  }
  std::vector<int> GamesThatApply() {
    std::vector<int> ids;
    for (const int id : {1, 2, 3, 4, 99}) {
      const auto tile = stage.Get<slots::IGameModel>().GetGame(id);
      const auto game = TopTier().GetTopTierJackpotGameDecorator(tile);
      // The two lookups must agree: the game's first tier if the jackpot applies, or null from
      // both.
      EXPECT_EQ(TopTier().GetTopTierJackpotDecorator(tile), game ? stage.TierOf(id) : nullptr);
      if (game) ids.push_back(game->GameId());
    }
    return ids;
  }
  void Win(int id, int templateId, const char* type = "single", bool isCollected = false) {
    const Json win =
        JsonObject{{"win_id", id}, {"template_id", templateId}, {"type", type}, {"collected", isCollected}};
    stage.Push("after_spin_update", R"("jackpots": [], "jackpots_wins": [)" + win.ToString() + ']');
  }
  // Returns 0 for no win, so the tests number their wins from 1.
  int LastWinId() {
    const auto win = TopTier().LastJackpotWinData().Value();
    return win ? win->Id : 0;
  }

  // Declared before the stage and therefore destroyed after it, so the track outlives the client
  // that uses it.
  const std::shared_ptr<Track> track = Make<Track>();
  JackpotsStage stage;
};

TEST_F(TopTierJackpotModelTest, AppliesWhereBothTheTopTierAndThePlayerMeetARequirement) {
  EXPECT_FALSE(TopTier().IsTopTierConfigured());
  EXPECT_EQ(TopTier().GetTopTierJackpotDecorator(), nullptr);
  EXPECT_THAT(GamesThatApply(), testing::IsEmpty());
  EXPECT_TRUE(TopTier().IsTopTierJackpotWin(stage.TierOf(2)));
  // Template 1 has a zarnel_tier_id too, but its requirement is of type "level" and so does not
  // count.
  EXPECT_FALSE(TopTier().IsTopTierJackpotWin(stage.TierOf(1)));
  EXPECT_FALSE(TopTier().IsTopTierJackpotWin(nullptr));

  ReachTier(4);
  EXPECT_TRUE(TopTier().IsTopTierConfigured());
  // The overload without a game ignores the player's tier: 4 is below the 5 that template 2 asks
  // for.
  EXPECT_EQ(TopTier().GetTopTierJackpotDecorator(), stage.TierOf(2));
  // One requirement is enough if both tiers meet it. For game 3, 4 and 6 are both at least 3,
  // though neither reaches 7. Game 2 fails because 4 < 5, and game 4 because the top tier, 6, is
  // above 5.
  EXPECT_THAT(GamesThatApply(), testing::ElementsAre(3));
  ReachTier(5);
  EXPECT_THAT(GamesThatApply(), testing::ElementsAre(2, 3));
}

TEST_F(TopTierJackpotModelTest, OffersTheLatestSingleWinWhoseTierRequirementsAreAllMet) {
  ReachTier(5);
  // None of these five may be offered: template 1 has no tier requirement, template 3 also asks
  // for tier 7, template 99 is not in the catalogue, win 4 is not single and win 5 is already
  // collected.
  Win(1, 1);
  Win(2, 3);
  Win(3, 99);
  Win(4, 2, "multi");
  Win(5, 2, "single", true);
  EXPECT_EQ(LastWinId(), 0);
  Win(6, 2);
  // For a win the player's tier decides: 5 meets "at most 5", although the top tier of 6 does not.
  Win(7, 4);
  EXPECT_EQ(LastWinId(), 7);

  stage.Backend().AnswerOnce(kCollectRoute, {.Body = "{}"});
  const Task<> collection = TopTier().Collect(TopTier().LastJackpotWinData().Value());
  // Read before the response is awaited, to show that the win is withdrawn as soon as collection
  // starts.
  EXPECT_EQ(LastWinId(), 0);
  stage.Await(collection);
  EXPECT_EQ(LastWinId(), 6);

  stage.Backend().AnswerOnce(kCollectRoute, {.Status = 400});
  EXPECT_THROW(stage.Await(TopTier().Collect(TopTier().LastJackpotWinData().Value())), Exception);
  EXPECT_EQ(LastWinId(), 0);
  // This win does not qualify itself, but its arrival makes the model choose again, and win 6 is
  // still uncollected after the failed request.
  Win(8, 1);
  EXPECT_EQ(LastWinId(), 6);

  stage.Restart();  // may load another game account
  stage.WaitForLobby();
  // Win 6 was on offer until now, so a 0 shows that the restart dropped it.
  EXPECT_EQ(LastWinId(), 0);
  EXPECT_THAT(stage.WinIds(), testing::IsEmpty());
}

}  // namespace
}  // namespace qs::jackpots
