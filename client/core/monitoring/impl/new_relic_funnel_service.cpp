/*
 * Adds game context to monitoring calls before passing them to INewRelicService. Attributes set
 * here collect in _gameAttributes, and Merged copies them into a payload, refusing duplicate
 * names. Interactions become ordinary events that carry the interaction's name and state, and
 * recent names are kept for InteractionHistory. Init data supplies the loyalty program text, and a
 * refresh of the AB tests decides whether the service sends its events asynchronously.
 */
#include "client/core/monitoring/impl/new_relic_funnel_service.h"

#include <algorithm>
#include <utility>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/text.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/monitoring/interaction.h"
#include "client/core/monitoring/new_relic_service.h"

namespace qs::monitoring {

using api::init::IInitData;

namespace {

// Throws on a duplicate name instead of overwriting. If "level" is both a game attribute and a
// payload key, the call ends with an exception and the event is not passed on.
void AddOnce(JsonObject& payload, const std::string& name, Json value) {
  if (payload.emplace(name, std::move(value)).second) return;
  throw ArgumentException("The payload has an attribute " + name + " already");
}

std::string VipCategoryOf(const IInitData& data) {
  if (!data.User || !data.User->VipProgram) return {};
  const std::string& name = data.User->VipProgram->CurrentVipCategoryName;
  // Trim serves only to detect a blank name; a name with other characters is returned with its
  // spaces intact.
  return Trim(name).empty() ? "" : name;
}

}  // namespace

void NewRelicFunnelService::Initialize() {
  _dataRouterService.Subscribe<IInitData>({this, &NewRelicFunnelService::OnInitData});
  _abTestModel.ABTestsRefreshed += {this, &NewRelicFunnelService::OnABTestsRefreshed};
}

void NewRelicFunnelService::OnInitData(const std::shared_ptr<IInitData>& data) {
  _loyaltyProgram = data->VipGroup;
  const std::string category = VipCategoryOf(*data);
  // Group "Gold" with category "Black" gives "Gold (Black)"; without a category the text stays
  // "Gold".
  if (!category.empty()) _loyaltyProgram += " (" + category + ")";
}

void NewRelicFunnelService::OnABTestsRefreshed() {
  // The service reads this flag when it flushes, so a change applies from the next flush,
  // including events that are already queued.
  _newRelicService.UseAsyncBulkReporting = _abTestModel.IsExperimentEnabled("newrelic_async_reporting");
}

std::string NewRelicFunnelService::InteractionHistory() const {
  std::vector<std::string> names = _interactionHistory.ToArray();
  // Reverses the queue's order: entries A, B, C are returned as "C <== B <== A".
  std::ranges::reverse(names);
  return Join(names, " <== ");
}

// Works on its own copy of the payload, so the stored game attributes are not changed by a call.
JsonObject NewRelicFunnelService::Merged(JsonObject payload) const {
  for (const auto& [name, value] : _gameAttributes) AddOnce(payload, name, value);
  return payload;
}

void NewRelicFunnelService::RecordEvent(const std::string& name, JsonObject payload, const std::string& channel) {
  OnRecordEvent();
  _newRelicService.RecordEvent(name, Merged(std::move(payload)), channel);
}

void NewRelicFunnelService::RecordExceptionEvent(const std::string& condition, const std::string& trace,
                                                 const std::optional<std::string>& contextLog,
                                                 const std::string& channel) {
  // Passed on without the game attributes, as in RecordExceptionWithName; there is no payload to
  // merge them into.
  _newRelicService.RecordExceptionEvent(condition, trace, contextLog, channel);
}

void NewRelicFunnelService::RecordExceptionWithName(const std::string& eventName, const std::string& condition,
                                                    const std::string& stackTrace,
                                                    const std::optional<std::string>& contextLog) {
  OnRecordEvent();
  _newRelicService.RecordExceptionWithName(eventName, condition, stackTrace, contextLog);
}

bool NewRelicFunnelService::RecordHandledException(std::exception_ptr exception, JsonObject attributes) {
  OnRecordEvent();
  return _newRelicService.RecordHandledException(std::move(exception), Merged(std::move(attributes)));
}

bool NewRelicFunnelService::RecordBreadcrumb(const std::string& name, JsonObject attributes) {
  OnRecordEvent();
  return _newRelicService.RecordBreadcrumb(name, Merged(std::move(attributes)));
}

bool NewRelicFunnelService::AreInteractionsEnabled() const { return _newRelicService.AreInteractionsEnabled(); }
void NewRelicFunnelService::SetInteractionsEnabled(bool areEnabled) {
  _newRelicService.SetInteractionsEnabled(areEnabled);
}

// Start and stop are recorded as ordinary events, whether or not the monitoring's own interaction tracing is on.
void NewRelicFunnelService::StartInteraction(const std::string& name, const std::optional<NewRelicMethodInfo>&,
                                             JsonObject payload) {
  OnRecordEvent();
  _currentInteraction = name;
  // Goes to the service and not into _gameAttributes, so Merged does not add it to payloads.
  _newRelicService.SetAttribute("last_user_interaction", name);
  // The name and history are updated before the event is built, so they already describe this
  // interaction if a duplicate attribute makes RecordInteractionState throw.
  _interactionHistory.Enqueue(name);
  RecordInteractionState(Interaction::StartInteractionState, std::move(payload));
}

void NewRelicFunnelService::StopCurrentInteraction(JsonObject payload) {
  OnRecordEvent();
  // _currentInteraction is left as it is, so LastUserInteraction still returns the name after the
  // stop.
  RecordInteractionState(Interaction::StopInteractionState, std::move(payload));
}

void NewRelicFunnelService::RecordInteractionState(const char* state, JsonObject payload) {
  payload = Merged(std::move(payload));
  // These two names are reserved: a payload or game attribute that already uses one makes AddOnce
  // throw. They are added after the merge, so both sources are checked.
  AddOnce(payload, "interaction_name", _currentInteraction);
  AddOnce(payload, "interaction_event", state);
  // The event is named after the interaction itself; start and stop differ in the
  // interaction_event attribute.
  _newRelicService.RecordEvent(_currentInteraction, std::move(payload));
}

void NewRelicFunnelService::TraceMethod(const NewRelicMethodInfo& method, bool startTrace, JsonObject payload) {
  _newRelicService.TraceMethod(method, startTrace, Merged(std::move(payload)));
}

void NewRelicFunnelService::RecordInteractionEvent(const std::string& actionName, JsonObject payload) {
  _newRelicService.RecordInteractionEvent(actionName, Merged(std::move(payload)));
}

}  // namespace qs::monitoring
