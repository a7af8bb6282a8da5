/*
 * Empties the container by destroying every child of its transform, whether PutItem added it or
 * not.
 */
#include "client/gui/widgets/simple_container.h"

namespace qs::widgets {

const bool kStandsIn = (ComponentType::UseStandIn<BaseContainer, SimpleContainer>(), true);

void SimpleContainer::Clear() {
  // The loop walks a copy, so it stays valid if Destroy changes the list of children.
  for (const auto& each : std::vector(ContainerTransform->Owner().Children())) Destroy(*each);
}

}  // namespace qs::widgets
