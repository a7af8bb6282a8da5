/*
 * Fills the prize panels: cards for the top players, rows for the lower rewards, and two buttons
 * that switch between them. PopulateTopUsers hands the cards and rows their rewards, with markers
 * that show whether they belong to the player. The first rewards in the list, as many as there are
 * cards, are left out of the rows.
 */
#include "client/features/seasons/leaderboard/leaderboard_prizes_view.h"

#include <algorithm>

#include "client/core/assets/texture_download_model.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/seasons/tournaments/leaderboard_extensions.h"

namespace qs::seasons {
namespace {

// FromPlace is exclusive and ToPlace inclusive: with 3 and 10, places 4 to 10 are covered and 3 is
// not.
bool Covers(const LeaderboardReward& reward, int place) { return reward.FromPlace < place && place <= reward.ToPlace; }

void SwitchMarkers(const RefList<GameObject>& ifYou, const RefList<GameObject>& ifNotYou, bool isYou) {
  for (const auto& each : ifYou) each->SetActive(isYou);
  for (const auto& each : ifNotYou) each->SetActive(!isYou);
}

// Null if there is none. The player may have just changed his own picture, so that is loaded afresh.
std::shared_ptr<assets::ICachedTexture> GetPicture(const std::string& url, bool isYou) {
  if (url.empty()) return nullptr;
  auto& pictures = *utils::ApplicationFacade::Instance().TextureDownloadModel;
  return isYou ? pictures.GetFreshCachedTexture(url) : pictures.GetCachedTexture(url);
}

}  // namespace

// The first match wins, and null means none. The pointer goes into rewards, so it must not outlive
// them.
const LeaderboardReward* FindReward(const LeaderboardRewards& rewards, int place) {
  const auto found = std::ranges::find_if(rewards, [place](const auto& each) { return Covers(each, place); });
  return found == rewards.end() ? nullptr : &*found;
}

void LeaderboardRewardBaseView::ShowCoins(const LeaderboardReward* reward, bool isYou) {
  // A null reward shows as 0 coins.
  CoinReward->SetText(utils::CurrencyFormatUtil::Format(reward ? reward->CoinAmount : 0, true));
  SwitchMarkers(CurrentUserMarkers, NotCurrentUserMarkers, isYou);
}

void LeaderboardTopRewardView::SetData(const LeaderboardUser& user, const LeaderboardReward* reward, bool isYou) {
  SocialImage->SetCachedTexture(GetPicture(user.PictureUrl, isYou));
  ShowCoins(reward, isYou);
}

void LeaderboardRewardView::SetData(const LeaderboardReward& reward, bool isYou) {
  TierName->SetText(reward.DisplayName);
  ShowCoins(&reward, isYou);
}

void LeaderboardPrizesView::Init() {
  Top3Button->Clicked += {this, &LeaderboardPrizesView::ShowTop3};
  Top10000Button->Clicked += {this, &LeaderboardPrizesView::ShowTop10000};
  // Sets a definite start state, with one panel on and the other off.
  ShowTop3();
}

void LeaderboardPrizesView::PopulateTopUsers(const LeaderboardUsers& topUsers, const LeaderboardRewards& rewards,
                                             const LeaderboardUser& you) {
  bool isYoursOnTop = false, isYoursBelow = false;
  const std::size_t cards = Top3Rewards.size();
  const auto* const own = LeaderboardExtensions::FindOwn(topUsers, you);
  // Stops at the smaller of the two counts, so neither list is read past its end.
  for (std::size_t i = 0; i < std::min(cards, topUsers.size()); ++i) {
    const LeaderboardUser& user = topUsers[i];
    // Compares addresses, which needs user to be a reference into topUsers and not a copy.
    const bool isYou = &user == own;
    Top3Rewards[i]->SetData(user, FindReward(rewards, user.Place), isYou);
    isYoursOnTop |= isYou;
  }
  for (std::size_t i = 0; i < Top10000Rewards.size(); ++i) {
    // With 3 cards and 5 rewards, rows 0 and 1 show rewards 3 and 4, and further rows are hidden.
    // Adding avoids rewards.size() - cards, which would wrap round if there were fewer rewards
    // than cards.
    const bool isShown = i + cards < rewards.size();
    Top10000Rewards[i]->Owner().SetActive(isShown);
    if (!isShown) continue;
    const LeaderboardReward& reward = rewards[i + cards];
    const bool isYours = Covers(reward, you.Place);
    Top10000Rewards[i]->SetData(reward, isYours);
    isYoursBelow |= isYours;
  }
  // The lower list wins if the player is found in both, so at most one of the buttons is marked as
  // his.
  SwitchMarkers(Top3ButtonCurrentUserMarkers, Top3ButtonNotCurrentUserMarkers, isYoursOnTop && !isYoursBelow);
  SwitchMarkers(Top10000ButtonCurrentUserMarkers, Top10000ButtonNotCurrentUserMarkers, isYoursBelow);
}

void LeaderboardPrizesView::ShowTop3() {
  Top3Panel->SetActive(true);
  Top10000Panel->SetActive(false);
}

void LeaderboardPrizesView::ShowTop10000() {
  Top3Panel->SetActive(false);
  Top10000Panel->SetActive(true);
}

}  // namespace qs::seasons
