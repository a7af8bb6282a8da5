#pragma once

#include <string>

#include "client/gui/views/base_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"

namespace qs::collectables {

struct ItemStateUpdateWithAsset;

// A card that the player has won, with the points that he has of it now.
class RevealedItemView : public views::BaseView {
 public:
  Ref<GameObject> AssetContainer{"_assetContainer"};
  Ref<Text> RegularText{"_regularText"};
  Ref<Text> UpgradeText{"_upgradeText"};  // takes its place once the points suffice for the next level
  Ref<Animator> ItemAnimator{"_animator"};

  void SetItem(const ItemStateUpdateWithAsset& card);
  // For one more card of the same item.
  void AddPoints(int points);
  int ItemId() const { return _itemId; }
  bool IsUpgradeRequired() const { return _collectedPoints >= _requiredPoints; }

 private:
  virtual std::string Describe(int collectedPoints, int requiredPoints) const = 0;
  void SetAmounts();

  int _itemId = 0;
  int _collectedPoints = 0;
  int _requiredPoints = 0;
};

}  // namespace qs::collectables
