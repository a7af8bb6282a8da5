#pragma once

#include <vector>

#include "base/event.h"
#include "client/features/minigames/whack_a_mole/records.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::whack_a_mole {

// A hole of the field, with or without a mole.
class MoleView final : public Component {
 public:
  static constexpr float PopUpSeconds = 1.1f;  // the length of its animation

  Event<> HitCompleted;  // the animation of a hit has ended

  Sibling<Animator> MoleAnimator;
  Ref<Button> TapArea{"_button"};
  Ref<GameObject> Mole{"_moleContainer"};
  Ref<Animator> Helmet{"_helmetContainer"};
  // The moles come up at different moments.
  Setting<float> MinPopTime{"MinPopTime", 0.1f};
  Setting<float> MaxPopTime{"MaxPopTime", 1};

  // Called at the end of the animations of a hit.
  Operation CompleteHelmetHit{"HandleHelmetHitAnimationComplete", &MoleView::RaiseHitCompleted};
  Operation CompleteHide{"HandleHideAnimationComplete", &MoleView::RemoveMole};

  void Show(const MoleConfig& config);
  // The first hit cracks a helmet.
  void PlayHitAnimation();
  // Only a mole that has come up can be tapped.
  void SetInteraction(bool isInteractable);

 private:
  Routine PopUp();
  void RaiseHitCompleted() { HitCompleted(); }
  void RemoveMole();
  void SetUp(bool isUp);

  bool _isUp = false;
  bool _isInteractable = true;
  bool _isProtected = false;
};

// All holes of a stage.
class MolesFieldView final : public Component {
 public:
  // These carry the hole.
  Event<int> MolePressed;  // the game decides whether that is a hit
  Event<int> MoleHitCompleted;

  RefList<MoleView> Moles{"_moleViews"};

  // Needs a mole for each hole.
  void Show(const std::vector<MoleConfig>& moles);
  void PlayHitAnimation(int index) { Moles[static_cast<std::size_t>(index)]->PlayHitAnimation(); }
  void SetInteraction(bool isInteractable);
};

}  // namespace qs::whack_a_mole
