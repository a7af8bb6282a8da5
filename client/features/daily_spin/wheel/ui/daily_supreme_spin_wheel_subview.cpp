/*
 * Runs the daily and the supreme wheel, which share one spin button, one animator and one set of
 * flags. A daily spin starts turning without a target and gets it later from SpinWheelToReward,
 * while a supreme spin has its angle beforehand from SetMultiplierSpinReady. Both finish in
 * SpinEnded, after which the landing animation leads to SpinEnd. AfterSpinAnimation then blocks
 * another StartSpin until the supreme wheel is unlocked or a respin resets the wheel.
 */
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_subview.h"

#include <algorithm>
#include <utility>

#include "api/bonuses/records.h"
#include "client/core/audio/audio_manager.h"
#include "client/features/daily_spin/wheel/ui/spin_wheel_segments.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::daily_spin {
namespace {

using View = DailySupremeSpinWheelSubview;

// Ties animator inputs to events that Initialize listens for; SpinEnd, for one, is raised only
// after the landing event.
const bool kTurnsWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Start(), View::AppearAnimatorProperty);
  AnimatorScript::Add(AnimatorStimulus::Bool(View::AfterSpinAnimation, true), View::EndSpinAnimatorProperty);
  AnimatorScript::Add(AnimatorStimulus::Bool(View::IsUnlocked, true), View::MultiplierReadyToSpinProperty);
  return true;
}();

// A bundle's sound may lack its clip, which must not stop a spin that was paid for.
void Play(const Asset<audio::AudioConfig>& sound) {
  if (sound && sound->AudioClip) audio::SharedAudioManager().Play(sound);
}

// Shows each value on the segment at its place.
template <class Segment, class Values, class Configure>
void FillSegments(const GameObject& container, const Values& values, Configure configure) {
  const auto segments = container.GetAllInChildren<Segment>(Search::All);
  // Surplus segments keep what they show and surplus values are dropped: with 8 segments and 6
  // values, the first 6 are filled.
  const std::size_t count = std::min(segments.size(), values.size());
  for (std::size_t i = 0; i < count; ++i) configure(*segments[i], *values[i]);
}

}  // namespace

void DailySupremeSpinWheelSubview::Initialize() {
  SpinButton->Clicked += {this, &DailySupremeSpinWheelSubview::OnSpinClicked};
  SkipButton->Clicked += {this, &DailySupremeSpinWheelSubview::OnSkipSpin};
  SkipMask->SetActive(false);
  _isSupremeWheelActive = false;
  WheelAnimator->AddListener(AppearAnimatorProperty, {this, &DailySupremeSpinWheelSubview::OnAppear});
  WheelAnimator->AddListener(EndSpinAnimatorProperty, {this, &DailySupremeSpinWheelSubview::OnLandingShown});
  WheelAnimator->AddListener(MultiplierReadyToSpinProperty,
                             {this, &DailySupremeSpinWheelSubview::OnMultiplierReadyToSpin});
}

void DailySupremeSpinWheelSubview::SetSpinButton(bool isInCooldown, bool isMultiplier) {
  // In the cooldown only the unlocked supreme wheel can be spun: the arguments (true, true) leave
  // the button off before the unlock and on after it.
  SpinButton->Interactable = !_wheelSpinning && (_isSupremeWheelActive || !isInCooldown);
  // A model update or the end of the cooldown must not disturb the display during the unlock delay
  // or the supreme spin.
  if (_isSupremeWheelActive || _unlocking.IsActive()) return;
  const bool isWaiting = isInCooldown && !_wheelSpinning && !WheelAnimator->GetBool(AfterSpinAnimation);
  CooldownPeriod->SetActive(isWaiting);
  WheelAnimator->SetBool(CooldownStateAnimation, isWaiting);
  WheelAnimator->SetBool(IsMultiplier, isMultiplier);
}

void DailySupremeSpinWheelSubview::ConfigureDailyWheel(const Prizes& prizes) {
  FillSegments<DailySpinWheelSegment>(*DailyRewardsContainer, prizes, [](auto& segment, const auto& prize) {
    segment.Configure(prize.Amount, !prize.SegmentType.empty());
  });
}

void DailySupremeSpinWheelSubview::ConfigureSupremeWheel(const Multipliers& multipliers) {
  FillSegments<SupremeSpinWheelMultiplierSegment>(
      *SupremeMultiplierContainer, multipliers,
      [](auto& segment, const auto& multiplier) { segment.Configure(multiplier.Multiplier); });
}

// The next free spin can fall due while the supreme wheel is on offer or appears. That has to be decided first.
void DailySupremeSpinWheelSubview::StartSpin() {
  if (_wheelSpinning || WheelAnimator->GetBool(AfterSpinAnimation)) return;
  SpinButton->Interactable = false;
  SkipButton->Interactable = true;
  _wheelSpinning = true;
  // Leftovers of the previous spin would let a skip stop at the old segment.
  _hasDailyTarget = false;
  _isSkipRequested = false;
  WheelAnimator->SetBool(SpinningAnimation, true);
  Play(_wheelSound);
  if (_isSupremeWheelActive) {
    SupremeWheelMovement->Spin(_supremeWheelTargetAngle, {this, &DailySupremeSpinWheelSubview::SpinEnded});
    SkipMask->SetActive(true);
  } else {
    DailyWheelMovement->StartSpinning();
  }
  // Raised last, so that a handler may call SpinWheelToReward at once without its target being
  // cleared.
  SpinStart(_isSupremeWheelActive);
}

void DailySupremeSpinWheelSubview::SpinWheelToReward(int segment) {
  // Segment 0 is at 0 degrees and segment 3 at three times DailySegmentDegrees.
  _wheelTargetAngle = static_cast<float>(segment) * DailySegmentDegrees;
  _hasDailyTarget = true;
  SkipMask->SetActive(true);
  WheelAnimator->SetBool(ActivatedDiamondRespin, false);
  DailyWheelMovement->SetTargetAngle(_wheelTargetAngle, {this, &DailySupremeSpinWheelSubview::SpinEnded});
  if (_isSkipRequested && _wheelSpinning) DailyWheelMovement->SkipSpin(_wheelTargetAngle);
}

// The player can be quicker than the backend. The wheel then skips to its target as soon as it has one.
void DailySupremeSpinWheelSubview::OnSkipSpin() {
  SkipButton->Interactable = false;
  if (!_wheelSpinning) return;
  if (_isSupremeWheelActive) {
    SupremeWheelMovement->SkipSpin(_supremeWheelTargetAngle);
  } else if (_hasDailyTarget) {
    DailyWheelMovement->SkipSpin(_wheelTargetAngle);
  } else {
    _isSkipRequested = true;
  }
}

// The animator then plays the landing.
void DailySupremeSpinWheelSubview::SpinEnded() {
  _wheelSpinning = false;
  // Must be reset before AfterSpinAnimation is set, which can trigger the landing event.
  _isLandingShown = false;
  Play(_winSound);
  WheelAnimator->SetBool(SpinningAnimation, false);
  WheelAnimator->SetBool(AfterSpinAnimation, true);
  SkipMask->SetActive(false);
}

void DailySupremeSpinWheelSubview::OnLandingShown() {
  // Should the landing event come more than once, only the first after SpinEnded reports the end
  // of the spin.
  if (!std::exchange(_isLandingShown, true)) SpinEnd(_isSupremeWheelActive);
}

void DailySupremeSpinWheelSubview::SetMultiplierSpinReady(int segment) {
  _supremeWheelTargetAngle = static_cast<float>(segment) * SupremeSegmentDegrees;
  // While this delay is pending, SetSpinButton leaves the clock and animator alone.
  _unlocking = DelayedCall(UnlockDelayTime, {this, &DailySupremeSpinWheelSubview::DelayedMultiplierShow});
}

void DailySupremeSpinWheelSubview::DelayedMultiplierShow() {
  WheelAnimator->SetBool(IsUnlocked, true);
  // StartSpin refuses to run while this flag is set, so the supreme spin depends on clearing it.
  WheelAnimator->SetBool(AfterSpinAnimation, false);
  // The free spin has started the cooldown, whose clock would cover the button.
  WheelAnimator->SetBool(CooldownStateAnimation, false);
  CooldownPeriod->SetActive(false);
  SpinButton->Interactable = true;
  _isSupremeWheelActive = true;
}

// DelayedMultiplierShow has already enabled the button, so the wheel may be turning when this
// event arrives.
void DailySupremeSpinWheelSubview::OnMultiplierReadyToSpin() { SpinButton->Interactable = !_wheelSpinning; }

void DailySupremeSpinWheelSubview::OnAppear() { Play(_introSound); }

void DailySupremeSpinWheelSubview::ResetWheelToDailySpin() {
  // A pending unlock would otherwise switch to the supreme wheel in the middle of the respin.
  _unlocking.Kill();
  for (const AnimatorHash each :
       {AfterSpinAnimation, SpinningAnimation, CooldownStateAnimation, IsUnlocked, IsMultiplier}) {
    WheelAnimator->SetBool(each, false);
  }
  WheelAnimator->SetBool(ActivatedDiamondRespin, true);
  CooldownPeriod->SetActive(false);
  _isSupremeWheelActive = false;
}

void DailySupremeSpinWheelSubview::ConfigureRespinReady(std::shared_ptr<const RespinData> respin) {
  if (_wheelSpinning) return;
  // The reset has to come first, since a landing flag left from the last spin would make StartSpin
  // return without turning.
  ResetWheelToDailySpin();
  Spawn(StartRespin(std::move(respin)));
}

Task<> DailySupremeSpinWheelSubview::StartRespin(std::shared_ptr<const RespinData> respin) {
  const CancellationToken closed = ViewCancellationToken();
  StartSpin();
  // A skip during the wait is remembered by OnSkipSpin and carried out when the target is set.
  SkipMask->SetActive(true);
  ConfigureDailyWheel(respin->RespinPrizes);
  Play(_wheelSound);
  // The result is known already, but the wheel first turns freely for RespinMinimumTime
  // milliseconds; the token ties this wait to the life of the view.
  co_await Delay(TimeSpan::FromMilliseconds(RespinMinimumTime), closed);
  SpinWheelToReward(respin->SelectedIndex);
}

}  // namespace qs::daily_spin
