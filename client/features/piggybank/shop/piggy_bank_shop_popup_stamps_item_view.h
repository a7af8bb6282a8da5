#pragma once

#include "client/features/piggybank/shop/piggy_bank_stamps_icon_source.h"
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::piggybank {

// A numbered place on the card, with a stamp or without.
class PiggyBankShopPopupStampsItemView final : public Component {
 public:
  Ref<Text> NumberLabel{"_numberLabel"};
  Ref<Animator> StampAnimator{"_animator"};
  Ref<Image> StampImage{"_stampImage"};
  Asset<PiggyBankStampsIconSource> Icons{"_iconSource"};

  void InitialiseView(int index, bool isCollected);
  // Shows a collected stamp at rest.
  void UpdateView();
  void SetCollected() { StampAnimator->SetTrigger("IsCollected"); }
  void SetCompleted() { StampAnimator->SetTrigger("Completed"); }

 private:
  void OnEnabled() override { UpdateView(); }  // its animator starts anew each time

  bool _isCollected = false;
};

}  // namespace qs::piggybank
