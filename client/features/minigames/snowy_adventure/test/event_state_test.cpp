/*
 * Checks how the server's event becomes the game's own state. Each test describes an event as a
 * SnowyEvent, turns it into JSON, sometimes replaces a member of it, and reads the result through
 * the same path as a real answer. The cases cover the milestones, the choice of the active stage,
 * the candy counts, events that lack something, and the rewards of a play.
 */
#include "client/features/minigames/snowy_adventure/impl/event_state.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "api/event_server/records.h"
#include "api/runtime/reader.h"
#include "base/exception.h"
#include "client/features/minigames/snowy_adventure/test/snowy_event.h"

namespace qs::snowy_adventure {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Takes JSON so that a test can pass a SnowyEvent as it is or one that With has changed.
EventState Read(const Json& event) { return ReadEvent(*api::FromJson<api::event_server::Event>(event)); }

// Works on a copy, so one event can serve many changes. The member is replaced as a whole, not
// merged.
JsonObject With(const Json& event, const char* member, Json value) {
  JsonObject changed = event.Members();
  changed[member] = std::move(value);
  return changed;
}

// The milestones take 10, 20 and 30. One with a reward is full whatever Fed says, and Fed counts
// for the one after it: one collected reward and 7 fed give 10, 7, 0. An uncollected reward keeps
// its milestone open, so the next one is not reached yet. The wheel's value is known only while
// its reward waits; otherwise it is 0.
TEST(EventStateTest, FillsTheMilestonesOneAfterTheOther) {
  const struct {
    SnowyEvent Event;
    std::vector<std::int64_t> Values;
    int Open;  // -1 for none
    std::int64_t Reward;
  } cases[] = {
      {{.Fed = 7}, {7, 0, 0}, 0, 1000},
      {{.Rewards = {"collected"}, .Fed = 7}, {10, 7, 0}, 1, 2000},
      {{.Rewards = {"uncollected"}}, {10, 0, 0}, 0, 1000},
      {{.Rewards = {"collected", "collected", "uncollected"}, .AwardedSector = 1}, {10, 20, 30}, 2, 400},
      {{.Rewards = {"collected", "collected"}, .AwardedSector = 4, .Fed = 2}, {10, 20, 2}, 2, 0},
      {{.Stage = 3}, {10, 20, 30}, -1, 0},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Event.ToString());
    const StageConfig stage = Read(each.Event).Home.Stage;
    std::vector<std::int64_t> values;
    for (const MilestoneConfig& milestone : stage.Milestones) values.push_back(milestone.CurrentValue);
    EXPECT_EQ(values, each.Values);
    EXPECT_EQ(stage.OpenMilestone() ? stage.OpenMilestone()->Index : -1, each.Open);
    EXPECT_EQ(stage.RewardValue, each.Reward);
    EXPECT_EQ(stage.WheelMilestone()->Index, 2);
    EXPECT_EQ(stage.Wheel.IsLocked, each.Event.Rewards[2] != "uncollected");
  }
}

// The index counts from 0 and the number from 1. Stage 3 of 2 means that all are done: the index
// is -1, but the last stage is still given, so that there is something to show.
TEST(EventStateTest, FindsTheActiveStage) {
  const struct {
    SnowyEvent Event;
    int Index;
    int Number;
  } cases[] = {{{}, 0, 1},
               {{.Stage = 2, .Status = "failed_resettable"}, 1, 2},
               {{.Stage = 2, .Status = "completed", .Rewards = {"collected", "collected", "uncollected"}}, 1, 2},
               {{.Stage = 3}, -1, 2}};
  for (const auto& each : cases) {
    const EventState state = Read(each.Event);
    EXPECT_EQ(state.Home.ActiveSceneIndex, each.Index);
    EXPECT_EQ(state.Home.Stage.StageNumber, each.Number);
    EXPECT_EQ(state.Home.Stage.StageId, 200 + each.Number);
  }

  // The server can name the stages in any order.
  const Json event = SnowyEvent{.Stages = 11, .Rewards = {"uncollected"}};
  JsonArray stages = event["collections"].Items();
  // The first stage, which is the active one, now comes last in the list and must still be found.
  std::ranges::reverse(stages);
  const EventState state = Read(With(event, "collections", std::move(stages)));
  EXPECT_EQ(state.Home.Stage.StageId, 201);
  EXPECT_THAT(state.UncollectedRewardIds, ElementsAre(11));
}

// Fed candies are not taken off the quantity: it stays 30 with 4 fed. New candies count as
// uncollected, and so does a first visit without any.
TEST(EventStateTest, CountsCandies) {
  const Json event = SnowyEvent{.Stages = 1, .Candies = 30, .Fed = 4, .NewCandies = 6};
  EventState state = Read(event);
  EXPECT_EQ(state.Home.CandyQuantity, 30);
  EXPECT_EQ(state.UpdatedCountCandy, 6);
  EXPECT_TRUE(state.Home.HasUncollectedCandy);
  EXPECT_EQ(state.FakeCandyId, 22);
  EXPECT_EQ(state.FedCandies, 4);

  const JsonArray withBonus{
      JsonObject{{"internal_name", "fake"}},
      JsonObject{{"internal_name", "bonus"}, {"quantity", 3}, {"updated_count", 2}},
  };
  // The bonus adds to both counts, 30 + 3 and 6 + 2. The other collectible adds nothing.
  state = Read(With(event, "collectibles", withBonus));
  EXPECT_EQ(state.Home.CandyQuantity, 33);
  EXPECT_EQ(state.UpdatedCountCandy, 8);

  EXPECT_FALSE(Read(SnowyEvent()).Home.HasUncollectedCandy);
  EXPECT_TRUE(Read(SnowyEvent{.IsFirstOpen = true}).Home.HasUncollectedCandy);

  EXPECT_FALSE(IsCandyLimitReached(1000, 0));
  EXPECT_FALSE(IsCandyLimitReached(99, 100));
  EXPECT_TRUE(IsCandyLimitReached(100, 100));
}

// The event's own lists are emptied one at a time, then the members of its only stage are blanked
// one at a time, so each failure has a single cause.
TEST(EventStateTest, RefusesAnEventThatLacksSomething) {
  const Json event = SnowyEvent();
  for (const char* each : {"collections", "collectibles", "item_generators", "starting_inventory"}) {
    EXPECT_THROW(Read(With(event, each, JsonArray())), Exception) << each;
  }
  const Json stage = event["collections"][0];
  for (const char* each : {"internal_name", "collectibles", "action_rewards", "reset_timer"}) {
    EXPECT_THROW(Read(With(event, "collections", JsonArray{With(stage, each, Json())})), Exception) << each;
  }
}

// Only the first reward of a play is taken, so 5 is there and 6 is not. One pending play is enough
// to set the flag, even if another has already paid.
TEST(EventStateTest, ReadsWhatAPlayEarns) {
  const auto plays = api::Read<std::vector<std::shared_ptr<api::event_server::IPlayResponse>>>(
      R"([{"rewards": [{"uncollected_reward_id": 5}, {"uncollected_reward_id": 6}]}, {"rewards": [{"status": "pending"}]}])");
  EXPECT_THAT(ReadPlays(*plays).UncollectedIds, ElementsAre(5));
  EXPECT_TRUE(ReadPlays(*plays).IsPending);
  EXPECT_THAT(ReadPlays({}).UncollectedIds, IsEmpty());
}

}  // namespace
}  // namespace qs::snowy_adventure
