/*
 * Registers a sample payload for the game preloader view.
 */
#include "client/features/slots/session/game_preloader_payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::slots {

// The constant exists for its initializer, which calls Add during static initialization. The
// lambda builds a new payload at each call.
const bool kGamePreloaderSample =
    views::ViewSample::Add(views::ViewDefinitions::GamePreloader, {.Payload = [] {
                             return views::Payload(std::make_shared<const GamePreloaderPayload>(
                                 GamePreloaderPayload{1, "alpha", Make<bindings::BindableProperty<float>>()}));
                           }});

}  // namespace qs::slots
