/*
 * Binds the profile statistics model to its interface in a composition step, a constant that no
 * other code needs to name.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/account/profile/impl/player_profile_stats_model.h"

namespace qs::account {
namespace {

const CompositionStep kPlayerProfileStatsStep("PlayerProfileStatsModel",
                                              BindModel<IPlayerProfileStatsModel, PlayerProfileStatsModel>);

}  // namespace
}  // namespace qs::account
