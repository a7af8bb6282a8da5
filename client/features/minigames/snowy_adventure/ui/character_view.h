#pragma once

#include "base/event.h"
#include "engine/graphics/sorting_group.h"
#include "engine/motion/animator.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::snowy_adventure {

// The character that the player feeds. It has one look for each stage.
class CharacterView final : public Component {
 public:
  Event<> Upgraded;

  RefList<GameObject> StageObjects{"_stageObjects"};
  RefList<Animator> StageAnimators{"_animatorStages"};
  Ref<GameObject> UpgradeEffect{"_upgrade"};
  Setting<float> UpgradeAnimationDuration{"_upgradeAnimationDuration", 1};
  Ref<SortingGroup> DrawOrder{"_sortingGroup", Presence::Optional};
  Setting<int> SortingOrderDefault{"_sortingOrderDefault"};
  Setting<int> SortingOrderUpgrade{"_sortingOrderUpgrade"};

  int Stage() const { return _stage; }
  void SetStage(int stage);  // from 0

  void Sad() { Play("sad"); }
  void Happy() { Play("happy"); }
  void Upgrade();  // grows into the stage that was set

 private:
  void OnCreated() override { SetDrawOrder(SortingOrderDefault); }
  void SetDrawOrder(int order);
  void Play(AnimatorHash mood);
  void CalmDown();

  int _stage = 0;
};

// What is behind the character. It changes with the stage, too.
class BackstageView final : public Component {
 public:
  Event<> Upgraded;

  Ref<Animator> StageAnimator{"_animator"};
  Setting<float> AnimationDuration{"_animationDuration", 1};

  void Idle(int stage) { StageAnimator->SetInteger("loop", stage); }
  void Upgrade(int stage);
  void ResetBackstage();
};

}  // namespace qs::snowy_adventure
