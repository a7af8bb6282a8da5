/*
 * Drives a card by setting animator triggers and waiting for the events that end the animations.
 * Initialize must come first, since Charm() dereferences the stored fragment. Reveal then leaves
 * the reel spinning, and StartLockAnimation gives it the face to stop at. SkipAnimations jumps
 * over these steps.
 */
#include "client/features/charms/reveal/ui/summon_fragment.h"

#include <algorithm>
#include <string>
#include <utility>

#include "client/features/charms/models/charm_data.h"
#include "engine/motion/animator_script.h"
#include "engine/scene/game_object.h"

namespace qs::charms {
namespace {

// Triggers, and the events at the end of these animations.
constexpr AnimatorHash kReveal = "Reveal";
constexpr AnimatorHash kHide = "Hide";

// Trigger and event differ here, so RevealName cannot use Play, which takes one name for both.
constexpr AnimatorHash kRevealName = "RevealName";
constexpr AnimatorHash kNewCharmRevealed = "NewCharmRevealed";

// Pairs each trigger with the event that the waits below expect. Initializing the constant runs
// the lambda once.
const bool kCardsMoveWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(kReveal), kReveal);
  AnimatorScript::Add(AnimatorStimulus::Trigger(kHide), kHide);
  AnimatorScript::Add(AnimatorStimulus::Trigger(kRevealName), kNewCharmRevealed);
  return true;
}();

}  // namespace

void SummonFragment::OnCreated() { Reel->LockAnimationStarted += {this, &SummonFragment::OnLockAnimationStarted}; }

void SummonFragment::Initialize(std::shared_ptr<FragmentData> fragment, const RevealArt& art,
                                const FlyingFragment* crystal) {
  _fragment = std::move(fragment);
  // A new charm without a character keeps its label but is otherwise presented like a known one.
  _presentsNewCharm = _fragment->IsNewCharm && art.Characters.contains(Charm().Id());
  Amount->SetText(std::to_string(_fragment->FragmentsAmount));
  CharmName->SetText(Charm().Name());
  NewCharmLabel->SetActive(_fragment->IsNewCharm);
  if (crystal) Instantiate(crystal->Owner(), CrystalParent.Get()).SetName(FlyingFragmentName);
  // Without a frame for this charm the reel stays where it was.
  if (const auto* frame = art.FrameOf(Charm())) {
    ReelPlace->SetParent(Instantiate(*frame, FrameParent.Get()).BadgeParent.Get());
  }
  CardAnimator->Rebind();  // its clips move what was added
  CardAnimator->SetBool("NewCharm", PresentsNewCharm());
}

Task<> SummonFragment::Play(AnimatorHash animation, CancellationToken token) {
  CardAnimator->SetTrigger(animation);
  return CardAnimator->WaitForEventAsync(animation, std::move(token));
}

Task<> SummonFragment::Reveal(CancellationToken token) {
  co_await Play(kReveal, std::move(token));
  // Runs only after the reveal's event has come.
  Reel->StartSpinAnimation();
}

Task<> SummonFragment::StartLockAnimation(CharmFace face, CancellationToken token) {
  Reel->SetLockedTileIcon(std::move(face.Icon), face.Background);
  return Reel->StartLockAnimation(std::move(token));
}

// The rotation ends together with the reel.
void SummonFragment::OnLockAnimationStarted() {
  // A reel of 3 s and a clip of 1 s give a delay of 2 s. A clip longer than the reel gives 0 and
  // starts at once.
  const float seconds = std::max(0.0f, Reel->LockAnimationDuration - LockingRotationClip->Length);
  _rotation = DelayedCall(seconds, {this, [this] { CardAnimator->SetTrigger("LockingRotation"); }}).IgnoreTimeScale();
}

Task<> SummonFragment::RevealName(CancellationToken token) {
  CardAnimator->SetTrigger(kRevealName);
  // The trigger is set in both cases; only a new charm has something to wait for.
  return PresentsNewCharm() ? CardAnimator->WaitForEventAsync(kNewCharmRevealed, std::move(token))
                            : Task<>::FromResult();
}

Task<> SummonFragment::Hide(CancellationToken token) { return Play(kHide, std::move(token)); }

void SummonFragment::SkipAnimations(CharmFace face) {
  // Otherwise a pending delay would trigger the rotation after the instant reveal.
  _rotation.Kill();
  CardAnimator->SetTrigger("InstantReveal");
  Reel->Skip();
  Reel->SetLockedTileIcon(std::move(face.Icon), face.Background);
  Reel->SetTileAssets();
}

}  // namespace qs::charms
