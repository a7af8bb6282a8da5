/*
 * Feeds arbitrary text to the code that parses game manifests, skin manifests and sprite sheets.
 * Each input goes through both readers, and an engine exception counts as a proper rejection. A
 * crash, an abort or any other kind of exception ends the run as a finding. The mutator starts
 * from a valid example, so that inputs get past the JSON parser and reach the fields behind it.
 */
#include <cstdlib>

#include "base/json.h"
#include "client/features/script_rendering/files/impl/skin_configuration.h"
#include "client/features/script_rendering/files/skins_controller.h"
#include "client/features/script_rendering/files/tessaline_manifest.h"
#include "engine/engine.h"
#include "engine/graphics/texture.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

using namespace qs;
using namespace qs::script_rendering;

// Provided by libFuzzer: changes the data in place and returns its new size, at most maxSize.
extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t maxSize);

namespace {

// A game's manifest, a skin's manifest and a sprite sheet's description in one: no two of them use the same names.
constexpr std::string_view kExample = R"({
  "manifest": {"name": "a", "version": "6.1", "platforms": [{"platform": "mobile", "info": {"viewport": [0, 0, 9, 5]},
    "files": [{"file": "a", "size": 1, "compressedFile": "a.tgz", "crc": "1", "compressedCrc": "2"}]}]},
  "capabilities": {"dynamic-loading": true, "native-manifests": true,
    "asset-pack-rules": {"android": {"high": {"memory": 1, "textureSupportASTC": true}}}},
  "largePipeSupport": true, "newMaskingSupport": true,
  "skins": {"available": [{"id": "a", "name": "a", "path": "a"}],
    "replacement_points": [{"id": "a", "path": "a", "scene": "a"}]},
  "game": {"compiler": {"universal": {"variations": [1]}}},
  "compiledManifest": {"universal": {"EngineMaterials": {"a": {
    "textures": [{"Hash": 1, "fileOffset": 1, "Name": "a/b", "Width": 1, "Height": 1, "HasAlpha": true}],
    "audio": [{"Hash": 1, "Name": "a"}],
    "imagesequence": [{"Hash": 1, "Sequence": [1], "SequenceRects": [{"left": 0, "top": 0, "right": 1, "bottom": 1}]}],
    "videos": [{"Hash": 1, "Name": "a", "Width": 1, "Height": 1, "ScaledFramerate": 1}]}}}},
  "base_hash": 1, "replacements": [{"id": "a", "filename": "a.ogv"}], "sheets": [{"json": "a", "texture": "a"}],
  "meta": {"size": {"w": 1, "h": 1}}, "frames": [{"filename": "a", "frame": {"x": 0, "y": 0, "w": 1, "h": 1}}]})";

void ReadGame(const std::string& text) {
  const auto root = TessalineManifestRoot::FromJsonString(text, "/cache/game", "https://games.example");
  root->GetPlatformFiles();
  for (const DownloadInfo& each : root->Manifest.UniversalManifest.GetDownloads()) {
    // Whatever names the manifest contains, a download's path must begin with the game's own
    // folder. This aborts because an engine exception would be swallowed by the caller.
    if (!each.LocalPath.starts_with("/cache/game/universal")) std::abort();
  }
}

void ReadSkin(const std::string& text) {
  const Json document = Json::Parse(text);
  // The same document serves as manifest and as sprite sheet. If the first step throws, the sheet
  // is not read for this input.
  SkinConfiguration skin("id", "name", "path", std::make_shared<ReplacementPoints>());
  skin.ProcessConfigurationManifest(document);
  SkinSpriteSheet(document, 1);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  // Static, so one engine serves all inputs. The platform comes first and is therefore destroyed
  // last.
  static FakePlatform platform;
  static const auto engine = Make<Engine>();
  static const SkinsController& skins = engine->GetScene().Create("Layer").Add<SkinsController>();
  const std::string text(reinterpret_cast<const char*>(data), size);
  // The try block is inside the loop, so a text that the first reader rejects still reaches the
  // second.
  for (const auto read : {ReadGame, ReadSkin}) {
    try {
      read(text);
    } catch (const Exception&) {
    }
  }
  static_cast<void>(skins.CurrentlyOverriding(1));
  // The platform outlives each input, and its recorded lines would otherwise pile up over the run.
  platform.Log->Clear();
  return 0;
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize, unsigned) {
  // An input under 10 bytes is replaced by the whole example if the buffer can hold it; copy
  // returns the example's length as the new size.
  if (size < 10 && maxSize >= kExample.size()) size = kExample.copy(reinterpret_cast<char*>(data), maxSize);
  return LLVMFuzzerMutate(data, size, maxSize);
}
