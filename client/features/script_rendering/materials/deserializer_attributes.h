#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/math.h"

namespace qs::script_rendering {

class BufferedFileStream;

// An attribute of a node in a scene file. Its name tells how to read its value. The readers throw FormatException if
// the value is too short for them.
struct DeserializerAttribute {
  std::uint32_t Name = 0;  // a StringHash
  std::vector<std::uint8_t> RawData;

  std::uint32_t AsUint32() const;
  bool AsBool() const;
  std::string AsString() const;
  // These two ignore an incomplete entry at the end.
  std::vector<std::uint32_t> AsSequence() const;
  std::vector<Rectangle> AsSequenceRects() const;
};

// The attributes of one node, without those of its children.
class DeserializerAttributePack {
 public:
  // The node's data is in the file, counted from `assetOffset`.
  DeserializerAttributePack(BufferedFileStream& file, std::uint32_t assetOffset)
      : _file(file), _assetOffset(assetOffset) {}

  void AddAttribute(DeserializerAttribute attribute) { _attributes.push_back(std::move(attribute)); }
  // The first one of that name, or null.
  const DeserializerAttribute* GetAttribute(std::string_view name) const;

  // These throw FormatException if there is no such attribute.
  const DeserializerAttribute& Require(std::string_view name) const;
  std::uint32_t Uint32(std::string_view name) const { return Require(name).AsUint32(); }
  bool Bool(std::string_view name) const { return Require(name).AsBool(); }
  // The data that the attribute "File" points to.
  std::vector<std::uint8_t> ReadFile() const;

 private:
  BufferedFileStream& _file;
  const std::uint32_t _assetOffset;
  std::vector<DeserializerAttribute> _attributes;
};

}  // namespace qs::script_rendering
