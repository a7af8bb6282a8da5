/*
 * Fills the frenzy tutorial with the duration of the ticket and the increase in rewards that it
 * brings. The increase is taken from the first uncollected activation reward whose allocated item
 * is a frenzy multiplier; rewards of another kind or without a value are passed over.
 */
#include "client/features/zarnel/tiers/ui/frenzy_tutorial_presenter.h"

#include "api/shared/records.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/percentage_utils.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"

namespace qs::zarnel {
namespace {

// A text, not a key: only the monitoring sees it.
constexpr errors::CataloguedError kNoFrenzyItemError{"Frenzy Multiplier Allocated Item is not configured"};

}  // namespace

void FrenzyTutorialPresenter::Initialize() { View().Setup(_frenzyModel.FrenzyTicketDuration(), GetRewardsIncrease()); }

std::string FrenzyTutorialPresenter::GetRewardsIncrease() {
  for (const auto& each : _frenzyModel.GetFrenzyActivationUncollectedRewards()) {
    const auto reward = std::dynamic_pointer_cast<api::shared::IAllocatedItemReward>(each->Item);
    if (!reward || !reward->Value) continue;
    if (!rewards::RewardExtensions::CheckAllocatedItemNameIdentifier(*reward->Value, "frenzy_multiplier", true))
      continue;
    // A missing number counts as 1, which means no increase. A multiplier of 3 gives an increase
    // of 3 - 1 = 2.
    const float multiplier = static_cast<float>(reward->Value->Value.value_or(1));
    return utils::FloatExtensions::AsPercentage(multiplier - 1);
  }
  // The tutorial still opens without such an item, with an increase of 0.
  _errorReporter.ReportNewRelicHandledException(kNoFrenzyItemError(), errors::ErrorSeverity::Silent);
  return utils::FloatExtensions::AsPercentage(0);
}

}  // namespace qs::zarnel
