#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/bonuses/impl/bonus_model.h"
#include "client/features/bonuses/impl/bonus_service.h"
#include "client/features/bonuses/impl/hold_and_spin_limit_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::bonuses {
namespace {

class BonusesInstaller final : public Installer {
  void BindApi() override { Single<api::bonuses::IBonusesApi, api::bonuses::BonusesApi>(); }
  void BindServices() override { Model<IBonusService, BonusService>(); }
};

const CompositionStep kSteps[] = {
    {"BonusesInstaller", Install<BonusesInstaller>},
    {"BonusModel", BindModel<IBonusModel, BonusModel>},
};

const popups::HandlerSlot kHandlers[] = {
    {"HoldAndSpinLimitHandler", popups::MakeHandler<HoldAndSpinLimitHandler>},
};

}  // namespace
}  // namespace qs::bonuses
