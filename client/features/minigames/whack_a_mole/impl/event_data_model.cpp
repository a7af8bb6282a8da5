/*
 * Turns the server's event record into the flat state that the game reads, and applies the
 * player's hits to it. SetData runs the Read methods in a fixed order: ReadStage picks the active
 * stage, on whose index the map and the wheel depend, and the collectible key must be known before
 * the hammers and the goal are read. EventUpdated comes last, when all parts are filled. The
 * catalog and the answers to plays replace only their own parts of the state.
 */
#include "client/features/minigames/whack_a_mole/impl/event_data_model.h"

#include <algorithm>
#include <iterator>

#include "api/event_server/records.h"
#include "api/payments/records.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "base/format.h"
#include "client/features/minigames/required_part.h"
#include "engine/device/random.h"
#include "engine/platform.h"

namespace qs::whack_a_mole {
namespace {

using api::event_server::Collectible;
using api::event_server::Collection;
using minigames::Require;
using Collections = std::vector<std::shared_ptr<const Collection>>;

constexpr std::int64_t kSecondsBeforeTheEnd = 10;

bool IsStage(const Collection& collection) { return collection.Type == "minigame"; }

// Takes the first collectible whose display name contains the text, or null. The event owns the
// result, so it must not be kept beyond the next SetData.
const Collectible* FindNamed(const std::vector<std::shared_ptr<const Collectible>>& collectibles,
                             std::string_view displayName) {
  const auto found =
      std::ranges::find_if(collectibles, [&](const auto& each) { return Contains(each->DisplayName, displayName); });
  return found == collectibles.end() ? nullptr : found->get();
}

// All stages can be in progress at once. The number of completed ones then tells which is next.
std::int64_t ActiveStageId(const Collections& collections, std::int64_t completed) {
  // ReadStage takes an element of the list right after this call, so an empty list must not get
  // through.
  if (collections.empty()) throw Exception("[Event data model]: there is some data issue");
  std::vector<std::int64_t> stages;
  for (const auto& each : collections) {
    if (IsStage(*each) && each->Status == "in_progress") stages.push_back(each->Id);
  }
  if (stages.empty()) return 0;
  // With the stages 11, 12 and 13 in progress and one completed, the next is 12. A count of 3 is
  // out of range and falls through to the first collection with saved data, or else to stage 11.
  if (completed >= 0 && completed < std::ssize(stages)) return stages[completed];
  const auto saved = std::ranges::find_if(collections, [](const auto& each) { return IsSavedData(each->SavedData); });
  return saved != collections.end() ? (*saved)->Id : stages.front();
}

// Events with nets have no hammers.
std::string CollectibleKeyOf(const Collections& collections) {
  if (collections.empty() || collections.front()->Collectibles.empty()) return "Hammer";
  const std::string& name = collections.front()->Collectibles.front()->InternalName;
  // The second check is for names that contain both: "magnet_hammer" has "net" in it, but still
  // means hammers.
  return Contains(name, "net") && !Contains(name, "hammer") ? "Net" : "Hammer";
}

// Holds the hammers that the player has won in slot games.
const Collectible* FindHammerGenerator(const Collections& collections) {
  const auto found =
      std::ranges::find_if(collections, [](const auto& each) { return !Contains(each->Type, "minigame"); });
  if (found == collections.end() || (*found)->Collectibles.empty()) return nullptr;
  return (*found)->Collectibles.front().get();
}

bool IsUncollected(const std::shared_ptr<const api::event_server::Reward>& reward) {
  return reward->Status == "uncollected";
}

std::int64_t HammersIn(const api::payments::Product& product) {
  for (const auto& each : product.Awards) {
    // A product can hold awards of other types. The first one that is a collectible with data
    // gives the quantity, and without any it is 0.
    const auto award = std::dynamic_pointer_cast<const api::shared::TypedAward<api::shared::LiveOpsCollectible>>(each);
    if (award && award->Data) return award->Data->Quantity;
  }
  return 0;
}

}  // namespace

void EventDataModel::SetData(std::shared_ptr<api::event_server::IEvent> event) {
  // Null keeps the old state and raises no event.
  if (!event) return;
  _event = std::move(event);
  _state.EventId = _event->Id;
  _state.IsEventCompleted = _event->Status == "completed";
  _state.CanReplay = !_event->Replay || _event->Replay->Status;
  _state.CollectibleKey = CollectibleKeyOf(_event->Collections);
  // The game's clock ends ten seconds early: with ToDate 1000 and ServerTime 900, it starts at 90.
  _state.SecondsLeft = _event->ToDate - kSecondsBeforeTheEnd - _event->ServerTime;
  _state.MinBet = _event->EventRequirements.empty() ? 0 : _event->EventRequirements.front()->MinBet;
  _state.FirstOpen = _event->FirstOpen;

  ReadStage();
  ReadMap();
  ReadHammers();
  ReadUncollectedReward();
  ReadGoal();
  EventUpdated();
}

void EventDataModel::ReadStage() {
  const Collections& collections = _event->Collections;
  const Collectible* completed = FindCollectible("save");
  // The quantity of the "save" collectible is the number of completed stages.
  _state.StageId = ActiveStageId(collections, completed ? completed->Quantity : 0);
  const auto active = std::ranges::find(collections, _state.StageId, [](const auto& each) { return each->Id; });
  // If no stage is in progress, the first collection stands in, so that the index stays valid for
  // the other methods.
  _state.StageIndex = active == collections.end() ? 0 : static_cast<int>(active - collections.begin());
  const Collection& stage = *collections[_state.StageIndex];

  std::vector<std::string> moles;
  for (const auto& each : stage.CustomParams) moles.push_back(each.first);
  _state.GameRewards = RewardsOfActions(stage.ActionRewards);
  // The rewards of the moles go behind those of the actions. A search from the front, as in
  // CelebrateReward, finds the actions first.
  std::ranges::move(RewardsOfMoles(moles, _state.StageIndex), std::back_inserter(_state.GameRewards));
  // Replaces the stage in memory, with all hits on it. The names of the moles are moved away here,
  // so RewardsOfMoles has to come before.
  _state.Stage = IsSavedData(stage.SavedData) ? FromSavedData(stage.SavedData)
                                              : NewStage(std::move(moles), Platform::Get<IRandom>());
  _state.InitialNextLevelItems = CountFoundNextLevelItems();
}

void EventDataModel::ReadMap() {
  _state.MapStates.clear();
  _state.MapAmounts.clear();
  const int active = _state.StageIndex;
  for (int i = 0; i < std::ssize(_event->Collections); ++i) {
    const Collection& collection = *_event->Collections[i];
    if (IsStage(collection)) {
      // The position alone decides: with index 1 active, the stages at 0, 1 and 2 are Passed,
      // Active and Unavailable.
      _state.MapStates.push_back(i < active    ? MapPointState::Passed
                                 : i == active ? MapPointState::Active
                                               : MapPointState::Unavailable);
    }
    if (collection.ActionRewards.empty()) continue;
    const auto values = SectorValues(FirstReward(FindAction(collection.ActionRewards, kCompleteStage)));
    // Sectors of 100, 500 and 250 show 500 on the map.
    _state.MapAmounts.push_back(values.empty() ? 0 : std::ranges::max(values));
  }
}

void EventDataModel::ReadHammers() {
  const Collectible* hammers = FindCollectible(_state.CollectibleKey);
  const Collectible* generator = FindHammerGenerator(_event->Collections);
  // Adds the event's own hammers to those of the generator, for whichever count is asked: 3 and 2
  // give 5. A missing side counts as 0.
  const auto sum = [&](std::int64_t Collectible::* count) {
    return static_cast<int>((hammers ? hammers->*count : 0) + (generator ? generator->*count : 0));
  };
  SetHammersQuantity(sum(&Collectible::Quantity));
  _state.MaxHammersQuantity = generator ? static_cast<int>(generator->MaxLimit) : 0;
  _state.UpdatedHammersQuantity = sum(&Collectible::UpdatedCount);
  _state.StartingHammers =
      _event->StartingInventory.empty() ? 0 : static_cast<int>(_event->StartingInventory.front()->Quantity);
}

void EventDataModel::ReadUncollectedReward() {
  const api::event_server::ActionReward* uncollected = nullptr;
  _state.UncollectedRewardId = 0;
  _state.UncollectedRewardName.clear();
  for (const auto& collection : _event->Collections) {
    for (const auto& each : collection->ActionRewards) {
      const auto reward = std::ranges::find_if(each->Rewards, IsUncollected);
      // The first uncollected reward wins, and later ones are passed over.
      if (uncollected || reward == each->Rewards.end()) continue;
      uncollected = each.get();
      _state.UncollectedRewardId = (*reward)->UncollectedRewardId.value_or(0);
      _state.UncollectedRewardName = ActionText(*each);
    }
  }

  _state.Wheel = {};
  // The reward may belong to another collection than the active stage, so a pending wheel is built
  // from the reward itself. Otherwise the wheel is that of the active stage.
  _state.IsWheelPending = uncollected && _state.UncollectedRewardName == kCompleteStage;
  if (_state.IsWheelPending) {
    _state.Wheel = WheelOf(FirstReward(*uncollected));
  } else if (!CurrentActionRewards().empty()) {
    _state.Wheel = WheelOf(FirstReward(FindAction(CurrentActionRewards(), kCompleteStage)));
  }
}

void EventDataModel::ReadGoal() {
  std::shared_ptr<const api::event_server::Objective> goal;
  for (const auto& each : _event->Collections) {
    if (IsStage(*each)) continue;
    const Collectible* hammers = FindNamed(each->Collectibles, _state.CollectibleKey);
    // Each collection that is not a stage must have the hammers. If there are several, the last
    // one's objective is used.
    if (!hammers) throw Exception("A collection of the event has no " + _state.CollectibleKey + ".");
    goal = hammers->Objective;
  }
  if (!goal) return;
  _state.ObjectiveDescription = goal->Description;
  _state.MaxProgress = goal->TargetValue;
  _state.CurrentProgress = goal->CurrentValue;
}

void EventDataModel::SetCatalogData(const std::shared_ptr<api::payments::ICatalog>& catalog) {
  _state.ShopProducts.clear();
  _state.StageBackProduct = {};
  // Without products, the id of the stage-back product stays empty, which CompleteHit takes as no
  // offer.
  if (!catalog || !catalog->Products || catalog->Products->empty()) return;
  for (const auto& each : *catalog->Products) {
    _state.ShopProducts.push_back({.Quantity = HammersIn(*each),
                                   .Price = Format("{0}", Require(each->Price, "price for a product").Amount),
                                   .ProductId = each->ProductId});
  }
  // The last product of the catalog is the one that buys the stage back: of A, B and C, the shop
  // sells A and B. The order of the catalog therefore matters.
  _state.StageBackProduct = std::move(_state.ShopProducts.back());
  _state.ShopProducts.pop_back();
}

void EventDataModel::SetPlayRewardsData(const std::vector<std::shared_ptr<api::event_server::IPlayResponse>>& plays) {
  // Cleared first, so that plays without an uncollected reward leave none behind.
  _state.UncollectedRewardId = 0;
  const auto play = std::ranges::find_if(plays, [](const auto& each) {
    return std::ranges::any_of(each->Rewards,
                               [](const auto& reward) { return reward->UncollectedRewardId && IsUncollected(reward); });
  });
  if (play == plays.end()) return;
  const auto& reward = *(*play)->Rewards.front();
  const auto& item = Require(reward.Item, "item for a reward");
  // A missing index becomes -1, which is no sector of the wheel.
  if (item.Type == "random") _state.Wheel.AwardedIndex = item.AwardedIndex.value_or(-1);
  _state.UncollectedRewardId = reward.UncollectedRewardId.value_or(0);
}

void EventDataModel::SetHammersQuantity(int quantity) {
  _state.HammersQuantity = quantity;
  HammersQuantityChanged();
}

bool EventDataModel::TryHitMole(int index) {
  MoleConfig& mole = _state.Stage.Moles.at(index);
  if (!mole.MoleActive) return false;
  // The first call cracks the helmet and returns false, the second hits the mole and returns true,
  // and a third finds it gone and returns false.
  if (mole.HasHelmet && !mole.IsHelmetCrashed) {
    mole.IsHelmetCrashed = true;
    return false;
  }
  mole.MoleActive = false;
  return true;
}

std::string EventDataModel::GetRewardForMole(int index) const {
  const std::string& reward = _state.Stage.Moles.at(index).Reward;
  for (const auto& each : CurrentActionRewards()) {
    // Shortens the mole's reward to the action that it contains: "coins_3" becomes "coins" if the
    // stage has such an action. Without a match, the reward itself is the action.
    if (const std::string action = ActionText(*each); Contains(reward, action)) return action;
  }
  return reward;
}

int EventDataModel::CountFoundNextLevelItems() const {
  return static_cast<int>(std::ranges::count_if(_state.Stage.Moles, [](const MoleConfig& each) {
    return !each.MoleActive && Contains(each.Reward, kNextLevelItem);
  }));
}

bool EventDataModel::IsLastStageCompleted() const {
  const Collectible* completed = FindCollectible("save");
  return completed && completed->Quantity == kStages;
}

std::int64_t EventDataModel::GetFinalRewardId() const {
  const auto& all = _event->Collectibles;
  const auto found = std::ranges::find_if(all, [](const auto& each) { return Contains(each->InternalName, "final"); });
  return found == all.end() ? 0 : (*found)->Id;
}

std::int64_t EventDataModel::GetPreviousStageId() const {
  // The first stage has none before it, and 0 tells FinishStage to reset nothing.
  return _state.StageIndex == 0 ? 0 : _event->Collections.at(_state.StageIndex - 1)->Id;
}

// Throws for the last collection. HasNextStageSavedData checks the range, so ask it first.
std::int64_t EventDataModel::GetNextStageId() const { return _event->Collections.at(_state.StageIndex + 1)->Id; }

bool EventDataModel::HasNextStageSavedData() const {
  const std::size_t next = _state.StageIndex + 1;
  return next < _event->Collections.size() && IsSavedData(_event->Collections[next]->SavedData);
}

const ActionRewards& EventDataModel::CurrentActionRewards() const {
  // The reference points into the event and ends with it at the next SetData.
  return _event->Collections.at(_state.StageIndex)->ActionRewards;
}

const Collectible* EventDataModel::FindCollectible(std::string_view displayName) const {
  return FindNamed(_event->Collectibles, displayName);
}

}  // namespace qs::whack_a_mole
