#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>

namespace qs {

class Bundle;

// Opens the bundle in a folder, or unpacks the archive that holds it, on any thread. `share` rises from 0 to 1
// meanwhile. Throws if there is nothing at the path, the checksum is wrong or the archive is invalid.
std::shared_ptr<Bundle> ReadBundle(const std::string& path, std::uint32_t checksum, std::atomic<float>& share);

}  // namespace qs
