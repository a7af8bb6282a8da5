/*
 * Drives one summary card from a progress computed once in Initialize. Most steps set an animator
 * trigger and wait for the event of the same name; StartProgressAnimation first tweens the bar,
 * then branches on the outcome and writes the final numbers. The level-up animation also raises an
 * event midway, which starts a separate count of the new uses. SkipAnimations stops that count,
 * writes the final numbers at once and triggers an instant animation.
 */
#include "client/features/charms/reveal/ui/summary_fragment.h"

#include <string>
#include <utility>

#include "base/format.h"
#include "client/features/charms/models/charm_data.h"
#include "engine/motion/animator_script.h"
#include "engine/motion/value_tween.h"
#include "engine/waits.h"

namespace qs::charms {
namespace {

using Outcome = SummaryProgress::Outcome;

// Triggers, and the events at the end of these animations.
constexpr AnimatorHash kShowCard = "Reveal";
constexpr AnimatorHash kAddedFragments = "AddedFragments";
constexpr AnimatorHash kNewCharm = "NewCharm";
constexpr AnimatorHash kMaxLevel = "MaxLevel";
constexpr AnimatorHash kLevelUp = "LevelUp";

constexpr AnimatorHash kLevelIncrease = "LevelIncrease";  // an event in the middle of the last one

const TimeSpan kFullBarTime = TimeSpan::FromSeconds(0.4);  // before it shows the next level

const bool kSummaryMovesWithoutArt = [] {
  for (const AnimatorHash each : {kShowCard, kAddedFragments, kNewCharm, kMaxLevel}) {
    AnimatorScript::Add(AnimatorStimulus::Trigger(each), each);
  }
  // Kept out of the loop because this trigger leads to two events: one starts the count of new
  // uses, the other ends the wait in Play.
  AnimatorScript::Add(AnimatorStimulus::Trigger(kLevelUp), kLevelIncrease);
  AnimatorScript::Add(AnimatorStimulus::Trigger(kLevelUp), kLevelUp, 1);
  return true;
}();

AnimatorHash GetInstantAnimation(Outcome outcome) {
  switch (outcome) {
    case Outcome::Unlocked:
      return "InstantNewCharm";
    case Outcome::NewUses:
      return "InstantLevelUp";
    case Outcome::MaxUses:
      return "InstantMaxLevel";
    case Outcome::Progress:
      break;
  }
  return "InstantRevel";
}

}  // namespace

void SummaryFragment::OnCreated() { CardAnimator->AddListener(kLevelIncrease, {this, &SummaryFragment::CountNewUses}); }

void SummaryFragment::Initialize(std::shared_ptr<SummaryFragmentData> fragment, const RevealArt& art) {
  _fragment = std::move(fragment);
  // Has to come before the texts and ShowProgress, which read it.
  _progress = SummaryProgress::Of(*_fragment);
  FragmentName->SetText(_fragment->CharmData->Name());
  FragmentsDifference->SetText("+" + std::to_string(_progress.Difference));
  ShowProgress(0);
  const CharmData& charm = *_fragment->CharmData;
  if (art.Fragments) art.Fragments->BuildFragment(art.Icons, charm, FragmentParent.Get());
  // A charm without a character, or a character without a sprite, leaves the image as it is.
  const auto character = art.Characters.find(charm.Id());
  if (character != art.Characters.end() && character->second->CharacterSprite) {
    NewCharmImage->SetSprite(character->second->CharacterSprite);
  }
}

Task<> SummaryFragment::Play(AnimatorHash animation, CancellationToken token) {
  // Play is not a coroutine itself, so the trigger is set during the call, and the caller gets the
  // animator's own task to await.
  CardAnimator->SetTrigger(animation);
  return CardAnimator->WaitForEventAsync(animation, std::move(token));
}

Task<> SummaryFragment::Show(CancellationToken token) { return Play(kShowCard, std::move(token)); }

Task<> SummaryFragment::ShowAddedFragmentsAnimation(CancellationToken token) {
  return Play(kAddedFragments, std::move(token));
}

Task<> SummaryFragment::StartProgressAnimation(CancellationToken token) {
  const float duration = _progress.State == Outcome::NewUses ? NewUsesProgressDuration : ProgressDuration;
  co_await TweenValue(0.0f, 1, duration, {this, &SummaryFragment::ShowProgress})
      .SetEase(ProgressEase)
      .SetTarget(*this)
      .ToTask(token);
  switch (_progress.State) {
    case Outcome::Progress:
      CardAnimator->SetTrigger("ProgressCharm");
      // Holds the full bar in view. A bar that has not filled goes straight on to its result.
      if (_progress.FillsLevel) co_await RealDelay(kFullBarTime, std::move(token));
      break;
    case Outcome::Unlocked:
      co_await Play(kNewCharm, std::move(token));
      break;
    case Outcome::NewUses:
      // Gives the count its starting text before the trigger. CountNewUses takes over the same
      // field when the event in the animation arrives.
      CharmLevel->SetText("0");
      co_await Play(kLevelUp, std::move(token));
      break;
    case Outcome::MaxUses:
      co_await Play(kMaxLevel, std::move(token));
      break;
  }
  ShowResult();
}

// Draws a moment between the old state at 0 and the end of the tween at 1. Initialize uses it for
// the first picture, the tween for the rest.
void SummaryFragment::ShowProgress(float progress) {
  Bar->SetProgress(_progress.BarAt(progress));
  FragmentsAmount->SetText(Format("{0}/{1}", _progress.CounterAt(progress), _progress.Max));
}

void SummaryFragment::ShowResult() {
  // Replaces the last picture of the tween. The counter may change its limit here, as the tween
  // counts against Max and the result against ResultMax.
  Bar->SetProgress(_progress.ResultingBar());
  FragmentsAmount->SetText(Format("{0}/{1}", _progress.Result, _progress.ResultMax));
  // Without it, an emptied counter would look like a loss.
  if (!LevelReached || !_progress.FillsLevel || _progress.State != Outcome::Progress) return;
  // Reached only if the label exists and plain progress has filled the level. The other three
  // outcomes have animations of their own.
  LevelReached->Translate("CHARMS:REVEAL_LEVEL", {_fragment->CharmData->Level()});
  LevelReached->Owner().SetActive(true);
}

void SummaryFragment::CountNewUses() {
  // Runs beside the level-up animation and gets no cancellation token, so the tween is kept in a
  // field through which SkipAnimations can stop it.
  _newUses = TweenValue(0.0f, 1, LevelIncreaseClip->Length, {this, &SummaryFragment::ShowNewUses})
                 .SetEase(LevelIncreaseEase)
                 .SetTarget(*this);
}

void SummaryFragment::ShowNewUses(float progress) {
  // Clamped because an ease can overshoot its range. The cast then rounds down: with 5 new uses, a
  // progress of 0.5 gives 2.5 and shows +2, and +5 appears only at 1.
  const float uses = Clamp01(progress) * static_cast<float>(_fragment->NewUsesAmount);
  CharmLevel->SetText("+" + std::to_string(static_cast<int>(uses)));
}

void SummaryFragment::SkipAnimations() {
  // Stopped first, or a count still running would overwrite the level written next.
  _newUses.Kill();
  CharmLevel->SetText(std::to_string(_fragment->CharmData->Level()));
  ShowResult();
  // Comes last, when the texts and the bar already hold their final values.
  CardAnimator->SetTrigger(GetInstantAnimation(_progress.State));
}

}  // namespace qs::charms
