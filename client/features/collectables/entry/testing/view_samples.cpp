/*
 * Registers example payloads for three of the cards' views while the program's statics are
 * initialised. The loading screen gets an empty payload, and the two reward popups share one list
 * of coins and a pack.
 */
#include "client/features/collectables/entry/ui/collectables_loading_screen_payload.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

using rewards::samples::Uncollected;
using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> CoinsAndAnOrb() {
  return views::Payload(rewards::UncollectedRewardList{Uncollected(rewards::samples::Coins(1000)),
                                                       Uncollected(rewards::samples::Pack("reward_pack_gold"))});
}

// The constant exists for its initialiser, which makes the Add calls run. They are chained with
// &&, so a false from one skips those after it.
const bool kEntryIsAdded =
    ViewSample::Add(ViewDefinitions::CollectablesLoading,
                    {.Payload = [] { return views::Payload(CollectablesLoadingScreenPayload()); }}) &&
    ViewSample::Add(ViewDefinitions::CollectablesGiftPopup, {.Payload = CoinsAndAnOrb}) &&
    ViewSample::Add(ViewDefinitions::CollectablesItemLevelUpgradeRewardsPopup, {.Payload = CoinsAndAnOrb});

}  // namespace
}  // namespace qs::collectables
