#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>

#include "base/exception.h"

// Numbers inside raw bytes. The functions throw FormatException if there are too few bytes.

namespace qs::script_rendering {

static_assert(std::endian::native == std::endian::little, "the scene files' numbers are copied as they are");

template <class T>
T NumberAt(std::span<const std::uint8_t> bytes, std::size_t offset = 0) {
  if (offset > bytes.size() || bytes.size() - offset < sizeof(T)) throw FormatException("A value is too short.");
  T value;
  std::memcpy(&value, bytes.data() + offset, sizeof(T));
  return value;
}

// The number that four characters of a file are read as.
constexpr std::uint32_t FourCCToUint32(const char (&text)[5]) {
  std::uint32_t value = 0;
  for (int i = 3; i >= 0; --i) value = value << 8 | static_cast<std::uint8_t>(text[i]);
  return value;
}

constexpr std::uint32_t SwapBytes(std::uint32_t value) {
  return value << 24 | (value & 0xFF00) << 8 | (value >> 8 & 0xFF00) | value >> 24;
}

inline std::uint32_t BigEndianAt(std::span<const std::uint8_t> bytes, std::size_t offset) {
  return SwapBytes(NumberAt<std::uint32_t>(bytes, offset));
}

}  // namespace qs::script_rendering
