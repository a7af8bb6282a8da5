#pragma once

#include <memory>

#include "engine/motion/animator.h"

namespace qs::collectables {

class Item;

// A letter of the jackpot set. It follows the state of its item.
class CollectablesJackpotCardView final : public Component {
 public:
  static constexpr AnimatorHash IsFirstTime = "isFirstTime";
  static constexpr AnimatorHash CardCollected = "CardCollected";
  static constexpr AnimatorHash CardShown = "CardShown";

  Event<const Item&> HasSeenItemUpgrade;  // the player now sees the item in its current state

  Ref<qs::Animator> Animator{"_animator"};

  // Pass whether the player sees the item in this state for the first time.
  void SetupView(std::shared_ptr<const Item> item, bool shouldShowUpgrade);

 private:
  void Refresh();

  std::shared_ptr<const Item> _item;
  bool _shouldShowUpgrade = false;
};

}  // namespace qs::collectables
