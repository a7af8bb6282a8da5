#pragma once

#include <array>
#include <memory>
#include <vector>

#include "api/payments/forward.h"
#include "api/shared/forward.h"

namespace qs::payments {
class UpsaleOffer;
}

namespace qs::store {

// What an offer can bring: some awards, each with several possible outcomes.
struct UpsaleAwards {
  using Award = std::shared_ptr<api::payments::IUpsaleAward>;

  // Without awards that the backend sent empty. The offer may be null.
  static std::vector<Award> Of(const payments::UpsaleOffer* offer);

  // The awards on the left, the middle and the right reel: the main one is in the middle, and a single other award is
  // on both sides. Null where the offer has no award.
  static std::array<Award, 3> OnReels(const payments::UpsaleOffer* offer, api::shared::AwardType mainType);

  // An award that cannot change has one outcome, itself.
  static std::vector<std::shared_ptr<api::payments::IEnhancement>> OutcomesOf(api::payments::IUpsaleAward& award);

  // The orbs that the offer can bring, each once.
  static std::vector<int> RewardPackIds(const payments::UpsaleOffer* offer);
};

}  // namespace qs::store
