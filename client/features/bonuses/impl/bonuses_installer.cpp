/*
 * Registers the bonus feature with the client: its API and services, a status refresh for catching
 * up, and the popup handlers. The tables hold names and functions to run later, so no request is
 * sent from here until the catch-up step runs.
 */
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/bonuses/impl/bonus_handlers.h"
#include "client/features/bonuses/impl/bonus_model.h"
#include "client/features/bonuses/impl/bonus_service.h"
#include "client/features/bonuses/impl/hold_and_spin_limit_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::bonuses {
namespace {

using api::bonuses::IManualOtherBonus;
using api::bonuses::IManualVipDiscretionaryBonus;
using api::bonuses::IManualVipWeeklyBonus;
using popups::MakeHandler;

class BonusesInstaller final : public Installer {
  void BindApi() override { Single<api::bonuses::IBonusesApi, api::bonuses::BonusesApi>(); }
  void BindServices() override { Model<IBonusService, BonusService>(); }
};

// The tests bind these steps by name, so a name changed here must change there too.
const CompositionStep kSteps[] = {
    {"BonusesInstaller", Install<BonusesInstaller>},
    {"BonusModel", BindModel<IBonusModel, BonusModel>},
};

// Ignore drops the task, as nobody waits for it here: the new list reaches the store through the
// router.
const app::CatchUpStep kCatchUp{"/bonuses/status", preloader::With<IBonusService>([](IBonusService& service) {
                                  service.RefreshBonuses().Ignore();
                                })};

const popups::HandlerSlot kHandlers[] = {
    {"HoldAndSpinLimitHandler", MakeHandler<HoldAndSpinLimitHandler>},
    {"ManualBonusHandler<IManualVipDiscretionaryBonus>", MakeHandler<ManualBonusHandler<IManualVipDiscretionaryBonus>>},
    {"ManualBonusHandler<IManualOtherBonus>", MakeHandler<ManualBonusHandler<IManualOtherBonus>>},
    {"ManualBonusHandler<IManualVipWeeklyBonus>", MakeHandler<ManualBonusHandler<IManualVipWeeklyBonus>>},
    {"SocialAccountConnectBonusHandler", MakeHandler<SocialAccountConnectBonusHandler>},
};

}  // namespace
}  // namespace qs::bonuses
