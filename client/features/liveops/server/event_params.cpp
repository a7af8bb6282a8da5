/*
 * Reads single values from an event's custom parameters, where a missing parameter counts as an
 * empty text.
 */
#include "client/features/liveops/server/event_params.h"

#include "api/event_server/records.h"
#include "base/parse_number.h"

namespace qs::liveops {
namespace {

std::string ParamOf(const api::event_server::IEvent& event, const char* name) {
  const auto param = event.CustomParams.find(name);
  return param != event.CustomParams.end() ? param->second : "";
}

}  // namespace

std::string AppCatalogTagOf(const api::event_server::IEvent& event) { return ParamOf(event, "appCatalogTag"); }

// A missing speed and one that is not a number both give 0, so callers cannot tell them apart.
std::int64_t SpeedOf(const api::event_server::IEvent& event) {
  return TryParseNumber<std::int64_t>(ParamOf(event, "speed")).value_or(0);
}

}  // namespace qs::liveops
