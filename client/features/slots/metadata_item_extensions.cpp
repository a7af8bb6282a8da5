/*
 * Finds a metadata item by its exact name and parses its text as a number. The public methods all
 * end in TryGet, which reports whether the item exists; Get turns a missing item into an exception
 * that names it.
 */
#include "client/features/slots/metadata_item_extensions.h"

#include "api/games/records.h"
#include "base/parse_number.h"

namespace qs::slots {
namespace {

template <class Number>
bool TryGet(const MetdataItemExtensions::Metadata& metadata, const std::string& name, Number& value) {
  const auto item = metadata.First([&](const auto& each) { return each->Name == name; });
  // An item without a value reads as 0 but still counts as found, so GetInt returns 0 for it and
  // does not throw.
  value = item && item->Value ? ParseNumber<Number>(*item->Value) : 0;
  return item != nullptr;
}

template <class Number>
Number Get(const MetdataItemExtensions::Metadata& metadata, const std::string& name) {
  Number value = 0;
  if (!TryGet(metadata, name, value)) throw Exception(name + " is not configured, please verify metadata");
  return value;
}

}  // namespace

float MetdataItemExtensions::GetFloat(const Metadata& metadata, const std::string& name) {
  return Get<float>(metadata, name);
}

int MetdataItemExtensions::GetInt(const Metadata& metadata, const std::string& name) {
  return Get<int>(metadata, name);
}

bool MetdataItemExtensions::TryGetFloat(const Metadata& metadata, const std::string& name, float& value) {
  return TryGet(metadata, name, value);
}

bool MetdataItemExtensions::TryGetInt(const Metadata& metadata, const std::string& name, int& value) {
  return TryGet(metadata, name, value);
}

}  // namespace qs::slots
