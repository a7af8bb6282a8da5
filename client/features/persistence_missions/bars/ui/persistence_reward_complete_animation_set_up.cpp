/*
 * Stretches the effects path to the distance between a reward's icon and the path's end, then
 * hands the icon to the animated dummy.
 */
#include "client/features/persistence_missions/bars/ui/persistence_reward_complete_animation_set_up.h"

#include "client/core/utils/scene_object_extensions.h"
#include "engine/scene/rect_transform.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceRewardCompleteAnimationSetUp>;

namespace qs::persistence_missions {

void PersistenceRewardCompleteAnimationSetUp::SetUpRewardAnim(RectTransform& icon) {
  Reset();
  _icon = &icon.Owner();
  RewardStartTarget->SetPosition(icon.Position());
  // With the default settings, a height of -150 gives a path of 150 by 150 and a velocity of -2.35
  // + 9 * (-1.5 + 1) = -6.85; at -100 it stays -2.35.
  const float height = RewardStartTarget->AnchoredPosition().Y;  // negative, since the icon is below the end
  PathEffectsTransform->SetSizeDelta({DefaultWidth * (-height / DefaultHeight), -height});
  for (const auto& each : ParticleSystems) {
    each->VelocityOverLifetime.Edit().X = VfxLinearVelocityDefault + VfxLinearMultiplier * (height / DefaultHeight + 1);
  }
  _icon->SetParent(&RewardIconDummy->Owner(), Placement::Local);
  icon.SetOffsetMin({});
  icon.SetOffsetMax({});
}

void PersistenceRewardCompleteAnimationSetUp::Reset() {
  if (_icon) utils::SceneObjectExtensions::HideAndDestroy(*_icon);
  _icon = nullptr;
}

}  // namespace qs::persistence_missions
