#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/object.h"

namespace qs {

// What a field gets where there is no content. Each is one of its own, so that two fields can be told apart.
using MakeStandIn = std::function<std::shared_ptr<Object>(const std::string& name)>;

//   const bool kHasStandIn = UseAssetStandIn(TypeKey::Of<Material>(), [](const std::string& name) {...});
bool UseAssetStandIn(TypeKey type, MakeStandIn make);

// None for a class that has no stand-in.
std::shared_ptr<Object> MakeAssetStandIn(TypeKey type, const std::string& name);

}  // namespace qs
