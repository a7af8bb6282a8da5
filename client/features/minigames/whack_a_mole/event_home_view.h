#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/container.h"
#include "base/event.h"
#include "client/features/liveops/runtime/event_home.h"
#include "client/features/minigames/whack_a_mole/records.h"
#include "client/features/minigames/wheel/fortune_wheel.h"

namespace qs::whack_a_mole {

// The home screen: the map of the stages, or the field of one stage over it. It has room for one popup. While one is
// open, it ignores all requests for another, except for the end of the event.
class IEventHomeView : public liveops::IEventHomeView {
 public:
  Event<> ShopButtonClicked;
  Event<std::string> BuyButtonPressed;  // carries the product id
  Event<> MilestoneRewardClicked;       // the button for the wheel, when the stage's bar is full
  Event<> MapPointClicked;              // the active one
  Event<int> MoleClicked;               // carries the hole
  Event<int> MoleHitCompleted;          // the animation of HitMole has ended

  // A popup has closed.
  Event<> WelcomePopupClosed;
  Event<CelebratePopupData> CelebratePopupClosed;  // carries what it was opened with
  Event<> RewardsPresentationClosing;              // as soon as it begins to hide
  Event<> SpinToWinPopupClosed;
  Event<> FortuneWheelPopupClosed;
  Event<> WheelRewardPopupClosed;
  Event<bool> StageBackPopupClosed;  // carries whether the player buys the stage back
  Event<> ReplayPopupClosed;

  virtual void SetState(const HomeState& state) = 0;
  virtual void ShowMap() = 0;  // instead of the stage, if one is open
  virtual void ShowMoleGame(const std::vector<MoleConfig>& moles, int stage) = 0;
  virtual void HitMole(int index) = 0;
  virtual void SetAllMoleInteraction(bool isInteractable) = 0;
  virtual void SetViewInteractable(bool isInteractable) = 0;

  virtual void SetSecondsLeft(std::int64_t secondsLeft) = 0;
  // Whether the event has ended, or will in two seconds.
  virtual bool HasEventEnded() const = 0;
  virtual void SetHammersCount(int count, int maxCount, bool updateImmediately) = 0;
  virtual void SetMissionGoal(const MissionGoal& goal) = 0;
  virtual void AddProgressToMilestoneProgressBar() = 0;

  // Shows the welcome popup after a moment, and after a popup that is open then.
  virtual void StartWelcomeSetup(int freeHammers, int newHammers) = 0;
  virtual void ShowCelebratePopup(const CelebratePopupData& data) = 0;
  virtual void ShowRewardsPresentationPopup(const std::string& title, const std::vector<PresentedReward>& rewards) = 0;
  virtual void ShowSpinToWinPopup() = 0;
  // The wheel has a template for 8 and one for 16 sectors. It stops at the awarded one. If that is no sector of the
  // wheel (-1, for example), the popup closes without a spin.
  virtual void ShowFortuneWheelPopup(const minigames::FortuneWheel& prizes) = 0;
  virtual void ShowWheelRewardPopup(std::int64_t coins) = 0;
  virtual void ShowStageBackPopup(const std::string& price) = 0;  // offers to keep the stage, for that price
  virtual void ShowMoleStopSuccessPopup() = 0;                    // the player has bought the stage back
  virtual void ShowShopPopup(const std::vector<ShopProduct>& packs) = 0;
  virtual void ShowPurchaseSuccessPopup() = 0;  // he has bought hammers
  virtual void ShowWarningPopup() = 0;          // no hammers are left
  virtual void ShowReplayPopup() = 0;
  // These two lead out of the event. The first replaces any open popup.
  virtual void ShowEndEventPopup() = 0;
  virtual void ShowErrorPopup() = 0;
};

// Starts the game in an event's own container. The class of the home screen registers it:
//   const liveops::EventGame<EventHomeView> kWhackAMole(StartGame);
std::shared_ptr<liveops::IEventHomeController> StartGame(Container& event, IEventHomeView& view);

}  // namespace qs::whack_a_mole
