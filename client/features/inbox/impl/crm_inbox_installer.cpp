/*
 * Binds the inbox's API, models, services and reaction provider for the composition, and lists
 * what the inbox does to catch up. The installer only declares which class stands behind which
 * interface. The catch-up table works apart from it and names the methods of the concrete model
 * directly.
 */
#include "api/inbox/client.h"
#include "client/core/network/api_factory.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/inbox/crm_inbox_analytics_model.h"
#include "client/features/inbox/impl/crm_inbox_model.h"
#include "client/features/inbox/impl/crm_inbox_push_service.h"
#include "client/features/inbox/impl/crm_inbox_service.h"
#include "client/features/inbox/impl/crm_outside_inbox_model.h"
#include "client/features/inbox/impl/crm_reaction_provider.h"

namespace qs::inbox {
namespace {

class CrmInboxInstaller final : public Installer {
  void BindCommon() override { Transient<ICrmReactionProvider, CrmReactionProvider>(); }
  void BindApi() override {
    GetContainer().Get<network::ApiFactory>().BindApiGatewayApi<api::inbox::IInboxApi, api::inbox::InboxApi>();
  }
  void BindModels() override {
    Model<ICrmInboxModel, CrmInboxModel>();
    Model<ICrmOutsideInboxModel, CrmOutsideInboxModel>();
    AllInterfaces<CrmInboxAnalyticsModel>();
  }
  void BindServices() override {
    Single<ICrmInboxPushService, CrmInboxPushService>();
    AllInterfaces<CrmInboxService>();
  }
};

const CompositionStep kStep("CrmInboxInstaller", Install<CrmInboxInstaller>);

// Each row ties a route to a method of the inbox model. The overview's route leads to CatchUp,
// which also fetches the list if it had been fetched before. The other two lead to Reopen, which
// checks the service status again only if the service has failed.
const app::CatchUpStep kCatchUps[] = {
    {CrmInboxService::kOverviewRoute, preloader::With<CrmInboxModel>(&CrmInboxModel::CatchUp)},
    // The inbox is hidden if one of these fails.
    {"/auth", preloader::With<CrmInboxModel>(&CrmInboxModel::Reopen)},
    {"/inbox/external/v1/inbox/settings", preloader::With<CrmInboxModel>(&CrmInboxModel::Reopen)},
};

}  // namespace
}  // namespace qs::inbox
