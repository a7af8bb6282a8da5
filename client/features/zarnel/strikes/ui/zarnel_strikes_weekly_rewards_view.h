/*
 * Declares the screen that lists the week's orb levels as a scrolling row of tiles above a
 * progress bar. Configure creates the tiles and places the scroll and the bar in one go, while the
 * countdown is set separately and can be refreshed without touching them. The layout settings have
 * to match the scene, since the positions are calculated from them and not measured.
 */
#pragma once

#include "client/features/zarnel/strikes/ui/zarnel_strikes_widgets.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/scroll_view.h"

namespace qs::zarnel {

// The orbs of a level, with their name.
class ZarnelStrikesWeeklyRewardTile final : public Component {
 public:
  // Takes the pack's description, while Rarity takes its name. It is hidden on a passed level,
  // where UpgradedText appears.
  Ref<Text> Value{"_valueText"};
  Ref<Text> Rarity{"_rarityText"};
  Ref<GameObject> CompletedTick{"_completedTick"};
  Ref<GameObject> Divider{"_progressBarDivider"};
  Ref<GameObject> CompletedFrame{"_completedFrame"};
  Ref<GameObject> LockedPanel{"_lockedPanel"};
  Ref<CanvasGroup> OrbsGroup{"_rewardPackCanvasGroup"};
  Ref<CanvasGroup> TextGroup{"_textCanvasGroup"};
  Ref<GameObject> UpgradedText{"_upgradedText"};
  Ref<widgets::Localizable> Level{"_levelText"};  // its key has a placeholder
  // Applies when a single orb is visible. On a jackpot tile JackpotOrbScale replaces it for the
  // first orb.
  Setting<float> SingleOrbScale{"_singleOrbScale", 1};
  Setting<float> JackpotOrbScale{"_jackpotOrbScale", 1};
  Setting<float> JackpotOrbOffset{"_jackpotOrbOffset"};
  Ref<GameObject> JackpotCard{"_jackpotCard"};
  Ref<GameObject> OrbEffect{"_orbEffect"};
  // Their number is the most orbs a tile can show.
  RefList<rewards::RewardPackView> Orbs{"_orbViews"};
  RefList<GameObject> Spotlights{"_orbSpotlights"};  // one for each orb

  void ApplyData(const WeeklyReward& weeklyReward, ZarnelStrikesWeeklyRewardTileState state, bool isFinal);

 private:
  void ShowOrbs(const std::string& assetId, int count, bool areLit);
};

// All orb levels of the week. It opens at the player's own.
class ZarnelStrikesWeeklyRewardsView final : public views::BaseClosableView {
 public:
  Ref<RectTransform> TilesContainer{"_tilesContainer"};
  TemplateRef<ZarnelStrikesWeeklyRewardTile> TileTemplate{"_tileTemplate"};
  Ref<widgets::Localizable> TotalDays{"_totalDaysText"};  // its key has a placeholder
  Ref<widgets::BaseDisplayTimer> WeekTimer{"_weekTimer"};
  Ref<ScrollView> Scroll{"_scrollView"};
  Ref<widgets::BaseProgressBar> ProgressBar{"_progressBar"};
  // All in the units of the scroll view's content.
  Setting<float> InitialProgressOffset{"_initialProgressOffset", 100};
  // Counts toward the bar's full length, so a larger cap lowers the share that lies before the
  // first tile.
  Setting<float> EndCapWidth{"_endCapWidth", 36};
  Setting<float> LeftOffset{"_leftOffset", 500};
  Setting<float> RightOffset{"_rightOffset", 100};

  // Adds tiles and removes none, so it is to be called once for a view.
  void Configure(const ZarnelStrikesData& data);
  void SetTimeToZarnelStrikesWeekEnd(TimeSpan time) { WeekTimer->SetTime(time); }

 private:
  // Takes the number of tiles before the current one, not the level.
  void ScrollTo(int previousTiles, int tiles);
  float ProgressAt(int previousTiles, int tiles) const;
  // Measured on the template itself, so the width is known even when the week has no tiles.
  float TileWidth() const { return TileTemplate.Original().Rect().Size().X; }
};

}  // namespace qs::zarnel
