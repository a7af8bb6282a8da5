/*
 * Collects declared push events in one list, which MapAll later hands to a listener. An event
 * declared after that call does not reach that listener.
 */
#include "client/core/network/push/push_event.h"

#include <vector>

#include "api/shared/forward.h"

namespace qs::network::push {
namespace {

// The list is a function static, built on first use, so constants in other source files can
// declare events during static initialisation in whatever order they run.
std::vector<std::pair<std::string, EventData>>& Declared() {
  static std::vector<std::pair<std::string, EventData>> events;
  return events;
}

// Events that belong to no single feature.
const PushEvent<api::shared::ITournamentWin> tournamentWin(SupportedWebSocketEvents::TournamentWin);
const PushEvent<api::shared::IEventActionTriggered> actionTriggered(SupportedWebSocketEvents::EventActionTriggered,
                                                                    "/game_updates");
const PushEvent<api::shared::IWinEventNotification> winNotification(SupportedWebSocketEvents::EventActionNotification);

}  // namespace

void PushEvents::Declare(std::string name, const EventData& data) { Declared().emplace_back(std::move(name), data); }

void PushEvents::MapAll(IWebSocketDataListener& listener) {
  for (const auto& [name, data] : Declared()) listener.MapDataEvent(name, data);
}

}  // namespace qs::network::push
