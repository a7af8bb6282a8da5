/*
 * Forwards the start and end of player interactions to the funnel service, gated by an experiment.
 * Each arrival of init data sets both switches anew, and until the first one arrives the recording
 * calls do nothing.
 */
#include "client/core/monitoring/impl/interaction_analytics_model.h"

#include <filesystem>

#include "api/init/records.h"
#include "base/log/log.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/monitoring/new_relic_funnel_service.h"
#include "engine/log/engine_log.h"

namespace qs::monitoring {

using api::init::IInitData;

void InteractionAnalyticsModel::Initialize() {
  _dataRouterService.Subscribe<IInitData>({this, &InteractionAnalyticsModel::OnInitData});
}

void InteractionAnalyticsModel::OnInitData(const std::shared_ptr<IInitData>& data) {
  // The second argument is an output: the experiment also decides whether stack traces are added.
  _isEnabled = app::InteractionAnalyticsAbExperiment::IsInteractionAnalyticsEnabled(data->AbTesting,
                                                                                    _shouldAddStackTraceToPayload);
}

void InteractionAnalyticsModel::StartRecording(const std::string& actionName, std::source_location caller) {
  if (!_isEnabled) return;
  // Keeps only the bare file name: "shop/buy_button.cpp" becomes "buy_button".
  const std::string file = std::filesystem::path(caller.file_name()).stem().string();
  JsonObject payload;
  // The call stack is collected only on request, so other interactions are spared that work.
  if (_shouldAddStackTraceToPayload) payload["full_stack_trace"] = CurrentCallStack();
  _funnelService.StartInteraction(actionName, NewRelicMethodInfo(caller.function_name(), file), std::move(payload));
  Log::Info(this, "Interaction: " + actionName + " logged.");
}

void InteractionAnalyticsModel::StopRecording() {
  if (_isEnabled) _funnelService.StopCurrentInteraction();
}

}  // namespace qs::monitoring
