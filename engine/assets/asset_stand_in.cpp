/*
 * Maps an asset class to the function that makes its placeholder. The map is created on first use,
 * since registrations run during static initialization; registering a class again replaces its
 * function.
 */
#include "engine/assets/asset_stand_in.h"

#include <unordered_map>

namespace qs {
namespace {

std::unordered_map<TypeKey, MakeStandIn>& StandIns() {
  static std::unordered_map<TypeKey, MakeStandIn> makers;
  return makers;
}

}  // namespace

bool UseAssetStandIn(TypeKey type, MakeStandIn make) {
  StandIns()[type] = std::move(make);
  return true;
}

std::shared_ptr<Object> MakeAssetStandIn(TypeKey type, const std::string& name) {
  const auto found = StandIns().find(type);
  return found == StandIns().end() ? nullptr : found->second(name);
}

}  // namespace qs
