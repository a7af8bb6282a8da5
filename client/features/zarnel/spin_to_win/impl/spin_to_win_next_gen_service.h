/*
 * Passes a game's request for tooltip settings on to the API and returns its task as it is,
 * without caching the answer, so failures are left to the caller.
 */
#pragma once

#include <memory>

#include "api/event_settings_tooltip/client.h"
#include "base/container.h"

namespace qs::zarnel {

class SpinToWinNextGenService final : public Object {
 public:
  Task<std::shared_ptr<api::event_settings_tooltip::IEventSettingsTooltipResponse>> GetToolTipSettings(
      int gameId, CancellationToken cancellation) {
    return _api.EventSettingsTooltipGet(gameId, std::move(cancellation));
  }

 private:
  api::event_settings_tooltip::IEventSettingsTooltipApi& _api =
      Inject<api::event_settings_tooltip::IEventSettingsTooltipApi>();
};

}  // namespace qs::zarnel
