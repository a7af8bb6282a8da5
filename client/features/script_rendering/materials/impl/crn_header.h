/*
 * Checks crunched texture data for its signature and reads or replaces one big-endian number in
 * it, directly in the caller's vector, which must outlive the object.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/features/script_rendering/materials/impl/bytes.h"

namespace qs::script_rendering {

// The header of crunched texture data, which it changes in place.
class CRNHeader {
 public:
  explicit CRNHeader(std::vector<std::uint8_t>& data) : _data(data) {}

  bool IsValid() const { return _data.size() > 28 && _data[0] == 'H' && _data[1] == 'x'; }
  std::uint32_t UserData0() const { return BigEndianAt(_data, kUserData0); }
  // Call it only if IsValid(): the number takes bytes 25 to 28, and the size is not checked here.
  void SetUserData0(std::uint32_t value) {
    const std::uint32_t stored = SwapBytes(value);
    std::memcpy(&_data[kUserData0], &stored, sizeof(stored));
  }

 private:
  static constexpr std::size_t kUserData0 = 25;

  std::vector<std::uint8_t>& _data;
};

}  // namespace qs::script_rendering
