/*
 * Deletes a file of the web cache and turns an IoException into a warning, so the caller carries
 * on.
 */
#include "client/core/assets/cache/discard_file.h"

#include "base/log/log.h"
#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs::assets {

void DiscardFile(const std::string& path) {
  try {
    Platform::Get<IFiles>().Delete(path);
  } catch (const IoException& failure) {
    Log::Warn(nullptr, "A file stays in the web cache: {0}", failure.Message());
  }
}

}  // namespace qs::assets
