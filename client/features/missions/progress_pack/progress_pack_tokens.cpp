/*
 * Collects the numeric token ids from an objective's rewards, in reward order. An id that does not
 * parse stays in the list as 0.
 */
#include "client/features/missions/progress_pack/progress_pack_tokens.h"

#include "api/shared/records.h"
#include "base/parse_number.h"
#include "client/features/missions/mission.h"

namespace qs::missions {

std::int64_t ProgressPackTokens::IdOf(const api::shared::IAllocatedItem& token) {
  return TryParseNumber<std::int64_t>(token.GetAllocatedItemId()).value_or(0);
}

std::vector<std::int64_t> ProgressPackTokens::IdsOf(const Objective& objective) {
  std::vector<std::int64_t> ids;
  for (const auto& reward : objective.Rewards) {
    const auto token = std::dynamic_pointer_cast<api::shared::IAllocatedItemReward>(reward);
    // Other kinds of reward and allocated rewards without a value are skipped, so the list may be
    // empty.
    if (token && token->Value) ids.push_back(IdOf(*token->Value));
  }
  return ids;
}

}  // namespace qs::missions
