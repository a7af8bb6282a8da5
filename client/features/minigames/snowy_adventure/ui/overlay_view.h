#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "base/event.h"
#include "client/features/minigames/snowy_adventure/impl/feeding.h"
#include "client/features/minigames/snowy_adventure/ui/milestone_manager.h"
#include "client/features/minigames/snowy_adventure/ui/timer_views.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::snowy_adventure {

// What the player does in slot games to get candies, or that he can have no more of them.
class MissionGoalView final : public Component {
 public:
  Ref<Text> MissionText{"_missionText"};
  Ref<GameObject> GoalTextObject{"_goalTextObject"};
  Ref<GameObject> LimitTextObject{"_limitTextObject"};

  void SetText(const std::string& text) { MissionText->SetText(text); }
  void SetLimitReached(bool isReached);
};

// Flies from its start to its end, in circles around the straight line.
class CandyAnimationView final : public Component {
 public:
  Ref<GameObject> StartPosition{"_startPosition"};
  Ref<GameObject> EndPosition{"_endPosition"};
  Setting<float> MoveDuration{"_moveDuration", 0.75f};
  Setting<float> WaveAmplitudeY{"_waveAmplitudeY", 10};
  Setting<float> WaveAmplitudeX{"_waveAmplitudeX", 3};
  Setting<float> ScaleFactor{"_scaleFactor", 1.3f};

 private:
  void OnStart() override;
  void OnUpdate(float seconds) override;

  float _seconds = 0;
};

struct CandyConfig {
  Setting<float> Duration{"Duration", 1};  // until a candy has reached the character
  TemplateRef<GameObject> Animation{"Animation"};
};

struct ButtonConfig {
  Ref<Button> MilestoneButton{"Button"};
  Setting<int> ButtonIndex{"ButtonIndex"};  // of its milestone
};

struct MilestoneButtonConfig {
  Ref<Animator> ButtonAnimator{"ButtonAnimator"};  // its integer "progress" is the last filled milestone, or -1
  Ref<Button> WheelButton{"WheelButton"};
  RecordList<ButtonConfig> ButtonConfigs{"ButtonConfigs"};
};

// All buttons and figures around the character. It also feeds him: one candy for each tap.
class SnowyAdventureOverlayView final : public Component {
 public:
  Event<> CandyThrown;
  Event<int> TradeCandies;   // the player has paused after feeding so many
  Event<> ShowWarningPopup;  // he has no candy
  Event<> ShowEndedPopup;    // the event has ended
  Event<> MilestoneAnimationFinished;
  Event<> WheelShown;

  Ref<Button> CloseButton{"_closeButton"};
  Ref<Button> ShopButton{"_shopButton"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<Button> FeedButton{"_feedButton"};
  Record<MilestoneButtonConfig> Milestones{"_milestoneButtonConfig"};
  Ref<TimerView> EventTimer{"_timerView"};
  Ref<DailyRewardTimerView> DailyRewardTimer{"_dailyRewardTimerView"};
  Ref<ResetSceneTimerView> ResetSceneTimer{"_resetSceneTimerView"};
  Ref<widgets::BaseProgressBar> ProgressBar{"_progressBar"};
  Ref<Text> ProgressBarText{"_progressBarText"};
  Ref<Text> CandyBalanceText{"_candyBalanceText"};
  Ref<Text> StageCounterText{"_stageCounterText"};
  Ref<MissionGoalView> MissionGoal{"_missionGoalView"};
  Ref<MilestoneManager> Manager{"_milestoneManager"};
  Record<CandyConfig> Candy{"_candyConfig"};
  Setting<float> TimeToFeed{"_timeToFeed", 1};  // how long the player pauses before his candies are traded
  Setting<float> AnimationDuration{"_animationDuration", 1};

  void SetState(const HomeState& state);
  void SetCandyBalance(std::int64_t quantity);
  // SetState leaves this to the caller, because the character may still be growing into the new stage.
  void ShowStageCounter();

  void EnableAllButtons() { SetButtonsEnabled(true); }
  // The player can go on feeding.
  void DisableAllButtons() { SetButtonsEnabled(false); }
  void ShowTimersBubbles();
  void CloseTimersBubbles();

  void ResetMilestone() { Milestones->ButtonAnimator->SetInteger("progress", -1); }
  void ShowWheel();

 private:
  void OnCreated() override;
  void OnUpdate(float seconds) override;
  void SetButtonsEnabled(bool areEnabled);
  void ShowBalance();
  void Feed();
  void ThrowCandy();
  void PlayMilestoneAnimation(int milestone, bool hasReward);

  Feeding _feeding;
  std::int64_t _maxLimitCandy = 0;
  std::optional<MilestoneConfig> _openMilestone;
  std::string _stageCounter;
};

}  // namespace qs::snowy_adventure
