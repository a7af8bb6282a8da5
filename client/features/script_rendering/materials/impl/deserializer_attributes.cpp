/*
 * Turns the raw bytes of a scene node's attributes into typed values. Attributes are found by the
 * hash of their name; a missing one gives null from GetAttribute() and a FormatException from
 * Require(). Larger data lies elsewhere in the file, and ReadFile() follows the node's reference
 * to it.
 */
#include "client/features/script_rendering/materials/deserializer_attributes.h"

#include <algorithm>

#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/impl/bytes.h"
#include "client/features/script_rendering/materials/string_hash.h"

namespace qs::script_rendering {

std::uint32_t DeserializerAttribute::AsUint32() const { return NumberAt<std::uint32_t>(RawData); }
bool DeserializerAttribute::AsBool() const { return NumberAt<std::uint8_t>(RawData) != 0; }
std::string DeserializerAttribute::AsString() const { return {RawData.begin(), RawData.end()}; }

std::vector<std::uint32_t> DeserializerAttribute::AsSequence() const {
  // Bytes after the last whole number are ignored: 10 bytes give two numbers.
  std::vector<std::uint32_t> sequence(RawData.size() / sizeof(std::uint32_t));
  for (std::size_t i = 0; i < sequence.size(); ++i) {
    sequence[i] = NumberAt<std::uint32_t>(RawData, i * sizeof(std::uint32_t));
  }
  return sequence;
}

std::vector<Rectangle> DeserializerAttribute::AsSequenceRects() const {
  struct Sides {
    float Left, Top, Right, Bottom;
  };
  std::vector<Rectangle> rectangles(RawData.size() / sizeof(Sides));
  for (std::size_t i = 0; i < rectangles.size(); ++i) {
    const auto sides = NumberAt<Sides>(RawData, i * sizeof(Sides));
    // The file stores edges, but a Rectangle takes a size: left 0.25 and right 0.75 become x 0.25
    // and width 0.5.
    rectangles[i] = {sides.Left, sides.Top, sides.Right - sides.Left, sides.Bottom - sides.Top};
  }
  return rectangles;
}

const DeserializerAttribute* DeserializerAttributePack::GetAttribute(std::string_view name) const {
  const auto found = std::ranges::find(_attributes, StringHash(name), &DeserializerAttribute::Name);
  return found == _attributes.end() ? nullptr : &*found;
}

const DeserializerAttribute& DeserializerAttributePack::Require(std::string_view name) const {
  if (const auto* found = GetAttribute(name)) return *found;
  throw FormatException("A node has no attribute " + std::string(name) + ".");
}

std::vector<std::uint8_t> DeserializerAttributePack::ReadFile() const {
  const auto& place = Require("File").RawData;
  const auto offset = NumberAt<std::uint32_t>(place);
  const auto size = NumberAt<std::uint32_t>(place, sizeof(offset));
  // An empty file returns before its offset is looked at, so that offset may be anything.
  if (size == 0) return {};
  // The offset counts from the asset offset. The sum is made in 64 bits, as two large 32-bit
  // numbers would wrap around. Reading moves the position of the shared stream.
  return _file.ReadBytes(size, std::int64_t{_assetOffset} + offset);
}

}  // namespace qs::script_rendering
