/*
 * Fills a tile for each reward of the week, then scrolls to the player's level and sets the bar
 * beneath the tiles. Configure turns a place in the list into a tile state, and ApplyData turns
 * that state into visible parts. Scroll position and progress are both computed from the width of
 * the tile template, so they depend on tiles of equal width placed side by side.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_weekly_rewards_view.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::zarnel {

using enum ZarnelStrikesWeeklyRewardTileState;

void ZarnelStrikesWeeklyRewardTile::ApplyData(const WeeklyReward& weeklyReward,
                                              ZarnelStrikesWeeklyRewardTileState state, bool isFinal) {
  // A null reward casts to null as well, so it ends in the same exception as a reward of another
  // type.
  const auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(weeklyReward.Reward);
  if (!pack || !pack->Value) throw InvalidCastException("A weekly reward of the strikes is no reward pack");
  const bool isPassed = state == Previous;
  Rarity->SetText(pack->Value->Name);
  Value->SetText(pack->Value->Description);
  Level->Translate(Level->TranslationKey, {weeklyReward.Level});
  Value->Owner().SetActive(!isPassed);
  UpgradedText->SetActive(isPassed);
  OrbsGroup->SetAlpha(isPassed ? 0.5f : 1);
  TextGroup->SetAlpha(isPassed ? 0.5f : 1);
  CompletedTick->SetActive(state == Current);
  CompletedFrame->SetActive(state == Current);
  LockedPanel->SetActive(state == Locked);
  Divider->SetActive(!isFinal);
  // Has to run before the jackpot part, whose scale for the first orb replaces the one set for a
  // single orb.
  ShowOrbs(pack->Value->AssetId, weeklyReward.OrbCount, !isPassed);

  const bool isJackpotCard = rewards::RewardExtensions::IsJackpotCardOrb(weeklyReward.Reward);
  JackpotCard->SetActive(isJackpotCard);
  OrbEffect->SetActive(isJackpotCard);
  if (!isJackpotCard || Orbs.empty()) return;
  RectTransform& orb = Orbs[0]->Rect();
  orb.SetLocalScale({JackpotOrbScale, JackpotOrbScale, 1});
  // The offset is added to the present position, so a second call on the same tile would shift the
  // orb again. Configure fills each new tile once.
  orb.SetLocalPosition(orb.LocalPosition() + Vector3(0, JackpotOrbOffset, 0));
}

void ZarnelStrikesWeeklyRewardTile::ShowOrbs(const std::string& assetId, int count, bool areLit) {
  // The tile cannot show more orbs than it has views: a count of 5 with three views lights three.
  const std::size_t shown = std::min(static_cast<std::size_t>(count), Orbs.size());
  for (std::size_t i = 0; i < Orbs.size(); ++i) {
    Orbs[i]->SetShown(i < shown);
    if (i < shown) Orbs[i]->SetReward(assetId, 1);
    if (i < Spotlights.size()) Spotlights[i]->SetActive(i < shown && areLit);
  }
  if (shown == 1) Orbs[0]->Rect().SetLocalScale({SingleOrbScale, SingleOrbScale, 1});
}

void ZarnelStrikesWeeklyRewardsView::Configure(const ZarnelStrikesData& data) {
  TotalDays->Translate(TotalDays->TranslationKey, {data.TotalDays});
  const int count = static_cast<int>(data.WeeklyRewards.size());
  int place = 0;
  for (const WeeklyReward& each : data.WeeklyRewards) {
    auto& tile = TileTemplate.Create(&TilesContainer->Owner());
    tile.Owner().SetActive(true);
    ++place;
    tile.ApplyData(each, TileStateOf(place, data.CurrentOrbLevel), place == count);
  }
  // Levels 0 and 1 both have no tile before them, and a level past the last is held at the number
  // of tiles.
  const int previousTiles = std::clamp(data.CurrentOrbLevel - 1, 0, count);
  ScrollTo(previousTiles, count);
  // Level 0 needs its own case, because ProgressAt would treat it like level 1 and fill the bar up
  // to the first tile.
  ProgressBar->SetProgress(data.CurrentOrbLevel == 0 ? 0 : ProgressAt(previousTiles, count));
}

// Brings the current tile to the middle, as far as the content allows.
void ZarnelStrikesWeeklyRewardsView::ScrollTo(int previousTiles, int tiles) {
  const float view = Scroll->View().Size().X;
  // The farthest scroll, at which the right edge of the content meets that of the view. It is
  // negative if the content is narrower than the view.
  const float end = LeftOffset + RightOffset + TileWidth() * static_cast<float>(tiles) - view;
  const float middle = (static_cast<float>(previousTiles) + 0.5f) * TileWidth() + LeftOffset - view / 2;
  RectTransform& content = *Scroll->Content;
  const Vector3 position = content.LocalPosition();
  // The content moves left, hence the minus. The lower bound is applied last, so short content
  // stays at 0. With tiles of 200, offsets of 500 and 100, a view of 1000 and seven tiles, the end
  // is 1000: two previous tiles give -500, and six would give 1300 but stop at -1000.
  content.SetLocalPosition({-std::max(std::min(middle, end), 0.0f), position.Y, position.Z});
}

float ZarnelStrikesWeeklyRewardsView::ProgressAt(int previousTiles, int tiles) const {
  const float way = TileWidth() * static_cast<float>(std::max(tiles - 1, 0));
  // The part of the bar before the first tile's mark. With an offset of 100, a cap of 36 and five
  // tiles of 200, it is 100 / 936, about 0.107; level 3 then stands at 0.107 + 0.893 * 0.5, about
  // 0.553.
  const float start = InitialProgressOffset / (EndCapWidth + InitialProgressOffset + way);
  return start + (1 - start) * ProgressOfLevels(previousTiles + 1, static_cast<std::size_t>(tiles));
}

}  // namespace qs::zarnel
