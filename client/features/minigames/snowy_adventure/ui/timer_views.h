#pragma once

#include <cstdint>
#include <optional>

#include "base/event.h"
#include "base/time.h"
#include "engine/motion/animator.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::snowy_adventure {

// The screen's countdowns. They also run while the application is in the background.
class Countdown : public Component {
 public:
  Ref<Text> TimerText{"_timerText"};

 protected:
  void Start(float seconds);      // does not step back up if it runs already
  void CountDown(float seconds);  // and shows what is left

  float _timeRemaining = 0;

 private:
  void OnApplicationPause(bool paused) override;

  std::optional<DateTime> _pausedAt;  // set while the application is in the background
};

// How long the event lasts.
class TimerView final : public Countdown {
 public:
  Setting<float> EndTimeCanDoCollect{"_endTimeCanDoCollect", 10};
  Setting<float> EndTimeCanEventStatus{"_endTimeCanEventStatus", 2};

  void SetTimeRemaining(float seconds);
  bool IsTooLate() const { return _timeRemaining <= *EndTimeCanDoCollect; }  // to play
  bool HasEnded() const { return _timeRemaining <= *EndTimeCanEventStatus; }

 private:
  void OnUpdate(float seconds) override;
};

// A countdown with a speech bubble, which disappears by itself.
class CountdownWithBubble : public Countdown {
 public:
  Ref<GameObject> Bubble{"_bubble"};
  Setting<float> BubbleAnimationDuration{"_bubbleAnimationDuration", 3};

  void ShowBubble();
  void CloseBubble();

 protected:
  void CloseBubbleLater();
};

// When the next daily reward is ready, and the button for it.
class DailyRewardTimerView final : public CountdownWithBubble {
 public:
  Event<> CollectDailyRewardButtonPressed;

  Ref<Animator> GiftAnimator{"_giftAnimator"};
  Ref<Text> RewardReadyText{"_rewardReadyText"};
  Ref<Button> CollectDailyRewardButton{"_collectDailyRewardButton"};
  Setting<float> TapAnimationDuration{"_tapAnimationDuration", 1};

  void SetTimeRemaining(std::optional<std::int64_t> seconds);
  void PlayGiftResetAnimation();  // after the animation of the tap
  void ToggleDailyRewardButton(bool isEnabled);

 private:
  void OnCreated() override;
  void OnUpdate(float seconds) override;
  void ShowReady(bool isReady);
  void ResetGift();

  std::optional<bool> _isReady;  // as it is shown
};

// How long the player has for the stage.
class ResetSceneTimerView final : public CountdownWithBubble {
 public:
  Event<> ShowResetScenePopup;  // the time has run out

  Setting<float> EndTimeCanDoCollect{"_endTimeCanDoCollect", 7};

  void SetTimeRemaining(std::int64_t seconds, bool isReadyForReset);
  bool IsTooLate() const { return _timeRemaining <= *EndTimeCanDoCollect; }  // to feed

 private:
  void OnUpdate(float seconds) override;

  bool _timerIsRunning = false;
};

}  // namespace qs::snowy_adventure
