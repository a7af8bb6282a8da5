#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "base/container.h"
#include "base/event.h"
#include "engine/scene/component.h"

namespace qs::liveops {

// The home screen of an event's game: a component on the root of the template that comes with the event's package.
class IEventHomeView {
 public:
  virtual ~IEventHomeView() = default;

  // The player leaves the event. Only the first one counts.
  Event<> CloseEventRequested;
};

// The logic of an event's game. The runtime makes one for each opening.
class IEventHomeController {
 public:
  virtual ~IEventHomeController() = default;

  // Called once, right after the game has started, with what the player has bought to get here. Empty for a normal
  // opening.
  virtual void SetEventPurchasePayload(const std::vector<std::shared_ptr<api::shared::IAward>>& awards) = 0;

  // The event closes. Called once, while every object of the game still exists. They are destroyed after the frame, so
  // code that is running, such as the handler of the button that closed the event, may go on using them.
  virtual void Dispose() {}
};

// The games that the client can run, by the class of their home screen. Each registers itself in its own .cpp:
//
//   const EventGame<EventHomeView> kGame([](Container& event, EventHomeView& view) {
//     event.Bind<EventDataModel>().As<IEventDataModel>();
//     return event.Create<EventHomeController>(view);
//   });
//
// The container belongs to this opening alone. The game's objects inject from it:
//   EventSession                       the event, its catalog, and whether it is still open
//   ILiveOpsApi                        the event's server
//   ILiveOpsPurchaseService, ILiveOpsErrorService, ILiveOpsRewardCollectionReporter
//   app::ApplicationConfigurationStorage
// Nothing else of the client is in it.
class EventGames {
 public:
  using Start = std::function<std::shared_ptr<IEventHomeController>(Container&, IEventHomeView&)>;

  // The first game that is registered for a view class wins.
  static void Add(TypeKey view, const void* owner, Start start);
  static void Remove(const void* owner);
  // Throws if there is no game for exactly this class.
  static Start For(TypeKey view);
};

// The registration counts for as long as this object exists.
template <class View>
class EventGame {
 public:
  using Start = std::function<std::shared_ptr<IEventHomeController>(Container&, View&)>;

  explicit EventGame(Start start) {
    EventGames::Add(ComponentType::Of<View>().Key(), this, [start](Container& event, IEventHomeView& view) {
      return start(event, dynamic_cast<View&>(view));
    });
  }
  ~EventGame() { EventGames::Remove(this); }
  EventGame(const EventGame&) = delete;
  EventGame& operator=(const EventGame&) = delete;
};

}  // namespace qs::liveops
