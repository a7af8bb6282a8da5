/*
 * Turns the event server's answers into the state that the controller works with. ReadEvent first
 * makes sure that there are stages, then reads the candies and finally the active stage, each
 * stage through ReadStage, ReadMilestone and ReadWheel. Parts that the game can't do without throw
 * an Exception when they are missing, so a caller gets a complete state or none. EventState's own
 * methods then tell what is due and add a daily reward, while ReadPlays sums up the answer to a
 * play.
 */
#include "client/features/minigames/snowy_adventure/impl/event_state.h"

#include <algorithm>
#include <string_view>

#include "api/event_server/records.h"
#include "base/exception.h"
#include "base/format.h"
#include "client/features/minigames/required_part.h"

namespace qs::snowy_adventure {
namespace {

namespace server = api::event_server;

using minigames::Require;
using minigames::RequireFirst;

bool IsFake(const std::shared_ptr<const server::Collectible>& collectible) {
  return collectible->InternalName.find("fake") != std::string::npos;
}

// Null if there is none.
const server::Collectible* FindCollectible(const std::vector<std::shared_ptr<const server::Collectible>>& all,
                                           bool isFake) {
  // IsFake is the projection, and its result is compared with the flag: true finds the first
  // collectible with "fake" in its name, which counts the fed candies, and false the first one
  // without, which holds bonus candies.
  const auto found = std::ranges::find(all, isFake, IsFake);
  return found == all.end() ? nullptr : found->get();
}

bool IsBeingPlayed(const server::Collection& stage) {
  return stage.Status == "in_progress" || stage.Status == "failed_resettable";
}

// Whether the name has "sc_1", for example, but not as a part of "sc_10".
bool IsNameOfStage(std::string_view name, int number) {
  const std::string tag = Format("sc_{0}", number);
  // A match that is followed by a digit belongs to a longer number, so the search goes on behind
  // it. For stage 1, "sc_10_sc_1" fails at the first place and matches at the second.
  for (auto at = name.find(tag); at != name.npos; at = name.find(tag, at + 1)) {
    const std::string_view rest = name.substr(at + tag.size());
    if (rest.empty() || rest.front() < '0' || rest.front() > '9') return true;
  }
  return false;
}

const server::Collection& CollectionOfStage(const server::Event& event, int number) {
  const auto found = std::ranges::find_if(event.Collections,
                                          [&](const auto& each) { return IsNameOfStage(each->InternalName, number); });
  if (found == event.Collections.end()) throw Exception(Format("The event has no stage {0}.", number));
  return **found;
}

const server::Reward& RewardOf(const server::ActionReward& action) {
  return RequireFirst(action.Rewards, "reward for a milestone");
}

// The sectors of all rewards are joined in their order: lists of 3 and 2 prizes give a wheel of 5
// sectors. A single uncollected reward is enough to unlock it.
StageWheel ReadWheel(const server::ActionReward& action) {
  StageWheel wheel;
  for (const auto& reward : action.Rewards) {
    if (reward->Status == "uncollected") wheel.IsLocked = false;
    const auto& elements = Require(Require(reward->Item, "item on the wheel").Value, "prizes on the wheel").Elements;
    if (!elements) throw Exception("The event has no list of prizes for the wheel.");
    for (const auto& each : *elements) {
      const auto& value = Require(each->Value, "prize in a sector").Integer;
      if (!value) throw Exception("A prize of the event's wheel is no number.");
      wheel.Prizes.Sectors.push_back({.Value = *value});
    }
  }
  // Only the first reward tells the winning sector, and -1 stands for none yet. The loop above has
  // already required its Item; RewardOf throws if there are no rewards at all.
  wheel.Prizes.AwardedIndex = RewardOf(action).Item->AwardedIndex.value_or(-1);
  return wheel;
}

MilestoneConfig ReadMilestone(const server::ActionReward& actionReward, int index, bool isPreviousCollected,
                              std::int64_t fedCandies) {
  const server::Reward& reward = RewardOf(actionReward);
  const server::ActionRewardKey& action = Require(actionReward.Action, "action for a milestone");
  MilestoneConfig milestone{.Index = index,
                            .ActionId = action.Number ? "" : action.Text,
                            .RewardId = reward.Id,
                            .MaxValue = actionReward.Cost.Or(std::int64_t{0}),
                            .IsPending = reward.Status == "pending",
                            .IsUncollected = reward.Status == "uncollected",
                            .IsComplete = reward.Status == "collected",
                            .IsPreviousCollected = isPreviousCollected};
  // A value that is no integer, such as the wheel's list of prizes, counts as 0 here. ReadStage
  // takes the wheel's prize from ReadWheel instead.
  milestone.RewardValue =
      Require(Require(reward.Item, "item for a milestone").Value, "value for a milestone").Integer.value_or(0);
  milestone.IsWheel = milestone.ActionId == "Wheel";
  // The fed candies count for one milestone at a time. With costs of 10, 20 and 30, the first
  // collected and 7 candies fed, the first is at 10, the second at 7, and the third keeps its
  // default. An uncollected milestone is full but not complete, so the one after it doesn't fill
  // yet.
  if (milestone.IsComplete || milestone.IsUncollected) {
    milestone.CurrentValue = milestone.MaxValue;
  } else if (isPreviousCollected) {
    milestone.CurrentValue = fedCandies;
  }
  return milestone;
}

StageConfig ReadStage(const server::Event& event, const server::Collection& collection, int number,
                      std::int64_t fedCandies) {
  StageConfig stage{.StageNumber = number,
                    .StageCount = static_cast<int>(event.Collections.size()),
                    .StageId = collection.Id,
                    .IsResettable = collection.Status == "failed_resettable",
                    .IsCompleted = collection.Status == "completed"};
  stage.TimeRemainingBeforeReset = Require(collection.ResetTimer, "timer for a stage").TimeRemaining.value_or(0);

  for (const auto& each : collection.ActionRewards) {
    const int index = static_cast<int>(stage.Milestones.size());
    const bool isPreviousCollected = index == 0 || stage.Milestones.back().IsComplete;
    stage.Milestones.push_back(ReadMilestone(*each, index, isPreviousCollected, fedCandies));
  }
  if (stage.Milestones.empty()) throw Exception(Format("Stage {0} of the event has no milestones.", number));

  // The last milestone of a stage has to be the wheel: ReadWheel throws if its rewards carry no
  // list of prizes. The check for an empty stage must come first, since back() needs an element.
  stage.Wheel = ReadWheel(*collection.ActionRewards.back());
  if (const auto won = stage.Wheel.Prizes.AwardedValue()) {
    stage.RewardValue = *won;
  } else if (const MilestoneConfig* open = stage.OpenMilestone()) {
    stage.RewardValue = open->RewardValue;
  }
  return stage;
}

// Finds the stage that the player plays, or else the last one.
void ReadActiveStage(const server::Event& event, EventState& state) {
  const int count = static_cast<int>(event.Collections.size());
  state.Home.ActiveSceneIndex = -1;
  for (int index = 0; index < count; ++index) {
    const server::Collection& collection = CollectionOfStage(event, index + 1);
    state.Home.Stage = ReadStage(event, collection, index + 1, state.FedCandies);
    // A stage whose status is no longer in play stays active until the reward of its last
    // milestone is collected, so that the player can still get it.
    const bool isActive = IsBeingPlayed(collection) || !state.Home.Stage.Milestones.back().IsComplete;
    // The last stage is taken even if it is finished, so Home.Stage is set in any case.
    // ActiveSceneIndex then stays -1.
    if (!isActive && index + 1 < count) continue;
    if (isActive) state.Home.ActiveSceneIndex = index;
    for (const auto& each : collection.ActionRewards) {
      // ReadStage has already made sure that each milestone has a first reward. Ids of other
      // stages are not gathered.
      if (const auto& id = each->Rewards.front()->UncollectedRewardId) state.UncollectedRewardIds.push_back(*id);
    }
    return;
  }
}

void ReadCandies(const server::Event& event, EventState& state) {
  const server::Collectible* fake = FindCollectible(event.Collectibles, true);
  if (!fake) throw Exception("The event has no collectible for fed candies.");
  state.FakeCandyId = fake->Id;
  state.FedCandies = fake->Quantity;
  state.StartingCandyQuantity = RequireFirst(event.StartingInventory, "starting inventory").Quantity;

  HomeState& home = state.Home;
  // The balance spans all stages, while limit and goal below come from a single one. Stages with
  // 4, 0 and 6 candies and a bonus of 5 give 15; fed candies are not part of it.
  for (const auto& each : event.Collections) {
    home.CandyQuantity += RequireFirst(each->Collectibles, "candy for a stage").Quantity;
  }
  const auto played = std::ranges::find_if(event.Collections, [](const auto& each) { return IsBeingPlayed(*each); });
  const server::Collection& stage = played == event.Collections.end() ? *event.Collections.back() : **played;
  const server::Collectible& candy = *stage.Collectibles.front();
  home.HasUncollectedCandy = event.FirstOpen || candy.Updated;
  state.UpdatedCountCandy = candy.UpdatedCount;
  home.MaxLimitCandy = candy.MaxLimit;
  const server::Objective& goal = Require(candy.Objective, "goal for candies");
  home.MaxProgressBarValue = goal.TargetValue;
  home.CurrentProgressBarValue = goal.CurrentValue;

  if (const server::Collectible* bonus = FindCollectible(event.Collectibles, false)) {
    home.CandyQuantity += bonus->Quantity;
    state.UpdatedCountCandy += bonus->UpdatedCount;
  }
}

bool HasPendingReward(const server::Event& event) {
  for (const auto& collection : event.Collections) {
    for (const auto& action : collection->ActionRewards) {
      for (const auto& reward : action->Rewards) {
        if (reward->Status == "pending") return true;
      }
    }
  }
  return false;
}

// A missing generator or timer throws, but a timer without a time gives nullopt, which the
// controller takes as a timer that has yet to be started.
std::optional<std::int64_t> TimeUntilReady(const std::shared_ptr<const server::ItemGenerator>& generator) {
  return Require(Require(generator, "daily reward").Timer, "timer for the daily reward").TimeRemaining;
}

}  // namespace

bool EventState::IsPlayDue() const {
  // In a failed stage, the server refuses the play.
  const MilestoneConfig* open = Home.Stage.OpenMilestone();
  // ReadMilestone counts an uncollected milestone as full, so being full is not enough: Continue
  // could otherwise play it again while its reward is still waiting.
  return open && open->IsFull() && !open->IsPending && !open->IsUncollected && !Home.Stage.IsResettable;
}

bool EventState::IsCompleted() const {
  const MilestoneConfig* wheel = Home.Stage.WheelMilestone();
  // An uncollected wheel reward holds this back, or Continue would show a closing popup before the
  // player has collected it.
  return Home.Stage.IsLastStage() && Home.Stage.IsCompleted && !(wheel && wheel->IsUncollected);
}

std::int64_t EventState::Add(const std::shared_ptr<server::ICollectDailyRewardResponse>& dailyReward) {
  const server::CollectDailyRewardResponse& response = Require(dailyReward, "daily reward");
  Home.DailyRewardTimeRemaining = TimeUntilReady(response.ItemGenerator);
  const server::Collectible* bonus = FindCollectible(response.Collectibles, false);
  const std::int64_t candies = bonus ? bonus->UpdatedCount : 0;
  Home.CandyQuantity += candies;
  return candies;
}

EventState ReadEvent(const server::IEvent& event) {
  if (event.Collections.empty()) throw Exception("The event has no stages.");
  EventState state{.EventId = event.Id, .EventInternalName = event.InternalName};
  // An event that says nothing about replays can be replayed.
  state.CanReplay = !event.Replay || event.Replay->Status;
  state.Home.TimeRemaining = event.ToDate - event.ServerTime;
  state.Home.FirstOpen = event.FirstOpen;
  state.Home.DailyRewardTimeRemaining =
      TimeUntilReady(event.ItemGenerators.empty() ? nullptr : event.ItemGenerators.front());
  state.IsRewardsStatusPending = HasPendingReward(event);
  // Must come before ReadActiveStage, which needs FedCandies for the progress of the open
  // milestone.
  ReadCandies(event, state);
  ReadActiveStage(event, state);
  return state;
}

PlayRewards ReadPlays(const std::vector<std::shared_ptr<server::IPlayResponse>>& plays) {
  PlayRewards rewards;
  for (const auto& each : plays) {
    const server::Reward& reward = RequireFirst(each->Rewards, "reward for what the player did");
    if (reward.UncollectedRewardId) rewards.UncollectedIds.push_back(*reward.UncollectedRewardId);
    if (reward.Status == "pending") rewards.IsPending = true;
  }
  return rewards;
}

}  // namespace qs::snowy_adventure
