#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/seasons/challenges/impl/seasonal_challenges_model.h"

namespace qs::seasons {
namespace {

const CompositionStep kStep("SeasonalChallengesModel", BindModel<ISeasonalChallengesModel, SeasonalChallengesModel>);

}  // namespace
}  // namespace qs::seasons
