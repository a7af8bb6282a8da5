#pragma once

#include <string>

namespace qs::assets {

// Deletes a file or folder of the cache. A failure is only logged, so that it neither stops a cleanup nor hides the
// caller's own error.
void DiscardFile(const std::string& path);

}  // namespace qs::assets
