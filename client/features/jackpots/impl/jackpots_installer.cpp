#include "client/core/wiring/composition.h"
#include "client/features/jackpots/impl/top_tier_jackpot_win_handler.h"
#include "client/features/jackpots/web_socket_event_provider.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/game_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::jackpots {
namespace {

const CompositionStep kSteps[] = {
    {"WebSocketEventProvider", [](Container& container) { container.Bind<WebSocketEventProvider>(); }},
};

const popups::HandlerSlot kHandlers[] = {
    {"TopTierJackpotWinHandler", popups::MakeHandler<TopTierJackpotWinHandler, slots::IUnifiedPlayer, slots::IGameModel,
                                                     slots::ICurrentGameSession, ITopTierJackpotModel>},
};

}  // namespace
}  // namespace qs::jackpots
