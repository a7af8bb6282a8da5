/*
 * Declares the popup's view, with its timing, its parts and the event for a press on the button. A
 * presenter subscribes to SynchronizeRewards, hands over the model with SetupView and later allows
 * the claim with EnableUpgradeButton.
 */
#pragma once

#include <vector>

#include "api/collectables/forward.h"
#include "client/features/collectables/sets/ui/collectables_set_complete_item_level_view.h"
#include "client/features/collectables/sets/ui/set_complete_popup_view_model.h"
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"

namespace qs::collectables {

// Shows the cards of a completed set, then those of the next one.
class CollectablesSetCompletePopupView final : public views::RootView {
 public:
  // Indices 0 to 6 have a place; a card at index 7 is logged and left out.
  static constexpr std::size_t CapsuleCount = 7;
  static constexpr float CollectablePopDelay = 0.15f;          // between the cards of the next set
  static constexpr float CollectableCompletedSetDelay = 1.5f;  // after the last card
  // From SetupView to the first card of the completed set.
  static constexpr float OldSetAnimationDelay = 1.1f;

  Event<Vector3> SynchronizeRewards;  // the button's world position

  Ref<Button> UpgradeButton{"_upgradeButton"};
  Ref<rewards::RewardsListView> RewardsList{"_rewardsListView"};
  TemplateRef<CollectablesSetCompleteItemLevelView> ItemTemplate{"_itemTemplate"};
  Ref<GameObject> ItemsContainer{"_itemsContainer"};
  Ref<widgets::Localizable> SetCompleteText{"_setCompleteText"};
  Ref<widgets::Localizable> SetUnlockedText{"_setUnlockedText"};
  Ref<GameObject> PrestigeParticles{"_prestigeParticles"};
  Ref<GameObject> TopBar{"_topBar"};

  void Initialize() override;

  void SetupView(SetCompletePopupViewModel model);
  // To be called once the rewards are there, as an earlier press would disable the button without
  // claiming them.
  void EnableUpgradeButton() { UpgradeButton->Interactable = true; }

 private:
  void OnUpgradeClicked();
  void SetHeader();
  Routine ShowSets();
  void ShowCard(std::size_t index, const Item& item, api::collectables::ItemState state,
                CollectablesAlbumSetType setType);

  // A member because ShowSets reads it across its waits.
  SetCompletePopupViewModel _model;
  // Created on demand and shared by both sets, with the card's position as index.
  std::vector<Handle<CollectablesSetCompleteItemLevelView>> _capsules;
};

}  // namespace qs::collectables
