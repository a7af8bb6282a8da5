#pragma once

#include <cstdint>
#include <string_view>

namespace qs {

// Continues a CRC-32C with more bytes; start with 0. Uses the processor's instruction where it has one.
std::uint32_t ExtendCrc32c(std::uint32_t crc, std::string_view bytes);
// The form for processors without the instruction.
std::uint32_t ExtendCrc32cPortably(std::uint32_t crc, std::string_view bytes);

}  // namespace qs
