/*
 * Registers a sample payload for each of the two collect popups.
 */
#include "client/features/daily_spin/daily_supreme_spin_collected_reward.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::daily_spin {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

// One reward serves both: the coin popup reads the 1000 coins, the orb popup the gold pack. No
// wheel waits for it, so its callback is empty.
std::shared_ptr<views::IPayloadInjector> CoinsAndAnOrb() {
  const auto reward = std::make_shared<DailySupremeSpinCollectedReward>(1000, 0, Action([] {}));
  reward->ReturnBonusRewards = {rewards::samples::Pack("reward_pack_gold")};
  return views::Payload(reward);
}

// The constant exists for its initialiser, which does the registering.
const bool kAreAdded = ViewSample::Add(ViewDefinitions::DailySupremeSpinCollectPopup, {.Payload = CoinsAndAnOrb}) &&
                       ViewSample::Add(ViewDefinitions::DailySupremeSpinOrbCollectPopup, {.Payload = CoinsAndAnOrb});

}  // namespace
}  // namespace qs::daily_spin
