#pragma once

#include <memory>

#include "client/features/charms/models/fragment_data.h"
#include "client/features/charms/reveal/ui/flying_fragment.h"
#include "client/features/charms/reveal/ui/reveal_art.h"
#include "client/features/charms/reveal/ui/slot_effect.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"

namespace qs::charms {

// The card of one summoned fragment. A crystal flies into it, and then a reel spins on it and stops at the charm.
class SummonFragment final : public Component {
 public:
  static constexpr const char* FlyingFragmentName = "FlyingFragment";  // the crystal on the card, for its animations

  Ref<Animator> CardAnimator{"_animator"};
  Ref<Text> Amount{"_fragmentsAmount"};
  Ref<Text> CharmName{"_fragmentName"};
  Ref<SlotEffect> Reel{"_slotEffect"};
  Ref<GameObject> FrameParent{"_fragmentContainerParent"};
  Ref<GameObject> CrystalParent{"_flyingFragmentParent"};
  Ref<GameObject> NewCharmLabel{"_newCharmLabel"};
  Ref<GameObject> ReelPlace{"_slotEffectTransform"};  // moves into the frame
  Asset<AnimationClip> LockingRotationClip{"_lockingRotationClip"};

  // `crystal` may be null.
  void Initialize(std::shared_ptr<FragmentData> fragment, const RevealArt& art, const FlyingFragment* crystal);

  const charms::CharmData& Charm() const { return *_fragment->CharmData; }
  const std::shared_ptr<FragmentData>& Fragment() const { return _fragment; }
  // Whether the charm is new and has a character to show.
  bool PresentsNewCharm() const { return _presentsNewCharm; }

  // These end with their animations.
  Task<> Reveal(CancellationToken token);
  Task<> StartLockAnimation(CharmFace face, CancellationToken token);
  // Ends at once unless the card presents a new charm.
  Task<> RevealName(CancellationToken token);
  Task<> Hide(CancellationToken token);

  void ShowShard() { CardAnimator->SetTrigger("ShowShard"); }
  void SkipAnimations(CharmFace face);

 private:
  void OnCreated() override;
  void OnLockAnimationStarted();
  Task<> Play(AnimatorHash animation, CancellationToken token);

  std::shared_ptr<FragmentData> _fragment;
  bool _presentsNewCharm = false;
  Tween _rotation;
};

}  // namespace qs::charms
