/*
 * Implements the monitoring interface in memory by appending reports to public lists in the order
 * of the calls. Plain events and both kinds of exception events share one list, while handled
 * exceptions, breadcrumbs and interactions have their own. The history and the last interaction
 * are computed from the interaction list on request. Method traces and interaction events leave no
 * record.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "base/object.h"
#include "base/text.h"
#include "client/core/monitoring/new_relic_funnel_service.h"

namespace qs::monitoring {

// Records what the game reports to crash monitoring.
class RecordingFunnelService : public Object, public INewRelicFunnelService {
 public:
  struct Record {
    std::string Name;
    JsonObject Payload;
  };
  struct HandledException {
    std::exception_ptr Exception;
    JsonObject Attributes;
  };

  std::vector<Record> Events;
  std::vector<Record> Breadcrumbs;
  std::vector<HandledException> Exceptions;
  std::vector<std::string> Interactions;
  JsonObject GameAttributes;

  void RecordEvent(const std::string& name, JsonObject payload, const std::string&) override {
    Events.push_back({name, std::move(payload)});
  }
  void RecordExceptionEvent(const std::string& condition, const std::string&, const std::optional<std::string>&,
                            const std::string&) override {
    Events.push_back({condition, {}});
  }
  void RecordExceptionWithName(const std::string& eventName, const std::string& condition, const std::string&,
                               const std::optional<std::string>&) override {
    // The method above stores the condition as the record's name. Here the event name takes that
    // place and the condition moves into the payload, so Login with Timeout is kept as Login with
    // condition = Timeout.
    Events.push_back({eventName, {{"condition", condition}}});
  }
  bool RecordHandledException(std::exception_ptr exception, JsonObject attributes) override {
    OnRecordEvent();
    Exceptions.push_back({std::move(exception), std::move(attributes)});
    return true;
  }
  bool RecordBreadcrumb(const std::string& name, JsonObject attributes) override {
    Breadcrumbs.push_back({name, std::move(attributes)});
    return true;
  }

  bool AreInteractionsEnabled() const override { return true; }
  void SetInteractionsEnabled(bool) override {}
  void StartInteraction(const std::string& name, const std::optional<NewRelicMethodInfo>&, JsonObject) override {
    Interactions.push_back(name);
  }
  // A stop gets an entry of its own, which keeps starts and stops in one sequence.
  void StopCurrentInteraction(JsonObject) override { Interactions.push_back("stop"); }
  void TraceMethod(const NewRelicMethodInfo&, bool, JsonObject) override {}
  void RecordInteractionEvent(const std::string&, JsonObject) override {}

  void SetAttribute(const std::string& name, Json value) override { GameAttributes[name] = std::move(value); }
  std::string InteractionHistory() const override {
    // Reverse iterators put the newest entry first: Menu, stop, Shop gives "Shop <== stop <==
    // Menu".
    return Join({Interactions.rbegin(), Interactions.rend()}, " <== ");
  }
  // Calling back() on an empty vector is undefined, hence the check.
  std::string LastUserInteraction() const override { return Interactions.empty() ? "" : Interactions.back(); }
  std::string LoyaltyProgram() const override { return {}; }
};

}  // namespace qs::monitoring
