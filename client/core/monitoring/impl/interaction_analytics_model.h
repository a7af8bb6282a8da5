/*
 * Declares the model that connects the general interaction interface to the monitoring's funnel
 * service. Init data sets the two switches, and the recording methods read them on each call.
 */
#pragma once

#include <memory>
#include <source_location>
#include <string>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"

namespace qs::monitoring {

// A forward declaration is enough here, since the class holds only a reference to the service.
class INewRelicFunnelService;

// Reports the player's interactions to crash monitoring while an experiment enables it.
class InteractionAnalyticsModel final : public Model, public analytics::IInteractionAnalyticsModel {
 public:
  void Initialize() override;

  void StartRecording(const std::string& actionName, std::source_location caller) override;
  void StopRecording() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
  INewRelicFunnelService& _funnelService = Inject<INewRelicFunnelService>();
  // Starts as false, so interactions before the first init data are not recorded.
  bool _isEnabled = false;
  // Has an effect only while _isEnabled is true.
  bool _shouldAddStackTraceToPayload = false;
};

}  // namespace qs::monitoring
