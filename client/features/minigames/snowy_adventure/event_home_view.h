#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "base/container.h"
#include "base/event.h"
#include "client/features/liveops/runtime/event_home.h"
#include "client/features/minigames/snowy_adventure/records.h"

namespace qs::snowy_adventure {

// The home screen: the character, its milestones, and everything around them. The game tells it the state and which
// popup is due; the screen itself leads through the feeding, its popups and its animations.
class IEventHomeView : public liveops::IEventHomeView {
 public:
  Event<std::string> BuyButtonPressed;  // carries the product id
  Event<int> TradeCandy;                // carries the candies that the player has fed since the last time
  Event<> CollectReward;                // the popup with a reward of a milestone or of the wheel has closed
  Event<> CollectDailyReward;
  Event<> CelebrateNewCandy;  // the screen has opened, and HomeState::HasUncollectedCandy was set
  Event<> CelebratePopupClosed;
  Event<> ResetScene;          // the player starts a failed stage again
  Event<> ResetButtonPressed;  // he starts the whole event again

  // The state includes all candies that TradeCandy has reported, but not those that the player has fed since.
  virtual void SetState(const HomeState& state) = 0;
  // Likewise. Also decides whether the goal or the limit is shown.
  virtual void SetCandyBalance(std::int64_t quantity) = 0;
  virtual void SetDailyRewardTimerData(std::optional<std::int64_t> timeRemaining) = 0;

  virtual void EnableAllButtons() = 0;
  virtual void DisableAllButtons() = 0;

  virtual void ShowCelebratePopup(std::int64_t candies, bool isDailyBonus) = 0;
  // Also takes the stage's wheel and RewardValue, which can be newer than those of SetState.
  virtual void ShowWheelPopup(const StageConfig& stage) = 0;
  virtual void ShowResetPopup() = 0;  // offers to start the whole event again
  virtual void ShowEndedPopup() = 0;  // leads out of the event

  virtual void ResetMilestone() = 0;  // the row of milestones goes back to its start
  // The event has started again: character, backstage, stage counter and milestones go back to the first stage.
  virtual void ShowFirstStage() = 0;

  // Whether the event has ended, or will in a moment.
  virtual bool HasEventEnded() const = 0;
};

// Starts the game in an event's own container. The class of the home screen registers it:
//   const liveops::EventGame<EventHomeView> kSnowyAdventure(StartGame);
std::shared_ptr<liveops::IEventHomeController> StartGame(Container& event, IEventHomeView& view);

}  // namespace qs::snowy_adventure
