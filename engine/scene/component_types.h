#pragma once

#include <vector>

namespace qs {

class ComponentType;

// Every class that a template may name, and the abstract ones among their bases that some field refers to.
std::vector<const ComponentType*> AllComponentTypes();

}  // namespace qs
