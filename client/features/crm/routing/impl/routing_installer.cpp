/*
 * Registers the routing part of the CRM feature: its models, its commands, the checker of targets
 * and the handler that takes part in the queue of popups. The commands ask for interfaces through
 * Inject, so the pairs chosen here decide which classes they work with.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/routing/impl/crm_item_handler.h"
#include "client/features/crm/routing/impl/crm_model.h"
#include "client/features/crm/routing/impl/crm_service_start.h"
#include "client/features/crm/routing/impl/crm_target_validity_checker_provider.h"
#include "client/features/crm/routing/impl/crm_tile_clicked_command.h"
#include "client/features/crm/routing/impl/crm_tile_model.h"
#include "client/features/crm/routing/impl/game_ui_crm_command.h"
#include "client/features/crm/routing/impl/show_crm_command.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::crm {
namespace {

class CrmInstaller final : public Installer {
  void BindModels() override {
    Model<ICrmServiceStart, CrmServiceStart>();
    Model<ICrmModel, CrmModel>();
    // Bound by hand because four interfaces lead to this model, where Model names just one.
    GetContainer().Bind<CrmTileModel>().As<ICrmTileModel, ICrmTileDataReader, IInitialisable, IResettable>();
    Model<ICrmEndLocationModel, CrmEndLocationModel>();
    // Bound under its own class, which is also how the commands inject it.
    Model<CrmAnalyticsModel, CrmAnalyticsModel>();
  }
  void BindCommands() override {
    Transient<IShowCrmCommand, ShowCrmCommand>();
    Transient<ICloseCrmOnFailureCommand, CloseCrmOnFailureCommand>();
    Transient<IGameUiCrmCommand, GameUiCrmCommand>();
  }
};

// The names are keys as well as labels: the tests pass them to BindSlot to get a single step, so a
// renamed step must be renamed there too.
const CompositionStep kRoutingSteps[] = {
    {"CrmTargetValidityCheckerProvider", BindSingle<ICrmTargetValidCheckerProvider, CrmTargetValidityCheckerProvider>},
    {"CrmTileClickedCommand", BindTransient<ICrmTileClickedCommand, CrmTileClickedCommand>},
    {"CrmInstaller", Install<CrmInstaller>},
};
const popups::HandlerSlot kItemHandler("CrmItemHandler", popups::MakeHandler<CrmItemHandler>);

}  // namespace
}  // namespace qs::crm
