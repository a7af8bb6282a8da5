/*
 * Logs clicks on the wildcard button and openings of the wildcards view, both through LogAmount,
 * which reads the count from the injected model at the moment of the event.
 */
#pragma once

#include "base/container.h"
#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/collectables/wildcards_model.h"

namespace qs::collectables {

// Analytics events of the wildcards. Each carries how many the player has.
class CollectablesWildcardsAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void SendWildcardButtonEvent() { LogAmount("wild_card_button_clicked"); }
  void SendWildcardsViewOpenedEvent() { LogAmount("wild_card_view_opened"); }

 private:
  void LogAmount(const char* actionType) {
    const auto amount = static_cast<std::int64_t>(_wildcards.Wildcards().size());
    // Both numbers are the current count: with 5 wildcards the change is 5 too, not a difference
    // from an earlier event.
    LogEvent(actionType, {.ArgumentType = "wild_cards", .ArgumentChange = amount, .ArgumentNewValue = amount});
  }

  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();
};

}  // namespace qs::collectables
