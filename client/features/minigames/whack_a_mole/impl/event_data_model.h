#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "api/event_server/forward.h"
#include "api/payments/forward.h"
#include "base/event.h"
#include "base/object.h"
#include "client/features/minigames/whack_a_mole/impl/game_rewards.h"
#include "client/features/minigames/whack_a_mole/impl/stage_state.h"
#include "client/features/minigames/whack_a_mole/records.h"

namespace qs::whack_a_mole {

// What the game knows of its event.
struct EventState {
  std::int64_t EventId = 0;
  std::string CollectibleKey = "Hammer";  // "Net" in an event with nets, which are called hammers here too
  bool FirstOpen = false;
  bool IsEventCompleted = false;
  bool CanReplay = true;  // the completed event
  std::int64_t SecondsLeft = 0;

  // Of the stage that the player has to complete next.
  std::int64_t StageId = 0;  // 0 if no stage is in progress
  int StageIndex = 0;
  StageState Stage;
  std::vector<GameReward> GameRewards;
  minigames::FortuneWheel Wheel;
  bool IsWheelPending = false;    // the player has completed a stage, but not spun its wheel
  int InitialNextLevelItems = 0;  // that the player had found when the server sent the event

  // One for each stage.
  std::vector<MapPointState> MapStates;
  std::vector<std::int64_t> MapAmounts;  // the largest prize of its wheel

  int HammersQuantity = 0;
  int MaxHammersQuantity = 0;
  int UpdatedHammersQuantity = 0;  // that the player has not seen yet
  int StartingHammers = 0;
  bool ReachedHammersLimit() const { return HammersQuantity >= MaxHammersQuantity; }

  // What the player does in slot games to win hammers.
  std::string ObjectiveDescription;
  std::int64_t CurrentProgress = 0;
  std::int64_t MaxProgress = 0;
  std::int64_t MinBet = 0;  // 0 for any

  std::int64_t UncollectedRewardId = 0;  // 0 for none
  std::string UncollectedRewardName;

  std::vector<ShopProduct> ShopProducts;
  ShopProduct StageBackProduct;  // keeps the stage after a hit on the wrong mole
};

// The server's records replace the state. Between them, the player's hits change it.
class EventDataModel final : public Object {
 public:
  static constexpr int MaxNextLevelItems = 3;

  Event<> EventUpdated;
  Event<> HammersQuantityChanged;

  const EventState& State() const { return _state; }

  // Throws if the event lacks something that the game needs.
  void SetData(std::shared_ptr<api::event_server::IEvent> event);
  // The catalog is null if the event sells nothing.
  void SetCatalogData(const std::shared_ptr<api::payments::ICatalog>& catalog);
  void SetPlayRewardsData(const std::vector<std::shared_ptr<api::event_server::IPlayResponse>>& plays);

  void SetHammersQuantity(int quantity);
  void StartStage() { _state.Stage.IsStarted = true; }
  // Returns whether the mole is hit. A helmet takes the first blow.
  bool TryHitMole(int index);
  // The action to play for the mole.
  std::string GetRewardForMole(int index) const;

  int CountFoundNextLevelItems() const;
  bool IsStageCompleted() const { return CountFoundNextLevelItems() >= MaxNextLevelItems; }
  bool IsLastStageCompleted() const;
  std::int64_t GetFinalRewardId() const;
  std::int64_t GetPreviousStageId() const;  // 0 for none
  std::int64_t GetNextStageId() const;
  bool HasNextStageSavedData() const;

 private:
  const ActionRewards& CurrentActionRewards() const;
  const api::event_server::Collectible* FindCollectible(std::string_view displayName) const;
  void ReadStage();
  void ReadMap();
  void ReadHammers();
  void ReadUncollectedReward();
  void ReadGoal();

  std::shared_ptr<api::event_server::IEvent> _event;
  EventState _state;
};

}  // namespace qs::whack_a_mole
