#pragma once

#include <vector>

#include "base/task.h"
#include "client/features/zarnel/tiers/ladder/reward_item_view.h"
#include "client/gui/widgets/scroll_rect_container.h"
#include "engine/motion/tween.h"

namespace qs::zarnel {

struct LadderScroll;

// The scrolling list of the tier ladder. A cursor beside it reaches down to what the player has unlocked.
class RewardsListContainerView final : public Component {
 public:
  Ref<widgets::ScrollRectContainer> ListContainer{"_listContainer"};
  Ref<ScrollView> MilestonesScrollRect{"_milestonesScrollRect"};
  Ref<RectTransform> ProgressCursor{"_milestoneProgressCursorRect"};
  TemplateRef<GameObject> BottomSpace{"_bottomSpaceTemplate"};
  // For a ladder with more than five tiers.
  TemplateRef<GameObject> ExtraTiersBottomSpace{"_extraTiersBottomSpaceTemplate"};
  TemplateRef<GameObject> ExtraTiersTopSpace{"_extraTiersTopSpaceTemplate"};
  Setting<float> AutoScrollDuration{"_autoScrollDuration", 0.5f};  // in seconds, like those below
  Setting<float> DefaultScrollDuration{"_initialDefaultScrollSpeed", 1};
  Setting<float> IntroScrollDuration{"_firstTimeIntroScrollSpeed", 5};

  GameObject& GetContentPanel() const { return MilestonesScrollRect->Content->Owner(); }
  void AddContainerItem(const widgets::IContainerItem& item) { ListContainer->PutItem(item); }
  void RemoveContainerItem(const widgets::IContainerItem& item) { ListContainer->RemoveItem(item); }
  void CreateTopSpaceObject() { AddSpace(ExtraTiersTopSpace); }
  void CreateBottomSpaceObject(bool hasExtraTiers);

  void SetScrollTarget(const RewardItemView* item) { _scrollTarget = item; }
  void SetScrollCursorTarget(const RewardItemView* item) { _cursorTarget = item; }

  // At the end of the frame, measures the list and moves the cursor to its target. If the cursor moves, the list also
  // scrolls there if wanted, and then to the scroll target. While the list is hidden, this waits until it shows.
  void UpdateContentSize(bool repositionScroll);
  // Measures the list again the next time that it shows.
  void SetNeedRepositionContent() { _needsRepositionContent = true; }
  // Call this for rows whose height has changed.
  void SetContainerItemDirty(const std::vector<const widgets::IContainerItem*>& items) {
    ListContainer->SetContainerItemDirty(items);
  }

  // These scroll to the item's top edge, or to the end of the list. Cancelling stops the list where it is.
  Task<> SetViewToDefaultState(const RewardItemView& item, CancellationToken cancellation);
  Task<> SetViewToFirstTimeIntro(CancellationToken cancellation);
  Task<> BackToDefaultView(const RewardItemView& item, CancellationToken cancellation);

  // Ends all movement.
  void Dispose();

 private:
  void OnEnabled() override;

  GameObject& AddSpace(const TemplateRef<GameObject>& original);
  LadderScroll Measure() const;
  Routine Resize();
  void MoveCursor(float height, bool repositionScroll);
  void ScrollTo(float height, float delay);
  Task<> ScrollToTopOf(const RewardItemView& item, float delay, CancellationToken cancellation);
  Tween MoveContent(float offset, float seconds, float delay);

  Handle<const RewardItemView> _scrollTarget;
  Handle<const RewardItemView> _cursorTarget;
  Handle<GameObject> _bottomSpace;
  Vector2 _cursorSize;  // to which the cursor was last moved
  std::vector<Tween> _activeTweens;
  bool _needsRepositionContent = false;
  bool _shouldRepositionScroll = false;
};

}  // namespace qs::zarnel
