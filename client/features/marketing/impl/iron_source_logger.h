/*
 * Declares a model that does its work by subscribing in its constructor, and that offers no
 * interface for others to call.
 */
#pragma once

#include <memory>
#include <string_view>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/marketing/iron_source_event_handler.h"

namespace qs::marketing {

// Logs every ad mediation event, for testers.
class IronSourceLogger final : public Model {
 public:
  using Interfaces = TypeList<>;

  IronSourceLogger();

 private:
  template <class... Args>
  void Write(Event<Args...>& event, std::string_view line);

  // Initialised before the constructor's body runs, which already subscribes to it.
  IIronSourceEventHandler& _events = Inject<IIronSourceEventHandler>();
};

}  // namespace qs::marketing
