/*
 * Registers a sample of the shop and one of its odds popup while static variables are initialised,
 * each with a function that makes its payload.
 */
#include <string>

#include "client/features/rewards/reward_types.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::piggybank {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> FromNowhere() { return views::Payload(std::string()); }
std::shared_ptr<views::IPayloadInjector> OneOrb() {
  return views::Payload(rewards::RewardSeq{rewards::samples::Pack("reward_pack_gold")});
}

// The second sample is added only if adding the first returns true.
const bool kShopIsAdded = ViewSample::Add(ViewDefinitions::PiggyBankShopPopup, {.Payload = FromNowhere}) &&
                          ViewSample::Add(ViewDefinitions::PiggyBankBonusOddsInfoPopup, {.Payload = OneOrb});

}  // namespace
}  // namespace qs::piggybank
