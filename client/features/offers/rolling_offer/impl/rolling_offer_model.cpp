/*
 * Finds the rolling offer among the missions and turns its objectives into cards.
 * OnMissionsUpdated keeps the mission and copies its end time, id and logo URL. Cards are built on
 * request from that mission, the store's products and the uncollected rewards, so they are only as
 * fresh as those three.
 */
#include "client/features/offers/rolling_offer/impl/rolling_offer_model.h"

#include <algorithm>

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_display_type.h"
#include "client/features/missions/missions_model.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_store_model.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"

namespace qs::offers {
namespace {

constexpr std::string_view kRollingOfferFlag = "feature_rolling_offer";

// Takes the first product condition that holds a list, and skips null entries and other types.
// With no match the list is empty, for which GetStoreProduct returns null.
std::vector<std::string> ProductIdsOf(const missions::Objective& objective) {
  for (const auto& each : objective.Conditions) {
    if (!each || each->Type != api::shared::RequirementType::ProductIds) continue;
    if (const auto ids = std::dynamic_pointer_cast<api::shared::IEnumerableRequirement>(each)) return ids->Value;
  }
  return {};
}

}  // namespace

void RollingOfferModel::Initialize() {
  _missions.MissionsUpdatedPreprocess += {this, &RollingOfferModel::OnMissionsUpdated};
}

void RollingOfferModel::Reset() {
  _mission.reset();
  _endTime = {};
  _missionId = 0;
  _logoUrl.clear();
}

bool RollingOfferModel::IsRollingOfferEnabled() const {
  // The null check must come before the count. With the flag on, a mission of three objectives
  // passes and one of two does not.
  return _featureFlags.IsFeatureEnabled(kRollingOfferFlag) && _mission && _mission->Objectives.size() >= kMinimumCards;
}

void RollingOfferModel::OnMissionsUpdated() {
  const auto& all = _missions.AllMissions();
  const auto found = std::ranges::find_if(
      all, [](const auto& each) { return each->DisplayType == missions::MissionDisplayType::RollingOffer; });
  _mission = found == all.end() ? nullptr : *found;
  // Leaves the copied values of the last enabled offer in place. _mission has already been
  // replaced, so the cards follow the new state at once.
  if (!IsRollingOfferEnabled()) return;
  _endTime = EndOf(*_mission);
  _missionId = _mission->Id;
  _logoUrl = _mission->ImageUrl;
}

// A time limit that has not begun would be over after its full length from now.
DateTime RollingOfferModel::EndOf(const missions::Mission& mission) const {
  if (!mission.CompletionTimeEnabled) return mission.EndTime;
  // For a limit of two hours that has not begun, a call at 10:00 gives 12:00.
  return mission.CompletionEndTime.value_or(_serverTime.Time().Now() + mission.CompletionDuration);
}

RollingOfferCards RollingOfferModel::RollingOfferCardsData() const {
  RollingOfferCards cards;
  if (!_mission) return cards;
  for (const auto& each : _mission->Objectives) cards.push_back(MakeCard(*each));
  return cards;
}

std::shared_ptr<RollingOfferCardData> RollingOfferModel::MakeCard(const missions::Objective& objective) const {
  const auto card = std::make_shared<RollingOfferCardData>();
  card->Id = objective.InstanceId;
  card->IsPaid = objective.Type == missions::MissionObjectiveType::PaymentCount;
  card->State = IsClaimed(objective) ? RollingOfferCardState::Claimed : RollingOfferCardState::Locked;
  card->PaymentsDisabled = _store.IsPurchaseDisabled();
  if (!card->IsPaid) {
    card->Rewards = objective.Rewards;
  } else if ((card->StoreProduct = _store.GetStoreProduct(ProductIdsOf(objective)))) {
    // A paid card shows what the product awards, although IsClaimed still compares the objective's
    // own rewards.
    card->Rewards = rewards::AwardExtensions::GetBoughtRewards(card->StoreProduct->Server().Awards).ToVector();
  }
  return card;
}

// A completed objective's rewards wait until the player claims them.
bool RollingOfferModel::IsClaimed(const missions::Objective& objective) const {
  if (objective.Status != missions::MissionObjectiveStatusType::Completed) return false;
  // One waiting reward is enough to keep the card unclaimed: with rewards 5 and 6 and only 6 still
  // waiting, this returns false. A completed objective without rewards counts as claimed.
  return std::ranges::none_of(_uncollected.UncollectedRewards(), [&](const auto& waiting) {
    return waiting->Item &&
           std::ranges::any_of(objective.Rewards, [&](const auto& each) { return each->Id == waiting->Item->Id; });
  });
}

}  // namespace qs::offers
