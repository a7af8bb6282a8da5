#include "client/features/starscapes/impl/starscapes_on_boarding_handler.h"
#include "client/features/starscapes/starscapes_on_boarding_model.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::starscapes {
namespace {

const popups::HandlerSlot kHandlers[] = {
    {"StarscapesOnBoardingHandler",
     popups::MakeHandler<StarscapesOnBoardingHandler, IStarscapesOnBoardingModel, tutorials::IFtueNextGenModel>},
};

}  // namespace
}  // namespace qs::starscapes
