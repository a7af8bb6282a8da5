#include "client/features/slots/base_handler.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/slot_analytics_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::popups {
namespace {

class GameplayAnalyticsHandler final : public BaseNotExecutableHandler {
 public:
  GameplayAnalyticsHandler() { _slotPlayer.AutoPlayToggled += {this, &GameplayAnalyticsHandler::OnAutoPlayToggled}; }

  void Destroy() override { _slotPlayer.AutoPlayToggled -= {this, &GameplayAnalyticsHandler::OnAutoPlayToggled}; }

 private:
  void OnAutoPlayToggled(bool isAutoPlaying) {
    _analytics.LogAutoSpinEvent(isAutoPlaying, _session.GameId(), _session.GameSessionId());
  }

  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
  slots::ISlotAnalyticsModel& _analytics = Inject<slots::ISlotAnalyticsModel>();
};

const HandlerSlot kGameplayAnalyticsHandlerSlot("GameplayAnalyticsHandler",
                                                MakeHandler<GameplayAnalyticsHandler, slots::IUnifiedPlayer,
                                                            slots::ICurrentGameSession, slots::ISlotAnalyticsModel>);

}  // namespace
}  // namespace qs::popups
