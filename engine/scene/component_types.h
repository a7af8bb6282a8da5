#pragma once

#include <memory>
#include <vector>

namespace qs {

class ComponentType;
class Container;

// Every class that a template may name, and the abstract ones among their bases that some field refers to.
std::vector<const ComponentType*> AllComponentTypes();

// New components can inject from this container, as long as it exists.
void InjectComponentsFrom(const std::shared_ptr<Container>& container);

}  // namespace qs
