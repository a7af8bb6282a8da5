/*
 * Registers sample payloads for three views during static initialisation, through the views'
 * sample registry. The two reward popups share one factory, which builds coins and a gold pack,
 * while the main view gets the plain text "Lobby".
 */
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> CoinsAndAnOrb() {
  return views::Payload(rewards::UncollectedRewardList{
      rewards::samples::Uncollected(rewards::samples::Coins()),
      rewards::samples::Uncollected(rewards::samples::Pack("reward_pack_gold")),
  });
}

// The && chain stops at the first Add that returns false, and the samples after it are then not
// registered.
const bool kStrikesAreAdded =
    ViewSample::Add(ViewDefinitions::ZarnelStrikesView, {.Payload = [] { return views::Payload("Lobby"); }}) &&
    ViewSample::Add(ViewDefinitions::ZarnelStrikesFinalOrbPopup, {.Payload = CoinsAndAnOrb}) &&
    ViewSample::Add(ViewDefinitions::ZarnelStrikesDailyRewardsCollectionPopup, {.Payload = CoinsAndAnOrb});

}  // namespace
}  // namespace qs::zarnel
