/*
 * Holds the process-wide list of games that can be started. EventGame objects add and remove their
 * entries, and the runtime asks for the start function by the class of the home screen.
 */
#include <algorithm>

#include "client/features/liveops/runtime/event_home.h"

namespace qs::liveops {
namespace {

struct RegisteredGame {
  TypeKey View;
  // Serves only as an identity to compare, and is never dereferenced.
  const void* Owner;
  EventGames::Start Start;
};

// A function, because games register before main.
std::vector<RegisteredGame>& RegisteredGames() {
  // Constructed within the first registration, so at exit it is destroyed after the static
  // EventGame objects that still call Remove.
  static std::vector<RegisteredGame> games;
  return games;
}

}  // namespace

void EventGames::Add(TypeKey view, const void* owner, Start start) {
  RegisteredGames().push_back({view, owner, std::move(start)});
}

void EventGames::Remove(const void* owner) {
  std::erase_if(RegisteredGames(), [owner](const auto& each) { return each.Owner == owner; });
}

EventGames::Start EventGames::For(TypeKey view) {
  const auto found = std::ranges::find(RegisteredGames(), view, &RegisteredGame::View);
  if (found == RegisteredGames().end()) {
    throw InvalidOperationException("Can't find IEventHomeViewFactory for the view: " + view.Name() +
                                    " make sure there is a class with EventFactoryAttribute for this view that "
                                    "inherits IEventHomeViewFactory");
  }
  // Returns a copy, which stays usable if the registration is removed later.
  return found->Start;
}

}  // namespace qs::liveops
