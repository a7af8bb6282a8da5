/*
 * Ties the ways in which the game can fail, from opening and resuming it to playing a stage and
 * collecting the prize, to the keys of their catalogued errors.
 */
#pragma once

#include "client/core/errors/error.h"

namespace qs::golden_cases {

struct GoldenCasesError {
  static constexpr errors::CataloguedError OpenGoldenCasesError{"OPEN_GOLDEN_CASES_ERROR"};
  static constexpr errors::CataloguedError GoldenCasesFeatureTurnedOffError{"GOLDEN_CASES_FEATURE_TURNED_OFF_ERROR"};
  static constexpr errors::CataloguedError ResumeGoldenCasesError{"RESUME_GOLDEN_CASES_ERROR"};
  static constexpr errors::CataloguedError CollectRewardChaseCollectionError{"COLLECT_REWARD_CHASE_ERROR"};
  static constexpr errors::CataloguedError GoldenCasesRewardCollectionError{"COLLECT_GOLDEN_CASES_REWARD_ERROR"};
};

}  // namespace qs::golden_cases
