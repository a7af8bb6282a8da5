#pragma once

#include "client/features/crash/ui/crash_game_explosion_updater.h"
#include "engine/motion/animator.h"

namespace qs::crash {

// The character that flies as the multiplier grows. Its animators tell when a movement has ended.
class CrashGameAnimationManager final : public Component {
 public:
  Ref<GameObject> CharacterRoot{"_characterRoot"};
  Ref<Animator> Character{"_characterAnimator"};
  Ref<Animator> Movement{"_characterMovementAnimator"};
  Ref<Animator> Background{"_backgroundAnimator"};
  Ref<Animator> Trail{"_trailAnimator"};
  Ref<CrashGameExplosionUpdater> Explosion{"_explosion"};

  void OnCreated() override;

  void MakeCharacterAppear();
  void StartFlying();
  void Crash();
  void FlyAway();  // at the grand multiplier

 private:
  void StartUpwardMovement();
  void StopMovement();
  void ResetAfterPlayerCrashed();
  void ResetAfterPlayerReachedGrandMultiplier();
  void ResetCharacter();
};

}  // namespace qs::crash
