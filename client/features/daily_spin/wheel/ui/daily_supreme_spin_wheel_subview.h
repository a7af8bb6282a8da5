#pragma once

#include <memory>

#include "client/core/audio/audio_config.h"
#include "client/features/daily_spin/daily_respin_model.h"
#include "client/features/daily_spin/wheel/ui/daily_spin_wheel_movement.h"
#include "client/features/daily_spin/wheel/ui/supreme_spin_wheel_movement.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::daily_spin {

// The daily wheel and the supreme wheel, with the buttons that spin them and skip a spin. It has a presenter of its
// own; the popup around it tells where the daily wheel lands.
class DailySupremeSpinWheelSubview final : public views::SubView {
 public:
  static constexpr float DailySegmentDegrees = 20;
  static constexpr float SupremeSegmentDegrees = 36;
  static constexpr float UnlockDelayTime = 2;    // seconds from the purchase until the supreme wheel can be spun
  static constexpr int RespinMinimumTime = 500;  // milliseconds before a respin lands

  static constexpr AnimatorHash AfterSpinAnimation = "isSpinned";
  static constexpr AnimatorHash CooldownStateAnimation = "startInCooldown";
  static constexpr AnimatorHash SpinningAnimation = "isSpinning";
  static constexpr AnimatorHash IsMultiplier = "isMultiplier";
  static constexpr AnimatorHash IsUnlocked = "isUnlocked";
  static constexpr AnimatorHash ActivatedDiamondRespin = "activatedDiamondRespin";
  // Events of the animator.
  static constexpr AnimatorHash AppearAnimatorProperty = "WheelAppear";
  static constexpr AnimatorHash EndSpinAnimatorProperty = "WheelSpinEnd";
  static constexpr AnimatorHash MultiplierReadyToSpinProperty = "MultiplierReadyToSpin";

  // The flag tells whether the supreme wheel turns. A spin ends after the animation of its landing.
  Event<bool> SpinStart;
  Event<bool> SpinEnd;
  Event<int> OnSupremeSpinUnlocked;  // with the id of the multiplier that was bought
  Event<> DailySpinClicked;          // the presenter answers with StartSpin or RespinOffered
  Event<> RespinOffered;             // the player has pressed the button, but the next spin costs diamonds

  Ref<DailySpinWheelMovement> DailyWheelMovement{"_dailyWheelMovement"};
  Ref<SupremeSpinWheelMovement> SupremeWheelMovement{"_supremeWheelMovement"};
  Ref<Animator> WheelAnimator{"_animator"};
  Ref<GameObject> DailyRewardsContainer{"_dailySpinWheelRewardsContainer"};            // the segments in their order
  Ref<GameObject> SupremeMultiplierContainer{"_supremeSpinWheelMultiplierContainer"};  // also in their order
  Ref<GameObject> CooldownPeriod{"_cooldownPeriod"};
  Ref<widgets::VerboseTimer> NextSpinTimer{"_nextSpinTimer"};
  Ref<Button> SpinButton{"_spinButton"};
  Ref<Button> SkipButton{"_skipButton"};
  Ref<GameObject> SkipMask{"_skipMask"};

  void Initialize() override;

  void SetSpinButton(bool isInCooldown, bool isMultiplier);
  // Both ignore what has no segment.
  void ConfigureDailyWheel(const Prizes& prizes);
  void ConfigureSupremeWheel(const Multipliers& multipliers);
  void UpdateTimer(TimeSpan timeLeft) { NextSpinTimer->SetTime(timeLeft); }
  void SetMultiplierWheel() { WheelAnimator->SetBool(IsMultiplier, true); }

  // Lands the daily wheel.
  void SpinWheelToReward(int segment);
  // The supreme wheel was bought. The presenter answers with the segment of the multiplier.
  void WheelUnlocked(int multiplierId) { OnSupremeSpinUnlocked(multiplierId); }
  void SetMultiplierSpinReady(int segment);

  void StartSpin();

  // A respin was bought: the daily wheel spins by itself.
  void ConfigureRespinReady(std::shared_ptr<const RespinData> respin);
  void ConfigureRespinAvailable() { ResetWheelToDailySpin(); }

 private:
  void OnSpinClicked() { _isSupremeWheelActive ? StartSpin() : DailySpinClicked(); }
  void OnSkipSpin();
  void SpinEnded();
  void DelayedMultiplierShow();
  void ResetWheelToDailySpin();
  Task<> StartRespin(std::shared_ptr<const RespinData> respin);

  void OnAppear();
  void OnLandingShown();
  void OnMultiplierReadyToSpin();

  Asset<audio::AudioConfig> _introSound{"IntroSound", Presence::Optional};
  Asset<audio::AudioConfig> _wheelSound{"WheelSound", Presence::Optional};
  Asset<audio::AudioConfig> _winSound{"WinSound", Presence::Optional};

  float _wheelTargetAngle = 0;
  float _supremeWheelTargetAngle = 0;
  bool _wheelSpinning = false;  // from the press of the button to the landing
  bool _isSupremeWheelActive = false;
  bool _hasDailyTarget = false;  // whether the present spin of the daily wheel knows its segment
  bool _isSkipRequested = false;
  bool _isLandingShown = true;  // whether the animation of the last landing has ended
  Tween _unlocking;
};

}  // namespace qs::daily_spin
