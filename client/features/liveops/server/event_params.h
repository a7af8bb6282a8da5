#pragma once

#include <cstdint>
#include <string>

#include "api/event_server/forward.h"

namespace qs::liveops {

// The store catalog with the event's products; empty if it has none.
std::string AppCatalogTagOf(const api::event_server::IEvent& event);

// 0 if the event has none.
std::int64_t SpeedOf(const api::event_server::IEvent& event);

}  // namespace qs::liveops
