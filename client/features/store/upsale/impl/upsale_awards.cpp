/*
 * Derives from an offer what the popup needs: the usable awards, their places on the reels, the
 * possible outcomes of each, and the ids of the reward packs among them. The functions that take
 * an offer go through Of, which drops empty entries, so they can dereference an award unchecked.
 * They work on copies and leave the offer as it was.
 */
#include "client/features/store/upsale/impl/upsale_awards.h"

#include <algorithm>

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/upsale/enhanced_award_extension.h"

namespace qs::store {

using api::payments::EnhancementType;
using api::payments::IEnhancement;
using api::shared::AwardType;

std::vector<UpsaleAwards::Award> UpsaleAwards::Of(const payments::UpsaleOffer* offer) {
  if (!offer) return {};
  // This must be a copy, because the erasure below would otherwise change the offer.
  auto awards = offer->Offer().UpsaleAwards;
  std::erase_if(awards, [](const Award& each) { return !each || !each->Award; });
  return awards;
}

std::array<UpsaleAwards::Award, 3> UpsaleAwards::OnReels(const payments::UpsaleOffer* offer, AwardType mainType) {
  std::array<Award, 3> reels;
  auto& [left, middle, right] = reels;
  for (const Award& each : Of(offer)) {
    if (each->Award->Type != mainType) {
      // The left reel keeps the first secondary award and the right one takes the last. A single
      // award thus fills both sides, and of A, B and C the sides show A and C.
      if (!left) left = each;
      right = each;
    } else if (!middle) {
      middle = each;
    }
  }
  return reels;
}

std::vector<std::shared_ptr<IEnhancement>> UpsaleAwards::OutcomesOf(api::payments::IUpsaleAward& award) {
  auto outcomes = award.PossibleEnhancements;
  std::erase(outcomes, nullptr);
  if (outcomes.empty()) {
    // Callers can count on at least one outcome; this one is certain and leads to the award
    // itself.
    outcomes.push_back(std::make_shared<IEnhancement>(
        api::payments::Enhancement{.Type = EnhancementType::Nothing, .Probability = 1, .Award = award.Award}));
  }
  return outcomes;
}

std::vector<int> UpsaleAwards::RewardPackIds(const payments::UpsaleOffer* offer) {
  std::vector<int> ids;
  const auto add = [&ids](const std::shared_ptr<api::shared::IAward>& award) {
    if (!award || award->Type != AwardType::RewardPack) return;
    const int id = EnhancedAwardExtension::GetRewardPackId(award);
    // Keeps the order of first appearance: packs 1, 5 and 1 give {1, 5}.
    if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
  };
  for (const Award& each : Of(offer)) {
    add(each->Award);
    for (const auto& outcome : OutcomesOf(*each)) {
      if (outcome->Type != EnhancementType::Nothing) add(outcome->Award);
    }
  }
  return ids;
}

}  // namespace qs::store
