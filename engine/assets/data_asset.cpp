/*
 * Makes and copies records, and finds their types by the names that content files use. Copying
 * goes through Make, so a copy gets its type and default fields before the original's values
 * replace them.
 */
#include "engine/assets/data_asset.h"

#include "engine/scene/clone_map.h"
#include "engine/scene/type_index.h"

namespace qs {
namespace {

TypeIndex<DataType>& TypesByName() {
  // Created on first use, because classes register from static initializers in other files, whose
  // order is not fixed.
  static TypeIndex<DataType> types;
  return types;
}

}  // namespace

bool DataType::Register(const DataType& type) { return TypesByName().Add(type); }
const DataType* DataType::Find(std::string_view name) { return TypesByName().Find(name); }

std::shared_ptr<DataAsset> DataType::Make() const {
  if (!_make) throw InvalidOperationException(Name() + " is abstract; nothing of it can be made");
  // Has to be open while the constructor runs.
  FieldTable::Recording recording(_fields);
  auto made = _make();
  recording.Finish(made.get());
  made->_type = this;
  return made;
}

std::shared_ptr<DataAsset> CopyData(const DataAsset& original) {
  auto copy = original.GetDataType().Make();
  copy->Name = original.Name;
  for (const auto& entry : original.GetDataType().Fields().Entries()) {
    entry.In(copy.get()).CopyFrom(entry.In(&original), CloneMap());
  }
  copy->OnLoaded();
  return copy;
}

}  // namespace qs
