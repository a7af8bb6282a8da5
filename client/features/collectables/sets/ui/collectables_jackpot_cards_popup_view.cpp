/*
 * Fills the jackpot popup: first the letters, then the rewards, the leaderboard and the letter
 * images. Reports from the single letters are passed on to the presenter. Which reward texts and
 * containers appear depends on whether the set is complete, whether the player won the jackpot and
 * how many jackpots are left.
 */
#include "client/features/collectables/sets/ui/collectables_jackpot_cards_popup_view.h"

#include <algorithm>

#include "api/collectables/records.h"
#include "base/log/log.h"
#include "client/core/localisation/localization_manager.h"
#include "client/features/collectables/cards/jackpot_letters_view_helper.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/domain/set.h"

namespace qs::collectables {

void CollectablesJackpotCardsPopupView::Initialize() {
  BackButton->Clicked += {this, [this] { BackButtonClicked(); }};
}

void CollectablesJackpotCardsPopupView::SetupView(const Set& jackpotSet, const std::vector<JackpotCard>& cards,
                                                  const CollectablesJackpotLeaderboard& leaderboard) {
  // The smaller count wins: of 6 letters for 5 views the last is left out, and with 4 letters the
  // fifth view is not touched.
  if (cards.size() > Cards.size()) Log::Warn(this, "Jackpot Item configured Exceeded Jackpot Views available.");
  for (std::size_t i = 0; i < std::min(cards.size(), Cards.size()); ++i) {
    // Attached first, because the card raises this event within its own SetupView.
    Cards[i]->HasSeenItemUpgrade += {this, [this](const Item& letter) { SetItemUpgradeRequest(letter); }};
    Cards[i]->SetupView(cards[i].Letter, cards[i].ShouldShowUpgrade);
  }
  // The letters are already in place here; rewards, leaderboard and letter images are skipped.
  if (!jackpotSet.SpecialReward().IsAvailable()) {
    return Log::Warn(this, "Jackpot Set Special Reward Unavailable. Please check source");
  }
  ShowRewards(jackpotSet.SpecialReward(), CollectablesExtensions::AreAllItemsShown(jackpotSet));
  Leaderboard->SetupView(leaderboard);
  JackpotLettersViewHelper::SetupJackpotLetters(_assets, JackpotLetters);
  JackpotLettersViewHelper::SetupJackpotLetters(_assets, DisabledJackpotLetters);
}

void CollectablesJackpotCardsPopupView::ShowRewards(const SpecialReward& reward, bool isCompleted) {
  // Never below zero: a limit of 5 with 7 winners gives 0, not -2.
  const int left = std::max(0, reward.PlayerLimit() - reward.PlayersCollected());
  const auto limited = reward.LimitedRewardsInfo();
  const auto consolation = reward.ConsolationRewardsInfo();
  const bool hasWonJackpot = limited && limited->Collected;

  RemainingJackpots->SetText(_texts.Translate("VIEW:COLLECTABLESJACKPOTCARDS_DESCRIPTION_0", left));
  if (limited) JackpotReward->ConfigureWithTotalAmount(rewards::RewardSeq(limited->Rewards), nullptr, nullptr);
  PlatformHighlight->SetActive(isCompleted);

  // A complete set shows the consolation unless the jackpot was won. An incomplete one shows it
  // when no jackpot is left: with 3 left it is hidden, with 0 it appears.
  const bool showsConsolation = isCompleted ? !hasWonJackpot : left == 0;
  ConsolationContainer->SetActive(showsConsolation);
  if (showsConsolation) {
    // The label below is set even if there is no consolation to configure.
    if (consolation) {
      ConsolationReward->ConfigureWithTotalAmount(rewards::RewardSeq(consolation->Rewards), nullptr, nullptr);
    }
    ConsolationLabel->SetText(_texts.Translate("VIEW:COLLECTABLESJACKPOTCARDS_DESCRIPTION_1") + ":");
  }

  ClaimedContainer->SetActive(isCompleted);
  // Set in either case, but it matters only while its container is active.
  ClaimedText->SetText(_texts.Translate(hasWonJackpot ? "VIEW:COLLECTABLESJACKPOTCARDS_FOOTER_DESCRIPTION_0"
                                                      : "VIEW:COLLECTABLESJACKPOTCARDS_FOOTER_DESCRIPTION_1"));
}

}  // namespace qs::collectables
