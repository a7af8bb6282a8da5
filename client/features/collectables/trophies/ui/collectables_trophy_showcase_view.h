/*
 * Declares the showcase of a single season, whose pages are created from one template and kept in
 * a list for turning.
 */
#pragma once

#include <vector>

#include "base/container.h"
#include "client/features/collectables/trophies/ui/collectables_trophies_showcase_item_view.h"
#include "client/gui/views/closable_view.h"
#include "engine/motion/clip_player.h"
#include "engine/ui/canvas_group.h"

namespace qs::collectables {

struct SeasonTrophiesData;

// The trophies of a season, one at a time.
class CollectablesTrophyShowcaseView final : public views::BaseClosableView {
 public:
  Ref<GameObject> SeasonLogoContainer{"_seasonLogoContainer"};
  Ref<widgets::Localizable> SeasonTitle{"_seasonTitleText"};
  TemplateRef<CollectablesTrophiesShowcaseItemView> ItemTemplate{"_showcaseItemTemplate"};
  Ref<Button> PreviousButton{"_previousButton"};
  Ref<Button> NextButton{"_nextButton"};
  Ref<GameObject> ItemsContainer{"_itemsContainer"};
  Ref<ClipPlayer> HighlightAnimation{"_platformHighlightAnimation"};
  Ref<CanvasGroup> HighlightGroup{"_platformHighlightCanvasGroup"};

  void Initialize() override;

  void SetupView(const SeasonTrophiesData& season, const TrophyData& selected);

 private:
  Task<> Turn(bool isNext);
  void SetArrowsEnabled(bool areEnabled);
  void HighlightPlatform();

  // In the order of the season's trophies. SetupView appends to the list and does not clear it, so
  // it is meant to be called once per view.
  std::vector<Handle<CollectablesTrophiesShowcaseItemView>> _items;
  // Index of the page on show. During a turn it names the old page until both animations have
  // ended.
  std::size_t _current = 0;

  ICollectablesViewAssetsManager& _pictures = Inject<ICollectablesViewAssetsManager>();
};

}  // namespace qs::collectables
