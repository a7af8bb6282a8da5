/*
 * Declares the pager over the detail pages of one set. SetupView receives the shared
 * configuration, TurnPage takes a signed step, and ShowPage takes an index and a direction and
 * returns a task, so a change of page can outlast the call.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/features/collectables/reveal/ui/collectables_item_detail_view.h"
#include "client/gui/views/closable_view.h"
#include "engine/motion/clip_player.h"
#include "engine/ui/canvas_group.h"

namespace qs::collectables {

// The details of a set's cards, one page at a time. Its arrows lead on from the last card to the first, and back.
class CollectablesItemsDetailView final : public views::BaseClosableView {
 public:
  Event<const Item&> ItemUpgradeSeen;
  Event<> PrestigeUpgradeClicked;

  TemplateRef<CollectablesItemDetailView> ItemDetailViewTemplate{"_itemDetailViewTemplate"};
  Ref<Button> PrevButton{"_prevButton"};
  Ref<Button> NextButton{"_nextButton"};
  Ref<GameObject> ItemsContainer{"_itemsContainer"};
  Ref<ClipPlayer> PlatformHighlightAnimation{"_platformHighlightAnimation"};
  Ref<CanvasGroup> PlatformHighlightCanvasGroup{"_platformHighlightCanvasGroup"};
  Setting<std::string> InAnimation{"_inAnimation", "PlatformVFXContainer_In"};
  Setting<std::string> OutAnimation{"_outAnimation", "PlatformVFXContainer_Out"};

  void Initialize() override;
  // The configuration is shared but const, so the view can read the set and not change it.
  void SetupView(std::shared_ptr<const CollectablesItemsDetailViewConfiguration> set);

 private:
  void TurnPage(int step);
  Task<> ShowPage(int index, bool isForward);
  void EnableArrows(bool areEnabled);
  void UpdateHighlight();

  std::vector<Handle<CollectablesItemDetailView>> _pages;
  // Counts from 0, so a set of five cards has the pages 0 to 4.
  int _currentPage = 0;
};

}  // namespace qs::collectables
