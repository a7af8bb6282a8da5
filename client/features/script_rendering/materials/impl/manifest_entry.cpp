/*
 * Reads mandatory values from the entries of a native manifest. The typed readers all go through
 * Require(), so a missing value fails the same way everywhere, before any conversion.
 */
#include "client/features/script_rendering/materials/impl/manifest_entry.h"

#include <string>

#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/materials/buffered_file_stream.h"

namespace qs::script_rendering {

const Json& Require(const Json& entry, std::string_view key) {
  const Json& value = entry[key];
  // A key that is present with the value null counts as missing too.
  if (value.IsNull()) throw FormatException("An entry of a native manifest has no " + std::string(key) + ".");
  return value;
}

std::uint32_t RequireUint(const Json& entry, std::string_view key) { return HashOf(Require(entry, key)); }
bool RequireBool(const Json& entry, std::string_view key) { return FlagOf(Require(entry, key)); }
float RequireFloat(const Json& entry, std::string_view key) {
  return static_cast<float>(NumberOf(Require(entry, key)));
}

std::vector<std::uint8_t> ReadData(const Json& entry, BufferedFileStream& stream) {
  const std::uint32_t offset = RequireUint(entry, "fileOffset");
  // The offset is used as it stands, while a node's ReadFile() adds the asset offset.
  return stream.ReadBytes(RequireUint(entry, "encodedSize"), offset);
}

}  // namespace qs::script_rendering
