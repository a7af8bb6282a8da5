/*
 * Registers sample content for two reward popups, so that they can be opened without a backend.
 */
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::rewards {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> CoinsAndAnOrb() {
  return views::Payload(UncollectedRewardList{samples::Uncollected(samples::Coins(1000)),
                                              samples::Uncollected(samples::Pack("reward_pack_gold"))});
}

// The initialiser of this constant does the registration before main or when the library loads.
// The payload function is passed without being called.
const bool kAreAdded = ViewSample::Add(ViewDefinitions::UncollectedAdsRewards, {.Payload = CoinsAndAnOrb}) &&
                       ViewSample::Add(ViewDefinitions::UncollectedPersistenceRewards, {.Payload = CoinsAndAnOrb});

}  // namespace
}  // namespace qs::rewards
