#pragma once

#include <vector>

#include "base/task.h"
#include "client/features/zarnel/tiers/ladder/reward_item_view.h"
#include "client/gui/widgets/scroll_rect_container.h"
#include "engine/motion/tween.h"

namespace qs::zarnel {

// The scrolling list of the tier ladder. A cursor beside it reaches down to what the player has unlocked.
class RewardsListContainerView final : public Component {
 public:
  Ref<widgets::ScrollRectContainer> ListContainer{"_listContainer"};
  Ref<ScrollView> MilestonesScrollRect{"_milestonesScrollRect"};
  Ref<RectTransform> ProgressCursor{"_milestoneProgressCursorRect"};
  TemplateRef<GameObject> BottomSpaceTemplate{"_bottomSpaceTemplate"};
  // For a ladder with more than five tiers.
  TemplateRef<GameObject> ExtraTiersBottomSpaceTemplate{"_extraTiersBottomSpaceTemplate"};
  TemplateRef<GameObject> ExtraTiersTopSpaceTemplate{"_extraTiersTopSpaceTemplate"};
  Setting<float> AutoScrollDuration{"_autoScrollDuration"};  // in seconds, like those below
  Setting<float> DefaultScrollDuration{"_initialDefaultScrollSpeed", 1};
  Setting<float> IntroScrollDuration{"_firstTimeIntroScrollSpeed", 5};

  GameObject& GetContentPanel() const { return MilestonesScrollRect->Content->Owner(); }
  void AddContainerItem(const widgets::IContainerItem& item) { ListContainer->PutItem(item); }
  void AddContainerItems(const std::vector<const widgets::IContainerItem*>& items);
  void RemoveContainerItem(const widgets::IContainerItem& item) { ListContainer->RemoveItem(item); }
  void CreateTopSpaceObject();
  void CreateBottomSpaceObject(bool hasExtraTiers);

  void SetScrollTarget(const RewardItemView* item) { _scrollTarget = item; }
  void SetScrollCursorTarget(const RewardItemView* item) { _cursorTarget = item; }

  // At the end of the frame, measures the list, moves the cursor to its target and, if wanted, scrolls to the target.
  // While the list is hidden, this waits until it shows.
  void UpdateContentSize(bool repositionScroll);
  // Measures the list the next time that it shows.
  void SetNeedRepositionContent() { _needsRepositionContent = true; }
  // Call this for rows whose height has changed.
  void SetContainerItemDirty(const std::vector<const widgets::IContainerItem*>& items) {
    ListContainer->SetContainerItemDirty(items);
  }
  float GetMaxScrollableHeight() const;

  // These scroll to an item's top edge, or to the end of the list. Cancelling stops the list where it is.
  Task<> SetViewToDefaultState(const RewardItemView& item, CancellationToken cancellation);
  Task<> SetViewToFirstTimeIntro(CancellationToken cancellation);
  Task<> BackToDefaultView(const RewardItemView& item, CancellationToken cancellation);

  // Ends all movement.
  void Dispose();

 private:
  void OnEnabled() override;

  void AddSpace(const TemplateRef<GameObject>& original);
  Routine Resize(bool repositionScroll);
  void ScrollTo(float height, float delay);
  Tween MoveContent(float offset, float seconds, float delay);
  float OffsetOfTop(const RewardItemView& item) const;
  void Track(const Tween& tween);

  Handle<const RewardItemView> _scrollTarget;
  Handle<const RewardItemView> _cursorTarget;
  Handle<GameObject> _bottomSpace;
  Vector2 _cursorSize;  // to which the cursor was last moved
  std::vector<Tween> _activeTweens;
  bool _needsRepositionContent = false;
};

}  // namespace qs::zarnel
