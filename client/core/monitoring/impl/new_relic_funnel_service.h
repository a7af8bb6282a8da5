/*
 * Declares the model that enriches monitoring calls with game attributes and remembers the
 * player's latest interactions. Initialize connects it to init data and AB test refreshes, whose
 * handlers fill the loyalty text and switch the service's sending mode. The recording methods
 * delegate to the injected INewRelicService, most of them after Merged has added the shared
 * attributes.
 */
#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "base/collections/limited_queue.h"
#include "base/container.h"
#include "client/core/monitoring/new_relic_funnel_service.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IABTestModel;
}

namespace qs::monitoring {

class INewRelicService;

class NewRelicFunnelService final : public Model, public INewRelicFunnelService {
 public:
  void Initialize() override;
  // Clears just the loyalty text, which the next init data sets again. Game attributes, the
  // interaction history and the current interaction survive a reset.
  void Reset() override { _loyaltyProgram.clear(); }

  // A repeated name replaces the earlier value. The attribute is kept here and reaches the vendor
  // as part of later payloads.
  void SetAttribute(const std::string& name, Json value) override { _gameAttributes[name] = std::move(value); }
  std::string InteractionHistory() const override;
  // Empty until the first StartInteraction, and kept after the interaction stops.
  std::string LastUserInteraction() const override { return _currentInteraction; }
  std::string LoyaltyProgram() const override { return _loyaltyProgram; }

  void RecordEvent(const std::string& name, JsonObject payload, const std::string& channel) override;
  void RecordExceptionEvent(const std::string& condition, const std::string& trace,
                            const std::optional<std::string>& contextLog, const std::string& channel) override;
  void RecordExceptionWithName(const std::string& eventName, const std::string& condition,
                               const std::string& stackTrace, const std::optional<std::string>& contextLog) override;
  bool RecordHandledException(std::exception_ptr exception, JsonObject attributes) override;
  bool RecordBreadcrumb(const std::string& name, JsonObject attributes) override;

  bool AreInteractionsEnabled() const override;
  void SetInteractionsEnabled(bool areEnabled) override;
  // The method argument is ignored by this implementation; method traces go through TraceMethod.
  void StartInteraction(const std::string& name, const std::optional<NewRelicMethodInfo>& method,
                        JsonObject payload) override;
  void StopCurrentInteraction(JsonObject payload) override;
  void TraceMethod(const NewRelicMethodInfo& method, bool startTrace, JsonObject payload) override;
  void RecordInteractionEvent(const std::string& actionName, JsonObject payload) override;

 private:
  // Bounds the text that InteractionHistory returns to five names.
  static constexpr int kInteractionHistoryQueueSize = 5;

  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void OnABTestsRefreshed();

  // Throws ArgumentException if the payload and the game attributes share a name.
  JsonObject Merged(JsonObject payload) const;
  void RecordInteractionState(const char* state, JsonObject payload);

  INewRelicService& _newRelicService = Inject<INewRelicService>();
  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
  app::IABTestModel& _abTestModel = Inject<app::IABTestModel>();

  // Added to payloads by Merged, so names here must not clash with those that callers use.
  JsonObject _gameAttributes;
  collections::LimitedQueue<std::string> _interactionHistory{kInteractionHistoryQueueSize};
  std::string _currentInteraction;
  // The VIP group, followed by the category in parentheses when there is one.
  std::string _loyaltyProgram;
};

}  // namespace qs::monitoring
