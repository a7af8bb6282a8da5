#include "client/features/offers/engagement_extension_model.h"
#include "client/features/offers/impl/balance_insufficient_handler.h"
#include "client/features/offers/out_of_coins_availability_helper.h"
#include "client/features/tutorials/ftue_next_gen_out_of_coins_tutorial_manager.h"
#include "client/features/tutorials/tutorial_v3_model.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::offers {
namespace {

const popups::HandlerSlot kHandlers[] = {
    {"BalanceInsufficientHandler",
     popups::MakeHandler<BalanceInsufficientHandler, IOutOfCoinsAvailabilityHelper, tutorials::ITutorialV3Model,
                         tutorials::IFtueNextGenOutOfCoinsTutorialManager, IEngagementExtensionModel>},
};

}  // namespace
}  // namespace qs::offers
