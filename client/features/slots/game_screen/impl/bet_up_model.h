/*
 * Holds the tiers that the last valid response brought, so that they can be read at any time
 * without another request.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/slots/bet_up_model.h"

namespace qs::api::event_tiers {
class IEventTiersApi;
struct EventTiersResponse;
}  // namespace qs::api::event_tiers

namespace qs::slots {

class BetUpModel final : public Model, public IBetUpModel {
 public:
  void Reset() override { _tiers.clear(); }

  // Empty before the first response and after a Reset. The reference stays good, but a later
  // response replaces what it shows.
  const std::vector<std::shared_ptr<const api::event_tiers::TierItem>>& Tiers() const override { return _tiers; }
  std::shared_ptr<IPromise<>> RequestTiers() override;

 private:
  void OnResponse(std::shared_ptr<const api::event_tiers::EventTiersResponse> response);

  api::event_tiers::IEventTiersApi& _eventTiersApi = Inject<api::event_tiers::IEventTiersApi>();
  std::vector<std::shared_ptr<const api::event_tiers::TierItem>> _tiers;
};

}  // namespace qs::slots
