/*
 * Supplies sample data for two popups about the rewards of a past season: 1000 coins already
 * credited for "Spring", and 1000 coins still to be collected.
 */
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/seasons/turnover/season_change_uncollected_rewards.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {
namespace {

using rewards::samples::Coins;
using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> CreditedCoins() {
  return views::Payload(SeasonChangeUncollectedRewardsViewModel{.SeasonName = "Spring", .Rewards = {Coins(1000)}});
}

std::shared_ptr<views::IPayloadInjector> CoinsToCollect() {
  return views::Payload(
      SeasonChangeUncollectedRewardsViewModel{.UncollectedRewards = {rewards::samples::Uncollected(Coins(1000))}});
}

// The samples are added while this constant is initialised. The functions are passed uncalled, and
// the second sample is added only if the first call returns true.
const bool kLeftRewardsAreAdded =
    ViewSample::Add(ViewDefinitions::SeasonChangeUncollectedRewardsPopup, {.Payload = CreditedCoins}) &&
    ViewSample::Add(ViewDefinitions::AsyncSeasonChangeUncollectedRewardsPopup, {.Payload = CoinsToCollect});

}  // namespace
}  // namespace qs::seasons
