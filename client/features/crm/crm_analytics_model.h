#pragma once

#include "api/crm/forward.h"
#include "client/core/analytics/abstract_analytics_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/network/data_router.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}

namespace qs::crm {

// Analytics events for CRMs: the offers and messages that the backend asks to show to the player.
class CrmAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  CrmAnalyticsModel();

  void Initialize() override;
  void Reset() override { _numberOfLobbyVisits = 0; }

  void LogCrmReadyInQueue() { LogEvent("crm_ready_to_show"); }
  void LogCrmShown() { LogEvent("show_crm_started"); }
  void LogCrmDiscarded() { LogEvent("show_crm_failed"); }
  void LogSpecialOfferPurchased(const std::string& productId) {
    LogEvent("feature_payment_made", {.ItemType = "product", .ItemId = productId, .AdditionalData = "special_offer"});
  }
  void LogSpecialOfferOpened() {
    LogEvent("feature_view_opened", {.ItemType = "view_name", .ItemId = "special_offer"});
  }
  // Logs the number of lobby visits. Only a return from a game or a full-screen view counts as a new visit.
  void LogLobbyReadyForCRM(std::int64_t coinBalance);
  void LogCrmTileChanged(const std::string& currentOfferId, const std::string& previousOfferId) {
    LogEventWithLocation("crm_tile_change", "CrmTile", {.ItemType = previousOfferId, .ArgumentType = currentOfferId});
  }

 private:
  void OnStateChanged(std::shared_ptr<const app::StateProperties> state);
  void OnCrmFromServerReceived(const std::shared_ptr<api::crm::ICrm>& crm);

  analytics::IInteractionAnalyticsModel& _interactionAnalyticsModel = Inject<analytics::IInteractionAnalyticsModel>();
  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
  int _numberOfLobbyVisits = 0;
  bool _shouldIncrementLobbyVisitCount = true;
};

}  // namespace qs::crm
