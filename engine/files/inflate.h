#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

namespace qs {

// Decompresses DEFLATE data that has no header. Data that ends too early gives what it holds, and output after
// `maxBytes` is dropped. Throws FormatException if the data is damaged.
std::vector<std::uint8_t> Inflate(std::span<const std::uint8_t> deflated, std::size_t maxBytes);

}  // namespace qs
