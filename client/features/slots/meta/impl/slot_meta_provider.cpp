/*
 * Hands out one shared counter for each key and fills it from the meta service in the background.
 * GetCounter and RefreshCounters spawn Refresh without awaiting it, so callers learn the result
 * from the counter itself. Reset cancels the running requests and empties the map.
 */
#include "client/features/slots/meta/impl/slot_meta_provider.h"

#include <utility>

#include "api/meta/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/features/slots/meta/impl/atomic_counters_api.h"
#include "client/features/slots/meta/impl/slot_meta_counter.h"

namespace qs::slots {
namespace {

bool IsUnknownCounter(const std::exception_ptr& failure) {
  constexpr int kNotFound = 404;
  const auto* refusal = As<network::WebRequestProtocolException>(failure);
  return refusal && refusal->ResponseCode == kNotFound;
}

}  // namespace

void SlotMetaProvider::Reset() {
  std::exchange(_run, {}).Cancel();
  // Callers may still hold these counters, so dropping the map's references is not enough to end
  // them.
  for (const auto& [key, counter] : std::exchange(_counters, {})) counter->Dispose();
}

std::shared_ptr<ISlotMetaCounter> SlotMetaProvider::GetCounter(const std::string& featureName, const std::string& key) {
  if (!_counters.contains(key)) _counters[key] = Make<SlotMetaCounter>(_serverTime.Time(), featureName);
  const auto counter = _counters.at(key);
  Spawn(Refresh(key, counter));
  return counter;
}

void SlotMetaProvider::RefreshCounters() {
  const auto counters = _counters;  // a listener may add one
  for (const auto& [key, counter] : counters) Spawn(Refresh(key, counter));
}

// After a failure the counter stays loading until a later refresh succeeds.
Task<> SlotMetaProvider::Refresh(std::string key, std::shared_ptr<SlotMetaCounter> counter) {
  counter->StartLoading();
  std::shared_ptr<api::meta::ICounterResponseDto> response;
  try {
    // The coroutine owns its key and counter, so both outlive this wait even if Reset empties the
    // map.
    response = co_await _api.GetCounterValue(key, _run.Token());
  } catch (...) {
    if (IsUnknownCounter(std::current_exception())) {
      // A 404 is a definite answer, so it ends the loading with empty values. Other failures,
      // cancellation included, leave the counter as it is.
      counter->Update({.Config = std::make_shared<api::meta::CounterResponseDtoConfig>()}, false);
    }
    co_return;
  }
  try {
    counter->Update(*response, true);
  } catch (const OverflowException&) {
    // A number that is too large counts as an unreadable response.
  }
}

}  // namespace qs::slots
