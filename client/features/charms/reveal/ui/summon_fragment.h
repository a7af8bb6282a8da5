#pragma once

#include <memory>

#include "client/features/charms/assets/charm_fragment_container.h"
#include "client/features/charms/models/fragment_data.h"
#include "client/features/charms/reveal/ui/flying_fragment.h"
#include "client/features/charms/reveal/ui/slot_effect.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"

namespace qs::charms {

// What a reel shows of a charm.
struct CharmFace {
  std::shared_ptr<const Sprite> Icon;
  Color Background;
};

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

  // `frame` and `crystal` are null if the art lacks the charm's rarity. `hasCharacter` tells whether a new charm can be
  // presented.
  void Initialize(std::shared_ptr<FragmentData> fragment, const CharmFragmentAsset* frame,
                  const FlyingFragment* crystal, bool hasCharacter);

  const charms::CharmData& Charm() const { return *_fragment->CharmData; }
  const std::shared_ptr<FragmentData>& Fragment() const { return _fragment; }
  bool PresentsNewCharm() const { return _fragment->IsNewCharm && _hasCharacter; }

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
  bool _hasCharacter = false;
  Tween _rotation;
};

}  // namespace qs::charms
