#pragma once

#include <map>
#include <memory>
#include <string>

#include "client/features/starscapes/ranks/ui/rank_view_asset_id_map.h"
#include "client/features/starscapes/ranks/ui/starscapes_rank_view.h"
#include "client/gui/views/closable_view.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/scroll_view.h"

namespace qs::starscapes {

// The heights in the list of ranks. Only the current rank has a height of its own.
struct RankListLayout {
  float RowHeight = 0;
  float CurrentRowHeight = 0;
  float ViewportHeight = 0;
  int Rows = 0;
};
// How far the list moves up so that the current rank is in the middle, as far as there are rows around it.
float ScrollOffsetToRank(int currentLevel, const RankListLayout& layout);

// All ranks except the last, each with the rewards for reaching the next one.
class StarscapesRanksView final : public views::BaseClosableView {
 public:
  // Without a battle pass, there are no ranks.
  void Configure(const std::shared_ptr<seasons::BattlePass>& pass, const rewards::UncollectedRewardSeq& uncollected);
  // The last rank has no row, and thus no badge.
  void SetBadge(int level, const TemplateRef<GameObject>& badge);
  std::string GetMappedRankAssetId(const std::string& battlePassAssetId) const {
    return _rankViewAssetIdMap->GetAssetId(battlePassAssetId);
  }

 private:
  void CreateRankViews(const seasons::BattlePass& pass);
  void SetRewards(const seasons::BattlePass& pass, const rewards::UncollectedRewardSeq& uncollected);
  void ScrollToCurrentRank(int currentLevel);
  void SetButtonsInteractable(bool isInteractable);

  Asset<RankViewAssetIdMap> _rankViewAssetIdMap{"_rankViewAssetIdMap"};
  TemplateRef<StarscapesRankView> _rankViewTemplate{"_rankViewTemplate"};
  TemplateRef<StarscapesRankView> _currentRankViewTemplate{"_currentRankViewTemplate"};
  Ref<RectTransform> _viewContentTransform{"_viewContentTransform"};
  Ref<GameObject> _mainPanel{"_mainPanel"};
  Ref<GameObject> _progressSpinnerContainer{"_progressSpinnerContainer"};
  Ref<ScrollView> _scrollRect{"_scrollRect"};

  std::map<int, Handle<StarscapesRankView>> _rankViews;  // by level
};

}  // namespace qs::starscapes
