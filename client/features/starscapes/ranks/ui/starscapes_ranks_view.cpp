/*
 * Builds the list of ranks from a battle pass, hands each row its rewards and scrolls to the
 * player's rank. Rows are found by their level in _rankViews, so they must be created before
 * rewards, badges or the scroll position can be set. The rows report the start and the end of a
 * claim by events, and the list answers by switching its buttons off and on together.
 */
#include "client/features/starscapes/ranks/ui/starscapes_ranks_view.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/features/seasons/battle_passes/battle_pass.h"

namespace qs::starscapes {

// With rows of 100, a current row of 200, a viewport of 500 and 10 rows, level 5 gives 100 + 400 -
// 250 = 250. Level 1 gives -150, which becomes 0, and level 10 gives 750, which is cut to the
// limit of 200 + 900 - 500 = 600.
float ScrollOffsetToRank(int currentLevel, const RankListLayout& layout) {
  const auto rowsAbove = static_cast<float>(currentLevel - 1);
  const auto otherRows = static_cast<float>(layout.Rows - 1);
  const float target = layout.CurrentRowHeight / 2 + layout.RowHeight * rowsAbove - layout.ViewportHeight / 2;
  const float limit = layout.CurrentRowHeight + layout.RowHeight * otherRows - layout.ViewportHeight;
  return target < 0 ? 0 : std::min(target, limit);
}

void StarscapesRanksView::Configure(const std::shared_ptr<seasons::BattlePass>& pass,
                                    const rewards::UncollectedRewardSeq& uncollected) {
  _progressSpinnerContainer->SetActive(false);
  _mainPanel->SetActive(true);
  if (!pass) return Log::Warn(this, "No Starscapes Battle Pass found.");
  CreateRankViews(*pass);
  SetRewards(*pass, uncollected);
  ScrollToCurrentRank(pass->CurrentLevel);
}

void StarscapesRanksView::CreateRankViews(const seasons::BattlePass& pass) {
  // Written as i + 1 < size because size() - 1 would wrap around to a huge number for a pass
  // without levels.
  for (std::size_t i = 0; i + 1 < pass.Levels.size(); ++i) {
    const auto& level = *pass.Levels[i];
    const auto& original = level.Level == pass.CurrentLevel ? _currentRankViewTemplate : _rankViewTemplate;
    StarscapesRankView& row = original.Create(&_viewContentTransform->Owner());
    row.ApplyBattlePassLevelData(level, *pass.Levels[i + 1], pass);
    _rankViews[level.Level] = &row;
    row.ClaimButtonClicked += {this, [this] { SetButtonsInteractable(false); }};
    row.ClaimRewardsCompleted += {this, [this] { SetButtonsInteractable(true); }};
    AddSubView(row);
  }
}

void StarscapesRanksView::SetBadge(int level, const TemplateRef<GameObject>& badge) {
  if (const auto row = _rankViews.find(level); row != _rankViews.end()) row->second->SetBadgeAsset(badge);
}

void StarscapesRanksView::SetRewards(const seasons::BattlePass& pass,
                                     const rewards::UncollectedRewardSeq& uncollected) {
  for (const auto& tier : pass.Tiers) {
    for (const auto& reached : tier->LevelRewards) {
      // The rewards for reaching level 4 stand on the row of level 3. Rewards whose level has no
      // row before it, such as those of the first level, are passed over.
      const auto row = _rankViews.find(reached->Level - 1);
      if (row == _rankViews.end()) continue;
      const auto waiting = uncollected.Where([&](const auto& each) {
        return each->Item &&
               std::ranges::count(reached->Rewards, each->Item->Id, [](const auto& one) { return one->Id; }) > 0;
      });
      row->second->SetRewards(reached->Rewards);
      row->second->SetUncollectedRewards(waiting.ToVector());
    }
  }
}

void StarscapesRanksView::ScrollToCurrentRank(int currentLevel) {
  RectTransform& content = *_scrollRect->Content;
  Vector3 position = content.LocalPosition();
  // The heights come from the templates, not from the rows just created. The offset is added to
  // the present position, so a second call would scroll further.
  position.Y +=
      ScrollOffsetToRank(currentLevel, {.RowHeight = _rankViewTemplate.Original().Rect().Size().Y,
                                        .CurrentRowHeight = _currentRankViewTemplate.Original().Rect().Size().Y,
                                        .ViewportHeight = _scrollRect->View().Size().Y,
                                        .Rows = static_cast<int>(_rankViews.size())});
  content.SetLocalPosition(position);
}

void StarscapesRanksView::SetButtonsInteractable(bool isInteractable) {
  // The ranks presenter asks this button before it goes back, so the back button is blocked along
  // with it.
  CloseButton->Interactable = isInteractable;
  for (const auto& each : _rankViews) each.second->SetClaimButtonInteractable(isInteractable);
}

}  // namespace qs::starscapes
