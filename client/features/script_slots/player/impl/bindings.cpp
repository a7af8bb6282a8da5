/*
 * Registers the player factory with the container, along with a collection of input validators
 * that holds one entry, keyed by the name of the input it checks.
 */
#include "client/features/script_slots/player/bindings.h"

#include "client/features/script_slots/player/pellacor_player_factory.h"
#include "client/features/slots/player/input_validation.h"

namespace qs::script_slots {

void BindPellacorPlayer(Container& container) {
  // The string validation operation is resolved when the collection is built, not when this
  // binding is made, so its own binding may be added later.
  container.BindFactory<slots::SlotMetaInputValidationCollection>([](Container& from) {
    const auto validators = std::make_shared<slots::SlotMetaInputValidationCollection>();
    validators->RegisterValidator("petmetainputname", from.Resolve<slots::IStringInputValidationOperation>());
    return validators;
  });
  container.Bind<PellacorPlayerFactory>();
}

}  // namespace qs::script_slots
