/*
 * Switches attention marks on and off and sets what they show. The buttons call these methods, and
 * the collectables variant also chooses between text, picture and a clip that goes with them.
 */
#pragma once

#include <string>

#include "engine/assets/asset_field.h"
#include "engine/motion/animation_clip.h"
#include "engine/motion/clip_player.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::lobby {

// The attention mark on a button.
class BottomBarFeatureBadge : public Component {
 public:
  Ref<Text> BadgeText{"_badgeText"};

  void SetActive(bool isActive) { Owner().SetActive(isActive); }
  void SetBadgeText(std::string text) { BadgeText->SetText(std::move(text)); }
};

// Shows the number of boxes, the picture of a wildcard, or both in turn.
class CollectablesBottomBarFeatureBadge final : public BottomBarFeatureBadge {
 public:
  Ref<ClipPlayer> NotificationAnimator{"_notificationAnimator"};
  Asset<AnimationClip> ResetClip{"_notificationResetAnimationClip"};
  Asset<AnimationClip> LoopClip{"_notificationLoopAnimationClip"};
  Ref<GameObject> ImageGroup{"_imageNotificationGroup"};

  void UpdateBadge(std::string countText, bool hasMultipleRewards, bool hasWildcards) {
    SetBadgeText(std::move(countText));
    // With several rewards, text and picture are both on and the loop clip plays. With wildcards
    // alone only the picture is on, and with neither only the text, both under the reset clip.
    BadgeText->Owner().SetActive(hasMultipleRewards || !hasWildcards);
    ImageGroup->SetActive(hasMultipleRewards || hasWildcards);
    NotificationAnimator->SetEnabled(true);
    NotificationAnimator->Play(hasMultipleRewards ? LoopClip.Get() : ResetClip.Get());
  }
};

}  // namespace qs::lobby
