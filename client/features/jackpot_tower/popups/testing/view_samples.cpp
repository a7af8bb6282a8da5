#include "api/reward_tower/records.h"
#include "api/shared/records.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_payloads.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::jackpot_tower {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> FinishedLoad() {
  const auto loading = Make<TaskReference<>>();
  loading->CancellationTokenSource.emplace();
  loading->Task = Task<>::FromResult();
  return views::Payload(JackpotTowerLoadingScreenPayload{loading, ""});
}

std::shared_ptr<views::IPayloadInjector> SomeCoins() {
  return views::Payload(JackpotTowerClaimRewardsPayload{{rewards::samples::Coins(100)}, {}});
}

const bool kPopupsAreAdded =
    ViewSample::Add(ViewDefinitions::JackpotTowerLoadingScreen, {.Payload = FinishedLoad}) &&
    ViewSample::Add(ViewDefinitions::JackpotTowerClaimRewardsPopup, {.Payload = SomeCoins}) &&
    ViewSample::Add(ViewDefinitions::JackpotTowerClaimRewardsWithExitPopup, {.Payload = SomeCoins}) &&
    ViewSample::Add(ViewDefinitions::JackpotTowerExpiredRewardsPopup, {.Payload = SomeCoins});

}  // namespace
}  // namespace qs::jackpot_tower
