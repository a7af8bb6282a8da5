#include "client/features/starscapes/impl/starscapes_on_boarding_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::starscapes {
namespace {

const popups::HandlerSlot kHandlers[] = {
    {"StarscapesOnBoardingHandler", popups::MakeHandler<StarscapesOnBoardingHandler>},
};

}  // namespace
}  // namespace qs::starscapes
