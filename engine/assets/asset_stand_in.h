#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/object.h"

namespace qs {

// Makes the placeholder for an asset field without content. Each call makes a new one, so fields can be told apart.
using MakeStandIn = std::function<std::shared_ptr<Object>(const std::string& name)>;

//   const bool kHasStandIn = UseAssetStandIn(TypeKey::Of<Material>(), [](const std::string& name) {...});
bool UseAssetStandIn(TypeKey type, MakeStandIn make);

// Returns null for a class that has no stand-in.
std::shared_ptr<Object> MakeAssetStandIn(TypeKey type, const std::string& name);

}  // namespace qs
