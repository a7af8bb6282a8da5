/*
 * Declares a model that needs no call after its construction, because the constructor hooks its
 * listeners to the injected SDK's events.
 */
#pragma once

#include <memory>
#include <string_view>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/marketing/ads/iron_source.h"

namespace qs::marketing {

// Logs the ad mediation's events, for testers.
class IronSourceLogger final : public Model {
 public:
  using Interfaces = TypeList<>;

  IronSourceLogger();

 private:
  template <class... Args>
  void Write(Event<Args...>& event, std::string_view line);

  IIronSource& _sdk = Inject<IIronSource>();
};

}  // namespace qs::marketing
