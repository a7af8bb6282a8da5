#pragma once

#include <memory>
#include <string>

#include "engine/assets/data_asset.h"
#include "engine/scene/game_object.h"

namespace qs {

// Which parts are generated when there is no template: all, or only the required ones.
enum class Growth { Full, Minimal };

// Generates the dormant tree that stands in for a missing template. Each reference field of the class gets a child
// named after it, with parts of its own; each list gets two. All parts are 100 by 100 and do not overlap.
//
// Throws TemplateException if a required part's class is abstract and has no stand-in.
std::shared_ptr<GameObject> GrowTemplate(const ComponentType& type, std::string name, Growth growth = Growth::Full);
template <class T>
std::shared_ptr<GameObject> GrowTemplate(Growth growth = Growth::Full) {
  return GrowTemplate(ComponentType::Of<T>(), TypeKey::Of<T>().Name(), growth);
}

// Like GrowTemplate, for a record.
std::shared_ptr<DataAsset> GrowData(const DataType& type, std::string name, Growth growth = Growth::Full);
template <class T>
std::shared_ptr<T> GrowData(Growth growth = Growth::Full) {
  return std::static_pointer_cast<T>(GrowData(DataType::Of<T>(), TypeKey::Of<T>().Name(), growth));
}

}  // namespace qs
