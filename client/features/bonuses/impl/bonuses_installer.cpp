#include "client/features/bonuses/impl/bonus_handlers.h"
#include "client/features/bonuses/impl/hold_and_spin_limit_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::bonuses {
namespace {

template <class T>
constexpr popups::HandlerMaker kMakeManual = popups::MakeHandler<ManualBonusHandler<T>, IBonusModel>;

const popups::HandlerSlot kHandlers[] = {
    {"ManualBonusHandler<IManualVipDiscretionaryBonus>", kMakeManual<api::bonuses::IManualVipDiscretionaryBonus>},
    {"ManualBonusHandler<IManualOtherBonus>", kMakeManual<api::bonuses::IManualOtherBonus>},
    {"ManualBonusHandler<IManualVipWeeklyBonus>", kMakeManual<api::bonuses::IManualVipWeeklyBonus>},
    {"SocialAccountConnectBonusHandler",
     popups::MakeHandler<SocialAccountConnectBonusHandler, IBonusModel, account::ISocialSignInModel>},
    {"HoldAndSpinLimitHandler", popups::MakeHandler<HoldAndSpinLimitHandler>},
};

}  // namespace
}  // namespace qs::bonuses
