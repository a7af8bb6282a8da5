/*
 * Asks the rendering layer where the files of a game are, and turns its JSON answers into typed
 * values. The manifest's paths come back at once, while the list of archives arrives through
 * callbacks, which a completion source turns into a task.
 */
#include "client/features/script_slots/loading/impl/pellacor_native_loader.h"

#include <limits>
#include <utility>

#include "base/completion_source.h"
#include "base/json.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"

namespace qs::script_slots {

using script_rendering::MaterialsFactory;
using script_rendering::TessalineNativeFactory;

namespace {

// Reads 64 bits first, so that a value outside the range is noticed: 4294967295 passes, but -1 and
// 4294967296 throw. A plain cast would turn 4294967296 into 0.
std::uint32_t ReadCrc(const Json& crc) {
  const auto value = crc.As<std::int64_t>();
  if (value < 0 || value > std::numeric_limits<std::uint32_t>::max()) throw JsonException("A checksum is out of range");
  return static_cast<std::uint32_t>(value);
}

std::vector<PellacorAssetInfo> ReadAssets(const std::string& description) {
  std::vector<PellacorAssetInfo> assets;
  for (const Json& each : Json::Parse(description)["entries"].Items()) {
    // The rendering layer itself downloads files that are not packed.
    const bool isPacked = each["compressed"].Or(true);
    // An entry that does not say whether it is packed counts as packed and must have "downloaded".
    // For an unpacked one that member is not even read, and the entry counts as downloaded.
    assets.push_back({each["remote"].As<std::string>(), each["local"].As<std::string>(),
                      !isPacked || each["downloaded"].As<bool>(), ReadCrc(each["crc_compressed"])});
  }
  return assets;
}

}  // namespace

void PellacorNativeLoader::EnableNewDeserializer() {
  TessalineNativeFactory::Settings().NativeManifest = script_rendering::CapabilityOverride::ForceOn;
}

PellacorManifestPath PellacorNativeLoader::RetrieveManifestDownloadDescription(const std::string& pellacorUrl,
                                                                               const std::string& gameCachePath) {
  const Json description =
      Json::Parse(TessalineNativeFactory::RetrieveManifestDownloadDescription(pellacorUrl, gameCachePath));
  return {description["remote"].As<std::string>(), description["local"].As<std::string>()};
}

// Takes the strings by value, because a coroutine can outlive the arguments of its caller.
Task<std::vector<PellacorAssetInfo>> PellacorNativeLoader::RetrieveAssetDownloadDescription(std::string pellacorUrl,
                                                                                            std::string gameCachePath) {
  const CompletionSource<std::string> description;
  // Each callback holds its own copy of the source. Only the first answer counts, as the Try calls
  // ignore a later one.
  TessalineNativeFactory::RetrieveAssetDownloadDescription(
      pellacorUrl, gameCachePath, MaterialsFactory::Platform::Android,
      [description](const std::string& text) { description.TrySetResult(text); },
      [description](const std::string& message) {
        // The layer reports a failure as plain text; wrapped like this, it is thrown by the
        // co_await below.
        description.TrySetException(std::make_exception_ptr(Exception(message)));
      });
  co_return ReadAssets(co_await description.GetTask());
}

}  // namespace qs::script_slots
