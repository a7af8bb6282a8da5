#pragma once

#include <memory>

#include "base/container.h"
#include "base/event.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::collectables {

class CollectablesJackpotItemUpgradeHelper;
class Item;

// One letter of the jackpot set. It stays dark until the player has seen that he has won it.
class CollectablesHomeAlbumJackpotItemView final : public Component {
 public:
  static constexpr AnimatorHash Play = "Play";
  static constexpr AnimatorHash Skip = "Skip";
  static constexpr AnimatorHash SequenceInit = "SequenceInit";
  static constexpr AnimatorHash SequencePlay = "SequencePlay";
  static constexpr AnimatorHash SequenceOutro = "SequenceOutro";
  static constexpr AnimatorHash IsLit = "IsEnabled";
  static constexpr AnimatorHash ShouldShowItemUpgrade = "ShouldShowItemUpgrade";

  Event<std::shared_ptr<Item>> OnJackpotItemSelected;

  Ref<Animator> LetterAnimator{"_animator"};
  Ref<Button> ItemButton{"_itemButton"};
  Setting<float> SynchroniseViewDelay{"_synchroniseViewDelayTime"};  // in seconds, after each letter

  void SetupView(std::shared_ptr<Item> item);
  bool CanSynchroniseView() const { return _canSynchroniseView; }
  // Lights the letter up, and remembers that the player has seen it.
  void ShowUpgrade(AnimatorHash trigger);

  void OnCreated() override;

 private:
  void Refresh();

  CollectablesJackpotItemUpgradeHelper& _upgrades = Inject<CollectablesJackpotItemUpgradeHelper>();
  std::shared_ptr<Item> _item;
  bool _canSynchroniseView = false;
};

}  // namespace qs::collectables
