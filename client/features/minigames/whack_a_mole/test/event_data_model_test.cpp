/*
 * Checks the event's texts, the dealing and saving of a stage, the list of prizes, and then the
 * data model that joins them. The model's tests feed it events built by MoleEvent or written as
 * JSON, and read the outcome from its state. Several of them give one model new data again and
 * again, so they also show that nothing stale remains from the data before.
 */
#include "client/features/minigames/whack_a_mole/impl/event_data_model.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "api/event_server/records.h"
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "client/features/minigames/whack_a_mole/amount_text.h"
#include "client/features/minigames/whack_a_mole/test/mole_event.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"

namespace qs::whack_a_mole {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The two largest units count: 40 days and 5 hours are 5 weeks and 5 days, and the hours fall
// away. Weeks begin at 31 days; one second less still reads as 30 days and 23 hours. A time that
// has passed shows as zero.
TEST(MoleTextsTest, CountsDownInTwoUnits) {
  const struct {
    double Seconds;
    const char* Text;
  } cases[] = {{40 * 86400 + 5 * 3600, "05w 05d"}, {31 * 86400, "04w 03d"}, {31 * 86400 - 1, "30d 23h"},
               {2 * 3600 + 7 * 60, "02h 07m"},     {59, "00m 59s"},         {-5, "00m 00s"}};
  for (const auto& each : cases) EXPECT_EQ(CountdownText(TimeSpan::FromSeconds(each.Seconds)), each.Text);
}

// An amount shrinks only if nothing is lost: 25,500 stays as it is, while 12,000,000 becomes "12M"
// and one more coin brings back all the digits. Without the second argument even 10,000 is written
// out.
TEST(MoleTextsTest, ShrinksWholeAmounts) {
  const struct {
    std::int64_t Amount;
    const char* Text;
  } cases[] = {{9'999, "9,999"},       {10'000, "10K"},     {25'500, "25,500"},
               {9'000'000, "9000K"},   {12'000'000, "12M"}, {12'000'001, "12,000,001"},
               {30'000'000'000, "30B"}};
  for (const auto& each : cases) EXPECT_EQ(AmountText(each.Amount, true), each.Text);
  EXPECT_EQ(AmountText(10'000), "10,000");
}

// The mole with "Minus_stage" never wears a helmet. In the second case only "Coins_1" can take
// one, so two of the three helmets are left over.
TEST(MoleStageTest, GivesNoHelmetToTheWorstMole) {
  ScriptedRandom random;
  const struct {
    std::vector<std::string> Keys;
    int Moles;
    int Helmets;
  } cases[] = {
      {{"Coins_1", "Coins_2", "Next_lvl_1", "Next_lvl_2", "Next_lvl_3", "Minus_stage", "Helmet_1", "fast_Bunny"}, 6, 2},
      {{"Coins_1", "Minus_stage", "Helmet_1", "Helmet_2", "Helmet_3"}, 2, 1},
      {{"Coins_1"}, 1, 0}};
  for (const auto& each : cases) {
    // Who gets a helmet depends on the shuffle, so one deal would prove little.
    for (int i = 0; i < 20; ++i) {
      const StageState stage = NewStage(each.Keys, random);
      EXPECT_EQ(std::ssize(stage.Moles), each.Moles);
      EXPECT_EQ(std::ranges::count(stage.Moles, true, &MoleConfig::HasHelmet), each.Helmets);
      for (const auto& mole : stage.Moles) EXPECT_FALSE(mole.HasHelmet && mole.Reward == "Minus_stage");
    }
  }
}

TEST(MoleStageTest, IsSavedAsText) {
  const std::string text =
      R"({"initialized":true,"saved_data":[{"Reward":"Coins_1","IsActive":true,"HasHelmet":true,"IsHelmetBroken":false},)"
      R"({"Reward":"Next_lvl_1","IsActive":false,"HasHelmet":true,"IsHelmetBroken":true}]})";
  const StageState stage = FromSavedData(text);
  EXPECT_THAT(stage.Moles,
              ElementsAre(MoleConfig{true, true, false, "Coins_1"}, MoleConfig{false, true, true, "Next_lvl_1"}));
  EXPECT_EQ(ToSavedData(stage), text);
  // These fail for different reasons: no JSON at all, no list of moles, no object, and a mole
  // without its flags.
  for (const char* each : {"", "{}", "[]", R"({"initialized": true, "saved_data": [{"Reward": "Coins_1"}]})"}) {
    EXPECT_THROW(FromSavedData(each), JsonException) << each;
  }
}

// Hammers merge only into an earlier name that contains theirs, so the order of the actions
// matters. The amount stays 4 when the count rises to 2. Equal coins stay separate with a count of
// 0, and "Gift" has no type and disappears.
TEST(MoleRewardsTest, CountsHammersOfOneKind) {
  const struct {
    std::vector<std::string> Actions;
    std::vector<GameReward> Rewards;
  } cases[] = {
      {{"Hammer", "Hammers"}, {{"Hammer", RewardType::Collectible, 4, 1}, {"Hammers", RewardType::Collectibles, 4, 1}}},
      {{"Hammers", "Hammer"}, {{"Hammers", RewardType::Collectibles, 4, 2}}},
      {{"Coins_1", "Coins_1", "Gift"},
       {{"Coins_1", RewardType::CoinStackSmall, 9, 0}, {"Coins_1", RewardType::CoinStackSmall, 9, 0}}}};
  for (const auto& each : cases) {
    JsonArray actions;
    for (const auto& action : each.Actions) {
      // Each action has both a quantity and a value, so a 4 or a 9 in the result tells which one
      // was read.
      actions.push_back(MoleEvent::Action(action, {{"quantity", "4"}, {"value", 9}}));
    }
    EXPECT_EQ(RewardsOfActions(*api::FromJson<ActionRewards>(actions)), each.Rewards);
  }
  // A value that is a list holds no whole number. It gives an amount of 0 and doesn't throw.
  const Json list = JsonArray{MoleEvent::Action("Gems_1", {{"value", JsonArray()}})};
  EXPECT_EQ(RewardsOfActions(*api::FromJson<ActionRewards>(list)).at(0).Amount, 0);
}

class EventDataModelTest : public testing::Test {
 protected:
  static std::shared_ptr<api::event_server::IEvent> Read(const Json& event) {
    return api::FromJson<api::event_server::Event>(event);
  }
  void SetPlays(const char* json) {
    _model->SetPlayRewardsData(*api::Read<std::vector<std::shared_ptr<api::event_server::IPlayResponse>>>(json));
  }

  // Declared before the model, so that it exists when the model is made and outlives it.
  const FakePlatform _platform;
  const std::shared_ptr<EventDataModel> _model = Make<EventDataModel>();
  // Refers to the model's own state, so a test sees each change without asking again.
  const EventState& _state = _model->State();
};

// Normally the first stage that isn't completed is played, and what is saved for an earlier one is
// ignored. Once all five are completed, the stage with saved moles is played, or else the first;
// the text "null" doesn't count as saved. The saved mole is inactive and hides a next-level item,
// so it counts as one already found.
TEST_F(EventDataModelTest, FindsTheStageToPlay) {
  const std::string saved = ToSavedData({.IsStarted = true, .Moles = {{.Reward = "Next_lvl_1"}}});
  const struct {
    MoleEvent Event;
    int Stage;
    int Found;
  } cases[] = {{{}, 0, 0},
               {{.CompletedStages = 2, .Saved = {{0, saved}}}, 2, 0},
               {{.CompletedStages = 2, .Saved = {{2, saved}}}, 2, 1},
               {{.CompletedStages = 5}, 0, 0},
               {{.CompletedStages = 5, .Saved = {{1, "null"}, {3, saved}}}, 3, 1}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Stage);
    _model->SetData(Read(each.Event));
    EXPECT_EQ(_state.StageId, 101 + each.Stage);
    EXPECT_EQ(_state.StageIndex, each.Stage);
    EXPECT_EQ(_state.InitialNextLevelItems, each.Found);
    EXPECT_EQ(_state.Stage.IsStarted, each.Found > 0);
    ASSERT_EQ(_state.MapStates.size(), 5u);
    // The stage to play divides the map. With all stages completed and nothing saved, the first is
    // active again and the others are unavailable.
    for (int i = 0; i < 5; ++i) {
      EXPECT_EQ(_state.MapStates[i], i < each.Stage    ? MapPointState::Passed
                                     : i == each.Stage ? MapPointState::Active
                                                       : MapPointState::Unavailable);
    }
    EXPECT_THAT(_state.MapAmounts, ElementsAre(400, 400, 400, 400, 400));
  }
}

TEST_F(EventDataModelTest, ReadsTheEvent) {
  _model->SetData(Read(MoleEvent{.Hammers = 12, .NewHammers = 3, .RewardStage = 1, .Reward = "Complete_stage"}));
  EXPECT_EQ(_state.SecondsLeft, 90);
  EXPECT_EQ(_state.HammersQuantity, 12);
  EXPECT_EQ(_state.MaxHammersQuantity, 100);
  EXPECT_EQ(_state.UpdatedHammersQuantity, 3);
  EXPECT_EQ(_state.StartingHammers, 5);
  EXPECT_EQ(_state.ObjectiveDescription, "Play 10 rounds");
  EXPECT_EQ(_state.UncollectedRewardId, 55);
  EXPECT_TRUE(_state.IsWheelPending);
  EXPECT_EQ(_state.Wheel.AwardedValue(), 300);
  EXPECT_EQ(_model->GetFinalRewardId(), 13);

  // The same model now reads an event without a waiting reward, which must clear the id and the
  // awarded sector of the first.
  _model->SetData(Read(MoleEvent()));
  EXPECT_EQ(_state.UncollectedRewardId, 0);
  EXPECT_FALSE(_state.IsWheelPending);
  EXPECT_EQ(_state.Wheel.AwardedValue(), std::nullopt);
}

// Data that can't be used must throw before anyone hears of an update, so the counter stays at 0
// until the one good event at the end.
TEST_F(EventDataModelTest, FailsIfTheEventIsIncomplete) {
  int updates = 0;
  _model->EventUpdated += [&] { ++updates; };
  // With five of six stages completed, the one to play would have index 5, but an event's stages
  // end at 4.
  MoleEvent tooManyStages{.Stages = 6, .CompletedStages = 5};
  const Json stage = JsonObject{{"id", 1}, {"type", "minigame"}, {"status", "in_progress"}};
  // Changes a copy of one valid stage, so each case is wrong in a single member.
  const auto with = [&](const char* member, Json value) {
    JsonObject changed = stage.Members();
    changed[member] = std::move(value);
    return Json(JsonObject{{"collections", JsonArray{std::move(changed)}}});
  };
  const Json cases[] = {
      JsonObject(),
      tooManyStages,
      with("saved_data", "broken"),
      with("type", "collectibles"),
      with("action_rewards", JsonArray{JsonObject{{"action", "Coins_1"}}}),
      with("action_rewards", JsonArray{MoleEvent::Action("Coins_1", {{"value", 5}})}),
      with("action_rewards", JsonArray{MoleEvent::Action("Complete_stage", {{"value", 5}})}),
      with("action_rewards", JsonArray{MoleEvent::Action("Complete_stage", {{"value", JsonArray{JsonObject()}}})})};
  // Reading the JSON is inside the check too, so the exception may come from the reader or from
  // the model.
  for (const Json& each : cases) EXPECT_THROW(_model->SetData(Read(each)), Exception) << each;
  EXPECT_EQ(updates, 0);
  // No event at all is not an error: it neither throws nor announces an update.
  _model->SetData(nullptr);
  EXPECT_EQ(updates, 0);
  // The unchanged stage is accepted, which shows that the cases above fail because of the member
  // they change.
  _model->SetData(Read(JsonObject{{"collections", JsonArray{stage}}}));
  EXPECT_EQ(updates, 1);
}

// The first hit on mole 0 only breaks its helmet and returns false; the second one gets the mole,
// and a third finds the hole empty. The stage is complete with the third next-level item, although
// the mole with coins still sits in its hole.
TEST_F(EventDataModelTest, AHelmetTakesTheFirstHit) {
  const StageState stage{.Moles = {{true, true, false, "Next_lvl_1"},
                                   {true, false, false, "Next_lvl_2"},
                                   {true, false, false, "Next_lvl_3"},
                                   {true, false, false, "Coins_1_big"}}};
  _model->SetData(Read(MoleEvent{.Saved = {{0, ToSavedData(stage)}}}));
  EXPECT_FALSE(_model->TryHitMole(0));
  EXPECT_TRUE(_model->TryHitMole(1));
  EXPECT_TRUE(_model->TryHitMole(2));
  EXPECT_FALSE(_model->IsStageCompleted());
  EXPECT_TRUE(_model->TryHitMole(0));
  EXPECT_TRUE(_model->IsStageCompleted());
  EXPECT_FALSE(_model->TryHitMole(0));
  // A mole's reward can still be asked for after it has been hit. The suffix of "Coins_1_big" is
  // cut off, which leaves a name that the table of currencies knows.
  EXPECT_EQ(_model->GetRewardForMole(0), "Next_lvl_1");
  EXPECT_EQ(_model->GetRewardForMole(3), "Coins_1");
}

// An empty play is passed over, and the first reward found gives the id and the awarded sector.
// The play carries no sectors, so the 400 comes from the wheel that the event brought, which is
// why the event is set first.
TEST_F(EventDataModelTest, APlayDecidesTheWheel) {
  _model->SetData(Read(MoleEvent()));
  // The first reward counts, even if another one is waiting.
  SetPlays(R"([{}, {"rewards": [{"item": {"type": "random", "awarded_index": 1}, "uncollected_reward_id": 3},
      {"item": {}, "status": "uncollected", "uncollected_reward_id": 4}]}])");
  EXPECT_EQ(_state.UncollectedRewardId, 3);
  EXPECT_EQ(_state.Wheel.AwardedValue(), 400);
  SetPlays(R"([{"rewards": [{"item": {"type": "random"}, "status": "collected", "uncollected_reward_id": 5}]}])");
  // A collected reward leaves no id to collect, and without an index of its own it leaves the
  // wheel at the sector awarded before.
  EXPECT_EQ(_state.UncollectedRewardId, 0);
  EXPECT_EQ(_state.Wheel.AwardedIndex, 1);
}

// The last product of the catalog is kept apart from the hammer packs. A pack's quantity comes
// from its collectible award, here 50, and not from the 7 coins listed before it; a product
// without awards has 0.
TEST_F(EventDataModelTest, TheLastProductKeepsTheStage) {
  const auto set = [&](const char* catalog) { _model->SetCatalogData(api::Read<api::payments::Catalog>(catalog)); };
  set(R"({"products": [
      {"product_id": "pack", "price": {"amount": 4.99}, "awards": [{"type": "coins", "award_data": {"amount": 7}},
          {"type": "liveops_collectible", "award_data": {"quantity": 50}}]},
      {"product_id": "stop", "price": {"amount": 2}}]})");
  EXPECT_THAT(_state.ShopProducts, ElementsAre(ShopProduct{50, "4.99", "pack"}));
  EXPECT_EQ(_state.StageBackProduct, (ShopProduct{0, "2", "stop"}));
  set(R"({"products": [{"product_id": "stop", "price": {"amount": 2}}]})");
  // With a single product the shop is empty, as that product is also the last. The pack from the
  // catalog before is gone.
  EXPECT_THAT(_state.ShopProducts, IsEmpty());
  EXPECT_EQ(_state.StageBackProduct.ProductId, "stop");
}

}  // namespace
}  // namespace qs::whack_a_mole
