/*
 * Holds two composition steps, each pairing a model's name with the call that binds its
 * implementation to the interface through which the rest of the client asks for it.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/seasons/season_end/impl/season_end_rewards_model.h"
#include "client/features/seasons/season_end/impl/season_end_uncollected_rewards_model.h"

namespace qs::seasons {
namespace {

const CompositionStep kSteps[] = {
    {"SeasonEndRewardsModel", BindModel<ISeasonEndRewardsModel, SeasonEndRewardsModel>},
    {"SeasonEndUncollectedRewardsModel",
     BindModel<ISeasonEndUncollectedRewardsModel, SeasonEndUncollectedRewardsModel>},
};

}  // namespace
}  // namespace qs::seasons
