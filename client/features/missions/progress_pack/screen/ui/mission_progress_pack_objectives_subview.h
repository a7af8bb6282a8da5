#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_objective_list_item.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_scroll_view.h"
#include "client/gui/views/sub_view.h"

namespace qs::missions {

// The tiles of the pack's objectives.
class MissionProgressPackObjectivesSubview final : public views::SubView {
 public:
  using ViewModel = MissionProgressPackObjectiveListItem::ViewModel;
  using ViewModels = std::vector<ViewModel>;

  Event<const ViewModel&> ObjectiveRewardClaimed;
  Event<std::int64_t> ObjectiveLockedButtonClicked;  // with the objective's template id
  Event<> CloseProgressPackViewInitiated;
  // The screen tells when one of the pack's popups opens above it, and when that has closed.
  Event<> UpperPopupOpened;
  Event<> UpperPopupClosed;

  TemplateRef<MissionProgressPackObjectiveListItem> ItemTemplate{"_objectiveListItemTemplate"};
  Ref<RectTransform> ItemsContainer{"_objectivesContainer"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<GameObject> List{"_objectivesList"};
  Ref<GameObject> AllRewardsCollected{"_allRewardsCollected"};
  Ref<MissionProgressPackScrollView> Scroll{"_scrollView"};

  // Does not scroll under an open popup.
  void ConfigureObjectiveListItems(const ViewModels& objectives, bool isRewardsPopupOpen);
  void InitiateCloseProgressPackView() { CloseProgressPackViewInitiated(); }
  // The next two do nothing while the scene is being destroyed, which cuts off a running claim.
  void SetLoadingPanelActive(bool isActive);
  void ScrollToFirstCompletedItem();
  void ShowAllRewardsCollected();

  void OnUpperPopupOpened() { UpperPopupOpened(); }
  void OnUpperPopupClosed() { UpperPopupClosed(); }

  const std::vector<Handle<MissionProgressPackObjectiveListItem>>& Items() const { return _items; }

 private:
  void OnObjectiveRewardClaimed(const ViewModel& objective);
  void DestroyChildren();

  std::vector<Handle<MissionProgressPackObjectiveListItem>> _items;
  int _selectedItemIndex = 0;
};

}  // namespace qs::missions
