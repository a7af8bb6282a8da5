/*
 * Turns the JSON text of the tile groups into entries and finds one by its group id.
 */
#include "client/features/lobby/data/game_tile_group_data.h"

#include <algorithm>

#include "base/json.h"

namespace qs::lobby {
namespace {

// Reads a null field as "", false or 0, so an entry need not fill in everything.
template <class T>
T ValueOrDefault(const Json& value) {
  return value.IsNull() ? T() : value.As<T>();
}

}  // namespace

GameTileGroupData GameTileGroupData::Parse(std::string_view json) {
  const Json file = Json::Parse(json);
  const Json& entries = file["GameTileGroupEntries"];
  // A null list is accepted; a list or root of another kind is refused.
  if (!file.IsObject() || !(entries.IsNull() || entries.IsArray())) {
    throw JsonException("The tile groups are not an object with a list of entries.");
  }
  GameTileGroupData data;
  for (const Json& each : entries.Items()) {
    data.GameTileGroupEntries.push_back({.GroupId = ValueOrDefault<std::string>(each["GroupId"]),
                                         .IsRefillableGroup = ValueOrDefault<bool>(each["IsRefillableGroup"]),
                                         .NumberOfTiles = ValueOrDefault<int>(each["NumberOfTiles"])});
  }
  return data;
}

// The pointer goes into the vector, so it is valid only while this object lives and its entries
// are not changed.
const GameTileGroupEntry* GameTileGroupData::GetGameTileGroupEntry(std::string_view groupId) const {
  const auto found = std::ranges::find(GameTileGroupEntries, groupId, &GameTileGroupEntry::GroupId);
  return found == GameTileGroupEntries.end() ? nullptr : &*found;
}

}  // namespace qs::lobby
